#pragma once

#include <functional>

#include "engine/content/Catalog.h"
#include "engine/core/Ref.h"

namespace Engine {
struct Asset;
class SceneObject;
class StoredTexture;
}  // namespace Engine

namespace Engine::Content {

// A load or a download. It keeps what it has loaded until it is released. Loads run on the main thread, a few
// at the beginning of each frame, those with the highest priority first. The load of a template includes the
// textures that the template shows at first.
class Operation : public std::enable_shared_from_this<Operation> {
  public:
    enum class Status { Running, Succeeded, Failed };

    // Loads an asset, after downloading the bundles that are missing. If the asset is a template, creates an
    // inactive instance of it below `parent`.
    static std::shared_ptr<Operation> Load(std::shared_ptr<Location> location, SceneObject* parent = nullptr);
    // Calls `onProgress` whenever another bundle has been downloaded.
    static std::shared_ptr<Operation> Download(const Locations& locations,
                                               std::function<void()> onProgress = {});

    bool IsValid() const { return !_isReleased; }
    bool IsDone() const { return _status != Status::Running; }
    bool HasFailed() const { return _status == Status::Failed; }
    float PercentComplete() const;  // from 0 to 1, in spite of its name
    const std::string& Error() const { return _error; }
    std::string DebugName() const;

    const std::shared_ptr<Location>& GetLocation() const { return _location; }  // null for a download
    const std::shared_ptr<const Asset>& GetAsset() const { return _asset; }
    SceneObject* Instance() const { return _instance; }
    // True if there was an instance, and it has been destroyed.
    bool HasLostInstance() const { return _hasInstance && !_instance; }

    // Calls `onDone` once: when the operation is done, or when it is released before that. If the operation
    // is done already, `onDone` is only called at the release, so check IsDone first.
    void Listen(std::function<void()> onDone) { _listeners.push_back(std::move(onDone)); }

    // Returns a new operation for the same asset, in the same state. If this operation has an instance, the
    // new operation gets a copy of the instance, with the same parent. Clone only operations that are done:
    // the copy of a running one would never end.
    std::shared_ptr<Operation> Clone() const;
    // Destroys the instance. The asset is unloaded within the next frames, unless something else needs it.
    void Release();

    // ---- All operations

    static size_t CountUnreleased();
    static void ReleaseAll();

    // Unloads unused assets at once. Call this before a screen that has little in common with the last one.
    static void Sweep();

    // Sets how many seconds a frame may spend on loading; it always does at least one step. By default there
    // is no limit, and each frame does all loads that wait.
    static void SetFrameBudget(double seconds);

    struct Observer {
        std::function<void(const Operation&)> onFailed;
        // Called with true when an instance is created, and with false when it is released.
        std::function<void(const Location&, bool isMade)> onInstance;
    };
    static void SetObserver(Observer observer);

  private:
    static std::shared_ptr<Operation> Make(std::shared_ptr<Location> location);
    static void PlanWork();
    static void Work();

    void FetchMissing(const Locations& locations);
    void OnBundleFetched(int64_t size, const std::string& error);
    bool Advance();  // returns true if the operation has ended
    void LoadAsset();
    void TakeInstance(SceneObject& instance);
    void Finish(std::string error);
    void TellListeners();

    std::shared_ptr<Location> _location;
    Ref<SceneObject> _parent, _instance;
    std::shared_ptr<const Asset> _asset;
    Status _status = Status::Running;
    std::string _error;
    std::vector<std::shared_ptr<const StoredTexture>> _textures;  // the textures that the instance shows
    bool _isReleased = false, _hasInstance = false;
    size_t _bundlesMissing = 0;
    int64_t _bytesToFetch = 0, _bytesFetched = 0;
    std::function<void()> _onProgress;
    std::vector<std::function<void()>> _listeners;
};

}  // namespace Engine::Content
