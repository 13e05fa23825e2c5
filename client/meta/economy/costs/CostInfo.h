#pragma once

#include <memory>
#include <string>

#include "client/ui/database/StoreTypes.h"
#include "engine/math/Color.h"

namespace Tallow {

class CurrencyDataManager;
class ILocalizationManager;
class UIDatabaseProvider;

// A price: the currency, the amount, the text that shows them, and whether the player can afford it. The
// offer's owner has to call UpdateCanAffordPurchase when the balance changes, and UpdateStatus when the
// offer's status changes.
class CostInfo {
  public:
    virtual ~CostInfo() = default;

    CostType Type() const { return _type; }
    float Value() const { return _value; }
    virtual void SetValue(float value) { _value = value; }
    int64_t WholeValue() const;  // rounded to the nearest integer; halves go to the even integer
    const std::string& CurrencyAlias() const { return _currencyAlias; }
    const std::string& Icon() const { return _icon; }
    const std::string& DisplayString() const { return _displayString; }
    Engine::Color CostTextColor() const { return _costTextColor; }
    bool CanAfford() const { return _canAfford; }
    Tallow::OfferStatus OfferStatus() const { return _offerStatus; }

    // Updates CanAfford(). Only costs of the types Currency and Energy can be too high. All other costs are
    // always affordable.
    void UpdateCanAffordPurchase(int64_t currencyBalance);
    void UpdateStatus(Tallow::OfferStatus offerStatus);  // does nothing if the status has not changed
    std::string ToString() const;

  protected:
    // If `uiDatabaseProvider` is null, the label stays black.
    CostInfo(CostType type, float costValue, std::string currencyAlias, std::string displayString,
             const UIDatabaseProvider* uiDatabaseProvider, std::string icon = {});

    // Sets the label's colour. An override has to call this function of the base class.
    virtual void OnStatusUpdate(Tallow::OfferStatus offerStatus);
    void SetDisplayString(std::string text) { _displayString = std::move(text); }
    // Sets the label to the text. But if the status is unknown, the label is empty, and if the purchase limit
    // is reached, the label says so.
    void LabelForStatus(std::string text, const ILocalizationManager& localization);

  private:
    const CostType _type;
    float _value;
    const std::string _currencyAlias, _icon;
    std::string _displayString;
    Engine::Color _costTextColor{0, 0, 0, 1};
    bool _canAfford = false;
    Tallow::OfferStatus _offerStatus = Tallow::OfferStatus::Unknown;
    const UIDatabaseProvider* _uiDatabaseProvider;
};
using CostInfoPtr = std::shared_ptr<CostInfo>;

class FreeCostInfo final : public CostInfo {
  public:
    FreeCostInfo(const UIDatabaseProvider* uiDatabaseProvider,
                 const ILocalizationManager& localizationManager);

  private:
    void OnStatusUpdate(Tallow::OfferStatus offerStatus) override;

    const ILocalizationManager& _localizationManager;
};

// A price that is paid by watching an ad.
class AdCostInfo final : public CostInfo {
  public:
    AdCostInfo(float costValue, const std::string& currencyAlias,
               const UIDatabaseProvider* uiDatabaseProvider, const CurrencyDataManager& currencyDataManager,
               const ILocalizationManager& localizationManager);
};

class CurrencyCostInfo final : public CostInfo {
  public:
    CurrencyCostInfo(float costValue, const std::string& currencyAlias,
                     const UIDatabaseProvider* uiDatabaseProvider,
                     const CurrencyDataManager& currencyDataManager,
                     const ILocalizationManager& localizationManager);

    void SetValue(float value) override;  // also updates the label, if that shows the value

  private:
    void OnStatusUpdate(Tallow::OfferStatus offerStatus) override;

    const ILocalizationManager& _localizationManager;
};

class EnergyCostInfo final : public CostInfo {
  public:
    EnergyCostInfo(float costValue, std::string energyAlias, std::string icon,
                   const UIDatabaseProvider* uiDatabaseProvider);
};

}  // namespace Tallow
