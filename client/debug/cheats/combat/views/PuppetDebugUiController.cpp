/*
 * Draws debug overlays over the units of a battle and spawns damage numbers. Unit events fill
 * `_views` with base speeds and hitbox sizes. The late frame update then removes the views of dead
 * units and, for each active overlay, calls the row of `kOverlays` with the same index. Labels and
 * hitbox objects are created only when they are first shown. The damage numbers work separately,
 * straight from the damage event.
 */
#include "client/debug/cheats/combat/views/PuppetDebugUiController.h"

#include <fmt/format.h>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/presentation/bars/PuppetUiFactory.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/PuppetLifecycleController.h"
#include "client/combat/presentation/text/CombatSceneTextEffects.h"
#include "client/combat/session/CombatSceneState.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "engine/text/Label.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace Tallow {

namespace {

// Bundles the references that an overlay needs for one call. It must not be kept, since `Refresh`
// can erase the views in a later frame.
struct Overlaid {
    UnitPuppet& Unit;
    PuppetDebugUiController::Views& Views;
    CombatSceneStateContext& Context;

    const UnitDefinition& Definition() const { return Context.DefinitionData.GetUnit(Unit.UnitId); }
};

struct OverlayRow {
    void (*Show)(const Overlaid&);  // called in each frame
    void (*Hide)(const Overlaid&);
};

// An overlay that shows the text from TextOf in a label. If the text is empty, the label is hidden.
template <Ref<Engine::Label> PuppetDebugUiView::* Label, std::string (*TextOf)(const Overlaid&)>
constexpr OverlayRow kLabelRow{
    [](const Overlaid& on) {
        Engine::Label& label = *((*on.Views.Labels).*Label);
        const std::string text = TextOf(on);
        label.Object().SetActive(!text.empty());
        label.SetText(text);
    },
    [](const Overlaid& on) { ((*on.Views.Labels).*Label)->Object().SetActive(false); },
};

std::string LevelText(const Overlaid& on) { return std::to_string(on.Unit.Progression.Level); }

std::string ScoreText(const Overlaid& on) {
    return on.Unit.Faction == ZOMBIES ? std::to_string(on.Definition().UnitProperties().Zombie().Score())
                                      : "";
}

std::string HealthText(const Overlaid& on) {
    return fmt::format("{}/{}", on.Unit.CurrentHealth, on.Unit.MaxHealth);
}

std::string ArmorText(const Overlaid& on) {
    return fmt::format("{}/{}", on.Unit.CurrentCombinedArmor, on.Unit.VisualMaxCombinedArmor);
}

std::string NameText(const Overlaid& on) {
    if (on.Unit.Faction == NO_FACTION || on.Unit.UnitType == UNIT_TYPE_OBSTACLE) return "";
    return on.Unit.Faction == PLANTS ? on.Definition().Name() : on.Unit.Alias;
}

// The product is cut to a whole number before the integer division, and `abs` drops the direction.
// If a tick lasted 50 ms, a base speed of -30 at local speed 0.5 would give -15, then -1500 / 500
// = -3, shown as 3.
std::string SpeedText(const Overlaid& on) {
    const auto speed =
        static_cast<int32_t>(static_cast<float>(on.Views.BaseSpeed) * on.Unit.UnitAvatar().GetLocalSpeed());
    return std::to_string(std::abs(speed * 100 / (Sim::TallowSimTime::ConvertTicksToMs(1) * 10)));
}

template <bool IsVisible>
void SetBarsVisible(const Overlaid& on) {
    if (IPuppetUiView* bars = on.Unit.UiView()) bars->CheatSetHealthBarVisible(IsVisible);
}

void ShowHitbox(const Overlaid& on) {
    using namespace BoardPositionUtils;
    const Sim::Position size = on.Views.HitboxSize;
    on.Views.Hitbox.Show(on.Context.ObjectManager, on.Unit.Avatar().GetPosition(),
                         {size.X * SimToWorldUnitsX, size.Y * SimToWorldUnitsY, size.Z * SimToWorldUnitsZ});
}

// How to show and hide each overlay, indexed by PuppetOverlay.
constexpr OverlayRow kOverlays[] = {
    kLabelRow<&PuppetDebugUiView::Level, LevelText>,
    kLabelRow<&PuppetDebugUiView::BaseScore, ScoreText>,
    kLabelRow<&PuppetDebugUiView::Health, HealthText>,
    {SetBarsVisible<true>, SetBarsVisible<false>},
    kLabelRow<&PuppetDebugUiView::Armor, ArmorText>,
    kLabelRow<&PuppetDebugUiView::Name, NameText>,
    {ShowHitbox, [](const Overlaid& on) { on.Views.Hitbox.Hide(); }},
    kLabelRow<&PuppetDebugUiView::Speed, SpeedText>,
};
// Checks only the number of rows. A row in the wrong place still compiles and shows the wrong
// overlay, so a new row must stand where its enum value does.
static_assert(std::size(kOverlays) == static_cast<size_t>(PuppetOverlay::Count));

}  // namespace

