#include "client/foundation/files/PlayerFileFlusher.h"

#include "client/foundation/files/PlayerFiles.h"
#include "engine/core/Frame.h"
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"

namespace Tallow {

void PlayerFileFlusher::SaveEverything() {
    Engine::Preferences::Save();
    PlayerFiles::Flush();
}

void PlayerFileFlusher::OnLateFrame() {
    using Kind = Engine::InputEvent::Kind;
    for (const Engine::InputEvent& event : Engine::Input::Events())
        if (event.kind == Kind::Paused || event.kind == Kind::Quit) SaveEverything();
}

// When all others have been reset as well.
void PlayerFileFlusher::OnAppReset() { Engine::Post(SaveEverything); }

}  // namespace Tallow
