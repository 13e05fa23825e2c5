#pragma once

#include <vector>

#include "engine/fields/FieldList.h"
#include "engine/math/Color.h"

enum AbilityAnimationType : int;

namespace Tallow {

// How the cells that an ability reaches are shown. Only TargetPatternViewMappings sets ShouldShow.
struct TargetPatternViewConfig {
    AbilityAnimationType AnimationType = {};
    Engine::Color Color;
    float TimeInSeconds = 0;
    bool ShouldShow = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_animationType", &T::AnimationType)("_color", &T::Color)("_timeInSeconds", &T::TimeInSeconds);
    }
};

// Tells which of a unit's abilities show the cells that they reach.
class TargetPatternViewMappings {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_patternToUseForDrag", &T::_patternToUseForDrag)("_showPatternForDrag", &T::_showPatternForDrag);
        f("_patternConfigs", &T::_patternConfigs);
    }

    TargetPatternViewConfig GetConfig(AbilityAnimationType animationType) const {
        for (const TargetPatternViewConfig& config : _patternConfigs)
            if (config.AnimationType == animationType) return Shown(config);
        return {};
    }
    TargetPatternViewConfig GetConfigForDrag() const {
        return _showPatternForDrag ? Shown(_patternToUseForDrag) : TargetPatternViewConfig();
    }

  private:
    static TargetPatternViewConfig Shown(TargetPatternViewConfig config) {
        config.ShouldShow = true;
        return config;
    }

    TargetPatternViewConfig _patternToUseForDrag;
    bool _showPatternForDrag = false;
    std::vector<TargetPatternViewConfig> _patternConfigs;
};

}  // namespace Tallow