PuppetDebugUiController::PuppetDebugUiController(CombatSceneState& scene) : _context(scene.Context()) {
    using Self = PuppetDebugUiController;
    Sim::IMessageListener& messages = scene.CoreSim().GetCoreSimMessageListener();
    messages.Subscribe<&Self::OnUnitSpawned>(*this);
    messages.Subscribe<&Self::OnUnitInitialized>(*this);
    messages.Subscribe<&Self::OnHitboxChanged>(*this);
    Subscribe<&Self::Refresh>(Larkhill::Service<IFrameEventNotifierSystem>().OnLateUpdate, this);
}

// Switching on only sets the bit, and the next `Refresh` shows the overlay. Switching off must
// hide it here, because `Refresh` calls nothing for inactive overlays. Views without `Labels` have
// not been shown yet, and the label rows would dereference an empty reference.
void PuppetDebugUiController::Toggle(PuppetOverlay overlay) {
    const auto index = static_cast<size_t>(overlay);
    if (_active.flip(index)[index]) return;
    for (auto& [id, views] : _views)
        if (UnitPuppet* unit = FindLiving(id); unit && views.Labels)
            kOverlays[index].Hide({*unit, views, _context});
}

// Creates the views on first use, with the hitbox size from the unit's definition. Later calls
// leave the entry alone, so a size stored by `OnHitboxChanged` is not overwritten.
PuppetDebugUiController::Views& PuppetDebugUiController::ViewsOf(InstanceId id, UnitId unitId) {
    const auto [entry, isNew] = _views.try_emplace(id);
    if (isNew) {
        constexpr int32_t kScale = Sim::BoardUtil::WorldUnitsPerCentiTile;
        const HitboxDefinition& hitbox = _context.DefinitionData.GetUnit(unitId).Hitbox();
        entry->second.HitboxSize = {hitbox.WidthInCentigrids() * kScale, hitbox.HeightInCentigrids() * kScale,
                                    hitbox.BreadthInCentigrids() * kScale};
    }
    return entry->second;
}

void PuppetDebugUiController::Add(const UnitState& state) {
    ViewsOf(state.InstanceId, state.UnitId).BaseSpeed = state.Speed.X;
}

void PuppetDebugUiController::OnHitboxChanged(const Sim::HitboxChangedEventArgs& event) {
    if (const auto entry = _views.find(event.InstanceId); entry != _views.end())
        entry->second.HitboxSize = event.NewHitboxSize;
}

UnitPuppet* PuppetDebugUiController::FindLiving(InstanceId id) const {
    UnitPuppet* unit = _context.Puppets->FindUnit(id);
    return unit && !_context.PuppetLifecycleController->IsUnitDyingOrDead(*unit) ? unit : nullptr;
}

// Drops the views of units that are gone or dying before it shows anything. This happens even with
// no active overlay, because the unit events create entries regardless.
void PuppetDebugUiController::Refresh() {
    for (auto entry = _views.begin(); entry != _views.end();) {
        if (FindLiving(entry->first)) {
            ++entry;
        } else {
            // The objects must be destroyed before the entry that refers to them is erased.
            // `erase` returns the next entry, so the loop does not advance again.
            Remove(entry->second);
            entry = _views.erase(entry);
        }
    }
    if (_active.none()) return;
    for (UnitPuppet* unit : _context.Puppets->GetAllUnits())
        if (FindLiving(unit->InstanceId)) Show(*unit);
}

// Creates the labels at the first showing, whichever overlay is active, so `Labels` also marks a
// unit that has been shown. `Initialize` hides all labels, so the loop below reveals only the
// active ones.
void PuppetDebugUiController::Show(UnitPuppet& unit) {
    Views& views = ViewsOf(unit.InstanceId, unit.UnitId);
    if (!views.Labels) {
        if (!_container) _container = UiContainerFactory::CreateWorldSpaceUiContainer(_context.ObjectManager);
        SceneObject& object = _context.ObjectManager.Create("prefab.sharedCombat.PuppetDebugUi");
        object.SetParent(_container);
        views.Labels = object.Get<PuppetDebugUiView>();
        views.Labels->Initialize();
    }
    views.Labels->MoveTo(unit.Avatar().GetPosition());
    for (size_t index = 0; index < _active.size(); ++index)
        if (_active[index]) kOverlays[index].Show({unit, views, _context});
}

void PuppetDebugUiController::Remove(Views& views) {
    if (views.Labels) _context.ObjectManager.Destroy(views.Labels->Object());
    views.Hitbox.Reset(_context.ObjectManager);
}

void PuppetDebugUiController::RemoveAllViews() {
    // With the bits cleared, the next `Refresh` does not build the views again.
    _active.reset();
    for (auto& [id, views] : std::exchange(_views, {}))
        Remove(views);
}

DamageNumberController::DamageNumberController(CombatSceneState& scene) : _context(scene.Context()) {
    // The subscription stays in place while the numbers are switched off, and `_isActive` is
    // checked at each hit.
    scene.CoreSim().GetCoreSimMessageListener().Subscribe<&DamageNumberController::ShowDamageNumber>(*this);
}

void DamageNumberController::ShowDamageNumber(const Sim::UnitDamagedEventArgs& event) {
    if (const UnitPuppet* unit = _context.Puppets->FindUnit(event.TargetId); unit && _isActive)
        _context.TextEffectSystem->SpawnTextEffect("prefab.sharedCombatDebug.DamageNumber",
                                                   event.DamageAmount, unit->UnitAvatar().GetUiPosition());
}

}  // namespace Tallow
