#pragma once

#include <vector>

#include "client/foundation/injection/New.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/liveops/ads/AdController.h"

namespace Tallow {

// Owns the ad controllers, one of each kind. Initialize creates them.
class AdControllerFactory final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    // These functions return null if there is no such controller. T must be the controller's own class, not
    // its base.
    template <class T>
    T* GetAdController() const {
        return static_cast<T*>(Find(typeid(T)));
    }
    AdControllerBase* GetControllerForServiceType(const LagoonOfferData& offer) const;

  private:
    AdControllerBase* Find(const std::type_info& type) const;

    std::vector<Larkhill::Owned<AdControllerBase>> _controllers;
};

}  // namespace Tallow
