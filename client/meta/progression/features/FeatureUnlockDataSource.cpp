#include "client/meta/progression/features/FeatureUnlockDataSource.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/INamedValueService.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

namespace {

// The switches (throttles) that enable features. Features that are not in this list are always enabled.
constexpr std::pair<UnlockableFeature, std::string_view> kFeatureSwitches[] = {
    {UnlockableFeature::Store, NamedThrottles::StoreEnabled},
    {UnlockableFeature::DailyTasks, NamedThrottles::TaskList},
    {UnlockableFeature::TheaterBoost, NamedThrottles::VideoAdsEnabled},
    {UnlockableFeature::Events, NamedThrottles::LiveEvents},
    {UnlockableFeature::Clubs, NamedThrottles::Groups},
    {UnlockableFeature::Shovel, NamedThrottles::ShovelEnabled},
    {UnlockableFeature::LoginCalendar, NamedThrottles::LoginCalendarEnabled},
};

}  // namespace

INJECT_FIELDS(FeatureUnlockDataSource, Larkhill::Object, _namedValues)

void FeatureUnlockDataSource::Initialize(Larkhill::Callback<> onInitialized) {
    for (UnlockableFeature feature : Larkhill::EnumUtil::GetValuesArray<UnlockableFeature>())
        if (feature != UnlockableFeature::Invalid && !Find(feature))
            _features.push_back({.Type = feature, .IsEnabled = IsSwitchedOn(feature)});
    onInitialized();
}

void FeatureUnlockDataSource::ParseFeatureUnlockData(std::span<const int32_t> featureIds) {
    const auto defined = Larkhill::EnumUtil::GetValuesArray<UnlockableFeature>();
    bool hasApplied = false;
    for (int32_t id : featureIds) {
        const auto feature = static_cast<UnlockableFeature>(id);
        if (!std::ranges::count(defined, feature)) continue;  // sent by a newer server
        const auto entry = std::ranges::find(_features, feature, &FeatureUnlockInfo::Type);
        if (entry == _features.end()) {
            TallowLog::Error(LogCategory::Gameplay, "Detected invalid data for feature unlock!");
            continue;
        }
        entry->IsUnlocked = true;
        entry->IsEnabled = IsSwitchedOn(feature);
        hasApplied = true;
    }
    if (hasApplied) FeatureUnlocksUpdated();
}

const FeatureUnlockInfo* FeatureUnlockDataSource::Find(UnlockableFeature feature) const {
    const auto entry = std::ranges::find(_features, feature, &FeatureUnlockInfo::Type);
    return entry == _features.end() ? nullptr : &*entry;
}

bool FeatureUnlockDataSource::IsSwitchedOn(UnlockableFeature feature) const {
    for (const auto& [switched, throttle] : kFeatureSwitches)
        if (switched == feature) return _namedValues->IsEnabled(throttle);
    return true;
}

INJECT_FIELDS(FeatureUnlockGameStateParser, Larkhill::Object, _dataSource)

void FeatureUnlockGameStateParser::ParseGameState(const ::GameState& state) {
    const auto& ids = state.UnlockedFeatureGameState().UnlockedFeatures();
    _dataSource->ParseFeatureUnlockData({ids.data(), static_cast<size_t>(ids.size())});
}

}  // namespace Tallow
