#pragma once

// Questions that crash reporting asks higher-level code, which it cannot include. If an interface is not
// bound, the answer is no.
namespace Tallow {

// No report is sent before the player has accepted the EULA.
class IEulaAcceptance {
  public:
    virtual bool IsEulaAccepted() const = 0;
};

// Reports contain the player's id only if the player is of age.
class IPlayerAge {
  public:
    virtual bool IsOfAge() const = 0;
};

}  // namespace Tallow
