#pragma once

#include "client/meta/liveops/toasts/ToastController.h"
#include "client/ui/core/ModelBase.h"

namespace Tallow {

// The model of a toast. If the template "prefab.toasts.TYPE" of a toast type shows more than these fields,
// derive a class from this one and add them there.
class ToastModel : public TallowModelBase {
  public:
    explicit ToastModel(const ToastInfo& toast);

    void ExecuteNavigationAction(INavigationService& navigationService) const;

  private:
    const std::string _navigationActionName;
};

// Additional data for toasts of one type.
struct ISpecificToastData {
    virtual ~ISpecificToastData() = default;
    virtual ModelRef<ToastModel> CreateModel(const ToastInfo& toast) const = 0;
};

template <class T>
const T* TryGetSpecificToastData(const ToastInfo& toast) {
    return dynamic_cast<const T*>(toast.Data.get());
}

}  // namespace Tallow
