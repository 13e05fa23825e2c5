#pragma once

#include <vector>

#include "client/foundation/injection/New.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/liveops/ads/AdController.h"

namespace Tallow {

// Has one ad controller of each kind, from its start on.
class AdControllerFactory final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Both may find none. The class must be the controller's own, not its base.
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
