#pragma once

#include "client/foundation/injection/Object.h"
#include "client/sdkbridge/core/KestrelValue.h"

class ClientVariables;

namespace Tallow {

class ClientVariablesModel;
class CurrencyDataManager;
class IGDPRConsent;
class PlayerProgressionDataManager;

// Collects what the live-ops service needs to know about the player to choose the triggers' actions.
class LagoonSegmentationUtils final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Returns the variables that the game server has sent, but with the client's own values for the version,
    // the balances, the player's level and the opt-out. Booleans are "1" and "0".
    KestrelTextMap GetSegmentationParams() const;

    static KestrelTextMap VariablesOf(const ClientVariables& variables);
    // Returns "1.0" for "1.0.15".
    static std::string GetClientVersionAsSegmentationVariable(std::string_view clientVersion);

  private:
    const CurrencyDataManager* _currencyDataManager = nullptr;
    const ClientVariablesModel* _clientVariablesModel = nullptr;
    const IGDPRConsent* _consent = nullptr;
    const PlayerProgressionDataManager* _playerProgressionDataManager = nullptr;
};

}  // namespace Tallow
