#include "client/meta/economy/energy/EnergyApi.h"

#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/energy/EnergyDataSource.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {
namespace {

PurchaseEnergyWithAdsRequest AdRequest(const std::string& energyType) {
    PurchaseEnergyWithAdsRequest request;
    request.SetEnergyType(energyType);
    return request;
}

PurchaseEnergyWithGemRequest GemRequest(const std::string& energyType, int32_t cost, int32_t quantity) {
    PurchaseEnergyWithGemRequest request;
    request.SetEnergyType(energyType);
    request.SetCost(cost);
    request.SetQuantity(quantity);
    return request;
}

}  // namespace

template <class Response, class Request, class Parse>
void EnergyApiBase::Buy(std::string_view nameOfEndpoint, const Request& request, Parse parse,
                        Larkhill::Callback<bool> onComplete) {
    const auto complete =
        [this, waiting = std::make_shared<Larkhill::Callback<bool>>(std::move(onComplete))](bool isBought) {
            EnqueuePostPropagationEvent([waiting, isBought] { (*waiting)(isBought); });
        };
    GameServerCallFactory::Instance<PurchaseServerCall<Request, Response>>(UriFor(nameOfEndpoint))
        ->Start(
            request,
            [parse, complete](const std::shared_ptr<const Response>& response) {
                parse(response);
                complete(true);
            },
            [this, complete](const TallowError& error) {
                complete(false);
                OnFail(error);
            },
            HttpMethod::Post);
}

INJECT_FIELDS(EnergyApiV2, BaseServerApi, _gameApiResponseParser)

void EnergyApiV2::BuyEnergyWithAd(const std::string& energyType, Larkhill::Callback<bool> onComplete) {
    Buy<::GameApiResponse>(
        NamedStrings::EnergyAdWatchUriV2, AdRequest(energyType),
        [this](const auto& response) { _gameApiResponseParser->ParseResponse(response); },
        std::move(onComplete));
}

void EnergyApiV2::BuyEnergyWithGems(const std::string& energyType, int32_t cost, int32_t quantity,
                                    Larkhill::Callback<bool> onComplete) {
    Buy<::GameApiResponse>(
        NamedStrings::EnergyPurchaseV2, GemRequest(energyType, cost, quantity),
        [this](const auto& response) { _gameApiResponseParser->ParseResponse(response); },
        std::move(onComplete));
}

INJECT_FIELDS(EnergyApi, BaseServerApi, _energyDataSource, _currencyDataSource)

template <class Response>
void EnergyApi::Parse(const std::shared_ptr<const Response>& response) {
    if (!response) return;
    CurrencyBalanceList balances;
    if (response->HasUpdatedCurrency()) *balances.Add() = response->UpdatedCurrency();
    _currencyDataSource->Update(balances);
    _energyDataSource->ParseEnergyDto(response->Energy());
}

void EnergyApi::BuyEnergyWithAd(const std::string& energyType, Larkhill::Callback<bool> onComplete) {
    Buy<PurchaseEnergyWithAdsResponse>(
        NamedStrings::EnergyAdWatchUri, AdRequest(energyType),
        [this](const auto& response) { Parse(response); }, std::move(onComplete));
}

void EnergyApi::BuyEnergyWithGems(const std::string& energyType, int32_t cost, int32_t quantity,
                                  Larkhill::Callback<bool> onComplete) {
    Buy<PurchaseEnergyWithGemResponse>(
        NamedStrings::EnergyPurchase, GemRequest(energyType, cost, quantity),
        [this](const auto& response) { Parse(response); }, std::move(onComplete));
}

}  // namespace Tallow
