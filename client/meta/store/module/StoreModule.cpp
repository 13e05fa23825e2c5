#include "client/meta/store/module/StoreModule.h"

#include "client/meta/store/api/StoreApi.h"
#include "client/meta/store/mtx/CorvaneDrmDataBuilder.h"
#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"
#include "client/meta/store/mtx/KestrelPurchaseService.h"
#include "client/meta/store/mtx/MtxErrorHandler.h"
#include "client/meta/store/mtx/MtxOfferApi.h"

namespace Tallow {

void StoreModule::Configure() {
    BindConcreteType<StoreApi>();

    BindConcreteType<KestrelMtxServiceWrapper>();
    BindConcreteType<KestrelPurchaseService>();
    BindConcreteType<MtxErrorHandler>();
    BindConcreteType<MtxOfferApi>();
    BindConcreteType<CorvaneDrmDataBuilder>();
}

}  // namespace Tallow
