#include "client/meta/tutorial/pointers/GridCellHighlights.h"

#include <algorithm>
#include <map>

#include "client/ui/animation/AnimationTriggers.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/popups/UIPopup.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

struct HighlightGridCellPopupInitData : PopupInitializationDetails {
    std::string AnimationName;
};

// Shows a marker on each cell that the TutorialHighlightGridCellManager lists.
class HighlightGridCellPopup final : public UIPopup {
    INJECTABLE(UIPopup, _targets, _cells);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIPopup::Fields(f);
        f("highlightPrefab", &T::_highlightPrefab);
    }

    bool Initialize(const PopupInitializationDetails& details) override {
        UIPopup::Initialize(details);
        if (auto* data = dynamic_cast<const HighlightGridCellPopupInitData*>(&details))
            _firstAnimation = data->AnimationName;
        return true;
    }

    // Subscribes here, not in Initialize, because markers can be placed and animated only while the popup is
    // on the screen.
    void OnEnabled() override {
        UIPopup::OnEnabled();
        Subscribe<&HighlightGridCellPopup::CreateHighlight>(_cells->OnGridCellHighlighted, this);
        Subscribe<&HighlightGridCellPopup::RemoveHighlight>(_cells->OnGridCellUnhighlighted, this);
        Subscribe<&HighlightGridCellPopup::RemoveHighlight>(_cells->OnGridCellsCleared, this);
    }

    void OnDisabled() override {
        UIPopup::OnDisabled();
        Unsubscribe<&HighlightGridCellPopup::CreateHighlight>(_cells->OnGridCellHighlighted, this);
        Unsubscribe<&HighlightGridCellPopup::RemoveHighlight>(_cells->OnGridCellUnhighlighted, this);
        Unsubscribe<&HighlightGridCellPopup::RemoveHighlight>(_cells->OnGridCellsCleared, this);
        for (const auto& [id, marker] : std::exchange(_markers, {}))
            if (marker) Engine::Destroy(*marker);
    }

    void Show(bool skipAnimation) override {
        UIPopup::Show(skipAnimation);
        CreateHighlight(_firstAnimation);
    }

    // The cells move on the screen when the window changes its size.
    void OnLateFrame() override {
        for (const auto& [id, marker] : _markers)
            marker->SetPosition({_targets->GetScreenPosition(id), 0});
    }

  private:
    void CreateHighlight(const std::string& animationName) {
        for (const std::string& id : _cells->HighlightedGridCells()) {
            if (_markers.contains(id)) continue;
            const auto marker = _markers[id] = Engine::Instantiate(*_highlightPrefab, &Object());
            marker->SetActive(true);
            if (auto* trigger = marker->Get<AnimationTrigger>()) trigger->Play(animationName);
        }
    }

    void RemoveHighlight() {
        std::erase_if(_markers, [this](const auto& entry) {
            const bool isGone = std::ranges::count(_cells->HighlightedGridCells(), entry.first) == 0;
            if (isGone) Engine::Destroy(*entry.second);
            return isGone;
        });
    }

    ITutorialTargetingSystem* _targets = nullptr;
    TutorialHighlightGridCellManager* _cells = nullptr;
    Engine::Ref<Engine::SceneObject> _highlightPrefab;
    std::string _firstAnimation;
    std::map<std::string, Engine::Ref<Engine::SceneObject>> _markers;
};
AUTHORED(HighlightGridCellPopup);

INJECT_FIELDS(TutorialHighlightGridCellManager, Larkhill::Object, _popupService)

void TutorialHighlightGridCellManager::HighlightGridCell(const std::string& gridCellId,
                                                         const std::string& animation) {
    _highlightedGridCells.push_back(gridCellId);
    if (_gridCellHighlightInstanceId != -1) return OnGridCellHighlighted(animation);

    const auto details = std::make_shared<HighlightGridCellPopupInitData>();
    details->AnimationName = animation;
    _gridCellHighlightInstanceId =
        _popupService->ActivatePopup(HighlightPrefabId, UILayerType::BackgroundLayer, details);
    // Close the popup again if no cell is left: opening it sends an event, and a script may have removed the
    // cell in response.
    if (_highlightedGridCells.empty()) ClosePopup();
}

void TutorialHighlightGridCellManager::UnhighlightGridCell(const std::string& gridCellId) {
    const auto found = std::ranges::find(_highlightedGridCells, gridCellId);
    if (found != _highlightedGridCells.end()) _highlightedGridCells.erase(found);
    OnGridCellUnhighlighted();
    if (_highlightedGridCells.empty()) ClosePopup();
}

void TutorialHighlightGridCellManager::ClearGridCells() {
    _highlightedGridCells.clear();
    OnGridCellsCleared();
    ClosePopup();
}

void TutorialHighlightGridCellManager::ClosePopup() {
    _popupService->DeactivatePopup(UILayerType::BackgroundLayer,
                                   std::exchange(_gridCellHighlightInstanceId, -1));
}

}  // namespace Tallow
