#pragma once

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/log/KestrelBridge_Log.h"

namespace Tallow {

class IIdentityProvider;

// Lets the client change the threshold of the SDK's log. Lines with a lower level are not logged,
// except those of a KestrelLogAppender.
class IKestrelLog {
  public:
    virtual void SetLogLevel(KestrelBridge_Log_Level level) = 0;
    virtual KestrelBridge_Log_Level GetLogLevel() const = 0;
};

class KestrelLogWrapper final : public Larkhill::Object, public IKestrelLog {
  public:
    void SetLogLevel(KestrelBridge_Log_Level level) override { KestrelBridge_Log::SetThreshold(level); }
    KestrelBridge_Log_Level GetLogLevel() const override { return KestrelBridge_Log::GetThreshold(); }
};

// Makes the SDK log all levels if the server lists the player as a developer.
class KestrelLogLevelChecker final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnStringValuesUpdated(const NamedValueMap<std::string>& changes);
    void CheckAndUpdateLogLevel();

    IKestrelLog* _log = nullptr;
    INamedValueService* _namedValues = nullptr;
    const IIdentityProvider* _identity = nullptr;
    KestrelBridge_Log_Level _defaultLogLevel{};
};

// An output handler that copies each line of a logger into the SDK's log, with the level LEVEL_INFO.
class KestrelLogAppender final : public KestrelBridge_LogSource {
  public:
    explicit KestrelLogAppender(std::string logSourceTitle = "ExternalLog")
        : _logSourceTitle(std::move(logSourceTitle)) {}

    std::string GetLogSourceTitle() const override { return _logSourceTitle; }
    void operator()(const Brindle::Logging::LogEntry&, const std::string& line) const {
        KestrelBridge_Log::WriteWhateverTheThreshold(KestrelBridge_Log_Level::LEVEL_INFO, *this, line);
    }

  private:
    std::string _logSourceTitle;
};

}  // namespace Tallow
