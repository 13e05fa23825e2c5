#pragma once

// What crash reporting asks of the floors above it. Where nothing is bound, the answer is no.
namespace Tallow {

// No report is sent before that.
class IEulaAcceptance {
  public:
    virtual bool IsEulaAccepted() const = 0;
};

// Only reports of a player who is of age say whose they are.
class IPlayerAge {
  public:
    virtual bool IsOfAge() const = 0;
};

}  // namespace Tallow
