#pragma once

#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

// The layers of the screen, back to front. Their objects under the UI root have these names.
enum class UILayerType : int32_t {
    BackgroundLayer = 5,
    MainLayer = 10,
    ForegroundLayer = 15,
    HudLayer = 25,
    LocalPopupLayer = 30,
    GlobalPopupLayer = 35,
    LoadingLayer = 40,
    SystemPopupLayer = 45,
};
ENUM_NAMES(UILayerType, BackgroundLayer, MainLayer, ForegroundLayer, HudLayer, LocalPopupLayer,
           GlobalPopupLayer, LoadingLayer, SystemPopupLayer)

inline std::string LayerIdOf(UILayerType layer) { return Larkhill::EnumUtil::ToString(layer); }

enum class ScrimTypeId : int32_t { None, TransparentInputBlocker, HalfDark, BlurredContent, FullDark };

}  // namespace Tallow
