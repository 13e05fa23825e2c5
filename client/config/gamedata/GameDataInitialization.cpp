#include "client/config/gamedata/GameDataInitialization.h"

#include <algorithm>
#include <set>
#include <stdexcept>
#include "client/config/gamedata/GameDataDownloadCall.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/config/gamedata/GameDataParts.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/session/LatestGameDataManifestHolder.h"
#include "client/persistence/files/IFilePaths.h"
#include "client/persistence/files/IFileSystem.h"
#include "DeploymentManifest.proto.h"

namespace Tallow {

namespace {

// Escapes the name and the id, because they come from the server and must not lead out of the cache folder.
std::string ToLocalFileName(const DeploymentConfig& config) {
    return Uri::Escape(config.name() + "-" + config.id());
}

}  // namespace

INJECT_FIELDS(GameDataInitialization, Larkhill::Object, _manifestHolder, _provider, _gameEvents, _namedValues,
              _errorRouter, _filePaths, _fileSystem)

void GameDataInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    if (_inProgress) return;
    if (!_manifestHolder->LatestGameDataManifest())
        throw std::logic_error("No game data manifest available. Probable initialization dependency issue");
    const DeploymentManifest manifest = *_manifestHolder->LatestGameDataManifest();

    std::vector<Part> parts;
    try {
        parts = PartsOf(manifest);
    } catch (const std::invalid_argument& fault) {
        return _errorRouter->OnError(
            TallowError::Builder(ClientErrorCode::FailedToParseResponse, fault.what()));
    }

    _inProgress = true;
    _onComplete = std::move(onInitialized);
    _model = {.Version = manifest.name() + "-" + manifest.id()};
    for (Part& part : parts)
        if (!TryLoadCachedPart(part)) _queuedDownloads.push_back(std::move(part));
    Proceed();
    PurgeUnusedFiles(manifest);
}

std::string GameDataInitialization::CacheFolder() const {
    return _filePaths->PersistentDataPath() + "/config";
}

auto GameDataInitialization::PartsOf(const DeploymentManifest& manifest) const -> std::vector<Part> {
    std::vector<Part> parts;
    for (const DeploymentConfig& config : manifest.configs()) {
        const GameDataPartKind* kind = FindGameDataPartKind(config.name());
        if (!kind || std::ranges::count(parts, kind, &Part::kind) > 0) continue;
        const Uri location(config.location());
        if (location.Scheme() != "http" && location.Scheme() != "https")
            throw std::invalid_argument("The manifest's address of " + config.name() +
                                        " is not http or https");
        parts.push_back(
            {kind, location, {CacheFolder() + "/" + ToLocalFileName(config), RecordFile::KeyOf(kind->name)}});
    }
    if (parts.empty()) throw std::invalid_argument("The manifest names no known part");
    return parts;
}

bool GameDataInitialization::TryLoadCachedPart(const Part& part) {
    try {
        const Engine::FileState state =
            part.cache.Load([&](const std::string& bytes) { return part.kind->apply(bytes, _model); });
        if (state != Engine::FileState::Damaged) return state == Engine::FileState::Loaded;
    } catch (const std::exception& exception) {
        TallowLog::Exception(LogCategory::System, exception, this);
    }
    TallowLog::Error(LogCategory::System, "Exception during loadOrCreate of: " + part.cache.Path(), this);
    return false;
}

void GameDataInitialization::Proceed() {
    const int32_t limit = std::max(1, _namedValues->IntValue(NamedInts::ParallelGameDataDownloadRequests));
    for (; !_queuedDownloads.empty() && _inFlightDownloads < limit; _queuedDownloads.pop_front()) {
        ++_inFlightDownloads;
        const Part& part = _queuedDownloads.front();
        GameDataDownloadCall::Start(part.location,
                                    [this, part](const std::string& bytes) { OnDownloaded(part, bytes); });
    }
    if (_inFlightDownloads > 0) return;

    _inProgress = false;
    _provider->Publish(std::move(_model));
    _gameEvents->Broadcast(GameEvents::Application::GameDataVersionUpdated);
    _onComplete();
}

void GameDataInitialization::OnDownloaded(const Part& part, const std::string& bytes) {
    if (!part.kind->apply(bytes, _model))
        throw std::runtime_error("The body is no valid " + std::string(part.kind->name));
    part.cache.Write(bytes);
    --_inFlightDownloads;
    Proceed();
}

void GameDataInitialization::PurgeUnusedFiles(const DeploymentManifest& manifest) {
    if (_namedValues->IsDisabled(NamedThrottles::CleanupPersistedConfig) ||
        !_fileSystem->DirectoryExists(CacheFolder()))
        return;
    std::set<std::string> inUse;
    for (const DeploymentConfig& config : manifest.configs())
        inUse.insert(ToLocalFileName(config));
    try {
        for (const std::string& path : _fileSystem->EnumerateFiles(CacheFolder())) {
            const std::string name = path.substr(path.rfind('/') + 1);
            if (!name.starts_with('.') && !inUse.contains(name)) _fileSystem->DeleteFile(path);
        }
    } catch (const std::exception& exception) {
        // Only log the failure, because old files merely take up space. The next boot tries to delete them
        // again.
        TallowLog::Exception(LogCategory::System, exception, this);
    }
}

}  // namespace Tallow
