#pragma once

#include <string>

#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

// What follows the boot: the game, or the scene in which the program was started.
enum class PostBootBehaviour { Default, ReturnToExternalScene };

// Belongs in every scene in which the program may be started. It loads the boot scene first.
class SceneTrampoline final : public Larkhill::GameComponent {
  public:
    static constexpr const char* StartupScene = "Boot";

    // What comes after the boot. The first SceneTrampoline of the process sets PostBoot and PostBootScene.
    static inline PostBootBehaviour PostBoot = PostBootBehaviour::Default;
    static inline std::string PostBootScene;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("BootBehaviour", &T::BootBehaviour);
    }

    void OnCreated() override;

    PostBootBehaviour BootBehaviour = PostBootBehaviour::Default;

  private:
    static inline bool _initialized = false;
};

}  // namespace Tallow
