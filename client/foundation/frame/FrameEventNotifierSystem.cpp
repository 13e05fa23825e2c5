#include "client/foundation/frame/FrameEventNotifierSystem.h"

#include "client/foundation/util/LowMemoryWarnings.h"
#include "engine/platform/Input.h"

namespace Tallow {

void FrameEventNotifierSystem::OnFrame(float) {
    for (const Engine::InputEvent& event : Engine::Input::Events()) {
        switch (event.kind) {
            case Engine::InputEvent::Kind::Paused:
                OnApplicationPaused.RaiseForEach(true);
                break;
            case Engine::InputEvent::Kind::Resumed:
                OnApplicationPaused.RaiseForEach(false);
                break;
            case Engine::InputEvent::Kind::FocusGained:
                OnApplicationFocused.RaiseForEach(true);
                break;
            case Engine::InputEvent::Kind::FocusLost:
                OnApplicationFocused.RaiseForEach(false);
                break;
            case Engine::InputEvent::Kind::LowMemory:
                Bluefinch::Utils::MemoryUtils::EngineLowMemoryCallback();
                break;
            case Engine::InputEvent::Kind::Quit:
                OnApplicationExit.RaiseForEach();
                break;
            default:
                break;
        }
    }
    OnUpdated.RaiseForEach();
}

void FrameEventNotifierSystem::OnLateFrame() { OnLateUpdate.RaiseForEach(); }

void FrameEventNotifierSystem::OnAppReset() {
    OnUpdated.Clear();
    OnLateUpdate.Clear();
    OnApplicationPaused.Clear();
    OnApplicationFocused.Clear();
    OnApplicationExit.Clear();
}

}  // namespace Tallow
