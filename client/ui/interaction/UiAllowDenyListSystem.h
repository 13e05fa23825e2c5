#pragma once

#include <map>
#include <set>
#include <vector>

#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/core/Ref.h"

namespace Tallow {

// Code asks this class often whether something is allowed, such as in every frame of a drag on the board.
// So the functions that answer must not allocate memory.
class UiAllowDenyListSystem final : public Larkhill::Object, public IUiAllowDenyListSystem {
  public:
    void AddTutorialIdToAllowList(const std::string& tutorialId) override;
    void AddSceneObjectToAllowList(Engine::SceneObject& object) override;
    void RemoveTutorialIdFromAllowList(const std::string& tutorialId) override;
    void RemoveSceneObjectFromAllowList(const Engine::SceneObject* object) override;
    void ClearAllowList() override;
    void AddClearOnTapTutorialId(const std::string& tutorialId) override { _clearOnTaps.insert(tutorialId); }
    void RemoveClearOnTapTutorialId(const std::string& tutorialId) override {
        _clearOnTaps.erase(tutorialId);
    }
    void OnTutorialIdInputTapped(const std::string& tutorialId) override;

    void AddTutorialIdToDenyList(const std::string& tutorialId, const std::string& denyMessageLocId) override;
    void RemoveTutorialIdFromDenyList(const std::string& tutorialId) override;
    void ClearDenyList() override;

    bool IsTutorialIdOnAllowList(const std::string& id) const override {
        return _allowTutorialIdList.contains(id);
    }
    bool IsTutorialIdOnDenyList(const std::string& id) const override {
        return _denyTutorialIdList.contains(id);
    }
    std::optional<std::string> GetTutorialDenyMessage(const std::string& tutorialId) const override;
    bool IsObjectAllowed(const Engine::SceneObject& object) const override;
    bool IsTutorialIdAllowed(const std::string& tutorialId) const override;
    bool IsTutorialIdsAllowed(std::span<TutorialTargetId* const> tutorialIds) const override;
    bool IsAllowListEmpty() const override;
    bool IsGridCellAllowed(int column, int row) const override;

  private:
    bool IsAllowed(std::string_view tutorialId) const;
    template <class Candidates, class AsTarget>
    bool AreAllowed(const Candidates& candidates, AsTarget asTarget) const;

    std::set<std::string, std::less<>> _allowTutorialIdList, _clearOnTaps;
    std::vector<Engine::Ref<Engine::SceneObject>> _allowSceneObjectList;
    std::map<std::string, std::string, std::less<>> _denyTutorialIdList;  // target id to denyMessageLocId
};

}  // namespace Tallow
