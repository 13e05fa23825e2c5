#include "client/network/remotelog/RemoteLogLogger.h"

#include <fmt/core.h>

#include <charconv>
#include <nlohmann/json.hpp>

#include "client/diagnostics/logging/LogFilter.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/text/Unicode.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/foundation/util/LocaleUtils.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/http/NetworkRequestFactory.h"
#include "client/network/remotelog/RemoteLogText.h"
#include "client/persistence/records/LogStoreCache.h"
#include "client/sdkbridge/environment/KestrelBridge_ApplicationEnvironment.h"
#include "engine/core/Frame.h"

namespace Tallow {

namespace {

namespace Device = KestrelBridge_ApplicationEnvironment;
using OrderedJson = nlohmann::ordered_json;

// For each log level: its name in the remote log, and the key of the named value that says how many lines of
// this level may be sent. Indexed by LogLevel.
constexpr struct {
    const char* name;
    std::string_view maxEventsKey;
} kRemoteLevels[] = {
    {"DEBUG", NamedInts::RemoteLogMaxEventsDebug},  {"INFO", NamedInts::RemoteLogMaxEventsInfo},
    {"WARN", NamedInts::RemoteLogMaxEventsWarning}, {"ERROR", NamedInts::RemoteLogMaxEventsError},
    {"SUPER", NamedInts::RemoteLogMaxEventsInfo},   {"EXCEPTION", NamedInts::RemoteLogMaxEventsError},
};

std::string DumpRepaired(const OrderedJson& json) {
    return json.dump(-1, ' ', false, OrderedJson::error_handler_t::replace);
}

std::string FormatTimestamp(int64_t unixMilliseconds) {
    const DateTime time =
        TimeConversion::UnixEpoch + TimeSpan{unixMilliseconds * TimeSpan::TicksPerMillisecond};
    using namespace Brindle::DateTimeExtension;
    return fmt::format("{}T{}.{:03}Z", ToIsoDate(time), To24HourShortString(time),
                       time.Ticks / TimeSpan::TicksPerMillisecond % 1000);
}

}  // namespace

Brindle::Logging::Logger::OutputHandler RemoteLogLogAppender() {
    return [](const Brindle::Logging::LogEntry& entry, const std::string& line) {
        Engine::Post([level = entry.Level, category = std::string(entry.Category), line,
                      context = entry.Fields ? *entry.Fields : LogFields()] {
            auto* logger = Larkhill::FindService<RemoteLogLogger>();
            if (!logger || logger->IsLogEventFiltered(level, category, line)) return;
            logger->Log(level, category, RemoteLogText::StripPrefixes(line), context);
        });
    };
}

INJECT_FIELDS(RemoteLogLogger, Larkhill::Object, _appSettings, _namedValues, _identity, _gameEvents,
              _engineTime, _logFilters, _logStore, _serverClock, _routineCreator, _requestFactory,
              _coordinator)

void RemoteLogLogger::PostConstruct() {
    _lastProcessTime = _engineTime->RealtimeSinceStartup();
    Larkhill::Subscribe<&RemoteLogLogger::OnIntValuesUpdated>(_namedValues->IntValuesUpdated, this);
    Larkhill::Subscribe<&RemoteLogLogger::OnStringValuesUpdated>(_namedValues->StringValuesUpdated, this);
    Larkhill::Subscribe<&RemoteLogLogger::OnThrottlesUpdated>(_namedValues->ThrottleStatusesUpdated, this);
    Larkhill::Subscribe<&RemoteLogLogger::OnPersonaUpdated>(_identity->OnPersonaUpdated, this);
    Subscribe<&RemoteLogLogger::OnSessionStart>(_gameEvents, GameEvents::Application::SessionStart, this);
}

// During a reset, OnPersonaUpdated could take the logger for disabled, and delete the log.
void RemoteLogLogger::OnAppReset() {
    Larkhill::Unsubscribe<&RemoteLogLogger::OnPersonaUpdated>(_identity->OnPersonaUpdated, this);
}

bool RemoteLogLogger::IsLogEventFiltered(LogLevel level, std::string_view category,
                                         std::string_view line) const {
    const auto index = static_cast<size_t>(level);
    return _logEventLevelMax[index] < _logEventLevelCounts[index] ||
           _logFilters->IsFiltered(level, category, "", line);
}

void RemoteLogLogger::Log(LogLevel level, std::string category, std::string message,
                          const LogFields& context) {
    if (_logStore->LogCount() < MaxEventsPending) {
        OrderedJson data;
        for (const auto& [name, value] : context)
            std::visit([&field = data[name]](const auto& content) { field = content; }, value);
        data["vantorplat-persona-id"] = _personaId;

        ::LogEntry entry;
        entry.SetTimestamp(TimeConversion::FromDateTimeToTimestampMilliseconds(_serverClock->Now()));
        entry.SetLogLevel(static_cast<int32_t>(level));
        entry.SetCategory(std::move(category));
        entry.SetMessage(
            RemoteLogText::Truncate(Vantor::Text::Unicode::Repair(std::move(message)),
                                    _namedValues->IntValue(NamedInts::RemoteLogMaxMessageSizeBytes)));
        entry.SetData(DumpRepaired(data));
        entry.SetStream(std::string(BuildInfo::SourceStream));
        entry.SetClientVersion(std::string(BuildInfo::BuildVersion));
        _logStore->Add(std::move(entry));
    }

    const float now = _engineTime->RealtimeSinceStartup();
    if (!_isEnabled || _isUploading || now - _lastProcessTime <= _processInterval) return;
    _lastProcessTime = now;
    _isUploading = true;
    _routineCreator->DelayActionOneFrame([this] { ProcessLogEvents(); });
}

void RemoteLogLogger::OnIntValuesUpdated(const NamedValueMap<int32_t>&) {
    _processInterval = _namedValues->IntValue(NamedInts::RemoteLogProcessInterval);
    for (size_t level = 0; level < kLevelCount; ++level)
        _logEventLevelMax[level] = _namedValues->IntValue(kRemoteLevels[level].maxEventsKey);
}

void RemoteLogLogger::OnStringValuesUpdated(const NamedValueMap<std::string>&) {
    const std::string& format = _namedValues->StringValue(NamedStrings::RemoteLogUriFormat);
    const auto address = [&](const std::string& token) {
        return Uri(fmt::format(fmt::runtime(format), token, "grove3-" + _appSettings->ServerEnvironment));
    };
    try {
        _maskedUri = address("xxxx");
        _uri = address(Uri::Escape(_namedValues->StringValue(NamedStrings::RemoteLogToken)));
    } catch (const std::exception&) {  // not logged: the exception's text may contain the token
        _uri.reset();
        TallowLog::Error(LogCategory::System, "RemoteLogUriFormat gives no address", this);
    }
}

void RemoteLogLogger::OnThrottlesUpdated(const NamedValueMap<ThrottleStatus>& changes) {
    if (changes.contains(NamedThrottles::RemoteLogLogger)) TrySetEnabled();
}

void RemoteLogLogger::OnPersonaUpdated() {
    _personaId = _identity->CurrentPersonaId();
    _country = LocaleUtils::GetCurrentDeviceLocale();
    TrySetEnabled();
    if (_isEnabled) return;
    _logStore->Clear();
    _entriesInUpload = 0;
}

void RemoteLogLogger::OnSessionStart() {
    _gameEvents->Unsubscribe(this);
    _logFilters->Initialize(nullptr);
}

// Lets only a share of the players upload logs: RemoteLogOptInPercent, where 1 means all. Players whose ids
// are not numbers always belong to the share.
void RemoteLogLogger::TrySetEnabled() {
    _isEnabled = _namedValues->IsEnabled(NamedThrottles::RemoteLogLogger);
    int64_t id = 0;
    const char* end = _personaId.data() + _personaId.size();
    const std::from_chars_result read = std::from_chars(_personaId.data(), end, id);
    if (!_isEnabled || read.ec != std::errc() || read.ptr != end) return;
    const int64_t modulus = _namedValues->IntValue(NamedInts::RemoteLogDauPercent);
    const int64_t remainder = modulus == 0 ? id : id % std::abs(modulus);
    _isEnabled = _namedValues->FloatValue(NamedFloats::RemoteLogOptInPercent) * static_cast<float>(modulus) >
                 static_cast<float>(remainder);
}

void RemoteLogLogger::ProcessLogEvents() {
    _entriesInUpload = _uri ? _logStore->LogCount() : 0;
    _isUploading = _entriesInUpload > 0;
    if (!_isUploading) return;

    std::string body;
    for (const ::LogEntry& entry : _logStore->LogEntries()) {
        if (entry.LogLevel() < 0 || entry.LogLevel() >= std::ssize(kRemoteLevels))
            continue;  // written by another version of the game
        ++_logEventLevelCounts[entry.LogLevel()];
        body += ToJsonLine(entry) + "\n";
    }
    const std::shared_ptr<NetworkRequest> request =
        _requestFactory->CreateNewNetworkRequest(*_uri, HttpMethod::Post, std::move(body));
    request->MaskedUri = _maskedUri;
    request->OnGenerateRequestHeaders = [] { return RequestHeaders{{"Content-Type", "application/json"}}; };
    request->OnRequestFinished = {this, &RemoteLogLogger::OnUploadFinished};
    _coordinator->Process(request);
}

std::string RemoteLogLogger::ToJsonLine(const ::LogEntry& entry) const {
    const OrderedJson context = OrderedJson::parse(entry.Data(), nullptr, false);
    return DumpRepaired({
        {"level", kRemoteLevels[entry.LogLevel()].name},
        {"category", entry.Category()},
        {"stream", entry.Stream()},
        {"logUploadStream", BuildInfo::SourceStream},
        {"buildProfile", BuildInfo::BuildProfile},
        {"clientVersion", entry.ClientVersion()},
        {"logUploadClientVersion", BuildInfo::BuildVersion},
        {"platform", "Android"},
        {"country", _country},
        {"deviceModel", Device::GetDeviceString()},
        {"deviceMemory",
         std::stoi(Device::GetParameter(Device::KESTREL_PARAMETER_DEVICE_MEMORY).value_or("0"))},
        {"timestamp", FormatTimestamp(entry.Timestamp())},
        {"message", entry.Message()},
        {"mdc", context.is_object() ? context : OrderedJson::object()},
    });
}

// Removes only the uploaded lines. Lines that were logged meanwhile stay for the next upload.
void RemoteLogLogger::OnUploadFinished(const NetworkResponse& response) {
    _isUploading = false;
    if (response.HttpResponseCode == 200 && _entriesInUpload > 0) _logStore->RemoveOldest(_entriesInUpload);
}

void RemoteLogModule::Configure() {
    BindConcreteType<LogFilterProvider>();
    BindConcreteType<RemoteLogLogger>(Scope::EAGER_SINGLETON);
}

}  // namespace Tallow
