#pragma once

#include "client/foundation/events/GameEvents.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/math/Vector3.h"

namespace Tallow {

enum class DeeplinkDomain : int32_t { Invalid, Store, Map };  // the family of screens that moves to a target

// An element that a link can point at, and where it is.
template <class Place>
struct DeeplinkUiInfo {
    std::string Id;
    DeeplinkDomain Domain = DeeplinkDomain::Invalid;
    Place Data{};
    Engine::Ref<const Engine::Component> Hook;  // that has announced it

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Id", &T::Id)("Domain", &T::Domain);
    }
};

// Its place is a normalised scroll position.
class DeeplinkUiScrollInfo : public DeeplinkUiInfo<float> {
  public:
    static constexpr NavigationActionType Type = NavigationActionType::Scroll;
    static constexpr auto& ActivatedEvent = GameEvents::Deeplink::UiScroll::HookActivated;
    static constexpr auto& ReadyEvent = GameEvents::Deeplink::UiScroll::HookReady;
    static constexpr auto& InvokedEvent = GameEvents::Deeplink::UiScroll::HookInvoked;
};

// Its place is one in the world.
class RoamlyMapsUiNavigationInfo : public DeeplinkUiInfo<Engine::Vector3> {
  public:
    static constexpr NavigationActionType Type = NavigationActionType::MapFocus;
    static constexpr auto& ActivatedEvent = GameEvents::Deeplink::UiPosition::HookActivated;
    static constexpr auto& ReadyEvent = GameEvents::Deeplink::UiPosition::HookReady;
    static constexpr auto& InvokedEvent = GameEvents::Deeplink::UiPosition::HookInvoked;

    RoamlyMapsUiNavigationInfo() { Domain = DeeplinkDomain::Map; }
};

}  // namespace Tallow
