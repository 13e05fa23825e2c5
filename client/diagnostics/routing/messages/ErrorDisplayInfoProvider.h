#pragma once

#include <string>

#include "client/diagnostics/routing/messages/ErrorMessages.h"
#include "client/foundation/events/Action.h"

namespace Tallow {

class IErrorMarkup;
class IErrorTranslations;

// What a dialog says, translated.
struct ErrorDisplayInfo {
    std::string Title, Message;
    std::string ErrorCode;          // "4:1100"
    std::string DiagnosticMessage;  // for the support: all codes, the player's key and the time

    ErrorDisplayInfo WithOverrides(std::string newTitle, std::string newMessage) const;
    std::string ToString() const;

    bool operator==(const ErrorDisplayInfo& other) const {
        return Title == other.Title && Message == other.Message;
    }
};

// One of its buttons.
struct ErrorActionInfo {
    std::string Text;
    Larkhill::Action<> Action;
};

// Puts an error into the player's words.
class ErrorDisplayInfoProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    ErrorDisplayInfo GetDisplayInfo(const TallowError& error, DisplayedErrorAction displayedActions) const;
    // For one button; throws for none or several.
    ErrorActionInfo GetActionInfo(DisplayedErrorAction displayedAction, Larkhill::Action<> action) const;

  private:
    std::string Translate(std::string_view key, std::string_view fallbackKey) const;
    std::string MessageOf(const TallowError& error, const ErrorMessageInfo& info) const;

    Larkhill::Provider<IErrorTranslations> _translations;
    const IErrorMarkup* _markup = nullptr;
};

}  // namespace Tallow
