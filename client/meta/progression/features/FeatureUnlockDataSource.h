#pragma once

#include <span>

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/network/responses/GameApiResponseParser.h"

namespace Tallow {

class INamedValueService;

// Keeps the features that the server has unlocked in this run of the game. It has no features before
// Initialize.
class FeatureUnlockDataSource final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    Larkhill::Event<> FeatureUnlocksUpdated;  // also if a list unlocks nothing new

    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Unlocks the listed features. It never locks any. A feature's throttle is only read here, so a later
    // change of the throttle has no effect until the next list.
    void ParseFeatureUnlockData(std::span<const int32_t> featureIds);
    const std::vector<FeatureUnlockInfo>& AllUnlockableFeatures() const { return _features; }  // ascending
    const FeatureUnlockInfo* Find(UnlockableFeature feature) const;

  private:
    bool IsSwitchedOn(UnlockableFeature feature) const;

    const INamedValueService* _namedValues = nullptr;
    std::vector<FeatureUnlockInfo> _features;
};

// Passes the unlocked features in each response to the FeatureUnlockDataSource.
class FeatureUnlockGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

    void ParseGameState(const ::GameState& state) override;

    FeatureUnlockDataSource* _dataSource = nullptr;
};

}  // namespace Tallow
