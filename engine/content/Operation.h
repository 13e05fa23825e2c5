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

// A load or a download, and then the hold on what it has brought, until it is released. There are no loading
// threads: loads are worked off at the start of each frame, by priority and then in order. Where there is a
// screen to draw on, OpenGL has the pictures of what is loaded before it is done.
class Operation : public std::enable_shared_from_this<Operation> {
  public:
    enum class Status { Running, Succeeded, Failed };

    // Downloads what is missing first. Of a template it makes an instance, which is switched off.
    static std::shared_ptr<Operation> Load(std::shared_ptr<Location> location, SceneObject* parent = nullptr);
    // Tells whenever one more bundle has come.
    static std::shared_ptr<Operation> Download(const Locations& locations,
                                               std::function<void()> onProgress = {});

    bool IsValid() const { return !_isReleased; }
    bool IsDone() const { return _status != Status::Running; }
    bool HasFailed() const { return _status == Status::Failed; }
    float PercentComplete() const;  // from 0 to 1
    const std::string& Error() const { return _error; }
    std::string DebugName() const;

    const std::shared_ptr<Location>& GetLocation() const { return _location; }  // none for a download
    const std::shared_ptr<const Asset>& GetAsset() const { return _asset; }
    SceneObject* Instance() const { return _instance; }
    bool HasLostInstance() const { return _hasInstance && !_instance; }  // somebody else has destroyed it

    // Called once, when it is done or is released before that; not if it is done already.
    void Listen(std::function<void()> onDone) { _listeners.push_back(std::move(onDone)); }

    // One more of the same asset, that is done, with a copy of the instance beside it.
    std::shared_ptr<Operation> Clone() const;
    // Destroys the instance, and lets the asset go with the next frame unless others need it.
    void Release();

    // ---- All of them

    static size_t CountUnreleased();
    static void ReleaseAll();

    // Frees at once what nobody holds, for a screen that has little in common with the last one: of the pictures
    // that wait for it only those stay that several things showed.
    static void Sweep();

    // How long a frame may load; it always does one. Without a budget, as in tests, it does all.
    static void SetFrameBudget(double seconds);

    struct Observer {
        std::function<void(const Operation&)> onFailed;
        std::function<void(const Location&, bool isMade)>
            onInstance;  // when one is made, and when it is released
    };
    static void SetObserver(Observer observer);

  private:
    static std::shared_ptr<Operation> Make(std::shared_ptr<Location> location);
    static void PlanWork();
    static void Work();

    void FetchMissing(const Locations& locations);
    void OnBundleFetched(int64_t size, const std::string& error);
    bool Advance();  // whether that ends it
    void LoadAsset();
    void TakeInstance(SceneObject& instance);
    void Finish(std::string error);
    void TellListeners();

    std::shared_ptr<Location> _location;
    Ref<SceneObject> _parent, _instance;
    std::shared_ptr<const Asset> _asset;
    Status _status = Status::Running;
    std::string _error;
    std::vector<std::shared_ptr<const StoredTexture>> _textures;  // that the instance shows
    bool _isReleased = false, _hasInstance = false;
    size_t _bundlesMissing = 0;
    int64_t _bytesToFetch = 0, _bytesFetched = 0;
    std::function<void()> _onProgress;
    std::vector<std::function<void()>> _listeners;
};

}  // namespace Engine::Content
