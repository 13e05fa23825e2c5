/*
 * Follows templates from their JSON text to clones in the scene: fields, bases, references,
 * authored calls, error messages and the start of inactive clones. The types at the top give the
 * texts something to fill. A test usually registers texts with Add, loads one with Root and
 * instantiates it. The expectations then look mostly at references, which must point into the
 * clone if their object was cloned along, and to the same object as before if it wasn't.
 */
#include "engine/fields/Template.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/EventList.h"
#include "engine/fields/NamedClass.h"

namespace Engine {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

// Not a Component, so a Ref<Glowing> shows that a field can ask for an interface. Lamp is the
// component that offers it.
struct Glowing {
    virtual ~Glowing() = default;
};

enum class Season { Spring, Summer };

// The defaults matter: an entry that names one bound keeps the other, so {"Min": 3} means 3 to 10.
struct Range {
    int min = 0, max = 10;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("Min", &T::min)("Max", &T::max);
    }
};

struct Soil : Asset {
    std::string kind;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("Kind", &T::kind);
    }
};

class Plant : public Component {
  public:
    template <class T>
    static void Fields(FieldList<T>& f) {
        f("_height", &T::_height)("_season", &T::_season)("_names", &T::_names)("_ranges", &T::_ranges);
        f("_soil", &T::_soil)("_neighbour", &T::_neighbour)("_light", &T::_light)("_lights", &T::_lights);
        // Methods stand in the same table as the fields, under the names that authored calls use.
        f("_onPicked", &T::onPicked)("Grow", &T::Grow)("Rename", &T::Rename);
    }

    // Takes a float, as onPicked raises it, so an authored call can do without a "value".
    void Grow(float by) { _height += by; }
    // Takes a text, which onPicked cannot supply, so an authored call has to give a "value".
    void Rename(const std::string& name) { _names = {name}; }

    float _height = 1;
    Season _season = Season::Spring;
    std::vector<std::string> _names;
    std::vector<Range> _ranges;
    std::shared_ptr<const Soil> _soil;
    Ref<SceneObject> _neighbour;
    Ref<Glowing> _light;
    std::vector<Ref<Plant>> _lights;
    EventList<float> onPicked;
};

struct Lamp : Component, Glowing {};

struct Fruit {
    virtual ~Fruit() = default;
    virtual std::string Name() const = 0;
};

struct Apple : Fruit {
    std::string Name() const override { return "apple"; }
};

class Flower final : public Plant {
  public:
    template <class T>
    static void Fields(FieldList<T>& f) {
        // Puts the inherited fields into the same list, so that a Flower in a file can also set
        // "_height" and the other fields of a Plant.
        Plant::Fields(f);
        f("_colour", &T::_colour)("_place", &T::_place)("_growth", &T::_growth);
        f("_fruit", &T::_fruit)("_picture", &T::_picture);
    }

    Color _colour;
    Vector2 _place;
    Curve _growth;
    ClassName<Fruit> _fruit;
    AssetAddress _picture;
};

AUTHORED(Soil);
AUTHORED(Plant);
AUTHORED(Flower);
AUTHORED(Lamp);
// Apple is neither a component nor an asset. The second argument names the type under which
// ClassName<Fruit> looks for it.
AUTHORED(Apple, Fruit);

class TemplateTest : public SceneTest {
  protected:
    // Returns the address "NAME.TEST", so that each test has its own assets.
    static std::string Name(const std::string& name) {
        return name + "." + testing::UnitTest::GetInstance()->current_test_info()->name();
    }
    // Registers a text under the test's own address. Each "$" in it becomes the test's suffix, so
    // "soil$" turns into the same address that Name("soil") returns. The loop ends because the
    // inserted text has no "$" itself.
    static void Add(const std::string& name, std::string text) {
        for (size_t at; (at = text.find('$')) != std::string::npos;)
            text.replace(at, 1,
                         std::string(".") + testing::UnitTest::GetInstance()->current_test_info()->name());
        Assets::AddJson(Name(name), text);
    }
    // Returns the root of the template itself, not a clone. It is const, so a test that wants to
    // change objects has to instantiate it first.
    static const SceneObject& Root(const std::string& name) {
        return Assets::Load<Template>(Name(name))->Root();
    }
};

