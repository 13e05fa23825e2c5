#pragma once

#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

class CurrencyDataSource;
class EnergyDataSource;
class GameApiResponseParser;

// Buys energy from the server. The callback is called once: with true when the client's data contains the
// energy, or with false if the purchase has failed. If the player then retries from the error dialog, the
// data is updated, but the callback is not called again.
class IEnergyApi {
  public:
    virtual void BuyEnergyWithAd(const std::string& energyType, Larkhill::Callback<bool> onComplete) = 0;
    virtual void BuyEnergyWithGems(const std::string& energyType, int32_t cost, int32_t quantity,
                                   Larkhill::Callback<bool> onComplete) = 0;
};

// The common base of both versions of the energy API.
class EnergyApiBase : public BaseServerApi, public IEnergyApi {
  protected:
    template <class Response, class Request, class Parse>
    void Buy(std::string_view nameOfEndpoint, const Request& request, Parse parse,
             Larkhill::Callback<bool> onComplete);
};

// The second version of the energy API: its responses contain the player's state.
class EnergyApiV2 final : public EnergyApiBase {
    INJECTABLE();

  public:
    void BuyEnergyWithAd(const std::string& energyType, Larkhill::Callback<bool> onComplete) override;
    void BuyEnergyWithGems(const std::string& energyType, int32_t cost, int32_t quantity,
                           Larkhill::Callback<bool> onComplete) override;

  private:
    GameApiResponseParser* _gameApiResponseParser = nullptr;
};

// The first version of the energy API: its responses contain only the energy pools and one balance.
class EnergyApi final : public EnergyApiBase {
    INJECTABLE();

  public:
    void BuyEnergyWithAd(const std::string& energyType, Larkhill::Callback<bool> onComplete) override;
    void BuyEnergyWithGems(const std::string& energyType, int32_t cost, int32_t quantity,
                           Larkhill::Callback<bool> onComplete) override;

  private:
    template <class Response>
    void Parse(const std::shared_ptr<const Response>& response);

    EnergyDataSource* _energyDataSource = nullptr;
    CurrencyDataSource* _currencyDataSource = nullptr;
};

}  // namespace Tallow
