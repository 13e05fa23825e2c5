#include <fstream>
#include <sstream>

#include "app/combat/PlayedBattle_testing.h"
#include "app/Film_testing.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/combat/session/CombatStateController.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/ResourceBank.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"
#include "tools/battle/balance/Gardener.h"

namespace Tallow {
namespace {

// tools/film runs these tests, and films them.
struct Films : PlayedBattleTest {
    using Image = Engine::Image;

    static void ChooseLevel(int32_t battleId) {
        auto& controller = Player::Get<TrackController>();
        for (const TrackDefinition& track : controller.Tracks().Tracks())
            for (int32_t index = 0; index < track.Levels().size(); ++index)
                if (track.Levels()[index].BattleId() == battleId) {
                    controller.SwitchTrack(track.TrackId());
                    return controller.SwitchLevel(index + 1);
                }
        throw std::invalid_argument("No track has the level " + std::to_string(battleId));
    }

    static bool IsAnyDying(int32_t unitId) {
        return std::ranges::any_of(Context().Puppets->GetAllUnits(), [&](const UnitPuppet* unit) {
            return unit->UnitId == UnitId(unitId) && unit->UnitAvatar().IsDying();
        });
    }

    // Returns a part of the picture. Outside the picture, its edge is repeated.
    static Image Cut(const Image& picture, int left, int bottom, int width, int height) {
        Image part{width, height, {}};
        for (int y = bottom; y < bottom + height; ++y)
            for (int x = left; x < left + width; ++x) {
                const int fromX = std::clamp(x, 0, picture.width - 1),
                          fromY = std::clamp(y, 0, picture.height - 1);
                const auto pixel = picture.pixels.begin() + 4 * (size_t(fromY) * picture.width + fromX);
                part.pixels.insert(part.pixels.end(), pixel, pixel + 4);
            }
        return part;
    }

    void Film(const std::string& name, int row, int firstColumn, int lastColumn, int count, int frames) {
        constexpr int kMargin = 50, kHeight = 240;
        const Engine::Vector2 first = PointOf(GridCell{row, firstColumn});
        const int left = static_cast<int>(first.x) - kMargin, bottom = static_cast<int>(first.y) - kMargin;
        const int width = static_cast<int>(PointOf(GridCell{row, lastColumn}).x) + kMargin - left;
        FilmSheets sheets(name, width);
        for (int i = 0; i < count; ++i) {
            sheets.Add(Cut(Engine::Hand::TakePicture(), left, bottom, width, kHeight), i * frames);
            for (int frame = 0; frame < frames; ++frame)
                player.Frame();
        }
    }

    void Do(std::istringstream& words) {
        std::string command, name;
        words >> command;
        if (command == "film") words >> name;
        std::vector<double> numbers(std::istream_iterator<double>(words), {});
        numbers.resize(5);
        auto number = [&](int i) { return static_cast<int32_t>(numbers[i]); };

        if (command == "spawn") {
            SpawnZombie(number(0), {number(1), number(2)});
        } else if (command == "wait") {
            player.Wait(numbers[0]);
        } else if (command == "food") {
            const UnitPuppet* plant = Context().Puppets->GetPlantOnCell(GridCell{number(0), number(1)});
            ASSERT_TRUE(plant);
            Cheat<CheatModifyResourcesMessage>(PLANT_FOOD, 100);
            Cheat<SpendPlantFoodMessage>(plant->InstanceId);
        } else if (command == "dying") {
            player.WaitUntil("its death", [&] { return IsAnyDying(number(0)); });
        } else if (command == "film") {
            Film(name, number(0), number(1), number(2), number(3), number(4));
        } else if (command == "clear") {
            for (const UnitPuppet* unit : std::vector(Context().Puppets->GetAllUnits()))
                Cheat<CheatRemoveUnitMessage>(unit->InstanceId);
            player.Wait(3);
        } else if (!command.empty()) {
            FAIL() << "Films have no command " << command;
        }
    }
};

// The player "good" of `balance` plays a level to its end.
TEST_F(Films, Level) {
    const int battleId = FilmOption("LEVEL", 1001), seed = FilmOption("SEED", 1);
    player.ReachHub();
    ChooseLevel(battleId);
    // In `balance`, players have only the boosts that the level brings.
    auto& inventory = Player::Get<IPlayerInventoryDataManager>();
    for (const BoostOnHand& boost : inventory.BoostsOnHand())
        inventory.TryConsumeBoost(boost.BoostId, static_cast<int32_t>(boost.Quantity));
    Player::Get<DynamicDifficultyController>().SetPlayerAbilityRating(Balance::kGood.Ability.Rating);
    Player::Get<TrackController>().EnterCurrentLevel();
    player.WaitUntil("the loaded battle", [] { return Player::Get<CombatStateController>().Scene(); });

    const CombatDefinitionData& battle = Context().DefinitionData;
    battle.InitState().MutableSimState()->SetSeed(seed);
    GameInitMessage start;
    *start.MutableGameDefinition() = *battle.GameDefinition;
    *start.MutableGameState() = battle.InitState();
    Balance::Gardener gardener(Simulation(), start, Balance::kGood, seed);
    player.WhileWaiting([&] {
        if (Scene().IsRunning()) gardener.Act();
    });
    player.WaitUntil("the end of the battle", [] { return IsDecided(); }, 900);
    if (Phase() == "PausedForLossAversion") {
        player.Tap("giveUp");
        player.Tap("option1");
    }
    player.Wait(4);
    EXPECT_TRUE(player.IsOn("win") || player.IsOn("loss"));
}

// Plays a script of lines such as
//
//     spawn 105 2 2                spawns the unit 105 in row 2, column 2
//     wait 1.5                     waits 1.5 seconds
//     food 2 2                     gives plant food to the plant in row 2, column 2
//     dying 204                    waits until a unit 204 is dying
//     film quillreed 2 1 6 24 2    films row 2, columns 1 to 6: 24 pictures, one every 2 frames
//     clear                        removes all units
//
// A unit's number is the Id in its unit.json. Row 0 is at the bottom, column 0 at the left. Each `film` saves
// sheets of its own, here with the name quillreed. Their pictures are not scaled down.
TEST_F(Films, DISABLED_Script) {
    player.SetThrottle("EstablishingShots", false);
    EnterPractice();
    std::ifstream script(FilmOption("SCRIPT", ""));
    for (std::string line; std::getline(script, line);) {
        std::istringstream words(line);
        Do(words);
    }
}

}  // namespace
}  // namespace Tallow
