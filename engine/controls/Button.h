#pragma once

#include "engine/controls/Selectable.h"
#include "engine/fields/EventList.h"

namespace Engine {

class Button : public Selectable, public IClickHandler, public ISubmitHandler {
  public:
    EventList<> Clicked;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Selectable::Fields(f);
        f("onClick", &T::Clicked);
    }

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit(const PointerEvent&) override { Click(); }

  private:
    void Click();
};

// A control that the player switches on and off. One object is shown while it is on, and another while it is
// off; either may be missing.
class Toggle : public Selectable, public IClickHandler, public ISubmitHandler {
  public:
    Ref<SceneObject> ShownWhenOn, ShownWhenOff;
    EventList<bool> ValueChanged;  // also raised by SetIsOn

    template <class T>
    static void Fields(FieldList<T>& f) {
        Selectable::Fields(f);
        f("isOn", &T::_isOn)("shownWhenOn", &T::ShownWhenOn)("shownWhenOff", &T::ShownWhenOff);
        f("onValueChanged", &T::ValueChanged)("SetIsOn", &T::SetIsOn);
    }

    bool IsOn() const { return _isOn; }
    void SetIsOn(bool isOn);

    void OnEnabled() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit(const PointerEvent&) override { Flip(); }

  private:
    void Flip();
    void ShowValue();

    bool _isOn = false;
};

}  // namespace Engine
