#include "client/meta/store/boosts/BoostStoreModule.h"

#include "client/meta/store/boosts/BoostPurchaseController.h"

namespace Tallow {

void BoostStoreModule::Configure() {
    BindConcreteType<GroveNova::OfferDatabase>();
    BindConcreteType<GroveNova::BoostPurchaseController>();
}

}  // namespace Tallow
