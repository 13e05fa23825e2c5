#include "client/foundation/files/PlayerFileFlusher.h"

#include <algorithm>

#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/preferences/Preferences.h"
#include "engine/core/Frame.h"
#include "engine/platform/Input.h"

namespace Tallow {

namespace {

void EndFrame() {
    using Kind = Engine::InputEvent::Kind;
    const bool isLast = std::ranges::any_of(Engine::Input::Events(), [](const Engine::InputEvent& event) {
        return event.kind == Kind::Paused || event.kind == Kind::Quit;
    });
    if (isLast) return PlayerFileFlusher::SaveEverything();
    Preferences::EndFrame();
    PlayerFiles::EndFrame();
}

[[maybe_unused]] const bool areFilesStored = (SetFrameStep(Engine::FrameStep::Files, EndFrame), true);

}  // namespace

void PlayerFileFlusher::SaveEverything() {
    Preferences::Save();
    PlayerFiles::Flush();
}

// Saves only in the next frame, because other services may still store something when they are reset.
void PlayerFileFlusher::OnAppReset() { Engine::Post(SaveEverything); }

}  // namespace Tallow
