#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/liveops/experiments/ILagoonCheatConfigUtils.h"

namespace Tallow {

class ILocalPrefs;

// Keeps the experiment variant in the preferences.
class LagoonCheatConfigUtils final : public Larkhill::Object, public ILagoonCheatConfigUtils {
    INJECTABLE();

  public:
    bool IsExperimentVariantAvailable() const override;
    void SetExperimentVariant(const std::string& variant) override;
    std::string GetExperimentVariant() const override;
    void ClearExperimentVariant() override;

  private:
    ILocalPrefs* _localPrefs = nullptr;
};

// Shows and sets the experiment variant.
class ABTestDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    std::string GetStatus() const;

    ILagoonCheatConfigUtils* _lagoonCheatConfigUtils = nullptr;
};

}  // namespace Tallow
