#pragma once

#include <map>
#include <string>
#include <string_view>

// The interfaces that error handling calls, and that higher-level code implements and binds.
namespace Tallow {

class TallowError;

// Provides the texts in the player's language.
class IErrorTranslations {
  public:
    virtual bool HasTranslation(std::string_view key) const = 0;
    virtual std::string Translate(std::string_view key) const = 0;
};

// Opens and closes the popup in which all error dialogs appear, and blocks all input while retries run.
class IErrorDialogScreen {
  public:
    virtual void OpenPopup() = 0;
    virtual bool IsPopupOpen() const = 0;  // the UI may close the popup by itself
    virtual void ClosePopup() = 0;
    virtual void SetInputBlocked(bool isBlocked) = 0;
};

// ---- Optional: errors are handled even if these are not bound

// Provides the downloaded texts that replace the placeholders in error messages.
class IErrorDialogOverrides {
  public:
    // Returns an empty map until the download has succeeded.
    virtual std::map<std::string, std::string> ErrorDialogOverrides() const = 0;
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
