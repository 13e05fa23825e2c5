#include "client/ui/panels/PanelManager.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/panels/PanelBase.h"
#include "client/ui/panels/PanelProvider.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace Tallow {

INJECT_FIELDS(PanelManager, Larkhill::Object, _layerManager, _panelProvider)

void PanelManager::RegisterPanelProvider(IPanelProvider& provider) {
    _panelProvider->CleanUp();
    _panelProvider = &provider;
}

// ---- Showing panels

void PanelManager::ActivatePanel(const PanelPlacement& placement, bool skipAnimation,
                                 Initializer initializer) {
    ManagedPanelEntry* entry = Find(placement.PanelId);
    if (!entry) {
        _managedPanels.push_back({placement, std::move(initializer)});
        return _panelProvider->FetchPanel(
            placement.PanelId,
            {this, [this, id = placement.PanelId](PanelBase* panel) { OnPanelProvided(id, panel); }});
    }
    PanelBase* panel = entry->Panel;
    if (!panel) return;
    entry->IsHiding = false;
    SetPanelLayer(*panel, placement.LayerId);
    initializer(*panel);
    // If the panel is still preparing, OnPanelReadyForDisplay shows it later.
    if (IsPanelDisplayed(placement.PanelId) && !panel->IsShownOrAnimatingIn())
        panel->Show(skipAnimation || SkipAllAnimations);
}

void PanelManager::OnPanelProvided(const std::string& panelId, PanelBase* panel) {
    if (!panel) return;  // loading has failed; the panel counts as Loading until it is deactivated
    OnPanelActivated(*panel);
    ManagedPanelEntry* entry = Find(panelId);
    if (!entry || entry->Panel) return _panelProvider->ReleasePanel(*panel);
    entry->Panel = panel;
    entry->LifecycleState = PanelLifecycleState::Initializing;
    Subscribe<&PanelManager::OnPanelReadyForDisplay>(panel->ReadyForDisplay, this);
    Subscribe<&PanelManager::OnPanelAnimatedIn>(panel->AnimateInComplete, this);
    Subscribe<&PanelManager::OnPanelAnimatedOut>(panel->AnimateOutComplete, this);

    const Initializer initializer = std::exchange(entry->Initialize, {});
    SetPanelLayer(*panel, entry->Placement.LayerId);
    initializer(*panel);
    if (Find(panelId)) panel->PrepareForDisplay();
    if (Find(panelId)) panel->Object().SetActive(true);
}

void PanelManager::SetPanelLayer(PanelBase& panel, const std::string& requestedLayerId) {
    const std::string layerId = requestedLayerId.empty() ? panel.GetLayerId() : requestedLayerId;
    if (!layerId.empty())
        _layerManager->SetContentLayer(panel, layerId);
    else if (!_layerManager->SetContentToDefaultLayer(panel))
        TallowLog::Error(LogCategory::Ui, "Expected panel to be a UIPanel.", &panel);
}

void PanelManager::OnPanelReadyForDisplay(PanelBase& panel) {
    ManagedPanelEntry& entry = *Find(panel.GetStringId());
    if (std::exchange(entry.LifecycleState, PanelLifecycleState::Displaying) ==
        PanelLifecycleState::Initializing)
        panel.Show();
    PanelComesIntoSight.RaiseForEach(panel);
}

void PanelManager::OnPanelAnimatedIn(PanelBase& panel) {
    PanelAnimatedIn.RaiseForEach(std::string(panel.GetStringId()));
}

// ---- Hiding and releasing panels

void PanelManager::DeactivatePanel(const std::string& panelId, bool skipAnimation) {
    ManagedPanelEntry* entry = Find(panelId);
    if (!entry) return;
    PanelBase* panel = DisplayedPanel(panelId);
    if (!panel || panel->CurrentAnimationState() == UIAnimationStateBasic::Hidden)
        return CompleteDeactivation(panelId);
    entry->IsHiding = true;
    entry->HideBeginTimestamp = Engine::Time::Real();
    panel->Hide(skipAnimation || SkipAllAnimations);
}

