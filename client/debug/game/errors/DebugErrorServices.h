#pragma once

#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/diagnostics/routing/messages/ErrorMarkup.h"

namespace Tallow {

class ILocalPrefs;

// Lets a developer request a fatal error in the next boot. The request is stored on the device, and is
// deleted when the error is thrown.
class EarlyFatalErrorThrower final : public Larkhill::Object, public IEarlyFatalErrorThrower {
    INJECTABLE();

  public:
    void RegisterForNextBeforeBootAssetsReadyEvent() override;
    void RegisterForNextAfterBootAssetsReadyEvent() override;
    void InvokeBeforeBootAssetsReady() override;
    void InvokeAfterBootAssetsReady() override;

  private:
    void ThrowIfRegistered(const char* key);

    ILocalPrefs* _localPrefs = nullptr;
};

// Describes errors for developers: the text includes the error's own message.
class ErrorMarkupDebug final : public Larkhill::Object, public IErrorMarkup {
  public:
    std::string GetDiagnosticMessage(const TallowError& error) const override;
};

}  // namespace Tallow
