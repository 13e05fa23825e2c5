#include "client/ui/popups/PopupLayerContentManager.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/popups/PopupBase.h"
#include "client/ui/popups/PopupProvider.h"

namespace Tallow {

PopupLayerContentManager::PopupLayerContentManager(UILayerType layer, IUILayerService& layerManager,
                                                   IPopupProvider& popupProvider,
                                                   const Listeners<std::string_view>& popupActivated)
    : _layer(layer),
      _layerManager(layerManager),
      _popupProvider(&popupProvider),
      _popupActivated(popupActivated) {}

void PopupLayerContentManager::ActivatePopup(QueuedPopupData data, PopupPosition position) {
    if (position == PopupPosition::Active)
        _pendingPopupData.push_back(std::move(data));
    else if (position == PopupPosition::NextInLine)
        _hiddenPopupData.push_back(std::move(data));
    else
        _hiddenPopupData.push_front(std::move(data));

    if (!_displayedPopup)
        DisplayNextPopup();
    else if (position == PopupPosition::Active)
        HideDisplayedPopup();
}

void PopupLayerContentManager::DisplayNextPopup() {
    if (_displayedPopup || _isWaitingForFetch) return;
    _displayedPopupData.reset();
    if (!_pendingPopupData.empty()) {
        _displayedPopupData = std::move(_pendingPopupData.front());
        _pendingPopupData.pop_front();
    } else if (!_hiddenPopupData.empty()) {
        _displayedPopupData = std::move(_hiddenPopupData.back());
        _hiddenPopupData.pop_back();
    } else {
        return;
    }
    _isWaitingForFetch = true;
    _popupProvider->FetchPopup(std::string(_displayedPopupData->PopupId),
                               {this, &PopupLayerContentManager::OnPopupFetchComplete});
}

void PopupLayerContentManager::OnPopupFetchComplete(PopupBase* popup) {
    if (popup) _popupActivated.RaiseForEach(popup->GetStringId());

    // Initialize may request other popups, or withdraw this one. _isWaitingForFetch stays true meanwhile, so
    // that such calls take effect only afterwards.
    bool isWanted = popup && !_shouldCloseFetchedPopup;
    try {
        static const PopupInitializationDetails noDetails;
        const PopupDetails details = _displayedPopupData->InitializationObject;
        if (isWanted) _layerManager.SetContentLayer(*popup, LayerIdOf(_layer));
        if (isWanted) popup->Initialize(details ? *details : noDetails);
    } catch (...) {
        TallowLog::Exception(LogCategory::Ui, std::current_exception(), popup);
        isWanted = false;
    }
    _isWaitingForFetch = false;
    _displayedPopup = popup;
    if (std::exchange(_shouldCloseFetchedPopup, false) || !isWanted) return OnPopupClosed();

    Subscribe<&PopupLayerContentManager::OnPopupClosed>(popup->PopupClosed, this);
    Subscribe<&PopupLayerContentManager::OnPopupHideComplete>(popup->AnimateOutComplete, this);
    if (popup->IsClosing()) return OnPopupClosed();
    popup->Show();
}

// Pushes the displayed popup aside for an urgent one, so that it comes back later. Does nothing if the popup
// is already closing: then it has been answered, and must not come back.
void PopupLayerContentManager::HideDisplayedPopup() {
    if (_displayedPopup->IsClosing()) return;
    _isPushingAside = true;
    if (_displayedPopup->CurrentAnimationState() == UIAnimationStateBasic::Hidden)
        return OnPopupHideComplete();
    _displayedPopup->Hide();
}

void PopupLayerContentManager::OnPopupHideComplete() {
    if (!std::exchange(_isPushingAside, false) || _displayedPopup->IsClosing()) return;
    if (_pendingPopupData.empty()) return _displayedPopup->Show();  // the urgent popup was withdrawn
    _hiddenPopupData.push_back(*_displayedPopupData);
    OnPopupClosed();
}

void PopupLayerContentManager::OnPopupClosed() {
    ReleaseDisplayedPopup();
    DisplayNextPopup();
}

void PopupLayerContentManager::ReleaseDisplayedPopup() {
    _isPushingAside = false;
    PopupBase* popup = std::exchange(_displayedPopup, nullptr);
    const std::optional<QueuedPopupData> data = std::exchange(_displayedPopupData, std::nullopt);
    if (!popup) return;
    Unsubscribe<&PopupLayerContentManager::OnPopupClosed>(popup->PopupClosed, this);
    Unsubscribe<&PopupLayerContentManager::OnPopupHideComplete>(popup->AnimateOutComplete, this);
    popup->CleanUp();
    popup->Hide(true);
    _popupProvider->ReleasePopup(*popup);
}

bool PopupLayerContentManager::DeactivatePopup(int32_t instanceId) {
    if (IsPopupDisplayed(instanceId)) {
        if (_isWaitingForFetch) return _shouldCloseFetchedPopup = true;
        if (!_displayedPopup) return false;
        _displayedPopup->CloseWithoutAction();
        return true;
    }
    auto isThatOne = [&](const QueuedPopupData& data) { return data.PopupInstanceId == instanceId; };
    return std::erase_if(_pendingPopupData, isThatOne) + std::erase_if(_hiddenPopupData, isThatOne) > 0;
}

void PopupLayerContentManager::DeactivateAllPopups() {
    _pendingPopupData.clear();
    _hiddenPopupData.clear();
    _shouldCloseFetchedPopup = _isWaitingForFetch;
    if (_displayedPopup) _displayedPopup->CloseWithoutAction(true);
}

void PopupLayerContentManager::Abandon() {
    if (!_isWaitingForFetch) ReleaseDisplayedPopup();
    DeactivateAllPopups();
}

bool PopupLayerContentManager::IsPopupDisplayed(int32_t instanceId) const {
    return _displayedPopupData && _displayedPopupData->PopupInstanceId == instanceId;
}

bool PopupLayerContentManager::IsPopupActive(int32_t instanceId) const {
    return IsPopupDisplayed(instanceId) ||
           std::ranges::count(_hiddenPopupData, instanceId, &QueuedPopupData::PopupInstanceId) > 0;
}

bool PopupLayerContentManager::HasPopup() const { return _displayedPopup; }

bool PopupLayerContentManager::IsInTransition() const {
    return _isWaitingForFetch || (_displayedPopup && _displayedPopup->IsInTransition());
}

}  // namespace Tallow
