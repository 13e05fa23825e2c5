#pragma once

#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class IUILayerService;

// Lays the place for toasts over all screens. Its provider takes them from the controller, one at a time.
class ToastPresenter final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IAssetManager* _assetManager = nullptr;
    const IUILayerService* _layers = nullptr;
};

}  // namespace Tallow
