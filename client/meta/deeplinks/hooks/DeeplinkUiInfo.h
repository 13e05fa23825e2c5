#pragma once

#include "client/foundation/events/GameEvents.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/math/Vector3.h"

namespace Tallow {

enum class DeeplinkDomain : int32_t { Invalid, Store, Map };  // the kind of screen that a target is on

// An element that a deeplink can point at, and where it is.
template <class Place>
struct DeeplinkUiInfo {
    std::string Id;
    DeeplinkDomain Domain = DeeplinkDomain::Invalid;
    Place Data{};
    Engine::Ref<const Engine::Component> Hook;  // the hook that has announced the element

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Id", &T::Id)("Domain", &T::Domain);
    }
};

// The data is a normalised scroll position.
class DeeplinkUiScrollInfo : public DeeplinkUiInfo<float> {
  public:
    static constexpr NavigationActionType Type = NavigationActionType::Scroll;
    static constexpr auto& ActivatedEvent = GameEvents::Deeplink::UiScroll::HookActivated;
    static constexpr auto& ReadyEvent = GameEvents::Deeplink::UiScroll::HookReady;
    static constexpr auto& InvokedEvent = GameEvents::Deeplink::UiScroll::HookInvoked;
};

// The data is a position in the world.
class RoamlyMapsUiNavigationInfo : public DeeplinkUiInfo<Engine::Vector3> {
  public:
    static constexpr NavigationActionType Type = NavigationActionType::MapFocus;
    static constexpr auto& ActivatedEvent = GameEvents::Deeplink::UiPosition::HookActivated;
    static constexpr auto& ReadyEvent = GameEvents::Deeplink::UiPosition::HookReady;
    static constexpr auto& InvokedEvent = GameEvents::Deeplink::UiPosition::HookInvoked;

    RoamlyMapsUiNavigationInfo() { Domain = DeeplinkDomain::Map; }
};

}  // namespace Tallow
