#include "client/meta/units/zombies/ZombieTeamController.h"

#include "client/meta/units/zombies/ZombieDataManager.h"

namespace Tallow {

ModelRef<ListModelCollection> ZombieTeamController::CreateTeamModel(std::string_view modelName,
                                                                    const ZombieInfos& zombies,
                                                                    int32_t zombieLevel) {
    _list = ListModelCollection::Create(modelName);
    _modelsByUnitId.clear();
    _damageTypeFrequencies.clear();
    for (ZombieInfo* zombie : zombies) {
        _modelsByUnitId[zombie->UnitId()] = _list->Add(NewModel<ZombieModel>("", *zombie, zombieLevel));
        ++_damageTypeFrequencies[zombie->DamageTypeId()];
    }
    Sort();
    return _list;
}

void ZombieTeamController::UpdateZombies(const ZombieInfos& updatedZombies) {
    if (!_list) return;
    for (ZombieInfo* zombie : updatedZombies)
        if (_modelsByUnitId.contains(zombie->UnitId()))
            _modelsByUnitId[zombie->UnitId()]->SetValue(*zombie, 1);
    Sort();
}

void ZombieTeamController::SetAllZombiesAsViewedAndIntroduced(ZombieDataManager& zombieDataManager) const {
    for (const auto& [unitId, model] : _modelsByUnitId) {
        if (!model->IsNew()) continue;
        zombieDataManager.SetZombieViewed(unitId);
        zombieDataManager.SetZombieIntroduced(unitId);
    }
}

bool ZombieTeamController::IsBefore(const ZombieModel& x, const ZombieModel& y) {
    if (x.IsNew() != y.IsNew()) return x.IsNew();
    if (x.DamageTypeId() == y.DamageTypeId()) return x.Score() > y.Score();
    if (x.DamageTypeId() == 0 || y.DamageTypeId() == 0) return y.DamageTypeId() == 0;
    return _damageTypeFrequencies[x.DamageTypeId()] > _damageTypeFrequencies[y.DamageTypeId()];
}

// Sorts the list by IsBefore. Uses an insertion sort, because IsBefore is no valid comparison for std::sort:
// zombies of two equally frequent damage types count as equal, but zombies of the same type are sorted by
// their score.
void ZombieTeamController::Sort() {
    std::vector<const ZombieModel*> order;
    for (int i = 0; i < _list->Count(); ++i) {
        const ZombieModel* model = _list->ItemAs<ZombieModel>(i);
        auto position = order.end();
        while (position != order.begin() && IsBefore(*model, *position[-1]))
            --position;
        order.insert(position, model);
    }
    _list->Sort<ZombieModel>([&](const ZombieModel& x, const ZombieModel& y) {
        return std::ranges::find(order, &x) < std::ranges::find(order, &y);
    });
}

}  // namespace Tallow
