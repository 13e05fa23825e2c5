#include "client/ui/panels/PanelGroup.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/ui/core/IUIDataProvidingService.h"

namespace Tallow {

namespace {

template <class T>
void AddMissing(std::vector<T>& list, const std::vector<T>& more) {
    for (const T& item : more)
        if (std::ranges::count(list, item) == 0) list.push_back(item);
}

}  // namespace

PanelGroup::PanelGroup(int32_t groupId, IUIPanelService& panelManager,
                       const std::vector<std::string>& panelIds)
    : _groupId(groupId), _panelManager(panelManager) {
    for (const std::string& panelId : panelIds)
        AddPanels({PanelPlacement{panelId}});
}

void PanelGroup::AddPanels(const std::vector<PanelPlacement>& placements) {
    if (!_isActive) AddMissing(_panelPlacements, placements);
}

void PanelGroup::RemovePanels(const std::vector<PanelPlacement>& placements) {
    if (_isActive) return;
    for (const PanelPlacement& placement : placements)
        std::erase(_panelPlacements, placement);
}

void PanelGroup::RemovePanels(const std::vector<std::string>& panelIds) {
    if (_isActive) return;
    std::erase_if(_panelPlacements,
                  [&](const PanelPlacement& each) { return std::ranges::count(panelIds, each.PanelId); });
}

void PanelGroup::AddSuspendedPanels(const std::vector<std::string>& panelIds) {
    if (!_isActive) AddMissing(_suspensionPanelIds, panelIds);
}

void PanelGroup::RemoveSuspendedPanels(const std::vector<std::string>& panelIds) {
    if (_isActive) return;
    std::erase_if(_suspensionPanelIds,
                  [&](const std::string& each) { return std::ranges::count(panelIds, each); });
}

void PanelGroup::Show() {
    if (std::exchange(_isActive, true)) return;
    StopWaitingForAnimateOut();
    Subscribe<&PanelGroup::HearPanelAnimatedIn>(_panelManager.PanelAnimatedIn, this);
    for (const PanelPlacement& placement : _panelPlacements)
        _panelManager.RequestPanelActivation(_groupId, placement);
    for (const std::string& panelId : _suspensionPanelIds)
        _panelManager.RequestPanelSuspension(_groupId, panelId, false);
}

void PanelGroup::Hide(bool immediate) {
    if (!std::exchange(_isActive, false)) return;
    Unsubscribe<&PanelGroup::HearPanelAnimatedIn>(_panelManager.PanelAnimatedIn, this);
    for (const PanelPlacement& placement : _panelPlacements)
        _panelManager.UnregisterPanelRequest(_groupId, placement.PanelId, immediate);
    for (const std::string& panelId : _suspensionPanelIds)
        _panelManager.UnregisterPanelRequest(_groupId, panelId, immediate);

    if (_isActive) return;  // a listener has shown the group again
    if (immediate || AreAllPanelsHidden()) return OnHidden();
    Subscribe<&PanelGroup::OnPanelAnimatedOut>(_panelManager.PanelDeactivationComplete, this);
}

void PanelGroup::OnPanelAnimatedIn() {
    if (!AreAllPanelsShown()) return;
    Unsubscribe<&PanelGroup::HearPanelAnimatedIn>(_panelManager.PanelAnimatedIn, this);
    AnimateInComplete();
}

void PanelGroup::OnPanelAnimatedOut() {
    if (!AreAllPanelsHidden()) return;
    StopWaitingForAnimateOut();
    OnHidden();
}

void PanelGroup::StopWaitingForAnimateOut() {
    Unsubscribe<&PanelGroup::OnPanelAnimatedOut>(_panelManager.PanelDeactivationComplete, this);
}

bool PanelGroup::AreAllPanelsInSight() const {
    return std::ranges::all_of(_panelPlacements, [&](const PanelPlacement& each) {
        return _panelManager.IsPanelDisplayed(each.PanelId);
    });
}

bool PanelGroup::AreAllPanelsShown() const {
    return std::ranges::all_of(_panelPlacements, [&](const PanelPlacement& each) {
        return _panelManager.IsPanelDisplayedAndNotAnimating(each.PanelId);
    });
}

bool PanelGroup::AreAllPanelsHidden() const {
    return std::ranges::none_of(_panelPlacements, [&](const PanelPlacement& each) {
        return _panelManager.IsPanelDisplayedOrPreparingForDisplay(each.PanelId);
    });
}

// ---- UIPanelGroup

UIPanelGroup::UIPanelGroup(int32_t groupId, IUIPanelService& panelService,
                           IUIDataProvidingService* dataProvidingService,
                           const std::vector<std::string>& requiredPanelIds,
                           std::vector<std::string> latePanelIds)
    : PanelGroup(groupId, panelService, requiredPanelIds),
      _dataProvidingService(dataProvidingService),
      _latePanels(std::move(latePanelIds)) {}

void UIPanelGroup::AddDataProviders(const std::vector<DataProviderType>& types) {
    if (!IsActive()) AddMissing(_dataProviderClasses, types);
}

void UIPanelGroup::RemoveDataProviders(const std::vector<DataProviderType>& types) {
    if (IsActive()) return;
    std::erase_if(_dataProviderClasses,
                  [&](const DataProviderType& each) { return std::ranges::count(types, each); });
}

void UIPanelGroup::Show() {
    if (IsActive()) return;
    SetupDataProviders();
    PanelGroup::Show();
    // OnPanelAnimatedIn shows the late panels. But it is not called if all other panels are shown already.
    if (IsActive() && AreAllPanelsShown()) ShowLatePanels();
}

void UIPanelGroup::Hide(bool immediate) {
    for (const std::string& panelId : _latePanels)
        _panelManager.UnregisterPanelRequest(_groupId, panelId, false);
    PanelGroup::Hide(immediate);
}

bool UIPanelGroup::AreAllPanelsHidden() const {
    auto isThere = [&](const std::string& panelId) {
        return _panelManager.IsPanelDisplayedOrPreparingForDisplay(panelId);
    };
    return std::ranges::none_of(_latePanels, isThere) && PanelGroup::AreAllPanelsHidden();
}

void UIPanelGroup::OnPanelAnimatedIn() {
    PanelGroup::OnPanelAnimatedIn();
    if (IsActive()) ShowLatePanels();
}

void UIPanelGroup::ShowLatePanels() {
    for (const std::string& panelId : _latePanels)
        _panelManager.RequestPanelActivation(_groupId, PanelPlacement{panelId});
}

void UIPanelGroup::OnHidden() {
    TeardownDataProviders();
    PanelGroup::OnHidden();
}

void UIPanelGroup::SetupDataProviders() {
    if (!_dataProvidingService) return;
    for (const DataProviderType& type : _dataProviderClasses) {
        try {
            _dataProvidingService->AddDataProvider(type);
            _dataProviders.push_back(type);
        } catch (...) {
            // Only logs the exception, so that the panels are shown all the same. Otherwise the navigation
            // would wait for them for ever.
            TallowLog::Exception(LogCategory::Ui, std::current_exception(), this);
        }
    }
}

void UIPanelGroup::TeardownDataProviders() {
    for (const DataProviderType& type : std::exchange(_dataProviders, {}))
        _dataProvidingService->RemoveDataProvider(type);
}

}  // namespace Tallow
