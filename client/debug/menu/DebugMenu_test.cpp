/*
 * Checks paths, the command registry, the tree and the view model against each other. The Menu
 * fixture works on the shared registry, so a command that outlived its test would show up in the
 * next one. This is why `owner` is declared last: it is destroyed first, and its commands leave
 * the registry while `tree` still exists. Several tests compare the registry, which looks up whole
 * paths, with the tree, which is arranged in levels.
 */
#include <gmock/gmock.h>

#include "client/debug/menu/DebugMenuTree.h"
#include "client/foundation/injection/Generation.h"

namespace Brindle::DebugMenu {
namespace {

using testing::ElementsAre;

// A slash swallows at most one slash after it, so three and four slashes both end as two. Only the
// ends of the whole text are trimmed, so "A/ B: " keeps the blank before B.
TEST(PathString, HasOneNormalForm) {
    for (auto [text, normal] : {std::pair{"", "/"},
                                {"  ", "/"},
                                {"//", "/"},
                                {"System/Debug menu", "/System/Debug menu"},
                                {"/System/Debug menu/", "/System/Debug menu"},
                                {"\\System\\Debug menu", "/System/Debug menu"},
                                {"System//Debug menu", "/System/Debug menu"},
                                {"A///B", "/A//B"},
                                {"A////B", "/A//B"},
                                {" Cheats ", "/Cheats"},
                                {"A/ B: ", "/A/ B:"}})
        EXPECT_EQ(PathString(text).StringValue(), normal) << text;
    EXPECT_THAT(PathString("A///B").Components(), ElementsAre("A", "B"));
    EXPECT_LT(PathString("B"), PathString("a"));
}

struct Menu : testing::Test {
    struct Owner : Larkhill::Object {
        void Add(int32_t amount) { sum += amount; }
        std::string Sum() const { return std::to_string(sum); }
        int32_t sum = 0;
    };

    void AddButton(const PathString& path, DebugMenuCommandOptions options = {}) {
        Register(&owner, path, [this] { ++owner.sum; }, options);
    }

    std::vector<std::string> NamesIn(const PathString& path) {
        std::vector<std::string> names;
        for (const PathNode* child : tree.CreateSortedChildrenList(*tree.GetNode(path)))
            names.push_back(child->Name);
        return names;
    }

