#include "engine/controls/Button.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(Button);
AUTHORED(Toggle);

void Button::OnPointerClick(const PointerEvent& event) {
    TakeKeys(event);
    Click();
}

void Button::Click() {
    if (CanBeUsed()) Clicked.Raise();
}

void Toggle::SetIsOn(bool isOn) {
    if (std::exchange(_isOn, isOn) == isOn) return;
    ShowValue();
    ValueChanged.Raise(isOn);
}

void Toggle::OnEnabled() {
    Selectable::OnEnabled();
    ShowValue();
}

void Toggle::OnPointerClick(const PointerEvent& event) {
    TakeKeys(event);
    Flip();
}

void Toggle::Flip() {
    if (CanBeUsed()) SetIsOn(!_isOn);
}

void Toggle::ShowValue() {
    if (ShownWhenOn) ShownWhenOn->SetActive(_isOn);
    if (ShownWhenOff) ShownWhenOff->SetActive(!_isOn);
}

}  // namespace Engine
