#include <filesystem>

#include "app/App_testing.h"
#include "app/Player.h"
#include "client/combat/animation/PuppetAvatarAnimator.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "engine/fields/FieldList.h"
#include "engine/fields/Template.h"
#include "engine/pointer/Hand.h"
#include "engine/render/Camera.h"
#include "sim/core/messaging/AbilityEvents.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using Type = PuppetAnimationType;

struct Figures : AppTest {};

// An animation without a clip for the default facing would silently play nothing.
TEST_F(Figures, EveryMappedAnimationHasTheDefaultFacing) {
    for (const std::string& address : Engine::Assets::Addresses()) {
        if (!address.starts_with("rig.")) continue;
        auto config = Engine::Assets::Load<PuppetAnimationConfig>(address);
        for (int type = 0; type <= static_cast<int>(Type::BossIntro); ++type) {
            auto mappings = config->Animations(static_cast<Type>(type));
            EXPECT_TRUE(mappings.empty() ||
                        std::ranges::count(mappings, config->BehaviourConfig().DefaultFacting,
                                           &AnimMapping::Direction))
                << address << " " << NameOf(static_cast<Type>(type));
        }
    }
}

struct Strip {
    const char *figure, *rig;
    std::function<void(PuppetAnimationController&, SceneObject&)> begin;
    float seconds;
};

auto Using(AbilityAnimationType ability) {
    return [ability](PuppetAnimationController& controller, SceneObject& puppet) {
        controller.Attack(ability, puppet, {934, 0});
    };
}
void Spawning(PuppetAnimationController&, SceneObject&) {}
void Walking(PuppetAnimationController& controller, SceneObject&) { controller.Walk(); }
void Dying(PuppetAnimationController& controller, SceneObject& puppet) { controller.Die(puppet); }

// Draws one row for each strip, from left to right. Look at the pictures when you change a clip.
TEST_F(Figures, ClipsMoveTheFiguresThatTheyAreMadeFor) {
    constexpr int kMoments = 10;
    const std::vector<Strip> sheets[] = {{{"nodder", "walker", Spawning, 0.6f},
                                          {"nodder", "walker", Walking, 1.5f},
                                          {"bolster", "walker", Using(DEFAULT_ABILITY), 0.9f},
                                          {"sockslinger", "walker", Dying, 1.2f},
                                          {"duveteer", "walker", Using(DEFAULT_ABILITY), 0.9f}},
                                         {{"quillreed", "rooted", Spawning, 0.55f},
                                          {"burrbow", "rooted", Using(DEFAULT_ABILITY), 0.9f},
                                          {"mintwhiff", "rooted", Using(PLANT_FOOD_ABILITY), 1.1f},
                                          {"sparkbell", "rooted", Dying, 0.65f},
                                          {"marshmug", "lump", Using(DEFAULT_ABILITY), 0.9f}}};

    auto& camera = SceneObject::Create("camera").Add<Engine::Camera>();
    camera.Object().SetPosition({7.6f, -3.1f, -10});
    camera.Background = {0.45f, 0.72f, 0.4f};
    for (const std::vector<Strip>& strips : sheets) {
        SceneObject& sheet = SceneObject::Create("sheet");
        for (size_t row = 0; row < strips.size(); ++row) {
            const Strip& strip = strips[row];
            auto figure = Engine::Assets::Load<Engine::Template>(std::string("figure.") + strip.figure);
            auto rig = Engine::Assets::Load<PuppetAnimationConfig>(std::string("rig.") + strip.rig);
            std::vector<Engine::Vector3> tips;
            for (int moment = 0; moment < kMoments; ++moment) {
                SceneObject& puppet = SceneObject::Create("puppet", &sheet);
                puppet.SetPosition({moment * 1.7f, row * -1.95f});
                SceneObject& model = *Instantiate(figure->Root(), &puppet);
                TransformablePuppetAvatarAnimator animator({rig, model});
                animator.Start();
                strip.begin(animator.Controller(), puppet);
                for (int step = 0; step < moment * 4; ++step) {
                    animator.Controller().UpdateFromGameTimer(strip.seconds / (kMoments * 4 - 4));
                    Engine::Step(strip.seconds / (kMoments * 4 - 4));
                }
                animator.Controller().Pause();
                SceneObject* head = model.Find("head");
                tips.push_back((head ? head : model.Find("body"))->ToWorld({0, 1}) - puppet.Position());
            }
            EXPECT_GT(Distance(tips[0], tips[3]), 0.01f) << strip.figure << " in row " << row;
        }
        std::filesystem::create_directories(Player::PicturesFolder());
        Engine::Hand::TakePicture().SavePng(Player::PicturesFolder() + "/clips-" + strips.front().rig +
                                            ".png");
        DestroyNow(sheet);
    }
}

}  // namespace
}  // namespace Tallow
