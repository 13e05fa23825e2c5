/*
 * Checks how values pass through template parameters, how slots and rectangles work, and how short
 * JSON forms are read. The suite registers three templates that build on one another. The tests
 * hand a further JSON text to Make, which loads it and returns a clone to examine; a wrong text
 * has to end in a ContentError. The last test uses no template: it changes and destroys an
 * EventList while the event is being raised.
 */
#include "engine/core/Scene_testing.h"
#include "engine/fields/EventList.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"

namespace Engine {
namespace {

// The values start below zero and have a gap, so a name has to lead to its real number: "Far" is
// 1005, not 2.
enum class Countdown { Invalid = -1, Down, Far = 1005 };

// Can be written as a list in the order of Fields: [5, 6] sets `from` to 5 and `to` to 6.
struct Span {
    int from = 0, to = 0;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("from", &T::from)("to", &T::to);
    }
};

struct Signpost : Component {
    std::string text;
    Ref<SceneObject> target;
    Ref<Signpost> next;
    Span span;
    std::vector<Countdown> modes;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("text", &T::text)("target", &T::target)("next", &T::next)("span", &T::span)("modes", &T::modes);
    }
};

AUTHORED(Signpost);

class ParameterTest : public SceneTest {
  protected:
    // post.Inner and post.Outer both have a "label", and so has the user in the first test. A
    // lookup in the wrong file would thus find a wrong object, and the test would notice. "icon"
    // has three targets: the name gets the given value, the other two get fixed ones.
    static void SetUpTestSuite() {
        Assets::AddJson("post.Inner", R"({
            "parameters": {"text": "@_sign:Signpost.text", "target": "@_sign:Signpost.target", "width": "@.size",
                           "icon": ["@_icon.name", ["@_icon.active", true], ["@:Signpost.target", "@_icon"]],
                           "id": "@:Signpost.text"},
            "slot": "@_row", "components": [{"type": "Signpost"}],
            "children": [{"id": "_sign", "components": [{"type": "Signpost", "target": "@label"}]},
                         {"id": "label"}, {"id": "_icon", "active": false}, {"id": "_row"}]})");
        Assets::AddJson("post.Outer", R"({
            "parameters": {"aim": "@_inner.target", "picture": "@_inner.icon"}, "slot": "@_inner",
            "children": [{"id": "_inner", "base": "post.Inner", "text": "fixed"}, {"id": "label"}]})");
        Assets::AddJson("post.Heir", R"({"base": "post.Outer", "parameters": {"to": "@.aim"}})");
    }

    static SceneObject& Make(const std::string& json, SceneObject* parent = nullptr) {
        // The counter gives each text an address of its own, so that no call loads the template of
        // an earlier one.
        static int count = 0;
        std::string address = "post.User" + std::to_string(++count);
        Assets::AddJson(address, json);
        return *Instantiate(Assets::Load<Template>(address)->Root(), parent);
    }
};

TEST_F(ParameterTest, PassesThroughTwoBasesAndItsValueNamesObjectsOfTheFileThatSetsIt) {
    SceneObject& user = Make(R"({"children": [
        {"id": "label"}, {"base": "post.Heir", "to": "@label", "picture": "coin", "children": [{"id": "new"}]}]})");
    // "to" leads through "aim" of post.Outer and "target" of post.Inner to the Signpost of
    // "_sign".
    const Signpost& sign = *user.Find("_sign")->Get<Signpost>();
    EXPECT_EQ(sign.target, user.Children()[0]);
    EXPECT_EQ(sign.text, "fixed");
    // Find passes over inactive objects, so this shows that "picture" has set the name and also
    // the fixed "active".
    ASSERT_TRUE(user.Find("coin"));
    // The fixed "@_icon" was written in post.Inner, but has to mean the icon of this clone.
    EXPECT_EQ(user.Find("_inner")->Get<Signpost>()->target, user.Find("coin"));
    // The slot of post.Outer is "_inner", whose own base sends the child on to "_row".
    EXPECT_EQ(user.Find("new")->Parent()->Name(), "_row");
}

TEST_F(ParameterTest, ChangesNothingIfItIsNotSetAndIdGetsTheIdOfTheNode) {
    // null counts as a value: it clears the reference to "label" that post.Inner gives to "_sign".
    // "icon" isn't set, so its fixed values aren't applied either, and "_icon" stays inactive.
    SceneObject& user = Make(R"({"children": [{"id": "coins", "base": "post.Inner", "target": null}]})");
    EXPECT_FALSE(user.Find("_icon"));
    EXPECT_EQ(user.Find("coins")->Get<Signpost>()->text, "coins");
    EXPECT_FALSE(user.Find("_sign")->Get<Signpost>()->target);
}

