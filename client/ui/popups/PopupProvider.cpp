#include "client/ui/popups/PopupProvider.h"

#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/popups/PopupBase.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

INJECT_FIELDS(PopupProvider, Larkhill::Object, _assetManager)

void PopupProvider::Initialize(Larkhill::Callback<> onInitialized) { KeepFrom(0, std::move(onInitialized)); }

void PopupProvider::KeepFrom(size_t index, Larkhill::Callback<> onDone) {
    constexpr const char* kKeptPopupIds[] = {"prefab.ui_ErrorDialog", "prefab.ErrorMessageBox"};
    if (index == std::size(kKeptPopupIds)) return onDone();
    if (!_assetManager->DoesAssetExist(kKeptPopupIds[index])) return KeepFrom(index + 1, std::move(onDone));
    FetchPopup(kKeptPopupIds[index],
               {this, [this, index, onDone = std::move(onDone)](PopupBase* popup) mutable {
                    _keptPopups.push_back({popup});
                    KeepFrom(index + 1, std::move(onDone));
                }});
}

void PopupProvider::FetchPopup(const std::string& popupId, Larkhill::Callback<PopupBase*> onFetched) {
    for (KeptPopup& kept : _keptPopups)
        if (kept.popup && kept.popup->GetStringId() == popupId && !std::exchange(kept.isInUse, true))
            return onFetched(kept.popup);

    _loader->FetchPanel(popupId, {this, [onFetched = std::move(onFetched)](PanelBase* panel) mutable {
                                      auto* popup = dynamic_cast<PopupBase*>(panel);
                                      if (panel && !popup) {
                                          TallowLog::Error(LogCategory::Ui,
                                                           panel->GetStringId() + " is no popup");
                                          panel->ReleaseResource();
                                      }
                                      onFetched(popup);
                                  }});
}

void PopupProvider::ReleasePopup(PopupBase& popup) {
    for (KeptPopup& kept : _keptPopups) {
        if (kept.popup != &popup) continue;
        kept.isInUse = false;
        popup.InvokeReturnToPoolOnAllChildren();
        return popup.Object().SetActive(false);
    }
    popup.ReleaseResource();
}

}  // namespace Tallow
