#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class CrashReportWrapper;
class TallowError;

// Stores facts about the game and its player, which all later crash reports contain.
class ICrashReportEnhancer {
  public:
    virtual void SetKeyValue(const std::string& key, const std::string& value) = 0;
    virtual void SetUserIdentifier(const std::string& identifier) = 0;  // ignored unless the player is of age
};

class CrashReportReportEnhancer final : public Larkhill::Object, public ICrashReportEnhancer {
    INJECTABLE();

  public:
    void SetKeyValue(const std::string& key, const std::string& value) override;
    void SetUserIdentifier(const std::string& identifier) override;

    // Returns the error's stack trace below an invented first line, by which the crash service groups reports
    // of the same cause. Returns an empty text if the error has no stack trace.
    static std::string EnhanceStacktrace(const TallowError& error);

  private:
    CrashReportWrapper* _wrapper = nullptr;
};

}  // namespace Tallow
