#pragma once

#include <map>
#include <string>

#include "engine/core/Ref.h"
#include "engine/render/Camera.h"

namespace Tallow {

class WorldToScreenUiTarget;

// The base of the two components that let something on the screen follow an object in the world. The target
// in the world and the controller on the screen find each other by their id.
class WorldToScreenUiBase : public Engine::Component {
  public:
    using TargetGroup = std::map<std::string, Engine::Ref<WorldToScreenUiTarget>>;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_id", &T::_id);
    }

    const std::string& Id() const { return _id; }
    virtual void OverrideId(const std::string& id) { _id = id; }

    // Returns the enabled target with this id, or null. If there are several, returns the one that was
    // enabled last.
    static WorldToScreenUiTarget* GetTarget(const std::string& id);
    static const TargetGroup* GetTargetGroup(const std::string& groupId);

  private:
    std::string _id;
};

// Marks an object in the world that something on the screen has to follow. The controllers on the screen find
// this target only while it is enabled.
class WorldToScreenUiTarget final : public WorldToScreenUiBase {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        WorldToScreenUiBase::Fields(f);
        f("_groupId", &T::_groupId);
    }

    const std::string& GroupId() const { return _groupId; }
    bool IsRegistered() const { return GetTarget(Id()) != nullptr; }  // this target, or another with its id
    void OverrideId(const std::string& id) override;

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    std::string _groupId;
};

// Keeps its object centred on the target, as the player sees it on the screen. This works only if the
// object's pivot is at its lower left corner. While there is no target, the object stays where it is.
class WorldToScreenUiController : public WorldToScreenUiBase {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        WorldToScreenUiBase::Fields(f);
        f("_camera", &T::_camera);
    }

    void OverrideId(const std::string& id) override;

    void OnStart() override { Follow(); }
    void OnFrame(float) override { Follow(); }

  protected:
    virtual void Follow();
    virtual Engine::Vector3 CalculateScreenPosition(const Engine::SceneObject& target);

  private:
    Engine::Ref<Engine::Camera> _camera;  // if null or inactive, the main camera is used
};

}  // namespace Tallow
