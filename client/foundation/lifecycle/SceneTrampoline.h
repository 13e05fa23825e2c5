#pragma once

#include <string>

#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

// What follows the boot: the game, or the scene in which the program was started.
enum class PostBootBehaviour { Default, ReturnToExternalScene };

// Loads the boot scene first if the program is started in another scene. Put this component into every scene
// in which the program may be started.
class SceneTrampoline final : public Larkhill::GameComponent {
  public:
    static constexpr const char* StartupScene = "Boot";

    // What is loaded after the boot: the game, or the scene PostBootScene. The first SceneTrampoline of the
    // process sets these two fields.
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
