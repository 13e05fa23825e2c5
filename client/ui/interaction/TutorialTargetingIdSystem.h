#pragma once

#include <map>
#include <optional>
#include <vector>

#include "client/foundation/injection/Object.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"

namespace Tallow {

// Gives the position of a cell of the battle's board in the world, or nullopt if there is no such cell.
class IBoardCells {
  public:
    virtual std::optional<Engine::Vector3> WorldPositionOf(int column, int row) const = 0;
};

class TutorialTargetingIdSystem final : public Larkhill::Object, public ITutorialTargetingSystem {
  public:
    void RegisterObject(const std::string& id, Engine::SceneObject& object) override;
    void UnregisterObject(const std::string& id, Engine::SceneObject& object) override;
    bool HasRegisteredObject(const std::string& id) const override;

    Engine::Vector2 GetScreenPosition(const std::string& id, bool skipUiElementCheck = false) override;
    Engine::Vector2 GetOffsetPosition(const std::string& id, Engine::Vector2 direction) override;
    Engine::SceneObject* GetObject(const std::string& id) const override;

  private:
    std::map<std::string, std::vector<Engine::Ref<Engine::SceneObject>>> _objects;
};

}  // namespace Tallow
