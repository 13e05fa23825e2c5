#pragma once

#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class INamedValueService;
class TallowAssetManager;

// The boot's step that starts the asset system. It also requests the asset set Persistent, which stays loaded
// until the next soft reboot, but does not wait for it.
class AssetInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    TallowAssetManager* _assetManager = nullptr;
};

// A part of the full boot. If the client's settings allow it, starts to download everything that is not on
// the device yet.
class BackgroundDownloadStarter final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IAssetManager* _assetManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
};

}  // namespace Tallow
