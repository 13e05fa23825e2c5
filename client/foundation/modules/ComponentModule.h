#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/Module.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// A module in the boot scene, which binds components that the scene already contains. The module's object is
// inactive until the injector exists. Configure lists the components:
//
//     InstallComponent<ScrimProvider>();
class ComponentModule : public Larkhill::GameComponent, public Larkhill::Module {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_componentRoots", &T::_componentRoots);
    }

    // Call this when the injector has been built. Activates the module's object, keeps that object until the
    // next soft reboot even if the scene changes, and fills the fields of the bound components.
    void InjectAll();

  protected:
    // Binds the component of type T that is on or below this object, or else on or below one of the
    // _componentRoots. If there is none, logs a message, and the injector creates the component when it is
    // needed.
    template <class T>
    void InstallComponent() {
        T* component = Object().template GetBelow<T>(Engine::Include::Inactive);
        for (size_t i = 0; !component && i < _componentRoots.size(); ++i)
            component = _componentRoots[i]->template GetBelow<T>(Engine::Include::Inactive);
        if (component) {
            _components.push_back(component);
            BindInterfaceToInstance<T>(*component);
        } else {
            LogMissing(Larkhill::NameOf(Larkhill::KeyOf<T>));
            BindConcreteType<T>();
        }
    }

  private:
    static void LogMissing(const std::string& type);

    std::vector<Engine::Ref<Engine::SceneObject>> _componentRoots;
    std::vector<Engine::Ref<Larkhill::GameComponent>> _components;
};

}  // namespace Tallow
