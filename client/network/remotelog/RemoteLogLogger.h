#pragma once

#include <array>
#include <optional>
#include <string>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/injection/Module.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/Uri.h"
#include "client/namedvalues/INamedValueService.h"

class LogEntry;

namespace Tallow {

class GameEventManager;
class IAppSettingsModel;
class IEngineTimeProvider;
class IHttpRequestCoordinator;
class IIdentityProvider;
class INetworkRequestFactory;
class IServerClock;
class LogFilterProvider;
class LogStoreCache;
class RoutineCreator;
struct NetworkResponse;

// Returns an output handler for the client's log. It passes each line to the RemoteLogLogger in the next
// frame. If there is no RemoteLogLogger by then, the line is dropped.
Brindle::Logging::Logger::OutputHandler RemoteLogLogAppender();

// Keeps the log's lines on the device and, for the players whom the server chooses, uploads them to a
// service. It gets its settings only from updates of the named values, so create it before the first update.
class RemoteLogLogger final : public Larkhill::Object, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    static constexpr int32_t MaxEventsPending = 1000;

    static bool IsEnabled() { return _isEnabled; }
    bool IsLogEventFiltered(LogLevel level, std::string_view category, std::string_view line) const;
    void Log(LogLevel level, std::string category, std::string message, const LogFields& context);

    void OnAppReset() override;

  private:
    static constexpr size_t kLevelCount = static_cast<size_t>(LogLevel::Exception) + 1;

    void PostConstruct() override;
    void OnIntValuesUpdated(const NamedValueMap<int32_t>&);
    void OnStringValuesUpdated(const NamedValueMap<std::string>&);
    void OnThrottlesUpdated(const NamedValueMap<ThrottleStatus>& changes);
    void OnPersonaUpdated();
    void OnSessionStart();
    void TrySetEnabled();

    void ProcessLogEvents();
    std::string ToJsonLine(const ::LogEntry& entry) const;
    void OnUploadFinished(const NetworkResponse& response);

    static inline bool _isEnabled = false;  // survives a soft reboot, until TrySetEnabled sets it again

    const IAppSettingsModel* _appSettings = nullptr;
    INamedValueService* _namedValues = nullptr;
    IIdentityProvider* _identity = nullptr;
    GameEventManager* _gameEvents = nullptr;
    const IEngineTimeProvider* _engineTime = nullptr;
    LogFilterProvider* _logFilters = nullptr;
    LogStoreCache* _logStore = nullptr;
    Larkhill::Provider<IServerClock> _serverClock;
    Larkhill::Provider<RoutineCreator> _routineCreator;
    Larkhill::Provider<INetworkRequestFactory> _requestFactory;
    Larkhill::Provider<IHttpRequestCoordinator> _coordinator;

    std::optional<Uri> _uri, _maskedUri;  // the upload address with the secret token, and without it
    std::string _personaId, _country;
    int32_t _processInterval = 0;
    float _lastProcessTime = 0;
    // For each log level: how many lines have been sent, and how many may be sent.
    std::array<int32_t, kLevelCount> _logEventLevelCounts{}, _logEventLevelMax{};
    bool _isUploading = false;
    int32_t _entriesInUpload = 0;
};

class RemoteLogModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
