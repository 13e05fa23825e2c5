/*
 * Copies a ToastInfo into named child models that a toast's template can bind to, and keeps the
 * navigation action so that it can be requested later.
 */
#include "client/meta/liveops/toasts/ToastModel.h"

#include "client/ui/binders/ImageModels.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

ToastModel::ToastModel(const ToastInfo& toast) : _navigationActionName(toast.NavigationActionName) {
    AddModel(SimpleImageModel::Create("Icon", toast.IconName));
    AddModel(StringModel::Create("Title", toast.Title, true));
    AddModel(StringModel::Create("InfoText", toast.InfoText, true));
    AddModel(EnumModel<ToastType>::Create("ToastType", toast.Type));
    AddModel(StringModel::Create("View", Larkhill::EnumUtil::ToString(toast.Type)));
    AddModel(StringModel::Create("NavAction", _navigationActionName));
    // The button is shown on the same condition under which ExecuteNavigationAction sends a
    // request, so a visible button always has an action behind it.
    AddModel(BoolModel::Create("ShowNavButton", !_navigationActionName.empty()));
}

void ToastModel::ExecuteNavigationAction(INavigationService& navigationService) const {
    if (!_navigationActionName.empty()) navigationService.HandleNavigationRequest(_navigationActionName);
}

}  // namespace Tallow
