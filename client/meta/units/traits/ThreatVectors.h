#pragma once

#include <span>

#include "client/foundation/events/Action.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"

class UnitDefinition;

namespace Tallow {

class GameDataModelProvider;
class IGlobalDataTransfer;
class INavigationService;
class IPlayerDataManager;
class PlayerProgressionDataManager;

// A kind of threat that a unit poses or counters. The data action "ShowThreatVectorInfo" explains it.
class ThreatVectorModel final : public ModelBase {
  public:
    const std::string Alias;

    explicit ThreatVectorModel(const std::string& alias);
};

class ThreatVectorCollectionModel final : public ModelBase {
  public:
    using ModelBase::ModelBase;

    void AddThreatVector(ModelRef<ThreatVectorModel> model);
    void Clear();
    ListModelCollection& ThreatVectorListModel() const { return *_threatVectors; }

  private:
    ModelRef<ListModelCollection> _threatVectors = AddModel(ListModelCollection::Create("ThreatVectors"));
    ModelRef<BoolModel> _hasThreatVectors = AddModel(BoolModel::Create("HasThreatVectors"));
};

// The data for the popup that warns of threats.
struct ThreatVectorWarningConfig {
    std::vector<int32_t> EndangeredThreats;
    Larkhill::Action<> OnContinue;
};

// Warns an experienced player of threats that none of the chosen plants counters.
class ThreatVectorWarningController final : public Larkhill::Object {
    INJECTABLE();

  public:
    using Units = std::span<const UnitDefinition* const>;

    // Warns the player of the zombies' threats that no plant counters. Calls onContinue when the player
    // continues, or at once if no warning is shown.
    void TryShowWarning(Units plants, Units zombies, Larkhill::Action<> onContinue);
    std::vector<int32_t> FindEndangeredThreats(Units plants, Units zombies) const;

  private:
    IPlayerDataManager* _playerDataManager = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;
    PlayerProgressionDataManager* _progression = nullptr;
};

}  // namespace Tallow
