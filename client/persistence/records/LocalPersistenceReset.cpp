/*
 * Wipes the device's data at boot if its version is below the minimum from the named values.
 * LocalPersistenceVersionHelper reads both versions, and IsDataTooOld compares them. If the data
 * is too old, Initialize runs the reset and then stores the client's own version, so that the next
 * boot doesn't wipe again. Errors during the reset are logged, and the boot goes on.
 */
#include "client/persistence/records/LocalPersistenceReset.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/files/IFilePaths.h"
#include "client/persistence/files/IFileSystem.h"

namespace Tallow {

namespace {

constexpr const char* kPersistenceVersionKey = "LocalPersistenceVersion";

// Turns the exception of a failed parse into nullopt, so callers have one case for both blank and
// malformed text.
std::optional<ClientVersionInfo> TryReturnVersionInfo(const std::string& text) {
    if (StringExtensions::IsNullOrWhiteSpace(text)) return std::nullopt;
    try {
        return ClientVersionInfo(text);
    } catch (const std::exception& exception) {
        TallowLog::Error(LogCategory::System, "Failed to parse version info " + text +
                                                  ". Exception: " + DescribeException(exception));
        return std::nullopt;
    }
}

}  // namespace

INJECT_FIELDS(LocalPersistenceReset, Larkhill::Object, _localPrefs, _filePaths, _fileSystem)

void LocalPersistenceReset::ResetLocalPersistence() {
    // The preferences go first and are saved at once, so they are already gone if deleting the
    // folder throws.
    _localPrefs->DeleteAll();
    _localPrefs->Save();
    const std::string& folder = _filePaths->PersistentDataPath();
    if (_fileSystem->DirectoryExists(folder)) _fileSystem->DeleteDirectory(folder, true);
}

INJECT_FIELDS(LocalPersistenceVersionHelper, Larkhill::Object, _localPrefs, _namedValues)

std::optional<ClientVersionInfo> LocalPersistenceVersionHelper::GetLocallyPersistedVersion() const {
    return TryReturnVersionInfo(_localPrefs->Shared().GetString(kPersistenceVersionKey));
}

std::optional<ClientVersionInfo> LocalPersistenceVersionHelper::GetMinimumSupportedVersion() const {
    return TryReturnVersionInfo(_namedValues->StringValue(NamedStrings::MinimumLocalPersistenceVersion));
}

ClientVersionInfo LocalPersistenceVersionHelper::GetVersionOfCurrentClient() {
    return ClientVersionInfo(BuildInfo::BuildVersion);
}

void LocalPersistenceVersionHelper::WriteLocallyPersistedVersion(const ClientVersionInfo& version) {
    _localPrefs->Shared().SetString(kPersistenceVersionKey, version.ToString(), true);
}

INJECT_FIELDS(LocalPersistenceResetOnBoot, Larkhill::Object, _versions, _reset)

void LocalPersistenceResetOnBoot::Initialize(Larkhill::Callback<> onInitialized) {
    if (IsDataTooOld()) {
        try {
            _reset->ResetLocalPersistence();
        } catch (const std::exception& exception) {
            TallowLog::Error(LogCategory::System,
                             "Failed to reset local persistence. Exception: " + DescribeException(exception));
        }
        // Runs after a failed reset too, so the failure doesn't repeat at each boot. Without a
        // wipe nothing is written, and the stored version stays that of the last wipe, even after
        // the game is updated.
        _versions->WriteLocallyPersistedVersion(_versions->GetVersionOfCurrentClient());
    }
    onInitialized();
}

bool LocalPersistenceResetOnBoot::IsDataTooOld() const {
    const std::optional<ClientVersionInfo> minimum = _versions->GetMinimumSupportedVersion();
    // Ignore a minimum above the client's own version, or else each start would wipe the data.
    if (!minimum || minimum->IsGreaterThan(_versions->GetVersionOfCurrentClient())) return false;
    const std::optional<ClientVersionInfo> stored = _versions->GetLocallyPersistedVersion();
    // With a minimum of 2.0 and a client of 2.5, a stored 1.9 leads to a wipe, but a stored 2.0
    // does not. A missing or malformed stored version counts as too old, so a device without one
    // also goes through the reset.
    return !stored || minimum->IsGreaterThan(*stored);
}

}  // namespace Tallow
