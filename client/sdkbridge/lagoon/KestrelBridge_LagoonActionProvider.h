#pragma once

#include <optional>

#include "client/sdkbridge/lagoon/KestrelBridge_LagoonAction.h"

namespace Tallow {

// Shows the actions of a type on behalf of the SDK, which calls it on the main thread.
class KestrelBridge_LagoonActionProvider : public Larkhill::Object {
  public:
    // An error that is none is success. Only the first answer to a load counts, and nothing behind FINISHED.
    using LoadCallback = Larkhill::Action<const KestrelErrorHandle&>;
    using RunCallback = Larkhill::Action<KestrelBridge_LagoonAction::Event, const KestrelErrorHandle&>;

    virtual void Load(const LagoonActionHandle& action, LoadCallback loadCallback) = 0;
    virtual void Run(const LagoonActionHandle& action, RunCallback runCallback) = 0;

    void trackRun(const LagoonActionHandle& action);
    virtual void trackInteraction(const LagoonActionHandle& action);
    virtual void trackConversion(const LagoonActionHandle& action);

    static std::optional<std::string> jsonToString(const JsonNode& json);
};

// For purchases: its reports name what was offered. Those that don't are refused in the SDK's log.
class KestrelBridge_LagoonOneClickActionProvider : public KestrelBridge_LagoonActionProvider {
  public:
    void trackInteraction(const LagoonActionHandle& action) override;
    void trackConversion(const LagoonActionHandle& action) override;
    void trackInteraction(const LagoonActionHandle& action, const std::string& sku, float price);
    void trackConversion(const LagoonActionHandle& action, const std::string& sku, float price);

    static JsonNode buildJson(const std::string& sku, float price);
};

}  // namespace Tallow
