#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class CrashReportWrapper;
class TallowError;

// Where features leave what later reports are to say about the game and its player.
class ICrashReportEnhancer {
  public:
    virtual void SetKeyValue(const std::string& key, const std::string& value) = 0;
    virtual void SetUserIdentifier(const std::string& identifier) = 0;  // only for a player who is of age
};

class CrashReportReportEnhancer final : public Larkhill::Object, public ICrashReportEnhancer {
    INJECTABLE();

  public:
    void SetKeyValue(const std::string& key, const std::string& value) override;
    void SetUserIdentifier(const std::string& identifier) override;

    // The error's stack below a made-up first line, by which the service groups reports of one cause. Empty
    // for an error without a stack.
    static std::string EnhanceStacktrace(const TallowError& error);

  private:
    CrashReportWrapper* _wrapper = nullptr;
};

}  // namespace Tallow
