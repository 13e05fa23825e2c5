#include <limits>

#include "client/combat/hud/providers/HudModels.h"
#include "client/combat/presentation/bars/LifeBar.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/binding/SmartBinder.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Shows the boss's health in the bar of the current stage. Keep its object inactive until there is a boss,
// because the binder chooses the bar and places its hash marks only when it is bound.
class BossHealthBinder final : public UIBinderBase<BossHealthModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_bossHealthBars", &T::_bossHealthBars);
    }

  private:
    void OnDataContextSet() override {
        const BossHealthModel& boss = *DataContext();
        for (int stage = 0; stage < std::ssize(_bossHealthBars); ++stage)
            _bossHealthBars[stage].SetActive(stage == boss.StageIndex());
        LifeBar* bar = CurrentBar();
        if (!bar) return;
        bar->Initialize(boss.HashMarkValue, boss.MajorHashMarkInterval, boss.MaxHashMarks,
                        std::numeric_limits<int32_t>::max());
        bar->AddHashMarks(boss.MaxHealth());
        bar->SetFillValue(boss.HealthPercent());
    }

    void PropertyChanged(std::string_view) override {
        if (LifeBar* bar = CurrentBar()) bar->SetFillValue(DataContext()->HealthPercent());
    }

    LifeBar* CurrentBar() {
        const int32_t stage = DataContext()->StageIndex();
        if (stage >= 0 && stage < std::ssize(_bossHealthBars)) return &_bossHealthBars[stage];
        TallowLog::Error(LogCategory::Ui, "Could not find boss health bar for stage " + std::to_string(stage),
                         this);
        return nullptr;
    }

    std::vector<LifeBar> _bossHealthBars;
};
AUTHORED(BossHealthBinder);

// Places hash marks that divide the line between two objects into equal sections. The model's value is the
// number of sections.
class HashMarkBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_startPosition", &T::_startPosition)("_endPosition", &T::_endPosition);
        f("_hashMarkTemplate", &T::_hashMarkTemplate);
    }

    void OnCreated() override { _hashMarkTemplate->SetActive(false); }

  private:
    void Refresh() override {
        for (const auto& mark : std::exchange(_activeHashMarks, {}))
            if (mark) Engine::Destroy(*mark);
        const int32_t sections = DataContext()->AsInt();
        for (int32_t index = 1; index < sections; ++index) {
            Engine::SceneObject& mark = *Engine::Instantiate(*_hashMarkTemplate, &Object());
            mark.SetActive(true);
            mark.SetPosition(Lerp(_startPosition->Position(), _endPosition->Position(),
                                  static_cast<float>(index) / sections));
            _activeHashMarks.emplace_back(mark);
        }
    }

    Engine::Ref<Engine::SceneObject> _startPosition, _endPosition, _hashMarkTemplate;
    std::vector<Engine::Ref<Engine::SceneObject>> _activeHashMarks;
};
AUTHORED(HashMarkBinder);

}  // namespace Tallow
