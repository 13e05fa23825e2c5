#pragma once

#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UIImage.h"

namespace Engine {

// An empty canvas of 1000 by 1000 pixels, and a hand.
class TouchTest : public SceneTest {
  protected:
    TouchTest() {
        Screen::Resize(1000, 1000);
        screen.Add<Canvas>().FitToScreen();
    }
    ~TouchTest() override {
        Pointers::CancelAll();
        Pointers::SetMultiTouch(true);
    }

    // Creates an object that catches touches. `rect` is relative to the lower left corner of its parent.
    static SceneObject& Box(std::string name, SceneObject& parent, Rect rect) {
        SceneObject& box = SceneObject::Create(std::move(name), &parent);
        box.SetAnchors({0, 0}, {0, 0});
        box.SetOffsets(rect.Min(), rect.Max());
        box.Add<UIImage>();
        return box;
    }

    SceneObject& screen = SceneObject::Create("screen");
    Hand hand;
};

}  // namespace Engine