    DebugMenuRegistry& registry = DebugMenuRegistry::Instance();
    DebugMenuTree tree{registry};
    Owner owner;
};

TEST_F(Menu, DeducesTheKindFromTheSignatureAndRunsByPath) {
    using enum DebugMenuCommandType;
    AddButton("A/Button");
    Register(&owner, "A/Add", &Owner::Add, {.DefaultValue = 4});
    Register(&owner, "A/Sum", &Owner::Sum);
    Register(&owner, "A/Scale", [](float) {}, {.DefaultValue = 2});
    Register(&owner, "A/Pick", [](const std::string&) {},
             {.DataProvider = [] { return std::vector<std::string>{"On"}; }});

    for (auto [path, type] : {std::pair{"A/Button", SimpleAction},
                              {"A/Add", ParamAction},
                              {"A/Sum", Label},
                              {"A/Pick", ToggleGroup}})
        EXPECT_EQ(registry.GetDebugMenuCommand(path)->CommandType(), type) << path;
    // The default was given as the integer 2, but the function takes a float, so the value is
    // converted.
    EXPECT_EQ(registry.GetDebugMenuCommand("A/Scale")->InitialValue(), DebugValue(2.0f));
    Register(&owner, "A/Level", [](int32_t) {}, {.Min = 1});
    EXPECT_EQ(registry.GetDebugMenuCommand("A/Level")->InitialValue(), DebugValue(1));

    // The button adds 1 and "A/Add" adds 10, so the label reads 11. The unknown path "A/Nothing"
    // changes nothing and doesn't throw.
    registry.InvokeSimpleCommand("\\A\\Button/");
    registry.InvokeParameterizedCommand("A//Add", 10);
    registry.InvokeSimpleCommand("A/Nothing");
    EXPECT_EQ(registry.GetDebugMenuCommand("A/Sum")->Read(), "11");
    EXPECT_THROW(registry.InvokeParameterizedCommand("A/Add", true), std::invalid_argument);
    EXPECT_THROW(registry.InvokeSimpleCommand("A/Sum"), std::invalid_argument);
}

TEST_F(Menu, ACommandEndsWithItsOwnerOrItsBoot) {
    AddButton("Stays");
    {
        Owner brief;
        // The key becomes "/Localization//Info", so the registry doesn't find it under a single
        // slash, but the tree does.
        Register(&brief, "Localization///Info", &Owner::Sum);
        EXPECT_TRUE(tree.GetNode("Localization/Info"));
        EXPECT_FALSE(registry.GetDebugMenuCommand("Localization/Info"));
    }
    EXPECT_FALSE(registry.GetDebugMenuCommand("Localization///Info"));
    EXPECT_EQ(registry.Entries().size(), 1u);
    EXPECT_THAT(NamesIn("/"), ElementsAre("Stays"));

    Larkhill::Generation::Begin({});
    // Replaces the command from before Begin, so no older "Stays" is left once the generation is
    // reset.
    AddButton("Stays");
    Larkhill::Generation::Current()->Reset();
    registry.InvokeSimpleCommand("Stays");
    EXPECT_EQ(owner.sum, 0);
    EXPECT_TRUE(registry.Entries().empty());
}

TEST_F(Menu, ACommandIsReplacedInPlaceWhileItRuns) {
    std::string heard;
    // A word of 40 characters is too long for the usual small-string buffers and lies on the heap.
    // Reading it after the replacement works only if the running function is kept alive.
    Register(&owner, "A/B", [&, word = std::string(40, 'x')] {
        AddButton("A/B");
        heard = word;
    });
    const uint64_t revision = tree.Revision();
    registry.InvokeSimpleCommand("A/B");
    EXPECT_EQ(heard.size(), 40u);
    EXPECT_EQ(tree.Revision(), revision);
    // The node already holds the new command, so it is this run that adds 1.
    tree.GetNode("A/B")->Data->Run();
    EXPECT_EQ(owner.sum, 1);
}

TEST_F(Menu, ALevelLastsWhileItContainsACommand) {
    // "A" is a command and also a level. It is a leaf again once "A/B" has lost both of its
    // commands.
    for (const char* path : {"A", "A/B/C", "A/B/D", "E/F"})
        AddButton(path);
    AddButton("E/Hidden", {.IsRenderedOnScreen = false});
    EXPECT_THAT(NamesIn("E"), ElementsAre("F"));
    EXPECT_TRUE(registry.GetDebugMenuCommand("E/Hidden"));

    DebugMenuViewModel view(tree, "A", true);
    EXPECT_FALSE(view.CanGoBack());
    view.CurrentPath = "A/B/C";
    view.GoBack();
    EXPECT_EQ(view.CurrentPath, "A/B");

    registry.Unregister("A/B/C");
    EXPECT_THAT(NamesIn("A/B"), ElementsAre("D"));
    registry.Unregister("A/B/D");
    // The view still points to "/A/B", which went away with its last command.
    EXPECT_FALSE(view.CanGoBack());
    EXPECT_TRUE(tree.GetNode("A")->IsLeaf());
    registry.UnregisterAll(owner);
    EXPECT_TRUE(tree.GetNode("/")->IsLeaf());
}

TEST_F(Menu, ListsByOrderAndThenByName) {
    for (const char* name : {"Last", "audio", "Cheats", "Audio", "Zero"})
        AddButton(std::string("Sorted/") + name);
    // The three names without an order of their own come between 5 and 20000. They are sorted by
    // bytes, so "audio" follows "Cheats".
    registry.SetSortOrder("Sorted/Zero", 5);
    registry.SetSortOrder("Sorted/Last", 20000);
    EXPECT_THAT(NamesIn("Sorted"), ElementsAre("Zero", "Audio", "Cheats", "audio", "Last"));
}

TEST_F(Menu, TakesThreeThousandCommands) {
    // Ten levels get 300 commands each: "Spawn 7" gets the units 7, 17 and so on up to 2997.
    for (int i = 0; i < 3000; ++i)
        AddButton("Gameplay//Spawn " + std::to_string(i % 10) + "/Unit " + std::to_string(i));
    EXPECT_EQ(NamesIn("Gameplay/Spawn 7").size(), 300u);
}

}  // namespace
}  // namespace Brindle::DebugMenu
