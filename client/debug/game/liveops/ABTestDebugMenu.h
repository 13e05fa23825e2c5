#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/liveops/experiments/ILagoonCheatConfigUtils.h"

namespace Tallow {

class ILocalPrefs;

// Stores in the preferences which variant of an experiment (A/B test) a developer has chosen.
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

// Debug commands that show and choose the variant of an experiment (A/B test).
class ABTestDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    std::string GetStatus() const;

    ILagoonCheatConfigUtils* _lagoonCheatConfigUtils = nullptr;
};

}  // namespace Tallow