TEST_F(TemplateTest, ReadsEveryKindOfField) {
    Add("soil", R"({"type": "Soil", "Kind": "loam"})");
    Add("other", R"({"components": [{"type": "Lamp"}]})");
    Add("rose", R"({
        // Comments are welcome.
        "id": "rose", "tag": "Flower", "position": [1, 2, 3], "rotation": [90, 0, 0],
        "components": [{
            "type": "Flower", "_height": 2.5, "_season": "Summer", "_names": ["Rosa", "Rose"],
            "_ranges": [{"Min": 3}, {"Max": 4}], "_soil": "soil$", "_neighbour": "@stone", "_light": "other$",
            "_lights": ["@rose:Flower", "@stone"], "_colour": "#ff000080",
            "_place": [3, 4], "_growth": [[0, 0], [2, 1]], "_fruit": "Apple", "_picture": "soil$"
        }],
        "children": [{"id": "stone", "active": false, "components": [{"type": "Plant"}]}]
    })");

    SceneObject& rose = *Instantiate(Root("rose"));
    const SceneObject& stone = *rose.Children()[0];
    const Flower& flower = *rose.Get<Flower>();
    // The root is named after its address, although its id is "rose". A child is named after its
    // id.
    EXPECT_EQ(rose.Name(), "rose.ReadsEveryKindOfField");
    EXPECT_EQ(stone.Name(), "stone");
    // The template's own root has the tag, too, but doesn't stand in the scene, so only the clone
    // can be found.
    EXPECT_EQ(Scene::FindTagged("Flower"), &rose);
    EXPECT_EQ(rose.Position(), Vector3(1, 2, 3));
    EXPECT_FALSE(stone.IsActive());
    EXPECT_EQ(flower._height, 2.5f);
    EXPECT_EQ(flower._season, Season::Summer);
    EXPECT_THAT(flower._names, ElementsAre("Rosa", "Rose"));
    ASSERT_EQ(flower._ranges.size(), 2);
    EXPECT_EQ(flower._ranges[0].min, 3);
    // The first entry gives only "Min", so the default of 10 remains.
    EXPECT_EQ(flower._ranges[0].max, 10);
    EXPECT_EQ(flower._soil->kind, "loam");
    EXPECT_EQ(flower._neighbour, &stone);
    // An address leads to the Lamp of the other template itself. That object isn't cloned along,
    // unlike "stone".
    EXPECT_EQ(flower._light, Root("other").Get<Lamp>());
    // "@stone" names no type, so the type of the field, Plant, picks the component. "@rose:Flower"
    // fits as well, because a Flower is a Plant.
    EXPECT_THAT(flower._lights, ElementsAre(&flower, stone.Get<Plant>()));
    // The last two digits are the opacity: hexadecimal 80 is 128 of 255.
    EXPECT_EQ(flower._colour, (Color{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(flower._place, (Vector2{3, 4}));
    // The curve rises from 0 to 1 between 0 and 2, and 0.5 is a quarter of the way.
    EXPECT_EQ(flower._growth.At(0.5f), 0.25f);
    EXPECT_EQ(flower._fruit.Make()->Name(), "apple");
    // This kind of field keeps the address as text, where `_soil` holds the loaded asset.
    EXPECT_EQ(flower._picture.value, Name("soil"));
}

TEST_F(TemplateTest, AClonesReferencesPointToItsOwnPartsAndToTheSameOuterObjects) {
    SceneObject& outside = SceneObject::Create("outside");
    SceneObject& original = SceneObject::Create("original");
    SceneObject& child = SceneObject::Create("child", &original);
    Plant& plant = original.Add<Plant>();
    plant._light = child.Add<Lamp>();
    plant._neighbour = outside;
    // One list with both cases: the first entry belongs to the tree that is cloned, the second
    // lies outside of it.
    plant._lights = {plant, outside.Add<Plant>()};

    // Cloning a component clones its whole object with the children, and returns the counterpart
    // of that component. The other arguments are the new parent and whether the clone is active.
    Ref<Plant> copy = Instantiate(plant, &outside, false);
    EXPECT_NE(copy, &plant);
    EXPECT_EQ(copy->Object().Parent(), &outside);
    EXPECT_FALSE(copy->Object().IsActive());
    EXPECT_EQ(copy->_light, copy->Object().Children()[0]->Get<Lamp>());
    // `outside` is now the parent of the clone, but it was no part of the cloned tree, so the
    // reference stays as it was.
    EXPECT_EQ(copy->_neighbour, &outside);
    EXPECT_THAT(copy->_lights, ElementsAre(copy.Get(), outside.Get<Plant>()));
}

TEST_F(TemplateTest, AuthoredCallsAreClonedAndListenersAreNot) {
    // The three calls differ in where their argument comes from: "SetActive" and "Rename" have a
    // fixed value, while "Grow" gets the number that is raised. "Rename" is a method of Plant, but
    // its target names only the object.
    Add("shelf", R"({
        "components": [{"type": "Plant", "_onPicked": [
            {"target": "@pot", "call": "SetActive", "value": false},
            {"target": "@pot:Plant", "call": "Grow"},
            {"target": "@pot", "call": "Rename", "value": "picked"}
        ]}],
        "children": [{"id": "pot", "components": [{"type": "Plant"}]}]
    })");
    Ref<SceneObject> first = Instantiate(Root("shelf"));
    std::vector<float> heard;
    first->Get<Plant>()->onPicked.Listen([&](float by) { heard.push_back(by); });
    // Clones the first clone after it got its listener, so that both kinds of receivers are there
    // to be copied or left out.
    Ref<SceneObject> second = Instantiate(*first);

    second->Get<Plant>()->onPicked.Raise(3);
    EXPECT_THAT(heard, ElementsAre());
    SceneObject& pot = *second->Children()[0];
    EXPECT_FALSE(pot.IsActive());
    // The height begins at 1, and Grow adds the raised 3.
    EXPECT_EQ(pot.Get<Plant>()->_height, 4);
    EXPECT_THAT(pot.Get<Plant>()->_names, ElementsAre("picked"));
    // The calls of the second shelf went to its own pot, and the first pot is untouched.
    EXPECT_TRUE(first->Children()[0]->IsActive());

    // The listener still works where it was added, so the empty list above was no accident.
    first->Get<Plant>()->onPicked.Raise(2);
    EXPECT_THAT(heard, ElementsAre(2));
}

TEST_F(TemplateTest, ANodeCopiesItsBaseAndChangesTheCopy) {
    // "label" lies below "row" and not directly below the root. Nodes based on this template can
    // still reach it by its id alone.
    Add("pot", R"({
        "components": [{"type": "Plant", "_height": 5, "_names": ["basil"], "_neighbour": "@label"}],
        "children": [{"id": "row", "children": [{"id": "label", "components": [{"type": "Plant", "_height": 7}]}]}]
    })");
    // "left" adds a Lamp and changes the Plant it got from the base, and "right" changes one child
    // and adds another. Both bases bring a "label", so the root has to write "@left/label", while
    // a node inside of "right" writes just "@label".
    Add("shelf", R"({
        "components": [{"type": "Plant", "_neighbour": "@left/label"}],
        "children": [
            {"id": "left", "base": "pot$", "components": [{"type": "Lamp"}, {"type": "Plant", "_names": ["mint"]}]},
            {"id": "right", "base": "pot$", "children": [
                {"id": "label", "components": [{"type": "Plant", "_height": 8}]},
                {"id": "new", "components": [{"type": "Plant", "_neighbour": "@label"}]}
            ]}
        ]
    })");
    // Changes only one property, so the expectations below also hold for a copy of a copy, except
    // for whether "left" is active.
    Add("tallShelf", R"({"base": "shelf$", "children": [{"id": "left", "active": false}]})");

    for (const char* name : {"shelf", "tallShelf"}) {
        SCOPED_TRACE(name);
        SceneObject& shelf = *Instantiate(Root(name));
        SceneObject &left = *shelf.Children()[0], &right = *shelf.Children()[1];
        // In "tallShelf", "left" is inactive, and a plain Find would miss what is below it.
        SceneObject* leftLabel = left.Find("label", Include::Inactive);
        SceneObject* rightLabel = right.Find("label", Include::Inactive);

        EXPECT_EQ(left.IsActive(), name == std::string("shelf"));
        EXPECT_EQ(shelf.Get<Plant>()->_neighbour, leftLabel);
        // A list in the node replaces the list of the base: "basil" is gone.
        EXPECT_THAT(left.Get<Plant>()->_names, ElementsAre("mint"));
        EXPECT_TRUE(left.Get<Lamp>());
        EXPECT_EQ(left.Get<Plant>()->_height, 5) << "what the node doesn't name is taken over";
        EXPECT_EQ(left.Get<Plant>()->_neighbour, leftLabel);
        EXPECT_EQ(leftLabel->Get<Plant>()->_height, 7);
        EXPECT_EQ(right.Get<Plant>()->_neighbour, rightLabel);
        EXPECT_EQ(rightLabel->Get<Plant>()->_height, 8);
        // "new" isn't in the base and is added, but its "@label" finds the object that the base
        // brought.
        EXPECT_EQ(right.Find("new")->Get<Plant>()->_neighbour, rightLabel);
        DestroyNow(shelf);
    }
}

