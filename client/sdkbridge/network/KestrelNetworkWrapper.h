#pragma once

#include "client/network/connectivity/IKestrelNetwork.h"

namespace Tallow {

// Tells the connectivity monitor what the SDK knows of the network, and when that changes.
class KestrelNetworkWrapper final : public Larkhill::Object, public IKestrelNetwork {
  public:
    NetworkStatus GetNetworkStatus() const override;
    bool IsWifi() const override;
    void ForceRedetectNetworkStatus() override;

  private:
    void PostConstruct() override;
};

}  // namespace Tallow
