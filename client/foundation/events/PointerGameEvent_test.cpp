#include "client/foundation/events/PointerGameEvent.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/log/Log_testing.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"

namespace Tallow {
namespace {

class DragSurface final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_drag", &T::drag)("_tap", &T::tap);
    }
    PointerGameEvent drag, tap;
};
AUTHORED(DragSurface);

class Map final : public Larkhill::Object {
  public:
    void OnDrag(const Engine::Vector3& to) { x = to.x; }
    float x = 0;
};

class PointerGameEventTest : public Tallow::ClientTest {};

TEST_F(PointerGameEventTest, BroadcastsOnceTheEventHasAListener) {
    Engine::Assets::AddJson("test.surface", R"({"name": "surface", "components": [
        {"type": "DragSurface", "_drag": {"_eventName": "OnMapDrag"}}]})");
    auto surface = Engine::Instantiate(Engine::Assets::Load<Engine::Template>("test.surface")->Root());
    auto* drags = surface->Get<DragSurface>();
    GameEventManager events;
    Map map;
    drags->drag.Broadcast(events, {1, 0, 0});
    Subscribe<&Map::OnDrag>(&events, GameEvents::Meta::OnMapDrag, &map);
    EXPECT_EQ(map.x, 0);
    drags->drag.Broadcast(events, {2, 0, 0});
    drags->tap.Broadcast(events, {3, 0, 0});
    EXPECT_EQ(map.x, 2);
}

}  // namespace
}  // namespace Tallow
