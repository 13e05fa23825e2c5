#include "client/ui/popups/GenericMessageBox.h"

#include <algorithm>

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/buttons/TallowButton.h"
#include "engine/anim/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

AUTHORED(GenericMessageBox);
INJECT_FIELDS(GenericMessageBox, UIPopup, _localizationManager)

void GenericMessageBox::OnFirstInitialize() {
    UIPopup::OnFirstInitialize();
    for (size_t slot = 0; slot < OptionButtons.size(); ++slot) {
        GenericMessageBoxButton& button = OptionButtons[slot];
        button.Button->Clicked.Listen(*this, [this, slot] { Choose(slot); });
        if (button.Face) button.UsualSprite = button.Face->Sprite();
        _answers.push_back(button.Button->Object());
    }
}

bool GenericMessageBox::Initialize(const PopupInitializationDetails& details) {
    UIPopup::Initialize(details);
    const auto* data = dynamic_cast<const GenericMessageBoxInitData*>(&details);
    if (!data) {
        TallowLog::Error(LogCategory::Ui, "Invalid initialization object.", this);
        return false;
    }
    if (_closeButton) _closeButton->Object().SetActive(data->Parameters.ShowCloseButton);
    ShowTexts(data->Parameters);
    _buttonOptions = data->Options;
    auto byDefault = std::ranges::find(_buttonOptions, true, &GenericMessageBoxOption::IsDefaultAction);
    if (byDefault != _buttonOptions.end()) DefaultAction = byDefault->ButtonCallback;
    SetupButtons();
    return true;
}

void GenericMessageBox::ShowTexts(const GenericMessageBoxParameters& parameters) {
    const bool hasImage = parameters.ImageSprite != nullptr;
    SetText(TitleLabel, parameters.Title, parameters.ShouldLocalizeTitle);
    SetText(SubtextLabel, parameters.SubText, parameters.ShouldLocalizeSubtext);
    Engine::Label* message = hasImage ? TextWithImageMessageLabel : TextOnlyMessageLabel;
    SetText(message, parameters.Message, parameters.ShouldLocalizeMessage);
    if (message) message->Set(&Engine::TextFormat::markup, !parameters.QuotesPlayers);
    if (TextWithImageImage) TextWithImageImage->SetSprite(parameters.ImageSprite);
    if (SubtextContainer) SubtextContainer->SetActive(!parameters.SubText.empty());
    if (TextOnlyContainer) TextOnlyContainer->SetActive(!hasImage && !parameters.Message.empty());
    if (TextWithImageContainer) TextWithImageContainer->SetActive(hasImage);
}

void GenericMessageBox::SetupButtons() {
    for (size_t slot = 0; slot < OptionButtons.size(); ++slot) {
        const GenericMessageBoxButton& button = OptionButtons[slot];
        button.Container->SetActive(slot < _buttonOptions.size());
        if (slot >= _buttonOptions.size()) continue;
        const GenericMessageBoxOption& option = _buttonOptions[slot];
        SetText(button.Label, option.ButtonText, option.LocalizeText);
        if (button.Face) button.Face->SetSprite(option.IsLoss ? button.LossSprite : button.UsualSprite);
        if (button.Wait) button.Wait->SetEnabled(option.IsLoss || option.IsPaid);
    }
}

void GenericMessageBox::SetText(Engine::Label* label, const std::string& text, bool localize) {
    if (label) label->SetText(localize && !text.empty() ? _localizationManager->Translate(text) : text);
}

Engine::SceneObject* GenericMessageBox::EnterAnswer() const {
    const auto byDefault = std::ranges::find(_buttonOptions, true, &GenericMessageBoxOption::IsDefaultAction);
    const size_t slot = byDefault - _buttonOptions.begin();
    return slot < std::min(_buttonOptions.size(), OptionButtons.size())
               ? &OptionButtons[slot].Button->Object()
               : UIPopup::EnterAnswer();
}

void GenericMessageBox::Choose(size_t option) {
    CloseAfter(option < _buttonOptions.size() ? _buttonOptions[option].ButtonCallback : nullptr);
}

void GenericMessageBox::CleanUp() {
    UIPopup::CleanUp();
    _buttonOptions.clear();
}

void MessageBoxAnchorPositioner::SetAnchor(Engine::SceneObject& container, float xAnchor, float yAnchor) {
    container.SetAnchors({xAnchor, yAnchor}, {xAnchor, yAnchor});
    container.SetPivot({xAnchor, yAnchor});
    container.SetAnchoredPosition({});
}

void MessageBoxAnchorPositioner::SetPosition(Engine::SceneObject& container, Engine::Vector2 targetPosition) {
    container.SetPosition({targetPosition.x, targetPosition.y, 0});
}

}  // namespace Tallow
