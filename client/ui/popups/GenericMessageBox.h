#pragma once

#include "client/ui/popups/UIPopup.h"

namespace Engine {
class Label;
class UIImage;
}  // namespace Engine

namespace Tallow {

class ILocalizationManager;

struct GenericMessageBoxInitData : PopupInitializationDetails {
    GenericMessageBoxParameters Parameters;
    IUIPopupService::Options Options;

    std::string ToString() const {
        return "GenericMessageBoxInitData: " + Parameters.Title + "->" + Parameters.Message;
    }
};

// A popup that asks a question or shows a notice. A template may leave out any of its texts, pictures and
// buttons. If there are more options than buttons, the last options are not shown.
class GenericMessageBox final : public UIPopup {
    INJECTABLE();

  public:
    struct GenericMessageBoxButton {
        Engine::Ref<Engine::SceneObject> Container;
        Engine::Ref<TallowButton> Button;
        Engine::Ref<Engine::Label> Label;
        Engine::Ref<Engine::UIImage> Face;  // shows LossSprite for an option with IsLoss
        std::shared_ptr<const Engine::Sprite> LossSprite;
        Engine::Ref<Engine::Component> Wait;  // an InputWait, enabled for an option with IsLoss or IsPaid

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("Container", &T::Container)("Button", &T::Button)("Label", &T::Label);
            f("Face", &T::Face)("LossSprite", &T::LossSprite)("Wait", &T::Wait);
        }

        std::shared_ptr<const Engine::Sprite> UsualSprite;
    };

    Engine::Ref<Engine::Label> TitleLabel, TextOnlyMessageLabel, TextWithImageMessageLabel, SubtextLabel;
    Engine::Ref<Engine::SceneObject> TextOnlyContainer, TextWithImageContainer, SubtextContainer;
    Engine::Ref<Engine::UIImage> TextWithImageImage;
    std::vector<GenericMessageBoxButton> OptionButtons;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIPopup::Fields(f);
        f("TitleLabel", &T::TitleLabel)("OptionButtons", &T::OptionButtons);
        f("TextOnlyContainer", &T::TextOnlyContainer)("TextOnlyMessageLabel", &T::TextOnlyMessageLabel);
        f("TextWithImageContainer", &T::TextWithImageContainer)("TextWithImageImage", &T::TextWithImageImage);
        f("TextWithImageMessageLabel", &T::TextWithImageMessageLabel);
        f("SubtextContainer", &T::SubtextContainer)("SubtextLabel", &T::SubtextLabel);
    }

    bool Initialize(const PopupInitializationDetails& details) override;
    void CleanUp() override;

  private:
    void OnFirstInitialize() override;
    void OnCloseButton() override { CloseWithoutAction(); }
    Engine::SceneObject* EnterAnswer() const override;
    void ShowTexts(const GenericMessageBoxParameters& parameters);
    void SetupButtons();
    void SetText(Engine::Label* label, const std::string& text, bool localize);
    void Choose(size_t option);

    ILocalizationManager* _localizationManager = nullptr;
    IUIPopupService::Options _buttonOptions;
};

namespace MessageBoxAnchorPositioner {

// Moves the container so that its point (xAnchor, yAnchor) lies on the same point of its parent: (0, 0) is
// the lower left corner, (0.5, 0.5) the middle.
void SetAnchor(Engine::SceneObject& container, float xAnchor, float yAnchor);
void SetPosition(Engine::SceneObject& container, Engine::Vector2 targetPosition);

}  // namespace MessageBoxAnchorPositioner

}  // namespace Tallow
