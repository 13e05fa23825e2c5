#include <unistd.h>

#include <filesystem>

#include "client/combat/presentation/Presentation_testing.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "engine/fields/Template.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/render/Offscreen.h"
#include "engine/ui/CanvasGroup.h"

// Tests of components that are meant for templates, but that no shipped template uses yet.
namespace Tallow {
namespace {

struct TrackProvider : UIDataProvider {};

struct TemplateComponents : PresentationTest {
    SceneObject& Make(std::string json) {
        const std::string address =
            std::string("test.") + testing::UnitTest::GetInstance()->current_test_info()->name();
        Engine::Assets::AddJson(address, std::move(json));
        return *Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root(), &objects.Root());
    }
};

TEST_F(TemplateComponents, TheLatestFocusMovesTheCameraAlongItsTrack) {
    auto* provider = Data().AddDataProvider<TrackProvider>();
    auto place = provider->AddModel(FloatModel::Create("Place", 0));
    auto toNear = provider->AddModel(BoolModel::Create("ToNear"));
    auto toFar = provider->AddModel(BoolModel::Create("ToFar"));
    Make(R"({"components": [{"type": "CameraTrackBinder", "DataKey": "Place"},
        {"type": "CameraTrackFollower", "_cameraTrackBegin": "@eyeFrom", "_cameraTrackEnd": "@eyeTo",
         "_targetTrackBegin": "@from", "_targetTrackEnd": "@to"}], "children": [
        {"id": "eyeFrom", "position": [0, 0, -5]}, {"id": "eyeTo", "position": [20, 0, -5]},
        {"id": "from"}, {"id": "to", "position": [10, 0, 0]},
        {"position": [5, 0, 0], "components": [{"type": "CameraFocusBinder", "UseMultipleDataKeys": true,
         "DataKeyList": ["ToNear", "Place"], "_targetTrackBegin": "@from", "_targetTrackEnd": "@to", "_lerpTime": 0.5}]},
        {"position": [99, 0, 0], "components": [{"type": "CameraFocusBinder", "UseMultipleDataKeys": true,
         "DataKeyList": ["ToFar", "Place"], "_targetTrackBegin": "@from", "_targetTrackEnd": "@to", "_lerpTime": 2}]}]})");
    Settle();
    toFar->SetValue(true);
    Run(0.5f);
    EXPECT_FALSE(toFar->AsBool());
    EXPECT_GT(place->AsFloat(), 0);
    toNear->SetValue(true);
    Run(2);
    EXPECT_EQ(place->AsFloat(), 0.5f);

    place->SetValue(NAN);
    Settle();
    EXPECT_NEAR(Distance(camera.Object().Position(), {10, 0, -5}), 0, 1e-3f);
    EXPECT_NEAR(Distance(camera.Object().ToWorld({0, 0, std::sqrt(50.0f)}), {5, 0, 0}), 0, 1e-3f);
}

TEST_F(TemplateComponents, ACaptureSavesAPictureAndRestoresTheCamera) {
    namespace fs = std::filesystem;
    Make(R"({"components": [{"type": "CameraCapture", "Width": 64, "Height": 32}]})");
    const fs::path usual = fs::current_path();
    const fs::path folder = fs::path(testing::TempDir()) / ("capture" + std::to_string(getpid()));
    fs::create_directories(folder);
    fs::current_path(folder);
    hand.PressKey(Engine::Key::S);
    EXPECT_TRUE(fs::is_empty(folder)) << "nothing shows the frames yet";
    const Engine::Offscreen screen(1280, 720);
    hand.PressKey(Engine::Key::S);
    fs::current_path(usual);
    EXPECT_TRUE(fs::exists(folder / "screenshot.png"));
    EXPECT_EQ(camera.Texture, nullptr);
    fs::remove_all(folder);
}

TEST_F(TemplateComponents, ABillboardSinksToTheFloorFacingTheCamera) {
    SceneObject& sign = Make(R"({"position": [1, 2, 0], "components": [
        {"type": "Billboard"}, {"type": "MoveToBoardFloorComponent", "_offsetFromFloor": 0.25}]})");
    Run(0.5f);
    EXPECT_NEAR(sign.Position().y, 1, 0.01f);
    Run(1);
    EXPECT_EQ(sign.Position(), Vector3(1, 0.25f, 0));
    EXPECT_NEAR(sign.Rotation().EulerAngles().x, 48, 0.01f);
}

