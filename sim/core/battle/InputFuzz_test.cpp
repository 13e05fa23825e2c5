#include <gtest/gtest.h>

#include <limits>
#include <random>
#include <vector>

#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/battle/InputMessageProcessor.h"
#include "sim/core/battle/PlayedBattles_testing.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

// Creates inputs with random values that a battle could take for valid: ids of its objects and units, and
// cells on the board and next to it. Some values are extreme numbers.
class InputFuzzer {
  public:
    InputFuzzer(ITallowSimContext& battle, uint32_t seed) : _battle(battle), _random(seed) {}

    std::shared_ptr<Message> Create(const std::string& inputName) {
        std::shared_ptr<Message> input(InputMessageProcessor::Find(inputName + "Message")->Prototype->New());
        for (int index = 0; index < input->GetDescriptor()->field_count(); ++index) {
            const FieldDescriptor* field = input->GetDescriptor()->field(index);
            const auto& reflection = *input->GetReflection();
            if (field->cpp_type() == FieldDescriptor::CPPTYPE_BOOL)
                reflection.SetBool(input.get(), field, Below(2) == 0);
            else if (field->cpp_type() == FieldDescriptor::CPPTYPE_ENUM)
                reflection.SetEnumValue(input.get(), field, Below(45) - 1);
            else
                reflection.SetInt32(input.get(), field, PickNumber(*field));
        }
        return input;
    }

    int32_t Below(size_t limit) { return static_cast<int32_t>(_random() % limit); }

  private:
    int32_t PickNumber(const FieldDescriptor& field) {
        using Limits = std::numeric_limits<int32_t>;
        constexpr int32_t kExtremes[] = {Limits::min(), Limits::min() + 1, -214749,      -1, 0, 214748,
                                         100000,        Limits::max() - 1, Limits::max()};
        if (Below(6) == 0) return kExtremes[Below(std::size(kExtremes))];
        if (field.name().ends_with("InstanceId")) return PickObject();
        return field.name().ends_with("UnitId") ? Below(22) : Below(11) - 1;
    }

    // Returns the id of a random object. Leaves out most cells, because they outnumber all other objects.
    int32_t PickObject() {
        std::vector<int32_t> ids;
        for (const GameEntity* entity : _battle.GetEntities())
            if (entity->Has<SimObjectComponent>() && (!entity->Has<GridCellComponent>() || Below(20) == 0))
                ids.push_back(entity->Id());
        return ids[Below(ids.size())];
    }

    ITallowSimContext& _battle;
    std::mt19937 _random;
};

// A battle that can be won or lost only by a cheat, so that it is still running when the inputs arrive.
std::shared_ptr<const GameInitMessage> MakeEndless(FixtureBattle fixture) {
    auto init = std::make_shared<GameInitMessage>(*CreateFixtureBattle(fixture));
    GameModeConfig& mode = *init->MutableGameDefinition()->MutableGameModeConfig();
    mode.SetDisableWinByAllZombiesKilled(true);
    mode.SetDisableLoseByZombieReachingHouse(true);
    mode.SetEnableWinByBossDeath(false);
    return init;
}

void Fuzz(FixtureBattle fixture, uint32_t seed) {
    constexpr int kSteps = 1500, kStepsAtTheEnd = 100;
    const auto battle = TallowSim::CreateTallowContext();
    EventRecorder<SimErrorEventArgs> errors(battle->Output());
    battle->SendMessage(MakeEndless(fixture));
    InputFuzzer fuzzer(*battle, seed);

    for (int step = 0; step < kSteps; ++step) {
        const int kind = fuzzer.Below(Events::InputCount);
        const bool isDrastic = kind == Events::kCheatWinGame || kind == Events::kCheatLoseGame ||
                               kind == Events::kCheatRemoveAllZombies;
        if (kind == Events::kGameInit || (isDrastic && step < kSteps - kStepsAtTheEnd)) continue;

        const auto input = fuzzer.Create(std::string(Events::All()[kind].Name));
        SCOPED_TRACE("seed " + std::to_string(seed) + ": " + input->GetTypeName() + " " +
                     input->ShortDebugString());
        const uint64_t before = battle->GetStateHash();
        errors.Events.clear();
        ASSERT_NO_THROW(battle->SendMessage(input));
        ASSERT_LE(errors.Events.size(), input->GetTypeName().starts_with("Cheat") ? 0u : 1u);
        ASSERT_TRUE(errors.Events.empty() || battle->GetStateHash() == before);
        ASSERT_NO_THROW(battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan / 2));
    }
    EXPECT_GT(battle->CurrentTick(), kSteps / 3);
}

TEST(InputFuzz, NeverThrowsAndRefusedInputsChangeNothing) {
    uint32_t seed = 0;
    for (FixtureBattle fixture : {FixtureBattle::Won, FixtureBattle::Boss, FixtureBattle::ArenaSecondStage})
        Fuzz(fixture, ++seed);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
