#include "client/meta/progression/features/UnlockableFeature.h"

#include "client/foundation/text/Unicode.h"
#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

std::string FeatureUnlockInfo::FeatureNameLocId() const {
    return "FEATURE_NAME_" + Vantor::Text::Unicode::ToUpper(Larkhill::EnumUtil::ToString(Type));
}

std::string FeatureUnlockInfo::FeatureDescriptionLocId() const {
    return "FEATURE_DESCRIPTION_" + Vantor::Text::Unicode::ToUpper(Larkhill::EnumUtil::ToString(Type));
}

std::string FeatureUnlockInfo::Icon() const {
    return "atlas.ui_FeatureUnlocks.icon_FeatureUnlock_" + Larkhill::EnumUtil::ToString(Type);
}

}  // namespace Tallow
