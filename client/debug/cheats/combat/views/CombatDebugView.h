#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

namespace Engine {
class Label;
}

namespace Tallow {

class ICombatObjectLifeCycleManager;

// A line of text that the cheats show over the battle.
struct CombatDebugView final : Engine::Component {
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_text", &T::Text);
    }

    Engine::Ref<Engine::Label> Text;
};

// Shows and hides a CombatDebugView, and remembers the text that it shows.
class CombatDebugViewController {
  public:
    explicit CombatDebugViewController(ICombatObjectLifeCycleManager& objectManager)
        : _objectManager(objectManager) {}

    void Show();
    void Show(std::string text);
    void SetText(std::string text);
    void Hide();
    bool IsShowing() const { return _debugView; }

  private:
    ICombatObjectLifeCycleManager& _objectManager;
    Engine::Ref<CombatDebugView> _debugView;
    std::string _text;
};

}  // namespace Tallow
