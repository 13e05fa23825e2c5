#pragma once

#include <optional>
#include <span>
#include <string>

#include "client/ui/core/Listeners.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

class TutorialTargetId;

// Decides what the player may touch during a tutorial. The first of these rules that applies counts:
// 1. An object that is itself on the allow list is allowed.
// 2. A target id on the deny list is denied.
// 3. A target id on the allow list is allowed.
// 4. Anything else is allowed only while the allow list is empty.
class IUiAllowDenyListSystem {
  public:
    Listeners<> OnAllowListUpdated, OnDenyListUpdated;

    virtual void AddTutorialIdToAllowList(const std::string& tutorialId) = 0;
    // Allows the object until it is destroyed or removed from the list.
    virtual void AddSceneObjectToAllowList(Engine::SceneObject& object) = 0;
    virtual void RemoveTutorialIdFromAllowList(const std::string& tutorialId) = 0;
    virtual void RemoveSceneObjectFromAllowList(const Engine::SceneObject* object) = 0;
    virtual void ClearAllowList() = 0;
    // From now on, a tap on a target with this id first clears the allow list, and so is not forbidden by it.
    virtual void AddClearOnTapTutorialId(const std::string& tutorialId) = 0;
    virtual void RemoveClearOnTapTutorialId(const std::string& tutorialId) = 0;
    virtual void OnTutorialIdInputTapped(const std::string& tutorialId) = 0;

    virtual void AddTutorialIdToDenyList(const std::string& tutorialId,
                                         const std::string& denyMessageLocId) = 0;
    virtual void RemoveTutorialIdFromDenyList(const std::string& tutorialId) = 0;
    virtual void ClearDenyList() = 0;

    virtual bool IsTutorialIdOnAllowList(const std::string& tutorialId) const = 0;
    virtual bool IsTutorialIdOnDenyList(const std::string& tutorialId) const = 0;
    virtual std::optional<std::string> GetTutorialDenyMessage(const std::string& tutorialId) const = 0;
    // Applies the rules to the object and to the target ids on it. Target ids on its parents don't count.
    virtual bool IsObjectAllowed(const Engine::SceneObject& object) const = 0;
    virtual bool IsTutorialIdAllowed(const std::string& tutorialId) const = 0;
    virtual bool IsTutorialIdsAllowed(std::span<TutorialTargetId* const> tutorialIds) const = 0;
    virtual bool IsAllowListEmpty() const = 0;
    virtual bool IsGridCellAllowed(int column, int row) const = 0;
};

}  // namespace Tallow
