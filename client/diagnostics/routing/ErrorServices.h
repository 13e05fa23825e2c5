#pragma once

#include <map>
#include <string>
#include <string_view>

// The interfaces that error handling calls, and that higher-level code implements and binds.
namespace Tallow {

class TallowError;

// The texts in the player's language.
class IErrorTranslations {
  public:
    virtual bool HasTranslation(std::string_view key) const = 0;
    virtual std::string Translate(std::string_view key) const = 0;
};

// The one popup of the error dialog, and the blocker that keeps all input away while retries run.
class IErrorDialogScreen {
  public:
    virtual void OpenPopup() = 0;
    virtual bool IsPopupOpen() const = 0;  // the UI may close the popup by itself
    virtual void ClosePopup() = 0;
    virtual void SetInputBlocked(bool isBlocked) = 0;
};

// ---- Optional: errors are handled even if these are not bound

// The downloaded values for the placeholders in messages.
class IErrorDialogOverrides {
  public:
    virtual std::map<std::string, std::string> ErrorDialogOverrides() const = 0;  // empty until they arrive
};

class IErrorTelemetryReporter {
  public:
    virtual void Report(const TallowError& error) = 0;
};

class IOpenUrlHelper {
  public:
    virtual void OpenUrl(const std::string& url) = 0;
};

}  // namespace Tallow
