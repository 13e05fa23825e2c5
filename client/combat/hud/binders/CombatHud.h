#pragma once

#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

// Creates the HUD's controls from their templates, back to front.
class CombatHud final : public Engine::Component {
  public:
    struct HudControl {
        Engine::Ref<Engine::SceneObject> Template;
        bool startActive = true;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("template", &T::Template)("startActive", &T::startActive);
        }
    };

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("controls", &T::controls)("hudRoot", &T::hudRoot);
    }

    static void DestroySelf();  // does nothing if there is no HUD

    void OnCreated() override;

  private:
    std::vector<HudControl> controls;
    Engine::Ref<Engine::SceneObject> hudRoot;
};

}  // namespace Tallow
