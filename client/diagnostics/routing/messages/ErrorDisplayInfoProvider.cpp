#include "client/diagnostics/routing/messages/ErrorDisplayInfoProvider.h"

#include <fmt/core.h>

#include <algorithm>

#include "client/diagnostics/errors/TallowError.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/diagnostics/routing/messages/ErrorMarkup.h"
#include "client/foundation/injection/Injector.h"

namespace Tallow {

namespace {

constexpr std::pair<DisplayedErrorAction, std::string_view> kButtonLabels[] = {
    {DisplayedErrorAction::Restart, "ERROR_BUTTON_RESTART"},
    {DisplayedErrorAction::Retry, "ERROR_BUTTON_RETRY"},
    {DisplayedErrorAction::Ignore, "GENERIC_OK"},
    {DisplayedErrorAction::Quit, "ERROR_BUTTON_QUIT"},
};

// Returns the downloaded values if they contain all tokens of the message, or else the message's defaults.
std::map<std::string, std::string> GetSubstitutions(const ErrorMessageInfo& info) {
    const auto* overrides = Larkhill::FindService<IErrorDialogOverrides>();
    std::map<std::string, std::string> downloaded, defaults;
    if (overrides) downloaded = overrides->ErrorDialogOverrides();
    for (const auto& [token, value] : info.VolatileValues)
        defaults.emplace(token, value);
    const bool isComplete =
        std::ranges::all_of(defaults, [&](const auto& entry) { return downloaded.contains(entry.first); });
    return isComplete ? downloaded : defaults;
}

std::string Substitute(std::string text, const std::map<std::string, std::string>& substitutions) {
    for (const auto& [token, value] : substitutions) {
        if (token.empty()) continue;
        for (size_t at = text.find(token); at != std::string::npos; at = text.find(token, at + value.size()))
            text.replace(at, token.size(), value);
    }
    return text;
}

}  // namespace

ErrorDisplayInfo ErrorDisplayInfo::WithOverrides(std::string newTitle, std::string newMessage) const {
    return {std::move(newTitle), std::move(newMessage), ErrorCode, DiagnosticMessage};
}

std::string ErrorDisplayInfo::ToString() const {
    return fmt::format("Title: {}, Message: {}, ErrorCode: {}, DiagnosticMessage: {}", Title, Message,
                       ErrorCode, DiagnosticMessage);
}

INJECT_FIELDS(ErrorDisplayInfoProvider, Larkhill::Object, _translations, _markup)

ErrorDisplayInfo ErrorDisplayInfoProvider::GetDisplayInfo(const TallowError& error,
                                                          DisplayedErrorAction displayedActions) const {
    const ErrorMessageInfo& info = ErrorMessages::GetMessageInfo(error, displayedActions);
    const ErrorMessageInfo& fallback = ErrorMessages::GameErrorMessage;
    ErrorDisplayInfo display{
        .Title = Translate(error.UserTitleOverride().empty() ? info.TitleId : error.UserTitleOverride(),
                           fallback.TitleId),
        .Message = MessageOf(error, info),
        .ErrorCode = fmt::format("{}:{}", static_cast<int>(error.Domain()), error.ErrorCode()),
        .DiagnosticMessage = _markup->GetDiagnosticMessage(error),
    };
    if (displayedActions == DisplayedErrorAction::None)
        display.Message += '\n' + _translations->Translate("ERROR_COME_BACK_LATER");
    if (info.VolatileValues.empty()) return display;
    const std::map<std::string, std::string> substitutions = GetSubstitutions(info);
    return display.WithOverrides(Substitute(display.Title, substitutions),
                                 Substitute(display.Message, substitutions));
}

ErrorActionInfo ErrorDisplayInfoProvider::GetActionInfo(DisplayedErrorAction displayedAction,
                                                        Larkhill::Action<> action) const {
    for (const auto& [button, key] : kButtonLabels)
        if (button == displayedAction) return {_translations->Translate(key), std::move(action)};
    if (displayedAction == DisplayedErrorAction::None)
        throw std::invalid_argument("DisplayedErrorAction.None has no action associated with it!");
    throw std::invalid_argument(
        fmt::format("DisplayedErrorAction {} is not one button", static_cast<int>(displayedAction)));
}

std::string ErrorDisplayInfoProvider::MessageOf(const TallowError& error,
                                                const ErrorMessageInfo& info) const {
    if (!error.OverrideErrorMessage())
        return Translate(info.MessageId, ErrorMessages::GameErrorMessage.MessageId);
    const std::string& own = error.UserMessageOverride();
    return _translations->HasTranslation(own) ? _translations->Translate(own) : own;
}

std::string ErrorDisplayInfoProvider::Translate(std::string_view key, std::string_view fallbackKey) const {
    return _translations->Translate(_translations->HasTranslation(key) ? key : fallbackKey);
}

}  // namespace Tallow
