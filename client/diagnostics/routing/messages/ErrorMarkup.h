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
    static std::string PlayerKey();  // empty until there is an identity
    static std::string TimeStamp(const TallowError& error);
};

// Lists all codes, the player's key and the time.
class ErrorMarkupRelease final : public Larkhill::Object, public IErrorMarkup {
  public:
    std::string GetDiagnosticMessage(const TallowError& error) const override;
};

}  // namespace Tallow
