#include <fstream>
#include <sstream>

#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "combat/schemas/shared/ResourceBank.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"

namespace Tallow {
namespace {

// Films units, so that you can check them after a change. The variable FILM names a file of lines such as
//
//     spawn 105 2 2                spawns the unit 105 in row 2, column 2
//     wait 1.5                     waits 1.5 seconds
//     food 2 2                     gives plant food to the plant in row 2, column 2
//     dying 204                    waits until a unit 204 is dying
//     film quillreed 2 1 6 24 2    films row 2, columns 1 to 6: 24 pictures with 2 frames between them
//     clear                        removes all units
//
// and each film becomes a sheet beside the other pictures.
struct Films : PlayedBattleTest {
    using Image = Engine::Image;

    static bool IsAnyDying(int32_t unitId) {
        return std::ranges::any_of(Context().Puppets->GetAllUnits(), [&](const UnitPuppet* unit) {
            return unit->UnitId == UnitId(unitId) && unit->UnitAvatar().IsDying();
        });
    }

    static void Copy(const Image& from, int left, int bottom, Image& to, int x, int y, int width,
                     int height) {
        for (int row = 0; row < height; ++row) {
            for (int column = 0; column < width; ++column) {
                const int fromX = std::clamp(left + column, 0, from.width - 1);
                const int fromY = std::clamp(bottom + row, 0, from.height - 1);
                std::copy_n(&from.pixels[4 * (size_t(fromY) * from.width + fromX)], 4,
                            &to.pixels[4 * (size_t(y + row) * to.width + x + column)]);
            }
        }
    }

    void Film(const std::string& name, int row, int firstColumn, int lastColumn, int count, int frames) {
        constexpr int kMargin = 50, kHeight = 240, kSheetWidth = 1600;
        const Engine::Vector2 first = PointOf(GridCell{row, firstColumn});
        const int left = static_cast<int>(first.x) - kMargin, bottom = static_cast<int>(first.y) - kMargin;
        const int width = static_cast<int>(PointOf(GridCell{row, lastColumn}).x) + kMargin - left;
        const int across = std::max(1, kSheetWidth / width), down = (count + across - 1) / across;
        Image sheet{across * width, down * kHeight, {}};
        sheet.pixels.resize(size_t(4) * sheet.width * sheet.height);
        for (int i = 0; i < count; ++i) {
            Copy(Engine::Hand::TakePicture(), left, bottom, sheet, i % across * width,
                 (down - 1 - i / across) * kHeight, width, kHeight);
            for (int frame = 0; frame < frames; ++frame)
                player.Frame();
        }
        std::filesystem::create_directories(Player::PicturesFolder());
        sheet.SavePng(Player::PicturesFolder() + "/film-" + name + ".png");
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
        }
    }
};

TEST_F(Films, DISABLED_TheScript) {
    player.SetThrottle("EstablishingShots", false);
    EnterPractice();
    std::ifstream script(std::getenv("FILM"));
    for (std::string line; std::getline(script, line);) {
        std::istringstream words(line);
        Do(words);
    }
}

}  // namespace
}  // namespace Tallow
