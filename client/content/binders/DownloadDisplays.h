#pragma once

#include "client/foundation/injection/New.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class AssetDownloadController;
class BackgroundDownloadStarter;
class IAssetManager;

// A step of the full boot. From then on, blocking downloads show a screen, and background downloads show a
// toast. If the client's settings allow it, the step also starts to download everything that is missing.
class AssetDownloadInitializer final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IAssetManager* _assetManager = nullptr;
    BackgroundDownloadStarter* _backgroundDownloadStarter = nullptr;
    Larkhill::Owned<AssetDownloadController> _toast, _blockingDisplay;
};

}  // namespace Tallow
