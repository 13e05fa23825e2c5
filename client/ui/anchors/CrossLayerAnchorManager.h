#pragma once

#include <map>

#include "client/foundation/events/Callback.h"
#include "client/ui/anchors/CrossLayerAnchor.h"
#include "client/ui/core/WeakRef.h"

namespace Tallow {

class IUILayerService;
class LayerContent;

struct DynamicAnchorRequest {
    int32_t ContentType;
    std::string ContentId;
    int32_t RequestId;
};

struct DynamicAnchorInstance {
    int32_t RequestId;
    Engine::Ref<LayerContent> Content;
    Engine::Ref<CrossLayerAnchor> Anchor;
};

// Creates the content that anchor points request. The content may come at once or later.
class ICrossLayerAnchorProvider {
  public:
    virtual void FetchDynamicAnchor(const DynamicAnchorRequest& request,
                                    Larkhill::Callback<const DynamicAnchorInstance&> onFetched) = 0;
    virtual void ReleaseDynamicAnchor(const DynamicAnchorInstance& instance) = 0;
};

// Finds anchor points by their names, and lets requested content follow an anchor point.
class CrossLayerAnchorManager final : public Larkhill::Object {
  public:
    static constexpr int32_t kNoProvider = INT32_MAX;

    Listeners<std::string_view, CrossLayerAnchorPoint&> AnchorPointRegistered, AnchorPointUnregistered;

    explicit CrossLayerAnchorManager(IUILayerService& layerManager) : _layerManager(layerManager) {}

    void RegisterNamedAnchorPoint(const std::string& name, CrossLayerAnchorPoint& point);
    void UnregisterNamedAnchorPoint(const std::string& name, CrossLayerAnchorPoint& point);
    // Returns the point that was registered last under this name, or null.
    CrossLayerAnchorPoint* TryGetNamedAnchorPoint(const std::string& name) const;

    void RegisterDynamicAnchorProvider(ICrossLayerAnchorProvider* provider) { _anchorProvider = provider; }
    int32_t RequestDynamicAnchor(int32_t contentType, const std::string& contentId,
                                 const std::string& layerId, CrossLayerAnchorPoint& anchorPoint,
                                 int32_t requesterId);
    // Gives the requested content back to the provider. If the content is still loading, this happens as soon
    // as it has loaded.
    void ReleaseDynamicAnchor(int32_t requesterId, int32_t requestId);
    void ReleaseDynamicAnchorsForRequester(int32_t requesterId);
    void ResetDynamicAnchors();

  private:
    struct ActiveRequest {
        int32_t requesterId;
        std::optional<DynamicAnchorInstance> instance;
    };

    IUILayerService& _layerManager;
    ICrossLayerAnchorProvider* _anchorProvider = nullptr;
    std::map<std::string, std::vector<Engine::Ref<CrossLayerAnchorPoint>>> _activeNamedAnchorPoints;
    std::map<int32_t, ActiveRequest> _activeAnchorRequests;  // by request id
    int32_t _nextRequestId = INT32_MIN;
};

// An anchor point that is registered under its name while it is enabled, or, with StayRegisteredWhenInactive,
// until it is destroyed.
class NamedCrossLayerAnchorPointBase : public CrossLayerAnchorPoint {
  public:
    std::string AnchorPointName;
    bool StayRegisteredWhenInactive = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AnchorPointName", &T::AnchorPointName)("StayRegisteredWhenInactive",
                                                  &T::StayRegisteredWhenInactive);
    }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

  protected:
    virtual CrossLayerAnchorManager* AnchorManager() const = 0;  // may be null
};

// An anchor that follows the point named AnchorPointName. If that point is unregistered, the anchor follows
// another point with the same name.
class NamedCrossLayerAnchorBase : public CrossLayerAnchor {
  public:
    std::string AnchorPointName;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        CrossLayerAnchor::Fields(f);
        f("AnchorPointName", &T::AnchorPointName);
    }

    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    virtual CrossLayerAnchorManager* AnchorManager() const = 0;

  private:
    void OnPointRegistered(std::string_view name, CrossLayerAnchorPoint& point);
    void OnPointUnregistered(std::string_view name, CrossLayerAnchorPoint& point);

    WeakRef<CrossLayerAnchorManager> _watchedManager;
};

// An anchor point that requests content, one piece at a time. The content then follows the point.
class DynamicAnchorPointBase : public CrossLayerAnchorPoint {
  public:
    void SetAnchorManager(CrossLayerAnchorManager* manager) { _anchorManager = manager; }
    virtual void RequestDynamicAnchor(int32_t contentType, const std::string& contentId,
                                      const std::string& layerId);
    virtual void ReleaseDynamicAnchor();

  private:
    WeakRef<CrossLayerAnchorManager> _anchorManager;
    std::optional<int32_t> _anchorRequestId;
};

}  // namespace Tallow
