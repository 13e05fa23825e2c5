/*
 * Mirrors the badges of the BadgeDataManager into UI models, one per source. A data update or a
 * change of the pinata opening state leads to Refresh, which copies all badges anew unless an
 * opening is in progress. Updates during an opening are thus held back, not lost.
 */
#include "client/meta/liveops/badges/BadgeDataManager.h"
#include "client/meta/store/pinatas/PinataOpeningStateTracker.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The model of a badge. It is named after the badge's source, so binders find its count as "Club.BadgeCount",
// for example.
class BadgeModel final : public TallowModelBase {
  public:
    explicit BadgeModel(BadgeSource source) : TallowModelBase(Larkhill::EnumUtil::ToString(source)) {}

    void SetValue(const BadgeInfo& badge) {
        _count->SetValue(badge.BadgeCount);
        _isActive->SetValue(badge.IsBadgeActive);
        _isSpecialActive->SetValue(badge.IsSpecialBadgeActive);
        // Written only if it differs, so a refresh with the same priority does not set this model
        // again.
        if (_priority->Get() != badge.Priority) _priority->SetValue(badge.Priority);
    }

  private:
    // These initializers call AddModel of the base class, which is already constructed at this
    // point. They run in the order of declaration.
    ModelRef<IntModel> _count = AddModel(IntModel::Create("BadgeCount"));
    ModelRef<BoolModel> _isActive = AddModel(BoolModel::Create("IsActive"));
    ModelRef<BoolModel> _isSpecialActive = AddModel(BoolModel::Create("IsSpecialActive"));
    ModelRef<EnumModel<BadgePriority>> _priority =
        AddModel(EnumModel<BadgePriority>::Create("BadgePriority", BadgePriority::Low));
};

// Provides the badges of all sources. All are hidden if the boot has not started the BadgeDataManager.
class BadgeDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _badgeDataManager, _pinataOpeningStateTracker);

    void Initialize() override {
        for (BadgeSource source : Larkhill::EnumUtil::GetValuesArray<BadgeSource>())
            _badgeModels.emplace_back(source, AddModel(NewModel<BadgeModel>(source)));
        // Shows what the manager already holds, since updates from before the subscription are not
        // reported here. It skips the check in Refresh, so the first values appear even during an
        // opening.
        ShowBadges();
        Subscribe<&BadgeDataProvider::OnBadgesUpdated>(_badgeDataManager->DataUpdated(), this);
        Subscribe<&BadgeDataProvider::Refresh>(_pinataOpeningStateTracker->OpeningStateChange, this);
    }

    void OnBadgesUpdated(const std::vector<BadgeInfo>&) { Refresh(); }
    void Refresh() {
        // If a count goes from 1 to 4 during an opening, the model stays at 1. It jumps to 4 when
        // the tracker signals a change and no opening is in progress any more.
        if (!_pinataOpeningStateTracker->OpeningInProgress()) ShowBadges();
    }
    void ShowBadges() {
        // A source without a badge leaves its model as it is, which at first means count 0 and not
        // active.
        for (const auto& [source, model] : _badgeModels)
            if (const auto badge = _badgeDataManager->TryGetBadgeBySource(source)) model->SetValue(*badge);
    }

    BadgeDataManager* _badgeDataManager = nullptr;
    PinataOpeningStateTracker* _pinataOpeningStateTracker = nullptr;
    std::vector<std::pair<BadgeSource, ModelRef<BadgeModel>>> _badgeModels;
};
AUTHORED(BadgeDataProvider, UIDataProviderBase);

}  // namespace Tallow
