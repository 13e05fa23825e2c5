#include "client/meta/deeplinks/format/DeeplinkParser.h"

#include "client/foundation/log/TallowLog.h"

namespace Tallow {

namespace {

constexpr std::string_view kSchemes[] = {"grove3://open/", "https://open/"};
constexpr std::pair<std::string_view, DeeplinkType> kTypeKeys[] = {
    {"nav?", DeeplinkType::Navigation},
    {"reward?", DeeplinkType::Rewarded},
};
constexpr std::pair<std::string_view, NavigationActionType> kActionTypes[] = {
    {"state", NavigationActionType::State},
    {"scroll", NavigationActionType::Scroll},
    {"eventbroadcast", NavigationActionType::EventBroadcast},
    {"mapfocus", NavigationActionType::MapFocus},
};

// Returns the type of a deeplink, and the beginning that determines this type, such as "grove3://open/nav?".
// The beginning is empty for the types AppLaunch and None.
std::pair<DeeplinkType, std::string_view> ReadMeta(std::string_view uri) {
    for (std::string_view scheme : kSchemes) {
        if (!uri.starts_with(scheme)) continue;
        if (uri == scheme) return {DeeplinkType::AppLaunch, {}};
        for (auto [key, type] : kTypeKeys)
            if (uri.substr(scheme.size()).starts_with(key))
                return {type, uri.substr(0, scheme.size() + key.size())};
    }
    return {DeeplinkType::None, {}};
}

std::vector<std::string_view> SplitKeepingEmpty(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        pieces.push_back(text.substr(0, end));
    pieces.push_back(text);
    return pieces;
}

// Reads one "key=value" of a deeplink into `action`. Unknown keys are accepted, but ignored.
bool TryGetDeeplinkProperty(std::string_view property, NavigationActionData& action) {
    const auto parts = SplitKeepingEmpty(property, '=');
    if (parts.size() != 2 || parts[0].empty() || parts[1].empty()) return false;
    for (auto [key, slot] : {std::pair{"type", &action.Type}, {"id", &action.Id}, {"param", &action.Param}}) {
        if (parts[0] != key) continue;
        if (!slot->empty()) return false;
        *slot = parts[1];
    }
    return true;
}

}  // namespace

NavigationActionType NavigationActionData::ActionType() const {
    for (auto [name, type] : kActionTypes)
        if (Type == name) return type;
    return NavigationActionType::Invalid;
}

DeeplinkType DeeplinkParser::GetDeeplinkType(std::string_view uri) { return ReadMeta(uri).first; }

std::string DeeplinkParser::GetBody(std::string_view uri) {
    const std::string_view meta = ReadMeta(uri).second;
    if (uri.ends_with('/')) uri.remove_suffix(1);
    if (meta.empty()) return std::string(uri);
    // If several links were joined into one, each of them begins with the same scheme and key. Remove them
    // all.
    std::string body;
    for (size_t at; (at = uri.find(meta)) != uri.npos; uri.remove_prefix(at + meta.size()))
        body += uri.substr(0, at);
    return body += uri;
}

std::optional<DeeplinkParser::Actions> DeeplinkParser::ParseActionsFromBody(std::string_view body) {
    Actions actions;
    for (std::string_view text : SplitKeepingEmpty(body, '&')) {
        NavigationActionData& action = actions.emplace_back();
        for (std::string_view property : SplitKeepingEmpty(text, '+'))
            if (!TryGetDeeplinkProperty(property, action)) return std::nullopt;
        if (action.Type.empty() || action.Id.empty()) return std::nullopt;
    }
    return actions;
}

std::optional<DeeplinkParser::Actions> DeeplinkParser::GetNavigationActionDataObjects(
    const std::string& link) {
    const std::string body = GetBody(link);
    if (body.empty())
        TallowLog::Error(LogCategory::Deeplink, "Missing INavigationAction in deeplink: " + link);
    return ParseActionsFromBody(body);
}

std::string DeeplinkParser::WithoutSecrets(std::string link) {
    constexpr std::string_view kKey = "param";
    if (link.find("AutoVerify") == link.npos) return link;
    for (size_t at = 0; (at = link.find(kKey, at)) != link.npos;) {
        at += kKey.size();
        link.replace(at, link.find_first_of("&+", at) - at, "=hidden");
    }
    return link;
}

}  // namespace Tallow
