#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Tallow {

// Lets a developer choose an experiment's variant, in place of the one that the live-ops service gives.
class ILagoonCheatConfigUtils {
  public:
    virtual bool IsExperimentVariantAvailable() const = 0;
    virtual void SetExperimentVariant(const std::string& variant) = 0;
    virtual std::string GetExperimentVariant() const = 0;
    virtual void ClearExperimentVariant() = 0;
};

// The implementation for players, who cannot choose a variant.
class NullLagoonCheatConfigUtils final : public Larkhill::Object, public ILagoonCheatConfigUtils {
  public:
    bool IsExperimentVariantAvailable() const override { return false; }
    void SetExperimentVariant(const std::string&) override {}
    std::string GetExperimentVariant() const override { return {}; }
    void ClearExperimentVariant() override {}
};

}  // namespace Tallow
