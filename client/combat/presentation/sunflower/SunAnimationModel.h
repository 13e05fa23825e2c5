#pragma once

#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// Tells the HUD when a sun is generated, and how often that happens.
class SunAnimationModel final : public TallowModelBase {
  public:
    SunAnimationModel(std::string_view name, float sunGenerationRateInMs)
        : TallowModelBase(name),
          SunGeneratedModel(AddModel(BoolModel::Create("SunGenerated"))),
          SunGenerationRateModel(AddModel(FloatModel::Create("SunGenerationRate", sunGenerationRateInMs))) {}

    const ModelRef<BoolModel> SunGeneratedModel;
    const ModelRef<FloatModel> SunGenerationRateModel;

    // Notifies binders even if the value stays the same.
    void SetSunGeneratedValue(bool value) {
        if (SunGeneratedModel->AsBool() == value)
            SunGeneratedModel->OnPropertyChanged();
        else
            SunGeneratedModel->SetValue(value);
    }
};

}  // namespace Tallow
