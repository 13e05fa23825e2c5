#pragma once

#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/meta/store/models/RecordModel.h"

namespace Tallow {

class BoolModel;
class ListModelCollection;
class PlantDataManager;

// The model of an offer. PostConstruct lists its children, which are empty if there is no offer.
class StoreOfferModel final : public RecordModel {
    INJECTABLE();

  public:
    StoreOfferModel(std::string_view modelName, StoreOfferInfoPtr offerInfo)
        : RecordModel(modelName), _offer(std::move(offerInfo)) {}

    void SetValue(StoreOfferInfoPtr offerInfo);  // null: changes nothing

  private:
    void PostConstruct() override;
    const OfferAttributeInfo& Attributes() const;
    std::string PurposeLocId() const;

    const IServerClock* _serverClock = nullptr;
    PlantDataManager* _plants = nullptr;
    StoreOfferInfoPtr _offer;
    ModelRef<ListModelCollection> _prices;
    ModelRef<BoolModel> _hasViewLayout;
};

}  // namespace Tallow
