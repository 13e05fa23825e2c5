#include "client/combat/presentation/PresentationModule.h"

#include "client/combat/presentation/cameras/CameraManager.h"

namespace Tallow {

void PresentationModule::Configure() { BindConcreteType<CameraManager>(); }

}  // namespace Tallow
