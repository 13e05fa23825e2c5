#pragma once

#include "client/foundation/injection/Object.h"
#include "client/sdkbridge/core/KestrelValue.h"

class ClientVariables;

namespace Tallow {

class ClientVariablesModel;
class CurrencyDataManager;
class IGDPRConsent;
class PlayerProgressionDataManager;

// What goes with each request for triggers, so that the service can choose its audience.
class LagoonSegmentationUtils final : public Larkhill::Object {
    INJECTABLE();

  public:
    // The server's figures, and over them those that the client knows better. Truth values are "1" and "0".
    KestrelTextMap GetSegmentationParams() const;

    static KestrelTextMap VariablesOf(const ClientVariables& variables);
    static std::string GetClientVersionAsSegmentationVariable(std::string_view clientVersion);  // "1.0"

  private:
    const CurrencyDataManager* _currencyDataManager = nullptr;
    const ClientVariablesModel* _clientVariablesModel = nullptr;
    const IGDPRConsent* _consent = nullptr;
    const PlayerProgressionDataManager* _playerProgressionDataManager = nullptr;
};

}  // namespace Tallow
