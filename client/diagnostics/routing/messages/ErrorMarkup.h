#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class TallowError;

// Formats the details in an error dialog that are meant for the support.
class IErrorMarkup {
  public:
    virtual std::string GetDiagnosticMessage(const TallowError& error) const = 0;

  protected:
    static std::string PlayerKey();  // the player's anonymous key; empty until the player is known
    static std::string TimeStamp(const TallowError& error);
};

// Lists the error's codes, the player's anonymous key, and the time of the error.
class ErrorMarkupRelease final : public Larkhill::Object, public IErrorMarkup {
  public:
    std::string GetDiagnosticMessage(const TallowError& error) const override;
};

}  // namespace Tallow
