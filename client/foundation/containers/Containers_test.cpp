/*
 * Checks the container templates and the free functions for lists and maps, mostly through results
 * whose order matters. Changes during a loop are tested in two ways: Walk records the letters that
 * the loop reaches while a callback edits the list, and Invoke runs an action that edits the list
 * holding it. Each test builds its own containers, so the tests can run in any order.
 */
#include <gmock/gmock.h>

#include <functional>

#include "client/foundation/containers/DictionaryUtils.h"
#include "client/foundation/containers/IReadOnlyListExtensions.h"
#include "client/foundation/containers/LinkedHashMap.h"
#include "client/foundation/containers/LinkedHashSet.h"
#include "client/foundation/containers/ListExtensions.h"
#include "client/foundation/containers/MultiSet.h"

namespace {

using Bluefinch::Collections::WorryFreeList;
using Larkhill::LinkedHashSet;
using testing::ElementsAre;
using testing::IsEmpty;

using List = WorryFreeList<char>;
namespace ListExtensions = Bluefinch::Collections::ListExtensions;
namespace DictionaryUtils = Bluefinch::Collections::DictionaryUtils;

// Iterates over a list of these letters. When the loop is at the letter `actor`, calls `act` with the list.
// Returns the letters that the loop has reached.
std::string Walk(std::string_view letters, char actor, std::function<void(List&)> act) {
    List list;
    for (char letter : letters)
        list.Add(letter);

    std::string seen;
    int i;
    // NextIteration sets i before it returns true, so i needs no initial value. StartIteration
    // fixes the end at the current count, which is why an appended letter is not reached.
    for (list.StartIteration(); list.NextIteration(i);) {
        // Copied before act runs, since act may remove this item or move another one to its index.
        const char letter = list[i];
        seen += letter;
        if (letter == actor) act(list);
    }
    return seen;
}

TEST(WorryFreeList, LetsALoopReachTheEndWhateverChanges) {
    // In the first case, the loop is at B with _next 2 and _end 4. B is removed at index 1, both
    // numbers drop by one, and D fills index 1, so the loop goes on with D and C. In the ninth
    // case, E lies behind the loop's end: D moves to index 2, E to index 3, and _end drops to 3,
    // so D is reached and E is not.
    struct {
        std::string_view letters;
        char actor;
        std::function<void(List&)> act;
        std::string_view seen;
    } cases[] = {
        {"ABCD", 'B', [](List& list) { list.RemoveBySwapBack('B'); }, "ABDC"},
        {"ABC", 'A', [](List& list) { list.RemoveBySwapBack('C'); }, "AB"},
        {"ABC", 'B', [](List& list) { list.RemoveBySwapBack('A'); }, "ABC"},
        {"AB", 'A', [](List& list) { list.Add('E'); }, "AB"},
        {"ABC", 'A', [](List& list) { list.Insert(2, 'X'); }, "ABXC"},
        {"ABC", 'C', [](List& list) { list.Insert(3, 'X'); }, "ABC"},
        {"ABCD", 'B', [](List& list) { list.Remove('A'), list.Remove('B'), list.Remove('D'); }, "ABC"},
        {"ABCD", 'B', [](List& list) { list.Add('E'), list.RemoveBySwapBack('A'); }, "ABCD"},
        {"ABCD", 'B', [](List& list) { list.Add('E'), list.RemoveBySwapBack('C'); }, "ABD"},
        {"ABC", 'B', [](List& list) { list.BreakIteration(); }, "AB"},
        {"ABC", 'B', [](List& list) { list.Clear(), list.Add('E'); }, "AB"},
    };
    for (const auto& [letters, actor, act, seen] : cases)
        EXPECT_EQ(Walk(letters, actor, act), seen);
}

TEST(WorryFreeList, LetsActionsRemoveThemselvesWhileTheyRun) {
    struct Action {
        std::string name;
        std::function<void(const std::string&)> run;
        void operator()(const std::string& argument) const { run(argument + name); }
        bool operator==(const Action& other) const { return name == other.name; }
    };
    std::string log;
    WorryFreeList<Action> actions;
    actions.Add({"a long enough name to lie on the heap", [&](const std::string& text) {
                     // So many additions can make the vector move its items to new memory while
                     // this action runs. The action survives because Invoke calls a copy.
                     for (int i = 0; i < 100; ++i)
                         actions.Add(actions[1]);
                     // The last copy of b takes index 0, which the loop has passed, so the b at
                     // index 1 is still reached once.
                     actions.RemoveAtBySwapBack(0);
                     log += text.substr(0, 2);
                 }});
    actions.Add({"b", [&](const std::string& text) { log += text; }});
    ListExtensions::Invoke(actions, "-");
    EXPECT_EQ(log, "-a-b");
    EXPECT_EQ(actions.Count(), 101);
}

TEST(ListExtensions, ShufflesTheSameWayForTheSameSeed) {
    std::vector<int> list{1, 2, 3, 4, 5, 6}, again = list;
    struct Dice {
        int32_t state;
        // From state 7, the first call gives 217 % 6 = 1, so Shuffle swaps indexes 1 and 5. The
        // state stays below 1009, so the product cannot overflow.
        int32_t Next(int32_t sides) { return (state = state * 31 % 1009) % sides; }
    } rng{7}, same{7};
    ListExtensions::Shuffle(list, rng);
    ListExtensions::Shuffle(again, same);
    EXPECT_EQ(list, again);
    EXPECT_THAT(list, testing::UnorderedElementsAre(1, 2, 3, 4, 5, 6));
}

TEST(ListExtensions, ReturnsTheItemsThatItRemoves) {
    List letters;
    EXPECT_EQ(ListExtensions::ExtractFirstIfExists(letters), 0);
    for (char letter : {'a', 'b', 'c'})
        letters.Add(letter);
    EXPECT_EQ(ListExtensions::ExtractFirstIfExists(letters), 'a');
    EXPECT_THAT(letters, ElementsAre('c', 'b'));

    std::vector<int> list{1, 2, 3};
    ListExtensions::RemoveAtBySwapBack(list, 0);
    EXPECT_THAT(list, ElementsAre(3, 2));
    // Index 2 equals the size, and at() throws before anything is swapped, so both items remain
    // for the next line.
    EXPECT_THROW(ListExtensions::RemoveAtBySwapBack(list, 2), std::out_of_range);
    EXPECT_EQ(ListExtensions::RemoveRandom(list) + ListExtensions::RemoveRandom(list), 5);
    EXPECT_THAT(list, IsEmpty());
    EXPECT_EQ(ListExtensions::RemoveRandom(list), 0);
}

TEST(IReadOnlyListExtensions, FindTheFirstMatch) {
    using namespace Tallow::IReadOnlyListExtensions;
    const std::vector<int> list{4, 7, 9, 7};
    auto isOdd = [](int number) { return number % 2 != 0; };
    EXPECT_EQ(Find(list, isOdd), &list[1]);
    EXPECT_EQ(FindIndex(list, isOdd), 1);
    EXPECT_EQ(IndexOf(list, 9), 2);
    EXPECT_EQ(IndexOf(list, 5), -1);
    EXPECT_EQ(Find(std::vector<int>(), isOdd), nullptr);
}

TEST(LinkedHashSet, KeepsTheOrderInWhichMembersWereAdded) {
    LinkedHashSet<std::string> set{"C", "A", "C", "B"};
    EXPECT_FALSE(set.Add("A"));
    EXPECT_THAT(set, ElementsAre("C", "A", "B"));
    // The argument refers to the member being erased. Remove looks it up first and then erases by
    // iterator, so it does not read the argument afterwards.
    EXPECT_TRUE(set.Remove(*set.begin()));
    set.Add("C");
    EXPECT_THAT(set.GetListReversed(), ElementsAre("C", "B", "A"));

    LinkedHashSet<std::string> copy = set;
    set.SymmetricExceptWith({"B", "D"});
    EXPECT_THAT(set, ElementsAre("A", "C", "D"));
    set.IntersectWith({"D", "A"});
    EXPECT_THAT(set, ElementsAre("A", "D"));
    EXPECT_THAT(copy, ElementsAre("A", "B", "C"));
    copy = std::move(set);
    // The moved list nodes keep their addresses, so the iterators in the moved lookup table still
    // lead to A.
    EXPECT_TRUE(copy.Remove("A"));
    EXPECT_THAT(copy, ElementsAre("D"));
}

TEST(MultiSet, ForgetsAKeyWithItsLastValue) {
    Tallow::MultiSet<std::string, int> set;
    EXPECT_TRUE(set.Add("k1", 5));
    EXPECT_TRUE(set.Add("k1", 3));
    EXPECT_FALSE(set.Add("k1", 5));
    EXPECT_TRUE(set.Add("k2", 5));
    EXPECT_EQ(set.Count(), 3);
    EXPECT_THAT(set.GetAll(), ElementsAre(5, 3));
    EXPECT_EQ(*set.GetValue("k1"), 5);

    EXPECT_TRUE(set.Remove("k1", 7));
    EXPECT_TRUE(set.Remove("k1", 5));
    EXPECT_EQ(*set.GetValue("k1"), 3);
    EXPECT_TRUE(set.Remove("k1", 3));
    EXPECT_FALSE(set.Remove("k1", 3));
    EXPECT_FALSE(set.HasValuesForKey("k1"));
    EXPECT_EQ(set.GetValue("k1"), nullptr);
    EXPECT_TRUE(set.GetReadonlySet("k1").IsEmpty());
}

TEST(DictionaryUtils, CountsAndLooksUp) {
    std::map<std::string, double> weights{{"a", 1.5}, {"b", 1}};
    DictionaryUtils::DecrementOrRemove(weights, "a", 1);
    DictionaryUtils::DecrementOrRemove(weights, "b", 1);
    DictionaryUtils::DecrementOrRemove(weights, "c", 1);
    EXPECT_THAT(weights, ElementsAre(testing::Pair("a", 0.5)));
    DictionaryUtils::MergeByAddingScaledValues(weights, {{"a", 1}, {"d", 2}}, 2);
    EXPECT_THAT(weights, ElementsAre(testing::Pair("a", 2.5), testing::Pair("d", 4)));

    EXPECT_EQ(DictionaryUtils::GetValueOrDefault(weights, "x", 7), 7);
    // The key x has length 1, which is stored as its value; the returned reference then adds 2 in
    // place, giving 3.
    DictionaryUtils::GetValueOrCreateAndAdd(weights, "x", [](std::string_view key) { return key.size(); }) +=
        2;
    EXPECT_EQ(DictionaryUtils::GetValueOrDefault(weights, "x"), 3);
}

TEST(LinkedHashMap, KeepsTheOrderInWhichKeysWereAdded) {
    using Map = Larkhill::LinkedHashMap<std::string, int>;
    Map map{{"pea", 1}, {"corn", 2}, {"bean", 3}};
    map.insert_or_assign("pea", 4);
    EXPECT_FALSE(map.emplace("bean", 9).second);
    EXPECT_EQ(map.erase("corn"), 1u);
    EXPECT_EQ(map.erase("corn"), 0u);
    // The key was erased, so it is added anew at the end with 0 and becomes 5.
    map["corn"] += 5;

    Map copy = map;
    map.clear();
    copy.at("bean") = 6;
    EXPECT_EQ(copy, (Map{{"pea", 4}, {"bean", 6}, {"corn", 5}}));
    EXPECT_FALSE(map.contains("pea"));
}

TEST(DictionaryUtils, FindMaxKeyReturnsTheFirstOfEqualMaxima) {
    using Bluefinch::Collections::DictionaryUtils::FindMaxKey;
    // The later key 2 does not replace 9, because 5 is not greater than 5. A std::map would visit
    // 2 first.
    EXPECT_EQ(FindMaxKey(Larkhill::LinkedHashMap<int, int>{{4, 1}, {9, 5}, {2, 5}}), 9);
    EXPECT_EQ(FindMaxKey(Larkhill::LinkedHashMap<int, int>{{4, -1}}), 0);
}

}  // namespace
