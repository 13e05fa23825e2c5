#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

class DeviceTags;

namespace Tallow {

template <class T>
class GenericProtobufPersister;
class IFrameEventNotifierSystem;
class INamedValueService;

// Holds a player's small values and saved battles. The record may be large, so it is not written at each
// change, but after some frames without changes, and when the app pauses, exits or resets.
class DeviceTagsCache final : public Larkhill::Object,
                              public IInitializable,
                              public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    DeviceTagsCache();
    ~DeviceTagsCache() override;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override { SyncIfDirty(); }

    DeviceTags& Tags() const;  // throws before Initialize; call MarkDirty after a change
    void MarkDirty(bool dirty = true);
    void Sync();

    // Remembers which tutorials were completed but have not been reported to the server yet, by their
    // aliases.
    void AddCachedCompletedTutorial(const std::string& tutorialAlias);
    std::vector<std::string> GetCachedCompletedTutorials() const;
    void ClearCachedCompletedTutorials();

  private:
    void OnUpdate();
    void OnApplicationPaused(bool isPaused);
    void SyncIfDirty();

    IFrameEventNotifierSystem* _frameEvents = nullptr;
    GenericProtobufPersister<DeviceTags>* _deviceTagsPersister = nullptr;
    const INamedValueService* _namedValues = nullptr;
    std::unique_ptr<DeviceTags> _tags;
    bool _dirty = false;
    int32_t _ticks = 0;  // frames since the last change
    int32_t _numTicksPerSync = 0;
};

}  // namespace Tallow
