#pragma once

#include <optional>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/LogStore.proto.h"

namespace Tallow {

template <class T>
class GenericProtobufPersister;
class IFrameEventNotifierSystem;
class INamedValueService;

// The lines that wait for their upload to the remote log. They are written to the disk after some frames
// without a new line, and when the client loses the focus, ends or is reset.
class LogStoreCache final : public Larkhill::Object, public IInitializable, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override { WriteIfDirty(); }

    const auto& LogEntries() { return InternalCache().Entries(); }  // the oldest first
    int32_t LogCount() { return LogEntries().size(); }

    void Add(::LogEntry entry);
    void RemoveOldest(int32_t count);
    void Clear();
    void MarkDirty(bool dirty = true);

  private:
    LogStore& InternalCache();  // loaded when it is first used
    void OnUpdate();
    void OnApplicationFocused(bool hasFocus);
    void WriteIfDirty();

    IFrameEventNotifierSystem* _frameEvents = nullptr;
    GenericProtobufPersister<LogStore>* _logStorePersister = nullptr;
    const INamedValueService* _namedValues = nullptr;
    std::optional<LogStore> _store;
    bool _dirty = false;
    int32_t _ticks = 0;  // frames since the last change
};

}  // namespace Tallow
