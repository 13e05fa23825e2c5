#pragma once

#include <span>

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/network/responses/GameApiResponseParser.h"

namespace Tallow {

class INamedValueService;

// Which features the server has unlocked in this run. It knows none until it is started.
class FeatureUnlockDataSource final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    Larkhill::Event<> FeatureUnlocksUpdated;  // also for a list that holds nothing new

    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Locks nothing. A feature's throttle is read when it is listed, not when it changes.
    void ParseFeatureUnlockData(std::span<const int32_t> featureIds);
    const std::vector<FeatureUnlockInfo>& AllUnlockableFeatures() const { return _features; }  // ascending
    const FeatureUnlockInfo* Find(UnlockableFeature feature) const;

  private:
    bool IsSwitchedOn(UnlockableFeature feature) const;

    const INamedValueService* _namedValues = nullptr;
    std::vector<FeatureUnlockInfo> _features;
};

// Hands it the list of each answer that has one.
class FeatureUnlockGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

    void ParseGameState(const ::GameState& state) override;

    FeatureUnlockDataSource* _dataSource = nullptr;
};

}  // namespace Tallow
