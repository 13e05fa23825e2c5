#include "client/debug/game/content/AssetMenus.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <filesystem>
#include <ranges>

#include "client/content/assets/legacy/AssetInfo.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/content/gameassets/AssetBundleNetworkStatTracker.h"
#include "client/content/gameassets/AssetDiagnostics.h"
#include "client/content/gameassets/AssetFolders.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/text/StringUtils.h"
#include "client/namedvalues/INamedValueService.h"
#include "engine/content/Installation.h"
#include "engine/platform/Clipboard.h"

namespace Tallow {

namespace {

namespace ContentPaths = TallowDebugMenuPaths::ContentUpdateDebug;

constexpr const char* kAddressableForceContentHashKey = "AddressableForceContentHashKey";
constexpr const char* kClearCacheOnBootKey = "ClearAssetBundleCacheOnBoot";

std::string OneALine(const std::vector<std::string>& names) {
    return fmt::format("{}", fmt::join(names, "\n"));
}

}  // namespace

INJECT_FIELDS(AssetBundleDebugManager, Larkhill::Object, _assetBundleNetworkStats)

void AssetBundleDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::AssetBundles;
    const AssetBundleNetworkStatTracker& stats = *_assetBundleNetworkStats;
    Register(this, Paths::BundleNetwork, [&stats] {
        return fmt::format("Bytes Downloaded: {}\nBundles Downloaded: {}\nDownload Failures: {}",
                           stats.TotalBytesDownloaded, stats.BundleDownloadSuccesses.size(),
                           stats.BundleDownloadFailures.size());
    });
    Register(this, Paths::DownloadSuccesses, [&stats] { return OneALine(stats.BundleDownloadSuccesses); });
    Register(this, Paths::DownloadFailures, [&stats] { return OneALine(stats.BundleDownloadFailures); });
    Register(this, TallowDebugMenuPaths::AssetManifestInfo::ManifestHash,
             [] { return Larkhill::AssetInfo::ManifestHash; });
}

INJECT_FIELDS(AssetManagerDebugPref, Larkhill::Object, _localPrefs)

bool AssetManagerDebugPref::HasForceContentUpdateHash() const {
    return _localPrefs->HasKey(kAddressableForceContentHashKey);
}

std::string AssetManagerDebugPref::ForceContentUpdateHash() const {
    return _localPrefs->GetString(kAddressableForceContentHashKey);
}

void AssetManagerDebugPref::SetForceContentUpdateHash(const std::string& hash) {
    _localPrefs->SetString(kAddressableForceContentHashKey, hash, true);
}

void AssetManagerDebugPref::ClearForceContentUpdateHash() {
    _localPrefs->DeleteKey(kAddressableForceContentHashKey, true);
}

void AssetManagerDebugPref::SetUp() {
    ILocalPrefs& device = _localPrefs->Shared();
    if (device.GetBool(kClearCacheOnBootKey)) Engine::Content::DeleteStoredBundles(AssetFolders::Downloads());
    Register(this, ContentPaths::ClearAssetBundleCacheOnBootPath,
             [&device](const std::string& choice) { device.SetBool(kClearCacheOnBootKey, choice == "On"); },
             {.DataProvider = [] { return std::vector<std::string>{"On", "Off"}; },
              .DynamicValue = [&device] { return device.GetBool(kClearCacheOnBootKey) ? "On" : "Off"; }});
    Register(this, TallowDebugMenuPaths::AssetSystemDebug::OutputAllBundles, OutputLoadedBundles);
}

void AssetManagerDebugPref::OutputLoadedBundles() {
    std::string text;
    for (const auto& [bundle, count] : CountLoadedBundles())
        text += fmt::format("{} is loaded with {} references\n", bundle, count);
    Engine::Clipboard::SetText(text);
}

INJECT_FIELDS(ContentUpdateDebugManager, Larkhill::Object, _namedValueService, _assetManagerDebugPref)

void ContentUpdateDebugManager::SetUp() {
    Register(this, ContentPaths::CurrentContentHashPath,
             [] { return Engine::Content::CurrentCatalog().Hash(); });
    Register(this, ContentPaths::RefreshPath, &ContentUpdateDebugManager::RegisterCatalogValues);
    RegisterCatalogValues();
}

void ContentUpdateDebugManager::RegisterCatalogValues() {
    constexpr size_t kMaxCatalogListing = 15;
    std::vector<std::string> hashes;
    const std::string& named =
        _namedValueService->StringValue(NamedStrings::AddressablesContentUpdateDebugHashes);
    if (!StringExtensions::IsNullOrWhiteSpace(named))
        for (const auto part : std::views::split(named, ','))
            hashes.emplace_back(part.begin(), part.end());
    hashes.push_back(Engine::Content::CurrentCatalog().Hash());

    DebugMenuRegistry::Instance().UnregisterAll(_catalogCommands);
    for (size_t i = 0; i < std::min(hashes.size(), kMaxCatalogListing); ++i) {
        Register(&_catalogCommands,
                 ContentPaths::ForceContentUpdateRootPath + fmt::format("/{:02}. {}", i + 1, hashes[i]),
                 [this, hash = hashes[i]] { ForceContentUpdatePath(hash); });
    }
}

void ContentUpdateDebugManager::ForceContentUpdatePath(const std::string& hash) {
    _assetManagerDebugPref->SetForceContentUpdateHash(hash);
    Larkhill::Service<ILifecycleController>().SoftReboot(SoftRebootReason::Debugging);
}

void AudioDebugMenu::SetUp() {
    Register(this, TallowDebugMenuPaths::Audio::DownloadAndPlayStreamingAudio,
             &AudioDebugMenu::DownloadAndPlayStreamingAudio);
}

void AudioDebugMenu::DownloadAndPlayStreamingAudio() {
    Larkhill::Service<IAssetManager>().GetAsset("aural.bnk_music_streaming_test", [](ResourceHandle) {
        constexpr int32_t kTestEvent = 183046414;
        if (!std::filesystem::exists(AssetFolders::ExtractedFile("578810726.aem")))
            TallowLog::Error(LogCategory::Audio, "Streaming Audio Asset Download Was not successful.");
        Larkhill::Service<GameSoundManager>().PlayTallowAudioEvent(kTestEvent);
    });
}

}  // namespace Tallow
