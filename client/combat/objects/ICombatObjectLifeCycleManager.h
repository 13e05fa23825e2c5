#pragma once

#include <string>

namespace Engine {
class SceneObject;
}

namespace Tallow {

// A component of a battle's object that has something to clear before the object is used again.
class ICombatManagedObject {
  public:
    virtual void OnReturnToPool() = 0;
};

// Creates and destroys units, effects and other objects of a battle. Each object is named after its template.
class ICombatObjectLifeCycleManager {
  public:
    virtual ~ICombatObjectLifeCycleManager() = default;

    // Creates an object from the template with this id. Throws std::out_of_range if the template was not
    // loaded with the battle.
    virtual Engine::SceneObject& Create(const std::string& assetId) = 0;
    virtual void Destroy(Engine::SceneObject& object) = 0;
    virtual bool CanCreateAsset(const std::string& assetId) const = 0;
    virtual void AddTemplate(const Engine::SceneObject& source) = 0;  // stores `source` under its name
    virtual void DecrementReportedAllocationsAfterSceneCleanup() = 0;
};

}  // namespace Tallow
