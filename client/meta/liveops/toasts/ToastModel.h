#pragma once

#include "client/meta/liveops/toasts/ToastController.h"
#include "client/ui/core/ModelBase.h"

namespace Tallow {

// A toast for the presenter. A class on it adds what the template "prefab.toasts.TYPE" shows beyond these.
class ToastModel : public TallowModelBase {
  public:
    explicit ToastModel(const ToastInfo& toast);

    void ExecuteNavigationAction(INavigationService& navigationService) const;

  private:
    const std::string _navigationActionName;
};

// What only one type of toast carries.
struct ISpecificToastData {
    virtual ~ISpecificToastData() = default;
    virtual ModelRef<ToastModel> CreateModel(const ToastInfo& toast) const = 0;
};

template <class T>
const T* TryGetSpecificToastData(const ToastInfo& toast) {
    return dynamic_cast<const T*>(toast.Data.get());
}

}  // namespace Tallow
