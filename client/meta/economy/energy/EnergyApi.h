#pragma once

#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

class CurrencyDataSource;
class EnergyDataSource;
class GameApiResponseParser;

// Asks the server for energy. The callback comes once, when the whole client knows the answer: a retry from
// the error dialog that succeeds updates the data, and calls nobody.
class IEnergyApi {
  public:
    virtual void BuyEnergyWithAd(const std::string& energyType, Larkhill::Callback<bool> onComplete) = 0;
    virtual void BuyEnergyWithGems(const std::string& energyType, int32_t cost, int32_t quantity,
                                   Larkhill::Callback<bool> onComplete) = 0;
};

// What both versions share.
class EnergyApiBase : public BaseServerApi, public IEnergyApi {
  protected:
    template <class Response, class Request, class Parse>
    void Buy(std::string_view nameOfEndpoint, const Request& request, Parse parse,
             Larkhill::Callback<bool> onComplete);
};

// Its answers are envelopes with the player's state.
class EnergyApiV2 final : public EnergyApiBase {
    INJECTABLE();

  public:
    void BuyEnergyWithAd(const std::string& energyType, Larkhill::Callback<bool> onComplete) override;
    void BuyEnergyWithGems(const std::string& energyType, int32_t cost, int32_t quantity,
                           Larkhill::Callback<bool> onComplete) override;

  private:
    GameApiResponseParser* _gameApiResponseParser = nullptr;
};

// The first version: its answers hold the pools and one balance.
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
