#pragma once

// Questions that crash reporting asks. Higher-level code answers them by binding these interfaces, because
// crash reporting must not depend on that code. If an interface is not bound, the answer is no.
namespace Tallow {

// Tells crash reporting whether the player has accepted the EULA. Before that, no report is sent.
class IEulaAcceptance {
  public:
    virtual bool IsEulaAccepted() const = 0;
};

// Tells crash reporting whether the player is of age. Only then do reports contain the player's id.
class IPlayerAge {
  public:
    virtual bool IsOfAge() const = 0;
};

}  // namespace Tallow
