#include "engine/particles/ParticleEmitter.h"

#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/fields/Template.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Offscreen.h"

namespace Engine {
namespace {

class ParticleTest : public SceneTest {
  protected:
    static ParticleEmitter& Make(const std::string& fields, const std::string& children = "") {
        static int count = 0;
        std::string address = "effect" + std::to_string(++count);
        Assets::AddJson(address, R"({"components": [{"type": "ParticleEmitter", )" + fields +
                                     R"(}], "children": [)" + children + "]}");
        return *Instantiate(Assets::Load<Template>(address)->Root())->Get<ParticleEmitter>();
    }
    static void Run(int frames, float dt = 0.125f) {
        for (int frame = 0; frame < frames; ++frame)
            Step(dt);
    }
};

TEST_F(ParticleTest, EmitsAsManyInOneLongFrameAsInManyShortOnes) {
    for (auto [fields, count] : {std::pair{R"("rate": 8)", 8u},
                                 {R"("rate": 8, "loops": true)", 20u},
                                 {R"("rate": 8, "loops": true, "startDelay": 2)", 4u},
                                 {R"("rate": 800, "maxParticles": 30)", 30u},
                                 {R"("bursts": [[0, 3]], "loops": true)", 9u},
                                 {R"("bursts": [[0.25, 2, 3, 0.125]])", 6u},
                                 {R"("bursts": [[0, 1, 0, 0.25]])", 4u},
                                 {R"("bursts": [{"count": 5, "probability": 0}])", 0u},
                                 {R"("rate": 8, "playsOnEnable": false)", 0u}}) {
        for (int frames : {1, 20}) {
            ParticleEmitter& emitter = Make(R"("lifetime": 9, )" + std::string(fields));
            Run(frames, 2.5f / frames);
            EXPECT_EQ(emitter.Particles().size(), count) << fields << " in " << frames;
        }
    }
}

TEST_F(ParticleTest, StartsAnewWhereItIsPlacedAfterItsActivation) {
    ParticleEmitter& emitter = Make(R"("bursts": [[0, 1]])");
    Run(1);
    emitter.Pause();
    emitter.Object().SetActive(false);
    emitter.Object().SetActive(true);
    EXPECT_TRUE(emitter.Particles().empty());

    emitter.Object().SetPosition({3, 0, 0});
    emitter.StartColor = kBlack;
    Run(1);
    ASSERT_EQ(emitter.Particles().size(), 1u);
    EXPECT_EQ(emitter.Particles()[0].position, Vector3(3, 0, 0));
    EXPECT_EQ(emitter.Particles()[0].color, kBlack);
}

TEST_F(ParticleTest, FliesFallsPausesAndDiesIntoItsSubEmitter) {
    ParticleEmitter& emitter = Make(
        R"("bursts": [[0, 1]], "duration": 0.1, "direction": -90, "speed": 2, "gravity": 8, "subEmitters": ["@puff"])",
        R"({"id": "puff", "components": [{"type": "ParticleEmitter", "playsOnEnable": false, "bursts": [[0, 2]]}]})");
    const auto& puff = *emitter.Object().Find("puff")->Get<ParticleEmitter>();
    Run(5);
    emitter.Pause();
    Run(20);
    ASSERT_EQ(emitter.Particles().size(), 1u);
    EXPECT_LT(Distance(emitter.Particles()[0].position, {1, -1, 0}), 0.001f);

    emitter.Play();
    emitter.SimulationSpeed = 2;
    Run(2);
    EXPECT_TRUE(emitter.Particles().empty());
    ASSERT_EQ(puff.Particles().size(), 2u);
    EXPECT_LT(Distance(puff.Particles()[0].position, {2, -4, 0}), 0.001f);
}

TEST_F(ParticleTest, DrawsValuesWithinTheLimitsAndTheSameValuesFromTheSameSeed) {
    std::vector<float> lifetimes[2];
    for (auto& drawn : lifetimes) {
        Random::Seed(7);
        ParticleEmitter& emitter = Make(R"("bursts": [[0, 20]], "lifetime": [0.5, 1.2])");
        Run(1);
        EXPECT_EQ(emitter.StartLifetime.LastMax(), 1.2f);
        for (const auto& particle : emitter.Particles())
            drawn.push_back(particle.lifetime);
        DestroyNow(emitter.Object());
    }
    EXPECT_EQ(lifetimes[0], lifetimes[1]);
    EXPECT_NE(lifetimes[0][0], lifetimes[0][1]);
    EXPECT_THAT(lifetimes[0], testing::Each(testing::AllOf(testing::Ge(0.5f), testing::Le(1.2f))));
}

TEST_F(ParticleTest, FacesTheCameraAndChangesOverItsLife) {
    Offscreen screen(100, 100);
    SceneObject& eye = SceneObject::Create("eye");
    eye.SetPosition({0, 10, 0});
    eye.SetRotation(Quaternion::Euler({90, 0, 0}));
    eye.Add<Camera>();
    ParticleEmitter& emitter = Make(R"("bursts": [[0, 1]], "size": 2, "sizeOverLife": [[0, 1], [1, 5]],
                                       "colorOverLife": [[0, "#ff0000"], [1, "#0000ff"]])");
    emitter.Sprite =
        std::make_shared<Sprite>(std::make_shared<Texture>(Image{1, 1, {255, 255, 255, 255}}), 1);
    Run(1);
    EXPECT_EQ(screen.Read().At(55, 55), (Color{1, 0, 0, 1}));
    EXPECT_EQ(screen.Read().At(75, 75), kBlack);
    Run(4);
    EXPECT_NEAR(screen.Read().At(75, 75).b, 0.5f, 0.01f);
}

}  // namespace
}  // namespace Engine
