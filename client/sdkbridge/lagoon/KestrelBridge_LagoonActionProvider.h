#pragma once

#include <optional>

#include "client/sdkbridge/lagoon/KestrelBridge_LagoonAction.h"

namespace Tallow {

// The base of classes that show the live-ops actions of one type, such as offers, when the SDK asks for an
// action. The functions of these classes are called on the main thread.
class KestrelBridge_LagoonActionProvider : public Larkhill::Object {
  public:
    // The provider answers the SDK through these callbacks. A null error, or one whose IsNull is true, means
    // success. Only the first call of a LoadCallback counts. A RunCallback ignores all calls after FINISHED.
    using LoadCallback = Larkhill::Action<const KestrelErrorHandle&>;
    using RunCallback = Larkhill::Action<KestrelBridge_LagoonAction::Event, const KestrelErrorHandle&>;

    virtual void Load(const LagoonActionHandle& action, LoadCallback loadCallback) = 0;
    virtual void Run(const LagoonActionHandle& action, RunCallback runCallback) = 0;

    void trackRun(const LagoonActionHandle& action);
    virtual void trackInteraction(const LagoonActionHandle& action);
    virtual void trackConversion(const LagoonActionHandle& action);

    static std::optional<std::string> jsonToString(const JsonNode& json);
};

// A provider of live-ops actions through which players purchase something. Always pass the product's SKU to
// trackInteraction and trackConversion: a report without an SKU is not sent, and the SDK's log says so.
class KestrelBridge_LagoonOneClickActionProvider : public KestrelBridge_LagoonActionProvider {
  public:
    void trackInteraction(const LagoonActionHandle& action) override;
    void trackConversion(const LagoonActionHandle& action) override;
    void trackInteraction(const LagoonActionHandle& action, const std::string& sku, float price);
    void trackConversion(const LagoonActionHandle& action, const std::string& sku, float price);

    static JsonNode buildJson(const std::string& sku, float price);
};

}  // namespace Tallow