void PanelManager::OnPanelAnimatedOut(PanelBase& panel) {
    if (Find(panel.GetStringId())->IsHiding) CompleteDeactivation(panel.GetStringId());
}

// Removes the panel, and raises PanelDeactivationComplete. This is also called for a panel that was never
// shown, because the panel's group waits for this event before it removes its data providers.
void PanelManager::CompleteDeactivation(std::string panelId) {
    Remove(panelId);
    PanelDeactivationComplete.RaiseForEach(panelId);
}

void PanelManager::Remove(const std::string& panelId) {
    const ManagedPanelEntry* entry = Find(panelId);
    PanelBase* panel = entry->Panel;
    _managedPanels.erase(_managedPanels.begin() + (entry - _managedPanels.data()));
    if (!panel) return _panelProvider->CancelPanelFetch(panelId);

    const Engine::Lifecycle::Scope scope;
    Unsubscribe<&PanelManager::OnPanelReadyForDisplay>(panel->ReadyForDisplay, this);
    Unsubscribe<&PanelManager::OnPanelAnimatedIn>(panel->AnimateInComplete, this);
    Unsubscribe<&PanelManager::OnPanelAnimatedOut>(panel->AnimateOutComplete, this);
    panel->Hide(true);  // so that it comes back from the cache as a hidden panel
    panel->Object().SetActive(false);
    _panelProvider->ReleasePanel(*panel);
}

void PanelManager::LateUpdate() {
    std::vector<std::string> overdue;
    for (const ManagedPanelEntry& entry : _managedPanels) {
        const bool isDestroyed = !entry.Panel && entry.LifecycleState != PanelLifecycleState::Loading;
        if (isDestroyed || (entry.IsHiding && entry.HideBeginTimestamp <
                                                  Engine::Time::Real() - entry.Panel->HideTimeoutSeconds()))
            overdue.push_back(entry.Placement.PanelId);
    }
    for (const std::string& panelId : overdue)
        PanelManager::DeactivatePanel(panelId, true);
}

void PanelManager::Reset(bool skipAnimation) {
    for (const ManagedPanelEntry& entry : std::vector(_managedPanels))
        PanelManager::DeactivatePanel(entry.Placement.PanelId, skipAnimation);
}

void PanelManager::SoftReset() {
    while (!_managedPanels.empty())
        Remove(std::string(_managedPanels.back().Placement.PanelId));
}

// ---- Queries

const PanelManager::ManagedPanelEntry* PanelManager::Find(std::string_view panelId) const {
    for (const ManagedPanelEntry& entry : _managedPanels)
        if (entry.Placement.PanelId == panelId) return &entry;
    return nullptr;
}

PanelManager::ManagedPanelEntry* PanelManager::Find(std::string_view panelId) {
    return const_cast<ManagedPanelEntry*>(std::as_const(*this).Find(panelId));
}

PanelBase* PanelManager::DisplayedPanel(std::string_view panelId) const {
    const ManagedPanelEntry* entry = Find(panelId);
    return entry && entry->LifecycleState == PanelLifecycleState::Displaying ? entry->Panel.Get() : nullptr;
}

bool PanelManager::IsPanelDisplayedAndNotAnimatingOut(std::string_view panelId) const {
    return IsPanelDisplayed(panelId) && IsPanelRequestedAndNotAnimatingOut(panelId);
}

bool PanelManager::IsPanelDisplayedAndNotAnimating(std::string_view panelId) const {
    const PanelBase* panel = DisplayedPanel(panelId);
    return panel && panel->CurrentAnimationState() == UIAnimationStateBasic::Shown;
}

bool PanelManager::IsPanelRequestedAndNotAnimatingOut(std::string_view panelId) const {
    const PanelBase* panel = DisplayedPanel(panelId);
    return Find(panelId) && !(panel && panel->CurrentAnimationState() == UIAnimationStateBasic::AnimatingOut);
}

bool PanelManager::AreAnyPanelsInTransition() const {
    return std::ranges::any_of(_managedPanels, [](const ManagedPanelEntry& entry) {
        return entry.LifecycleState != PanelLifecycleState::Displaying ||
               (entry.Panel && entry.Panel->IsInTransition());
    });
}

}  // namespace Tallow
