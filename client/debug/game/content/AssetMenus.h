#pragma once

#include "client/debug/menu/DebugManager.h"

namespace Tallow {

class AssetBundleNetworkStatTracker;
class ILocalPrefs;
class INamedValueService;

// Shows what was downloaded since the boot.
class AssetBundleDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;

    const AssetBundleNetworkStatTracker* _assetBundleNetworkStats = nullptr;
};

// Stores a developer's settings for the asset system. This manager starts before that system, so it can also
// empty the system's cache.
class AssetManagerDebugPref final : public DebugManager {
    INJECTABLE();

  public:
    bool HasForceContentUpdateHash() const;
    std::string ForceContentUpdateHash() const;
    void SetForceContentUpdateHash(const std::string& hash);
    void ClearForceContentUpdateHash();

  private:
    void SetUp() override;
    static void OutputLoadedBundles();

    ILocalPrefs* _localPrefs = nullptr;
};

// Shows the hash of the asset catalog in use. Its commands to force another catalog only reboot the client,
// because nothing reads the hash that they store.
class ContentUpdateDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void RegisterCatalogValues();
    void ForceContentUpdatePath(const std::string& hash);

    const INamedValueService* _namedValueService = nullptr;
    AssetManagerDebugPref* _assetManagerDebugPref = nullptr;
    // Owns the commands that force a catalog, so that they can be removed without this menu's other commands.
    Larkhill::Object _catalogCommands;
};

// Plays a piece of music that is streamed from a file.
class AudioDebugMenu final : public DebugManager {
    void SetUp() override;
    void DownloadAndPlayStreamingAudio();
};

}  // namespace Tallow
