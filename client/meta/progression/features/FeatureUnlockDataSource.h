#pragma once

#include <span>

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/network/responses/GameApiResponseParser.h"

namespace Tallow {

class INamedValueService;

// Keeps for each feature whether the server has unlocked it. The list is empty before Initialize, and is not
// saved.
class FeatureUnlockDataSource final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    // Raised whenever the server has listed a feature that this client knows, even if nothing has changed.
    Larkhill::Event<> FeatureUnlocksUpdated;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Unlocks the listed features, and never locks any. Also reads the switches (throttles) of the listed
    // features. If a switch changes later, that has no effect until the server sends its next list.
    void ParseFeatureUnlockData(std::span<const int32_t> featureIds);
    // Returns the features, sorted by their ids.
    const std::vector<FeatureUnlockInfo>& AllUnlockableFeatures() const { return _features; }
    const FeatureUnlockInfo* Find(UnlockableFeature feature) const;

  private:
    bool IsSwitchedOn(UnlockableFeature feature) const;

    const INamedValueService* _namedValues = nullptr;
    std::vector<FeatureUnlockInfo> _features;
};

// Updates the FeatureUnlockDataSource with the unlocked features from each response.
class FeatureUnlockGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

    void ParseGameState(const ::GameState& state) override;

    FeatureUnlockDataSource* _dataSource = nullptr;
};

}  // namespace Tallow
