#pragma once

#include <map>
#include <string>

#include "engine/core/Ref.h"
#include "engine/render/Camera.h"

namespace Tallow {

class WorldToScreenUiTarget;

// What follows something of the world on the screen has two halves, which find each other by an id.
class WorldToScreenUiBase : public Engine::Component {
  public:
    using TargetGroup = std::map<std::string, Engine::Ref<WorldToScreenUiTarget>>;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_id", &T::_id);
    }

    const std::string& Id() const { return _id; }
    virtual void OverrideId(const std::string& id) { _id = id; }

    static WorldToScreenUiTarget* GetTarget(const std::string& id);  // the one that was enabled last, or none
    static const TargetGroup* GetTargetGroup(const std::string& groupId);

  private:
    std::string _id;
};

// The half in the world. It is found while it is enabled.
class WorldToScreenUiTarget final : public WorldToScreenUiBase {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        WorldToScreenUiBase::Fields(f);
        f("_groupId", &T::_groupId);
    }

    const std::string& GroupId() const { return _groupId; }
    bool IsRegistered() const { return GetTarget(Id()) != nullptr; }  // this, or another under its id
    void OverrideId(const std::string& id) override;

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    std::string _groupId;
};

// The half on the screen. With its pivot at its lower left it is centred on its target; without a target it
// stays.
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
    Engine::Ref<Engine::Camera> _camera;  // the main one, if this is none or off
};

}  // namespace Tallow
