#pragma once

#include "client/foundation/injection/Object.h"

class DrmTransactionData;

namespace Tallow {

class IKestrelApplicationEnvironment;
class IKestrelCorvaneEnvironment;
class IKestrelMtxTransaction;
class IPlatformProvider;

// Creates the data about the device and the transaction that the server gets with a receipt.
class CorvaneDrmDataBuilder final : public Larkhill::Object {
    INJECTABLE();

  public:
    DrmTransactionData BuildTransactionData(const IKestrelMtxTransaction& transaction) const;

  private:
    const IKestrelCorvaneEnvironment* _kestrelCorvaneEnvironment = nullptr;
    const IKestrelApplicationEnvironment* _kestrelApplicationEnvironment = nullptr;
    const IPlatformProvider* _platformProvider = nullptr;
};

}  // namespace Tallow
