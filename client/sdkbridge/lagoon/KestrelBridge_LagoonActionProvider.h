#pragma once

#include <optional>

#include "client/sdkbridge/lagoon/KestrelBridge_LagoonAction.h"

namespace Tallow {

// Shows the actions of a type on behalf of the SDK, which calls it on the main thread.
class KestrelBridge_LagoonActionProvider : public Larkhill::Object {
  public:
    // An error whose IsNull is true, or a null pointer, means success. Only the first answer to a load
    // counts, and a run takes no more answers after FINISHED.
    using LoadCallback = Larkhill::Action<const KestrelErrorHandle&>;
    using RunCallback = Larkhill::Action<KestrelBridge_LagoonAction::Event, const KestrelErrorHandle&>;

    virtual void Load(const LagoonActionHandle& action, LoadCallback loadCallback) = 0;
    virtual void Run(const LagoonActionHandle& action, RunCallback runCallback) = 0;

    void trackRun(const LagoonActionHandle& action);
    virtual void trackInteraction(const LagoonActionHandle& action);
    virtual void trackConversion(const LagoonActionHandle& action);

    static std::optional<std::string> jsonToString(const JsonNode& json);
};

// A provider for purchases. Its reports must name the SKU: a report without one is not sent, and the SDK's
// log says so.
class KestrelBridge_LagoonOneClickActionProvider : public KestrelBridge_LagoonActionProvider {
  public:
    void trackInteraction(const LagoonActionHandle& action) override;
    void trackConversion(const LagoonActionHandle& action) override;
    void trackInteraction(const LagoonActionHandle& action, const std::string& sku, float price);
    void trackConversion(const LagoonActionHandle& action, const std::string& sku, float price);

    static JsonNode buildJson(const std::string& sku, float price);
};

}  // namespace Tallow
