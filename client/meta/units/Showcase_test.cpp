#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/meta/units/showcase/UnitAnimationModel.h"
#include "client/ui/kit/Kit_testing.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Records the animations that it is asked to play.
class RecordingPuppet final : public IUnitPuppetAvatarView {
  public:
    void Idle() override { played += "idle "; }
    void Celebrate() override { played += "celebrate "; }
    void SetGlobalAnimationSpeed(float speed) override { played += speed == 0 ? "frozen " : ""; }

    std::string played;
};
AUTHORED(RecordingPuppet);

namespace {

using Showcase = KitTest;

TEST_F(Showcase, AStandingPuppetPlaysItsOwnAnimationAndTheAnimationsOfItsModel) {
    auto& animation = Add<UnitAnimationModel>("Pose", UnitAnimationType::None);
    provider->Hear({"PerformTransform"});
    Show(R"({"components": [{"type": "RecordingPuppet"},
                            {"type": "UnitAnimationPlayer", "_animation": "Celebrate"},
                            {"type": "UnitAnimationBinder", "DataKey": "Pose.Animation"},
                            {"type": "EnableUnitAction", "_action": ["PerformTransform", [1]]}]})");
    EXPECT_EQ(provider->TakeHeard(), "PerformTransform(1)");
    animation.SetValue(UnitAnimationType::Stopped, {});
    Settle(2);
    EXPECT_EQ(The<RecordingPuppet>().played, "celebrate idle frozen ");
}

}  // namespace

}  // namespace Tallow
