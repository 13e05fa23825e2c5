#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "engine/text/Label.h"

namespace Tallow {

class ILocalizationManager;

// Shows a message at a position that is given as fractions of the screen's width and height.
class ScreenSlotTooltipView final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_text", &T::_text)("_messageBoxContainer", &T::_messageBoxContainer);
    }

    void SetVisible(bool isVisible);  // hiding the view also clears its text
    void SetLoc(const std::string& locId);
    void SetNonLocalizedText(const std::string& text) { _text->SetText(text); }
    void SetTooltipPosition(float xAnchor, float yAnchor);

  private:
    ILocalizationManager* _localizationManager = nullptr;
    Engine::Ref<Engine::Label> _text;
    Engine::Ref<Engine::SceneObject> _messageBoxContainer;
};

}  // namespace Tallow
