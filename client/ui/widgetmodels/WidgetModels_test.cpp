#include "client/ui/widgetmodels/WidgetModels.h"

#include "client/ui/widgetmodels/ImageTransition.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"

namespace Vantor::UI::Models {
namespace {

struct NameRecorder : Larkhill::Object {
    explicit NameRecorder(PropertyChangeBase& model) {
        Tallow::Subscribe<&NameRecorder::Hear>(model.PropertyChanged, this);
    }
    void Hear(std::string_view name) { names += std::string(name) + " "; }
    std::string names;
};

TEST(WidgetModels, ReportOnlyNewValues) {
    ButtonModel button;
    NameRecorder recorder(button);
    button.Text.Set("");
    button.Text.Set("");
    button.Icon.Set(nullptr);
    EXPECT_EQ(recorder.names, "Text ");
}

TEST(WidgetModels, AProgressIsLimitedToItsMaximumWhenItIsSet) {
    ProgressButtonModel progress;
    progress.MaxValue.Set(10);
    progress.CurrentValue.Set(10);
    NameRecorder recorder(progress);
    progress.CurrentValue.Set(15);
    progress.MaxValue.Set(5);
    EXPECT_EQ(progress.CurrentValue.Get(), 10);
    EXPECT_EQ(recorder.names, "CurrentValue MaxValue ");
}

using ImageTransitionTest = Engine::SceneTest;

TEST_F(ImageTransitionTest, FadesToItsStateUnlessTheTransitionIsInstant) {
    Engine::SceneObject& object = Engine::SceneObject::Create("image");
    const Engine::Graphic& graphic = object.Add<Engine::Graphic>();
    ImageTransition& transition = object.Add<ImageTransition>();
    Engine::Step(0.01f);
    transition.TransitionToState(Engine::ControlState::Pressed, true);
    Engine::Step(0.01f);
    EXPECT_EQ(graphic.Tint, transition.PressedTint);
    transition.TransitionToState(Engine::ControlState::Normal, false);
    Engine::Step(0.01f);
    EXPECT_NE(graphic.Tint, transition.NormalTint);
    Engine::Step(1);
    EXPECT_EQ(graphic.Tint, transition.NormalTint);
}

}  // namespace
}  // namespace Vantor::UI::Models
