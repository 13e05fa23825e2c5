#pragma once

#include "client/ui/models/PrimitiveModels.h"

class PlantChatterMessageDefinition;

namespace Tallow {

class IIdentityProvider;
class ILocalizationManager;
class PlantDataManager;
class RecentAccomplishmentsController;

// One line of a plant's chatter, translated and with the player's name filled in.
class SpeechBubbleModel final : public TallowModelBase {
    INJECTABLE();

  public:
    using TallowModelBase::TallowModelBase;

    // A null message hides the bubble.
    void SetMessage(const PlantChatterMessageDefinition* message, int32_t spawnPointIndex,
                    const std::string& unitAlias);
    void Hide();
    void RemoveInitialDelay() { _hasInitialDelay->SetValue(false); }

    bool HasMessage() const { return _hasMessage->AsBool(); }
    bool HasInitialDelay() const { return _hasInitialDelay->AsBool(); }
    const std::string& Message() const { return _message->Value(); }
    const std::string& UnitAlias() const { return _unitAlias->Value(); }

  private:
    IIdentityProvider* _identityProvider = nullptr;
    ILocalizationManager* _localization = nullptr;
    const RecentAccomplishmentsController* _recentAccomplishments = nullptr;
    PlantDataManager* _plants = nullptr;

    ModelRef<BoolModel> _hasMessage = AddModel(BoolModel::Create("HasMessage"));
    ModelRef<StringModel> _message = AddModel(StringModel::Create("Message"));
    ModelRef<IntModel> _spawnPointIndex = AddModel(IntModel::Create("SpawnPointIndex", -1));
    ModelRef<StringModel> _unitAlias = AddModel(StringModel::Create("UnitAlias"));
    ModelRef<BoolModel> _hasInitialDelay = AddModel(BoolModel::Create("HasInitialDelay", true));
};

}  // namespace Tallow
