#include "client/combat/input/PointerDisplay.h"

#include <fmt/format.h>

#include "engine/core/SceneObject.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/PointerEvent.h"

namespace Tallow {

std::string PointerDisplay::GetPointerEventDisplayData(const Engine::PointerEvent* event) {
    if (!event) return "null";
    const Engine::SceneObject* pressed = event->pressedHit.Get();
    const Engine::SceneObject* consumer = pressed;
    while (consumer && !consumer->Get<Engine::IPressHandler>())
        consumer = consumer->Parent();

    const int width = Engine::Screen::Width(), height = Engine::Screen::Height();
    const Engine::Vector2 press = event->pressPosition;
    return fmt::format(
        "ID: {}\nRaw Press: {}\nConsumer of Press: {}\nScreen resolution: ({}, {})\n"
        "Press Position: ({:.2f}, {:.2f})\nRelative Press Position: ({}, {})\n",
        event->pointer, pressed ? pressed->Name() : "null", consumer ? consumer->Name() : "null", width,
        height, press.x, press.y, press.x / width, press.y / height);
}

std::string PointerDisplay::GetHierarchyPath(const Engine::SceneObject& object) {
    const std::string name = "'" + object.Name() + "'";
    return object.Parent() ? GetHierarchyPath(*object.Parent()) + " -> " + name : name;
}

}  // namespace Tallow