TEST_F(TemplateTest, TemplatesMayReferToEachOtherInACircle) {
    // "button" needs the root of "popup" for a field, and "popup" needs "button" as a base. This
    // works only if the objects of a template exist before its fields are set. A template whose
    // base leads back to itself is an error, as the next test shows.
    Add("button", R"({"components": [{"type": "Plant", "_height": 3, "_neighbour": "popup$"}]})");
    Add("popup", R"({"children": [{"id": "close", "base": "button$"}]})");
    const Plant& button = *Root("button").Get<Plant>();
    EXPECT_EQ(button._neighbour, &Root("popup"));
    const Plant& close = *Root("popup").Children()[0]->Get<Plant>();
    EXPECT_EQ(close._height, 3);
    // The copied reference points to the popup that contains the button, so the circle is closed.
    EXPECT_EQ(close._neighbour, &Root("popup"));
}

TEST_F(TemplateTest, MistakesSayWhatIsWrongAndWhere) {
    // This asset is wrong in two ways: it has no Plant for a reference to find, and it is a
    // template where a Soil is expected.
    Add("lamp", R"({"components": [{"type": "Lamp"}]})");
    Add("itself", R"({"base": "itself$"})");
    // `place` is the path to the mistake within the file, with indices from 0, and `why` is a part
    // of the explanation. The message must contain both.
    struct {
        const char *text, *place, *why;
    } const cases[] = {
        {R"({"colour": 1})", ".colour", "no such property"},
        {R"({"children": [{}, {"components": [{"type": "Rock"}]}]})", ".children[1].components[0].type",
         "Rock"},
        {R"({"components": [{"type": "Plant", "_depth": 1}]})", ".components[0]._depth", "no such field"},
        {R"({"components": [{"type": "Plant", "_height": "tall"}]})", "._height",
         "expected a number, found \"tall\""},
        {R"({"components": [{"type": "Plant", "_season": "Winter"}]})", "._season", "Winter is no Season"},
        {R"({"components": [{"type": "Plant", "_neighbour": "@stone"}]})", "._neighbour",
         "no object has the id @stone"},
        {R"({"components": [{"type": "Plant", "_light": "nothing"}]})", "._light",
         "there is no asset nothing"},
        {R"({"components": [{"type": "Plant", "_lights": ["lamp$"]}]})", "._lights[0]", "has no Plant"},
        {R"({"components": [{"type": "Plant", "_soil": "lamp$"}]})", "._soil", "is no Soil"},
        {R"({"id": "a", "components": [{"type": "Plant", "_onPicked": [{"target": "@a", "call": "Sing"}]}]})",
         "._onPicked[0]", "@a has no call Sing"},
        {R"({"id": "a", "components": [{"type": "Plant", "_onPicked": [{"target": "@a", "call": "Rename"}]}]})",
         "._onPicked[0]", "needs a \"value\""},
        {R"({"id": "a", "children": [{"id": "a"}]})", ".children[0].id", "another object has this id"},
        {R"({"base": "itself$"})", "", "is based on itself"},
        {R"({"name": )", "", "parse error"},
    };
    int number = 0;
    for (const auto& [text, place, why] : cases) {
        std::string name = "case" + std::to_string(++number);
        Add(name, text);
        // A failed load must not leave a half-built template behind that the second attempt would
        // return as if it were complete.
        for (int attempt : {1, 2}) {
            try {
                Root(name);
                // Reached only if Root didn't throw. An exception of another type isn't caught
                // here and fails the test, too.
                ADD_FAILURE() << text << " was loaded at attempt " << attempt;
            } catch (const ContentError& error) {
                EXPECT_THAT(error.what(), AllOf(HasSubstr(place), HasSubstr(why))) << text;
            }
        }
    }
}

// The object pools of a battle create inactive clones, and activate each clone when it is fetched.
TEST_F(TemplateTest, AnInactiveCloneGetsOnCreatedWhenItBecomesActive) {
    struct Camera : Component {};
    struct LifeBar : Component {
        Ref<Camera> camera;
        void OnCreated() override { camera = Scene::Get<Camera>(); }
    };
    // The pool is inactive, so the LifeBar that is added below it isn't started there.
    SceneObject& pool = SceneObject::Create("pool", nullptr, false);
    SceneObject& source = SceneObject::Create("source", &pool);
    // The clone has no parent, so only its own inactive state holds it back, not that of the pool.
    Ref<LifeBar> clone = Instantiate(source.Add<LifeBar>(), nullptr, false);
    // Created after the clone on purpose: an OnCreated that ran during cloning would have found no
    // camera, and the last expectation would fail.
    Camera& camera = SceneObject::Create("camera").Add<Camera>();
    // The camera exists by now, but the clone hasn't looked for it yet.
    EXPECT_FALSE(clone->camera);
    clone->Object().SetActive(true);
    EXPECT_EQ(clone->camera, &camera);
}

}  // namespace
}  // namespace Engine
