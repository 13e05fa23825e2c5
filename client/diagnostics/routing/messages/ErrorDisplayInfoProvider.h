#pragma once

#include <string>

#include "client/diagnostics/routing/messages/ErrorMessages.h"
#include "client/foundation/events/Action.h"

namespace Tallow {

class IErrorMarkup;
class IErrorTranslations;

// The texts of an error dialog, translated.
struct ErrorDisplayInfo {
    std::string Title, Message;
    std::string ErrorCode;          // for example "4:1100"
    std::string DiagnosticMessage;  // for the support: all codes, the player's key and the time

    ErrorDisplayInfo WithOverrides(std::string newTitle, std::string newMessage) const;
    std::string ToString() const;

    bool operator==(const ErrorDisplayInfo& other) const {
        return Title == other.Title && Message == other.Message;
    }
};

// One button of an error dialog.
struct ErrorActionInfo {
    std::string Text;
    Larkhill::Action<> Action;
};

// Provides the texts that tell the player about an error.
class ErrorDisplayInfoProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    ErrorDisplayInfo GetDisplayInfo(const TallowError& error, DisplayedErrorAction displayedActions) const;
    // `displayedAction` must be a single button, or else this throws.
    ErrorActionInfo GetActionInfo(DisplayedErrorAction displayedAction, Larkhill::Action<> action) const;

  private:
    std::string Translate(std::string_view key, std::string_view fallbackKey) const;
    std::string MessageOf(const TallowError& error, const ErrorMessageInfo& info) const;

    Larkhill::Provider<IErrorTranslations> _translations;
    const IErrorMarkup* _markup = nullptr;
};

}  // namespace Tallow
