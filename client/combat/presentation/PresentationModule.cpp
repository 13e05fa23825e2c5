#include "client/combat/presentation/PresentationModule.h"

#include "client/combat/presentation/cameras/CameraManager.h"
#include "client/combat/presentation/cutscenes/CutSceneService.h"

namespace Tallow {

void PresentationModule::Configure() {
    BindConcreteType<CameraManager>();
    BindConcreteType<CutSceneService>();
}

}  // namespace Tallow
