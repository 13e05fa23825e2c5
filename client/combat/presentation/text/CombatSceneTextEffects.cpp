#include "client/combat/presentation/text/CombatSceneTextEffects.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/bars/PuppetUiFactory.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/text/TextEffectController.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/events/InstantDooberEventData.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

CombatSceneTextEffects::CombatSceneTextEffects(ICombatObjectLifeCycleManager& objectSpawner,
                                               const GenericVisualConfig& presentationConfig)
    : _objectSpawner(objectSpawner), _presentationConfig(presentationConfig) {
    for (int32_t column = 0; column < Sim::BoardUtil::NumCols; ++column) {
        SceneObject& highlight = objectSpawner.Create("prefab.sharedCombat.ScoreBonusHighlight");
        const Vector3 middle =
            BoardPositionUtils::GridCellToWorldPosition({Sim::BoardUtil::MiddleRowIndex, column});
        highlight.SetLocalPosition({middle.x, highlight.LocalPosition().y, middle.z});
        highlight.SetActive(false);
        _columns[column].Highlight = highlight;
    }
}

SceneObject& CombatSceneTextEffects::SpawnIntoContainer(const std::string& key) {
    if (!_textEffectUiContainer)
        _textEffectUiContainer = UiContainerFactory::CreateWorldSpaceUiContainer(_objectSpawner);
    SceneObject& object = _objectSpawner.Create(key);
    object.SetParent(_textEffectUiContainer);
    return object;
}

void CombatSceneTextEffects::SetUp(TextEffectController& effect, Vector3 position) {
    effect.Animations().SetSpeed(_globalTextEffectSpeed);
    effect.Object().SetPosition(position);
    _selfDestroyingEffects.push_back(&effect);
}

void CombatSceneTextEffects::SpawnTextEffect(const std::string& key, const std::string& value,
                                             Vector3 position) {
    Ref<TextEffectController> effect = SpawnIntoContainer(key).Get<TextEffectController>();
    effect->Initialize();
    SetUp(*effect, position);
    effect->SetText(value);
}

void CombatSceneTextEffects::SpawnScoreBonus(ScoreBonusType type, int32_t value, GridCell cell) {
    SceneObject& object = SpawnIntoContainer("prefab.sharedCombat.ScorePop");
    auto* pop = object.Get<ScoreEffectController>();
    if (!pop) {
        TallowLog::Error(LogCategory::Gameplay,
                         "No ScoreEffectController component found on prefab.sharedCombat.ScorePop");
        return _objectSpawner.Destroy(object);
    }
    pop->Initialize();

    const std::string key = _presentationConfig.GetScoreBonusLocString(type);
    Vector3 position = BoardPositionUtils::GridCellToWorldPosition(cell) + Vector3{0, 0.5f, 0};
    if (key.empty()) position += pop->OffsetFromZombiePosition;
    position.x = std::max(position.x, pop->MinX);
    if (key.empty()) {
        SetUp(*pop, position);
        return pop->SetScoreText(value, cell.Column);
    }

    const std::string text = Larkhill::Service<ILocalizationManager>().Translate(key);
    const BonusEffectConfig bonus{pop, type, position, cell.Column, value, text};
    if (!_lastEffect || pop->TimeBetweenBonusScores == 0)
        ShowBonus(bonus);
    else
        _waitingEffects.push_back(bonus);
}

void CombatSceneTextEffects::ShowBonus(const BonusEffectConfig& bonus) {
    ScoreEffectController& pop = *bonus.ScoreEffect;
    SetUp(pop, bonus.Position);
    _lastEffect =
        ShownBonus{0, pop.SetBonusText(bonus.Type, bonus.Text, bonus.Score), pop.TimeBetweenBonusScores};
    if (bonus.Type == ScoreBonusTypeSymmetry) {
        _columns.at(bonus.Column).Bonus = _lastEffect;
        _columns.at(bonus.Column).Highlight->SetActive(true);
    }
    if (bonus.Type == ScoreBonusTypeSymmetry || bonus.Type == ScoreBonusTypeEveryLoadoutUnitUsed ||
        bonus.Type == ScoreBonusTypePlantInEveryColumn)
        Larkhill::Service<GameEventManager>().Broadcast(GameEvents::Application::FireDooberInstant,
                                                        {DooberType::PlantFood, 1});
}

bool CombatSceneTextEffects::HasActiveScorePops() const {
    return !_waitingEffects.empty() || _lastEffect ||
           std::ranges::any_of(_columns, [](const Column& column) { return column.Bonus.has_value(); });
}

void CombatSceneTextEffects::UpdateFromGameTimer(float deltaTime) {
    std::erase_if(_selfDestroyingEffects, [&](TextEffectController* effect) {
        effect->UpdateFromGameTimer(deltaTime);
        if (!effect->IsComplete()) return false;
        _objectSpawner.Destroy(effect->Object());
        return true;
    });
    UpdateScorePops(deltaTime);
}

void CombatSceneTextEffects::UpdateScorePops(float deltaTime) {
    if (!HasActiveScorePops()) return;
    for (Column& column : _columns) {
        if (!column.Bonus || (column.Bonus->RunningTime += deltaTime) <= column.Bonus->Lifetime) continue;
        column.Highlight->SetActive(false);
        column.Bonus.reset();
    }

    if (_lastEffect) _lastEffect->RunningTime += deltaTime;
    if (!_waitingEffects.empty() &&
        (!_lastEffect || _lastEffect->RunningTime > _lastEffect->TimeBeforeNext)) {
        ShowBonus(_waitingEffects.front());
        _waitingEffects.pop_front();
    } else if (_lastEffect && _lastEffect->RunningTime > _lastEffect->Lifetime) {
        _lastEffect.reset();
    }
    if (!HasActiveScorePops()) OnScorePopsComplete();
}

void CombatSceneTextEffects::Pause() {
    for (TextEffectController* effect : _selfDestroyingEffects)
        effect->Animations().Pause();
}

void CombatSceneTextEffects::Resume() {
    for (TextEffectController* effect : _selfDestroyingEffects)
        effect->Animations().Resume();
}

void CombatSceneTextEffects::SetGlobalSpeed(float speed) {
    _globalTextEffectSpeed = speed;
    for (TextEffectController* effect : _selfDestroyingEffects)
        effect->Animations().SetSpeed(speed);
}

}  // namespace Tallow
