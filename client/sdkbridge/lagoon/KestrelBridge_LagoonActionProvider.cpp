#include "client/sdkbridge/lagoon/KestrelBridge_LagoonActionProvider.h"

#include "client/sdkbridge/core/Entries.h"

namespace Tallow {

namespace {

void RefuseReportWithoutSku(const std::string& report) {
    constexpr int32_t kErrorLevel = 500;
    const std::string message =
        "Use " + report + "(KestrelBridge_LagoonAction action, string sku, float price)";
    sdk.Log_writeWithTitle(kErrorLevel, "KestrelLagoon", message.c_str());
}

}  // namespace

void KestrelBridge_LagoonActionProvider::trackRun(const LagoonActionHandle& action) {
    sdk.LagoonActionProvider_TrackRun(Hold(action, "action"));
}

void KestrelBridge_LagoonActionProvider::trackInteraction(const LagoonActionHandle& action) {
    sdk.LagoonActionProvider_TrackInteraction(Hold(action, "action"));
}

void KestrelBridge_LagoonActionProvider::trackConversion(const LagoonActionHandle& action) {
    sdk.LagoonActionProvider_TrackConversion(Hold(action, "action"));
}

std::optional<std::string> KestrelBridge_LagoonActionProvider::jsonToString(const JsonNode& json) {
    return json.IsNull() ? std::nullopt : std::optional(json.ToString());
}

void KestrelBridge_LagoonOneClickActionProvider::trackInteraction(const LagoonActionHandle&) {
    RefuseReportWithoutSku("trackInteraction");
}

void KestrelBridge_LagoonOneClickActionProvider::trackConversion(const LagoonActionHandle&) {
    RefuseReportWithoutSku("trackConversion");
}

void KestrelBridge_LagoonOneClickActionProvider::trackInteraction(const LagoonActionHandle& action,
                                                                  const std::string& sku, float price) {
    sdk.LagoonOneClickPurchaseProvider_TrackInteraction(Hold(action, "action"), sku.c_str(), price);
}

void KestrelBridge_LagoonOneClickActionProvider::trackConversion(const LagoonActionHandle& action,
                                                                 const std::string& sku, float price) {
    sdk.LagoonOneClickPurchaseProvider_TrackConversion(Hold(action, "action"), sku.c_str(), price);
}

JsonNode KestrelBridge_LagoonOneClickActionProvider::buildJson(const std::string& sku, float price) {
    JsonNode json = JsonNode::Object();
    json.Set("sku", sku);
    json.Set("price", JsonNode(price).Value());
    return json;
}

}  // namespace Tallow
