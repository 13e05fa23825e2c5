#include "client/namedvalues/NamedValueModule.h"

#include "client/namedvalues/AppSettingsModel.h"
#include "client/namedvalues/ConfigModel.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/namedvalues/NamedValueService.h"

namespace Tallow {

void NamedValueModule::Configure() {
    BindInterfaceToInstance<IAppSettingsModel>(AppSettingsModel::Instance());
    BindInterfaceFromTo<IConfigModel, ConfigModel>().AndShareBindingWith<ConfigModel>();
    BindConcreteType<DefaultNamedValueLayer>();
    BindConcreteType<AppSettingsNamedValueLayer>();
    BindConcreteType<ServerNamedValueLayer>();
    BindConcreteType<NamedValueLayers>();
    BindInterfaceFromTo<INamedValueService, NamedValueService>();
}

}  // namespace Tallow
