#include "tools/battle/fuzz/FuzzTargets.h"

#include <set>
#include <stdexcept>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "content/CombatContent.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/core/battle/InputMessageProcessor.h"
#include "sim/core/battle/PlayedBattles_testing.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/database/AuthoredData.h"
#include "sim/database/DatabaseCheck.h"
#include "sim/database/Serialization.h"
#include "simcore/messages/CheatSpawnUnitMessage.proto.h"
#include "tools/battle/fuzz/MessageMutator.h"
#include "tools/battle/Scenario.h"

using namespace TallowSimCoreLib;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace {

using Start = std::shared_ptr<const GameInitMessage>;

constexpr int32_t kBossLevel = 1015;

void RunTicks(ITallowSimContext& battle, int32_t ticks) {
    battle.RunUpdate(TallowSimTime::TickIntervalTimeSpan * ticks);
}

// Starts a battle, or returns null if the battle refuses to start. A battle may refuse only before it creates
// entities. A later refusal is a fault, so its exception is thrown again.
std::unique_ptr<ITallowSimContext> TryToStart(const Start& start) {
    auto battle = TallowSim::CreateTallowContext();
    try {
        battle->SendMessage(start);
    } catch (const std::exception&) {
        if (!battle->GetEntities().empty()) throw;
        return nullptr;
    }
    return battle;
}

// Spawns plants on the left and zombies on the right, so that abilities have targets.
void SpawnEverybody(ITallowSimContext& battle, const GameInitMessage& start) {
    int32_t plants = 0, zombies = 0;
    for (const UnitDefinition& unit : start.GameDefinition().Units()) {
        if (!unit.UnitProperties().HasZombie() && !unit.UnitProperties().Plant().IsSelectableInLoadout())
            continue;
        const int32_t place = unit.Faction() == PLANTS ? plants++ : 20 + zombies++;
        CheatSpawnUnitMessage spawn;
        spawn.SetUnitId(unit.Id());
        spawn.SetLevel(1);
        spawn.SetGridCellRow(place % BoardUtil::NumRows);
        spawn.SetGridCellColumn(place / BoardUtil::NumRows + 1);
        battle.Send(spawn);
    }
}

const Start& GetStart() {
    static const Start start = GroveNovaBattleGen::CreateTrackBattle(LoadCombatContent(), kBossLevel, {});
    return start;
}

std::unique_ptr<ITallowSimContext> StartCrowdedLevel() {
    auto battle = TallowSim::CreateTallowContext();
    battle->SendMessage(GetStart());
    SpawnEverybody(*battle, *GetStart());
    return battle;
}

// Reads inputs from bytes: one byte for the kind, one for each field, and one for the ticks until the next
// input.
class InputReader {
  public:
    explicit InputReader(std::string_view bytes) : _bytes(bytes) {}

    bool IsAtEnd() const { return _bytes.empty(); }

    uint8_t Next() {
        if (IsAtEnd()) return 0;
        const auto byte = static_cast<uint8_t>(_bytes.front());
        _bytes.remove_prefix(1);
        return byte;
    }

    std::shared_ptr<Message> ReadInput(int kind) {
        const std::string name = std::string(Events::All()[kind].Name) + "Message";
        std::shared_ptr<Message> input(InputMessageProcessor::Find(name)->Prototype->New());
        const auto& reflection = *input->GetReflection();
        for (int index = 0; index < input->GetDescriptor()->field_count(); ++index) {
            const FieldDescriptor* field = input->GetDescriptor()->field(index);
            if (field->cpp_type() == FieldDescriptor::CPPTYPE_BOOL)
                reflection.SetBool(input.get(), field, Next() % 2 == 1);
            else if (field->cpp_type() == FieldDescriptor::CPPTYPE_ENUM)
                reflection.SetEnumValue(input.get(), field, Next() % 45 - 1);
            else if (field->cpp_type() == FieldDescriptor::CPPTYPE_INT32)
                reflection.SetInt32(input.get(), field, ReadNumber(*field));
        }
        return input;
    }

  private:
    int32_t ReadNumber(const FieldDescriptor& field) {
        const uint8_t byte = Next();
        if (byte < std::size(kExtremeNumbers)) return kExtremeNumbers[byte];
        const auto& units = GetStart()->GameDefinition().Units();
        if (field.name().ends_with("UnitId")) return units[byte % units.size()].Id();
        return field.name().ends_with("InstanceId") ? byte : byte % 11 - 1;
    }

    std::string_view _bytes;
};

// Returns the data with which the fuzzer begins: one input of each kind.
std::vector<std::string> CreateInputSeeds() {
    std::vector<std::string> seeds;
    for (int kind = 0; kind < Events::InputCount; ++kind)
        seeds.push_back({static_cast<char>(kind), 58, 58, 58, 58, 58, 58});
    return seeds;
}

void FuzzInputs(std::string_view bytes) {
    constexpr size_t kLongest = 300;
    const auto battle = StartCrowdedLevel();
    for (InputReader reader(bytes.substr(0, kLongest)); !reader.IsAtEnd();) {
        const int kind = reader.Next() % Events::InputCount;
        try {
            battle->SendMessage(reader.ReadInput(kind));
        } catch (const std::logic_error&) {
            if (kind != Events::kGameInit) throw;  // a battle rightly refuses a second GameInit
        }
        RunTicks(*battle, reader.Next() % 16);
    }
    battle->CreateFullSaveState();
}

// Collects the ids in a message, at any depth and of any kind of record. Skips fields such as UnitIds, whose
// names do not end with "Id".
void CollectIds(const Message& message, std::set<int32_t>& ids) {
    const auto& reflection = *message.GetReflection();
    std::vector<const FieldDescriptor*> fields;
    reflection.ListFields(message, &fields);
    for (const FieldDescriptor* field : fields) {
        const bool isList = field->is_repeated();
        for (int i = 0; i < (isList ? reflection.FieldSize(message, field) : 1); ++i) {
            if (field->message_type() != nullptr)
                CollectIds(isList ? reflection.GetRepeatedMessage(message, field, i)
                                  : reflection.GetMessage(message, field),
                           ids);
            else if (field->cpp_type() == FieldDescriptor::CPPTYPE_INT32 && field->name().ends_with("Id"))
                ids.insert(isList ? reflection.GetRepeatedInt32(message, field, i)
                                  : reflection.GetInt32(message, field));
        }
    }
}

template <class Records>
void AddNamed(const Records& all, Records& kept, std::set<int32_t>& ids) {
    kept.Clear();
    for (const auto& record : all) {
        if (!ids.contains(record.Id())) continue;
        *kept.Add() = record;
        CollectIds(record, ids);
    }
}

// Cuts the database down to one level and the units that it names. This makes a run much faster, and a
// mutation is more likely to change something that the battle uses.
CombatDatabase CutDown(const CombatDatabase& whole, const BattleElementaryDefinition& level) {
    CombatDatabase part = whole;
    part.ClearTrackDatabase();
    part.MutableWaveDatabase()->ClearBattles();
    *part.MutableWaveDatabase()->MutableBattles()->Add() = level;
    std::set<int32_t> ids;
    CollectIds(level, ids);
    for (size_t known = 0; std::exchange(known, ids.size()) < ids.size();) {
        AddNamed(whole.Units(), *part.MutableUnits(), ids);
        AddNamed(whole.Abilities(), *part.MutableAbilities(), ids);
    }
    DataFaults leftOut;
    DatabaseCheck::Mend(part, leftOut);
    return part;
}

std::vector<std::string> CreateDatabaseSeeds() {
    const CombatDatabase whole = AuthoredData::ReadContent("content");
    std::vector<std::string> seeds = {Serialize(whole)};
    for (const BattleElementaryDefinition& level : whole.WaveDatabase().Battles())
        seeds.push_back(Serialize(CutDown(whole, level)));
    return seeds;
}

void FuzzDatabase(std::string_view bytes) {
    DataFaults faults;
    const auto data = CombatData::Load(bytes, faults);
    if (data == nullptr && faults.empty()) throw std::logic_error("A database was refused without a reason");
    if (data == nullptr) return;
    const auto& levels = data->Database().WaveDatabase().Battles();
    if (levels.empty()) return;
    const Start start = GroveNovaBattleGen::CreateTrackBattle(data, levels[bytes.size() % levels.size()].Id(),
                                                              {.TargetDifficulty = 100});
    const auto battle = TryToStart(start);
    if (battle == nullptr) return;
    SpawnEverybody(*battle, *start);
    RunTicks(*battle, 300);
}

std::vector<std::string> CreateSaveSeeds() {
    std::vector<std::string> seeds;
    const auto battle = StartCrowdedLevel();
    for (const int32_t ticks : {0, 20, 100, 200}) {
        RunTicks(*battle, ticks);
        seeds.push_back(Serialize(*battle->CreateFullSaveState()));
    }
    return seeds;
}

void FuzzSave(std::string_view bytes) {
    GameInitState saved;
    if (!saved.ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) return;
    const auto battle = TryToStart(ContinueFrom(GetStart(), saved));
    if (battle == nullptr) return;
    RunTicks(*battle, 60);
    battle->CreateFullSaveState();
}

constexpr int32_t kTicksOfALog = 300;

std::vector<std::string> CreateLogSeeds() {
    std::vector<std::string> seeds;
    for (const auto fixture : {FixtureBattle::Won, FixtureBattle::Boss, FixtureBattle::ArenaSecondStage}) {
        InputMessageCollection log = PlayFixtureBattle(fixture).Inputs;
        while (log.Messages().rbegin()->Tick() > kTicksOfALog)
            log.MutableMessages()->RemoveLast();
        seeds.push_back(Serialize(log));
    }
    return seeds;
}

// Replays the record of a battle, in the same way as `battle --replay`.
void FuzzLog(std::string_view bytes) {
    Scenario record;
    try {
        record = ParseRecord(std::string(bytes));
    } catch (const std::exception&) {
        return;
    }
    const auto battle = TryToStart(record.Init);
    if (battle == nullptr) return;
    try {
        battle->QueueMessages(record.Inputs);
    } catch (const std::exception&) {
        return;
    }
    RunTicks(*battle, kTicksOfALog);
}

}  // namespace

std::span<const FuzzTarget> GetFuzzTargets() {
    static const FuzzTarget targets[] = {
        {"inputs", nullptr, CreateInputSeeds, FuzzInputs},
        {"database", &CombatDatabase::default_instance(), CreateDatabaseSeeds, FuzzDatabase},
        {"save", &GameInitState::default_instance(), CreateSaveSeeds, FuzzSave},
        {"log", &InputMessageCollection::default_instance(), CreateLogSeeds, FuzzLog},
    };
    return targets;
}
