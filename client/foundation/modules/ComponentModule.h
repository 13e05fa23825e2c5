#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/Module.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// A module that stands in the boot scene and binds components that are there already. It and what it binds
// stand below an object that is switched off until the injector exists. Configure lists them:
//
//     InstallComponent<ScrimProvider>();
class ComponentModule : public Larkhill::GameComponent, public Larkhill::Module {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_componentRoots", &T::_componentRoots);
    }

    // To be called when the injector was built: switches the object on, which from now on outlives the scenes
    // until the next soft reboot, and fills the fields of all that were bound.
    void InjectAll();

  protected:
    // Looks for it on this object and below, then below the other roots. If it is nowhere, that is logged,
    // and the injector makes one when it is needed.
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
