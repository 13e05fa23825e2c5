#pragma once

#include "client/foundation/events/GameEvents.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/math/Vector3.h"

namespace Tallow {

enum class DeeplinkDomain : int32_t { Invalid, Store, Map };  // the screen to which a deeplink leads

// Describes what a deeplink leads to on a screen: an element of a list, or a block on the map. Data is the
// position of the element or the block.
template <class Position>
struct DeeplinkUiInfo {
    std::string Id;
    DeeplinkDomain Domain = DeeplinkDomain::Invalid;
    Position Data{};
    Engine::Ref<const Engine::Component> Hook;  // the hook that has announced the element

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Id", &T::Id)("Domain", &T::Domain);
    }
};

// The target of a deeplink that scrolls a list: an element of that list. Data is the scroll position that
// shows the element, from 0 to 1.
class DeeplinkUiScrollInfo : public DeeplinkUiInfo<float> {
  public:
    static constexpr NavigationActionType Type = NavigationActionType::Scroll;
    static constexpr auto& ActivatedEvent = GameEvents::Deeplink::UiScroll::HookActivated;
    static constexpr auto& ReadyEvent = GameEvents::Deeplink::UiScroll::HookReady;
    static constexpr auto& InvokedEvent = GameEvents::Deeplink::UiScroll::HookInvoked;
};

// The target of a deeplink that moves the town's camera: a block on the map. Data is the block's position in
// the world.
class RoamlyMapsUiNavigationInfo : public DeeplinkUiInfo<Engine::Vector3> {
  public:
    static constexpr NavigationActionType Type = NavigationActionType::MapFocus;
    static constexpr auto& ActivatedEvent = GameEvents::Deeplink::UiPosition::HookActivated;
    static constexpr auto& ReadyEvent = GameEvents::Deeplink::UiPosition::HookReady;
    static constexpr auto& InvokedEvent = GameEvents::Deeplink::UiPosition::HookInvoked;

    RoamlyMapsUiNavigationInfo() { Domain = DeeplinkDomain::Map; }
};

}  // namespace Tallow
