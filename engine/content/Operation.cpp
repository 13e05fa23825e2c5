#include "engine/content/Operation.h"

#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <map>
#include <unordered_set>
#include <utility>

#include "engine/content/Downloads.h"
#include "engine/content/Installation.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"
#include "engine/platform/Screen.h"
#include "engine/render/Renderer.h"
#include "engine/render/StoredTexture.h"
#include "engine/ui/UIImage.h"

namespace Engine::Content {

namespace {

struct Operations {
    std::unordered_set<std::shared_ptr<Operation>> unreleased;
    std::multimap<int32_t, std::shared_ptr<Operation>, std::greater<>> ready;  // by priority, highest first
    double frameBudget = INFINITY;
    bool isWorkPlanned = false;
    int sweepsWanted = 0;
    // Textures of released operations. They stay loaded for the next screen, which usually shows most of
    // them, too. The number counts the operations that have loaded the texture.
    std::map<std::shared_ptr<const StoredTexture>, int> textures;
    bool hasNextScreen = false;
    Operation::Observer observer;
};

Operations& operations = *new Operations;

using Textures = std::vector<std::shared_ptr<const StoredTexture>>;

void Collect(const std::shared_ptr<const Sprite>& sprite, Textures& textures) {
    auto texture = sprite ? std::dynamic_pointer_cast<const StoredTexture>(sprite->texture) : nullptr;
    if (texture && !std::ranges::count(textures, texture)) textures.push_back(std::move(texture));
}

// Finds the textures that the object shows as soon as it is activated.
void CollectTextures(const SceneObject& object, Textures& textures) {
    for (const Renderer* renderer : object.GetAll<Renderer>()) {
        Collect(renderer->Sprite, textures);
        for (const auto& sprite : renderer->States)
            Collect(sprite, textures);
    }
    for (const UIImage* image : object.GetAll<UIImage>())
        Collect(image->Sprite(), textures);
    for (const SceneObject* child : object.Children())
        if (child->IsSwitchedOn()) CollectTextures(*child, textures);
}

}  // namespace

std::shared_ptr<Operation> Operation::Make(std::shared_ptr<Location> location) {
    auto operation = std::make_shared<Operation>();
    operation->_location = std::move(location);
    operations.unreleased.insert(operation);
    return operation;
}

std::shared_ptr<Operation> Operation::Load(std::shared_ptr<Location> location, SceneObject* parent) {
    auto operation = Make(location);
    operation->_parent = parent;
    operation->FetchMissing({location});
    return operation;
}

std::shared_ptr<Operation> Operation::Download(const Locations& locations, std::function<void()> onProgress) {
    auto operation = Make(nullptr);
    operation->_onProgress = std::move(onProgress);
    operation->FetchMissing(locations);
    return operation;
}

void Operation::FetchMissing(const Locations& locations) {
    const auto missing = MissingBundles(locations);
    _bundlesMissing = missing.size() + 1;
    for (const auto& bundle : missing) {
        _bytesToFetch += bundle->size;
        Downloads::FetchBundle(bundle, [self = shared_from_this(), size = bundle->size](
                                           const std::string& error) { self->OnBundleFetched(size, error); });
    }
    OnBundleFetched(0, "");
}

void Operation::OnBundleFetched(int64_t size, const std::string& error) {
    if (_isReleased || IsDone()) return;
    if (!error.empty()) return Finish(error);
    _bytesFetched += size;
    if (--_bundlesMissing == 0) {
        operations.ready.emplace(_location ? _location->priority : INT32_MAX, shared_from_this());
        PlanWork();
    }
    if (size > 0 && _onProgress) std::function<void()>{_onProgress}();
}

float Operation::PercentComplete() const {
    if (IsDone()) return 1;
    return _bytesToFetch > 0 ? float(_bytesFetched) / _bytesToFetch : 0;
}

std::string Operation::DebugName() const { return _location ? _location->address : "Dependencies"; }

void Operation::PlanWork() {
    if (!std::exchange(operations.isWorkPlanned, true)) Post(Work);
}

// Advances the ready operations, and those that their listeners start, until there are none left or
// frameBudget is used up.
void Operation::Work() {
    const auto start = std::chrono::steady_clock::now();
    while (!operations.ready.empty()) {
        auto next = operations.ready.extract(operations.ready.begin());
        if (!next.mapped()->Advance())
            operations.ready.insert(operations.ready.lower_bound(next.key()), std::move(next));
        if (std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count() >
            operations.frameBudget)
            break;
    }
    operations.isWorkPlanned = false;
    // Unloads only when no load is ready, because the next screen often needs assets that the previous one
    // has just released.
    if (operations.ready.empty() && operations.sweepsWanted > 0) {
        --operations.sweepsWanted;
        if (operations.hasNextScreen) operations.textures.clear();
        Assets::UnloadUnused();
        // Returns the memory of the previous screen to the system; otherwise it would stay with the process.
        if (operations.sweepsWanted == 0 && std::exchange(operations.hasNextScreen, false)) malloc_trim(0);
    }
    if (!operations.ready.empty() || operations.sweepsWanted > 0) PlanWork();
}

void Operation::Sweep() {
    std::erase_if(operations.textures, [](const auto& texture) { return texture.second == 1; });
    Assets::UnloadUnused();
    malloc_trim(0);
}

bool Operation::Advance() {
    if (_isReleased) return true;
    std::string error;
    try {
        if (_location && !_asset) LoadAsset();
        for (const auto& texture : _textures)
            if (texture->MakePiece()) return false;
    } catch (const std::exception& exception) {
        error = exception.what();
    }
    Finish(std::move(error));
    return true;
}

void Operation::LoadAsset() {
    _asset = Assets::Load(_location->address);
    if (auto* tree = dynamic_cast<const Template*>(_asset.get())) {
        TakeInstance(*Instantiate(tree->Root(), _parent, false));
        _instance->SetName(tree->name);
        operations.hasNextScreen = true;
        if (Screen::Framebuffer() != Screen::kNoFramebuffer) CollectTextures(*_instance, _textures);
    }
}

void Operation::TakeInstance(SceneObject& instance) {
    _instance = instance;
    _hasInstance = true;
    if (operations.observer.onInstance) operations.observer.onInstance(*_location, true);
}

void Operation::Finish(std::string error) {
    _error = std::move(error);
    _status = _error.empty() ? Status::Succeeded : Status::Failed;
    if (HasFailed() && operations.observer.onFailed) operations.observer.onFailed(*this);
    TellListeners();
}

void Operation::TellListeners() {
    for (const auto& listener : std::exchange(_listeners, {})) {
        try {
            listener();
        } catch (...) {
            Log::CurrentException("After the load of " + DebugName());
        }
    }
}

std::shared_ptr<Operation> Operation::Clone() const {
    auto clone = Make(_location);
    clone->_asset = _asset;
    clone->_status = _status;
    if (_instance)
        clone->TakeInstance(*Instantiate(*_instance, _instance->Parent(), _instance->IsSwitchedOn()));
    return clone;
}

void Operation::Release() {
    if (std::exchange(_isReleased, true)) return;
    const auto self = shared_from_this();
    operations.unreleased.erase(self);
    _onProgress = nullptr;
    for (const auto& texture : std::exchange(_textures, {}))
        ++operations.textures[texture];
    if (_hasInstance && operations.observer.onInstance) operations.observer.onInstance(*_location, false);
    if (SceneObject* instance = std::exchange(_instance, nullptr)) Destroy(*instance);
    if (std::exchange(_asset, nullptr)) {
        // Looks for unused assets twice, because at the first time the instance may still exist and need its
        // asset.
        operations.sweepsWanted = 2;
        PlanWork();
    }
    TellListeners();
}

size_t Operation::CountUnreleased() { return operations.unreleased.size(); }

void Operation::ReleaseAll() {
    for (const auto& operation : std::exchange(operations.unreleased, {}))
        operation->Release();
    operations.ready.clear();
}

void Operation::SetFrameBudget(double seconds) { operations.frameBudget = seconds; }
void Operation::SetObserver(Observer observer) { operations.observer = std::move(observer); }

}  // namespace Engine::Content