TEST_F(TemplateComponents, ACameraCullsNothingOnlyWhileCullingIsDisabled) {
    SceneObject& eye = Make(R"({"components": [{"type": "Camera"}, {"type": "DisableFrustumCulling"}]})");
    EXPECT_TRUE(eye.Get<Engine::Camera>()->Culling);
    eye.SetActive(false);
    EXPECT_FALSE(eye.Get<Engine::Camera>()->Culling);
}

TEST_F(TemplateComponents, ARandomBurstEmitsOnlyDuringItsEmitTime) {
    const auto& emitter = *Make(R"({"components": [
        {"type": "ParticleEmitter", "loops": true, "duration": 0.1, "lifetime": 9, "rate": 0},
        {"type": "ParticleSystemRandomBurst", "_targetParticleSystem": "@", "_emmitWaitTimeMin": 1,
         "_emmitWaitTimeMax": 1, "_emmitTimeMin": 0.3, "_emmitTimeMax": 0.3}]})")
                               .Get<Engine::ParticleEmitter>();
    Run(0.9f);
    EXPECT_EQ(emitter.Particles().size(), 0u);
    Run(0.6f);
    const size_t thrown = emitter.Particles().size();
    EXPECT_NEAR(thrown, 3, 1);
    Run(0.6f);
    EXPECT_EQ(emitter.Particles().size(), thrown);
}

TEST_F(TemplateComponents, ABoostPopsUpAndFliesToItsSlot) {
    SceneObject& panel = Make(R"({"id": "panel", "components": [{"type": "CanvasGroup", "alpha": 0},
        {"type": "BoostSpawnAnimation", "_canvasGroup": "@panel", "_fadeInTime": 0.2, "_fadeOutTime": 0.2, "_pingTime": 0.25,
         "_backgroundVfxContainer": "@glow", "_backgroundVfxPinger": "@glow", "_boostIcon": "@icon",
         "_boostIconScalePopAnimation": "@icon", "_fireDoober": true, "_doober": "@flyer", "_dooberStart": "@icon",
         "_dooberTarget": "@slot", "_dooberTargetPinger": "@slot", "_playOnEnable": true}], "children": [
        {"id": "glow", "components": [{"type": "ScalePop"}]}, {"id": "icon", "components": [{"type": "ScalePop"}]},
        {"id": "flyer"}, {"id": "slot", "position": [7, 0, 0], "components": [{"type": "ScalePop"}]}]})");
    Run(0.1f);
    EXPECT_EQ(panel.Find("icon")->LocalScale().x, 0);
    Run(0.9f);
    EXPECT_EQ(panel.Find("icon")->LocalScale().x, 1);
    EXPECT_EQ(panel.Get<Engine::CanvasGroup>()->Alpha, 1);
    EXPECT_GT(panel.Find("flyer")->LocalScale().x, 0);
    Run(1.3f);
    EXPECT_EQ(panel.Get<Engine::CanvasGroup>()->Alpha, 0);
    EXPECT_EQ(panel.Find("flyer")->LocalPosition().x, 7);
    EXPECT_TRUE(panel.Find("slot")->Get<ProgrammaticAnimation>()->IsStarted());
}

TEST_F(TemplateComponents, AnEffectOnAScreenEndsWhenItsObjectIsDeactivated) {
    Engine::Assets::AddJson("test.callsForEffect", R"({"type": "Clip", "length": 1,
        "events": [{"time": 0.1, "call": "PlayVfx", "text": "vfx.Sparkle"}]})");
    SceneObject& holder = Make(R"({"components": [
        {"type": "SimpleVfxController"}, {"type": "ClipPlayer", "clip": "test.callsForEffect"}]})");
    Run(0.5f);
    EXPECT_NE(holder.GetBelow<Engine::ParticleEmitter>(), nullptr);
    holder.SetActive(false);
    Settle();
    holder.SetActive(true);
    EXPECT_EQ(holder.GetBelow<Engine::ParticleEmitter>(), nullptr);
}

}  // namespace
}  // namespace Tallow
