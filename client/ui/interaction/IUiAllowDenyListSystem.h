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

// What may be touched while a tutorial teaches. Highest first: an object that is allowed directly, a denied
// id, an allowed id; and an empty allow list allows everything.
class IUiAllowDenyListSystem {
  public:
    Listeners<> OnAllowListUpdated, OnDenyListUpdated;

    virtual void AddTutorialIdToAllowList(const std::string& tutorialId) = 0;
    virtual void AddSceneObjectToAllowList(Engine::SceneObject& object) = 0;  // until it is destroyed
    virtual void RemoveTutorialIdFromAllowList(const std::string& tutorialId) = 0;
    virtual void RemoveSceneObjectFromAllowList(const Engine::SceneObject* object) = 0;
    virtual void ClearAllowList() = 0;
    // A tap on one of these clears the allow list, and so goes through.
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
    virtual bool IsObjectAllowed(const Engine::SceneObject& object) const = 0;  // by the ids on itself alone
    virtual bool IsTutorialIdAllowed(const std::string& tutorialId) const = 0;
    virtual bool IsTutorialIdsAllowed(std::span<TutorialTargetId* const> tutorialIds) const = 0;
    virtual bool IsAllowListEmpty() const = 0;
    virtual bool IsGridCellAllowed(int column, int row) const = 0;
};

}  // namespace Tallow
