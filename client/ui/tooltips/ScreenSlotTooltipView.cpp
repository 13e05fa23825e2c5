#include "client/ui/tooltips/ScreenSlotTooltipView.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/ui/popups/GenericMessageBox.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(ScreenSlotTooltipView);
INJECT_FIELDS(ScreenSlotTooltipView, GameComponent, _localizationManager)

void ScreenSlotTooltipView::SetVisible(bool isVisible) {
    _messageBoxContainer->SetActive(isVisible);
    if (!isVisible) _text->SetText("");
}

void ScreenSlotTooltipView::SetLoc(const std::string& locId) {
    Larkhill::Inject(*this);  // the injected fields are still null if the view was never active
    _text->SetText(_localizationManager->Translate(locId));
}

void ScreenSlotTooltipView::SetTooltipPosition(float xAnchor, float yAnchor) {
    MessageBoxAnchorPositioner::SetAnchor(*_messageBoxContainer, xAnchor, yAnchor);
}

}  // namespace Tallow
