#include "client/foundation/frame/FrameEventNotifierSystem.h"

#include "client/foundation/util/LowMemoryWarnings.h"
#include "engine/platform/Input.h"

namespace Tallow {

void FrameEventNotifierSystem::OnFrame(float) {
    for (const Engine::InputEvent& event : Engine::Input::Events()) {
        switch (event.kind) {
            case Engine::InputEvent::Kind::Paused:
                OnApplicationPaused(true);
                break;
            case Engine::InputEvent::Kind::Resumed:
                OnApplicationPaused(false);
                break;
            case Engine::InputEvent::Kind::FocusGained:
                OnApplicationFocused(true);
                break;
            case Engine::InputEvent::Kind::FocusLost:
                OnApplicationFocused(false);
                break;
            case Engine::InputEvent::Kind::LowMemory:
                Bluefinch::Utils::MemoryUtils::EngineLowMemoryCallback();
                break;
            case Engine::InputEvent::Kind::Quit:
                OnApplicationExit();
                break;
            default:
                break;
        }
    }
    OnUpdated();
}

void FrameEventNotifierSystem::OnLateFrame() { OnLateUpdate(); }

void FrameEventNotifierSystem::OnAppReset() {
    OnUpdated.Clear();
    OnLateUpdate.Clear();
    OnApplicationPaused.Clear();
    OnApplicationFocused.Clear();
    OnApplicationExit.Clear();
}

}  // namespace Tallow