TEST_F(ParameterTest, RefusesUnknownNamesAndWrongValues) {
    // Each pair has a text and a part of the expected message. In the first, post.Outer sets
    // "text" of post.Inner but doesn't declare it, so it doesn't offer it to others.
    for (auto [json, error] : {
             std::pair{R"({"base": "post.Outer", "text": "a"})",
                       ".text: there is no such property or parameter"},
             {R"({"parameters": {"layer": "@.name"}})", "named like a property"},
             {R"({"parameters": {"a": "@.colour"}})", "neither a property nor a parameter"},
             {R"({"parameters": {"a": "@:Signpost.text"}})", "names no component"},
             {R"({"base": "post.Inner", "parameters": {"a": "@:Signpost.txet"}})", "has no field txet"},
             {R"({"base": "post.Inner", "text": 5})", ".text: expected a text"},
             {R"({"children": [{"slot": "@"}]})", "only the root"},
             {R"({"components": [{"type": "Signpost", "next": "@:Signpost:2"}]})", "has no Signpost"},
             {R"({"components": [{"type": "Signpost", "span": [1, 2, 3]}]})", "at most 2"},
         })
        EXPECT_THAT([json = json] { Make(json); },
                    testing::ThrowsMessage<ContentError>(testing::HasSubstr(error)));
}

TEST_F(ParameterTest, ReadsTheShortForms) {
    // The number in "@:Signpost:2" counts from one, so it means Components()[1]. A missing z is 0
    // in a position, but 1 in a scale.
    SceneObject& object = Make(R"({"position": [1, 2], "scale": [3, 4], "components": [
        {"type": "Signpost", "next": "@:Signpost:2", "span": [5, 6], "modes": ["Invalid", "Far"]},
        {"type": "Signpost"}]})");
    const Signpost& first = *object.Get<Signpost>();
    EXPECT_EQ(first.next, object.Components()[1]);
    EXPECT_EQ(first.span.to, 6);
    EXPECT_THAT(first.modes, testing::ElementsAre(Countdown::Invalid, Countdown::Far));
    EXPECT_EQ(object.LocalPosition(), Vector3(1, 2, 0));
    EXPECT_EQ(object.LocalScale(), Vector3(3, 4, 1));
}

TEST_F(ParameterTest, ANodeWithoutARectangleFillsItsParentAsSoonAsTheParentHasOne) {
    SceneObject& screen = Make(R"({"children": [{"id": "inset", "margins": [10, 10, 10, 10]},
                                                {"id": "sized", "base": "post.Inner", "width": [30, 20]}]})");
    EXPECT_FALSE(screen.HasRect());
    // "width" sets the size of the root of post.Inner, and "_row" fills it, as it sets no
    // rectangle of its own.
    EXPECT_EQ(screen.Find("_row")->Size(), (Vector2{30, 20}));

    SceneObject& layer = SceneObject::Create("layer");
    layer.SetSize({200, 100});
    // Now the root has a parent with a rectangle and fills it. "inset" loses 10 at each edge: 200
    // - 20 = 180 and 100 - 20 = 80. "sized" has a size and keeps it.
    screen.SetParent(&layer);
    EXPECT_EQ(screen.Size(), (Vector2{200, 100}));
    EXPECT_EQ(screen.Find("inset")->Size(), (Vector2{180, 80}));
    EXPECT_EQ(screen.Find("sized")->Size(), (Vector2{30, 20}));
}

using EventListTest = SceneTest;

TEST_F(EventListTest, SkipsListenersThatAListenerRemovesAndMayBeDestroyedByAListener) {
    auto event = std::make_unique<EventList<int>>();
    SceneObject& doomed = SceneObject::Create("doomed");
    std::string heard;
    int second = 0;
    // `second` is captured by reference because it gets its value only after this call. The reset
    // must come last, since `event` is null afterwards.
    event->Listen([&](int) {
        heard += 'a';
        event->StopListening(second);
        DestroyNow(doomed);
        event->Listen([&](int) { heard += 'x'; });
        event.reset();
    });
    second = event->Listen([&](int) { heard += 'b'; });
    event->Listen(doomed, [&](int) { heard += 'c'; });
    event->Listen(SceneObject::Create("alive"), [&](int value) { heard += std::to_string(value); });
    event->Raise(7);
    // "b" was removed, "c" went with its object, and "x" was added too late for this round. The
    // last listener still hears the 7, although the list is already destroyed.
    EXPECT_EQ(heard, "a7");
}

}  // namespace
}  // namespace Engine
