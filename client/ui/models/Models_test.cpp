/*
 * Checks value models, lists, the model cache and proxies, both by direct calls and through data
 * keys and actions. Tests add models to `provider`, find them by keys such as "V.Ratio" with `At`,
 * and send them actions with `Send`. A ChangeRecorder collects the names that a change event
 * reports. Reports and the disposal of removed items can come later than the call that causes
 * them, so `Frames` has to run before such results are checked.
 */
#include <cmath>

#include "client/ui/core/UIData_testing.h"
#include "client/ui/models/BoundedNumberModel.h"
#include "client/ui/models/DictionaryDataPropagatorListModelSync.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/models/ProxyModel.h"
#include "client/ui/models/SelectionListModel.h"
#include "client/ui/models/SilentValues.h"
#include "client/ui/models/UIModelCache.h"
#include "client/ui/models/ValueModels.h"
#include "engine/core/Time.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

enum class Mood { Calm, Angry };
ENUM_NAMES(Mood, Calm, Angry)

using PrimitiveModels = UIDataTest;

// The type held by the ActionParam picks the conversion, and a type or text that the model can't
// use leaves its value alone. So int64_t 1 keeps a BoolModel false, and "12x" keeps 7. A wide
// integer keeps its low 32 bits, which turns 2^32 + 5 into 5, while a float beyond the range of
// int stops at 2147483647. Floats round down, so -1.5 gives -2. Names of enum values must match in
// case.
TEST_F(PrimitiveModels, HandleTheActionSetByTheExactTypeOfItsValue) {
    struct Case {
        ModelRef<PrimitiveModel> model;
        ActionParam value;
        const char* result;
    };
    const Case cases[] = {
        {BoolModel::Create("M", true), -3, "False"},
        {BoolModel::Create("M"), 0.5f, "True"},
        {BoolModel::Create("M"), int64_t{1}, "False"},
        {IntModel::Create("M", 7), "12x", "7"},
        {IntModel::Create("M"), " -12 ", "-12"},
        {IntModel::Create("M"), 1e30f, "2147483647"},
        {IntModel::Create("M"), (int64_t{1} << 32) + 5, "5"},
        {LongModel::Create("M"), -1.5f, "-2"},
        {FloatModel::Create("M"), "1,000.25", "1000.25"},
        {FloatModel::Create("M"), NAN, ""},
        {FloatModel::Create("M", 3), int64_t{9}, "3"},
        {StringModel::Create("M"), true, "1"},
        {StringModel::Create("M"), 0.1f, "0.1"},
        {EnumModel<Mood>::Create("M"), "Angry", "Mood.Angry"},
        {EnumModel<Mood>::Create("M"), "angry", "Mood.Calm"},
    };
    for (const Case& each : cases) {
        provider->AddModel(each.model);
        // Send returns true even for a value that the model ignores, because the result says only
        // that the action "Set" is known.
        EXPECT_TRUE(Send("M", "Set", {each.value}));
        EXPECT_EQ(each.model->AsString(), each.result) << &each - cases;
        // All cases share the name "M", so the model has to go before the next one can be reached
        // by that key.
        provider->RemoveModel("M");
    }
}

TEST_F(PrimitiveModels, ReportOnlyRealChanges) {
    auto number = FloatModel::Create("F", 1);
    auto colour = ColorModel::Create("C", {1, 0, 0, 1});
    auto mood = EnumModel<Mood>::Create("E", Mood::Calm);
    ChangeRecorder numbers(number->PropertyChanged), colours(colour->PropertyChanged),
        moods(mood->PropertyChanged);
    // This is the next float above 1, near enough for FloatModel to drop it without storing it.
    number->SetValue(1.0000001f);
    colour->SetValue({1, 0, 0, 1});
    // Stores the colour without a report, so the recorder must stay empty although the green part
    // is now 1.
    SetValueSilently(*colour, {0, 1, 0, 1});
    EXPECT_EQ(colour->ColorValue().g, 1);
    // An EnumModel reports each call of SetValue, even with the value it already has.
    mood->SetValue(Mood::Calm);
    Frames();
    EXPECT_THAT(numbers.Take(), IsEmpty());
    EXPECT_THAT(colours.Take(), IsEmpty());
    EXPECT_THAT(moods.Take(), ElementsAre("E"));
    number->Increment();
    colour->SetValue({1, 0, 0, 0.5f});
    Frames();
    // One report from each model: the number went from 1 to 2, and the colour differs from the one
    // set silently.
    EXPECT_EQ(numbers.names.size() + colours.names.size(), 2);
}

TEST_F(PrimitiveModels, CompareByClassNameValueAndChildren) {
    auto record = [](int amount) {
        auto made = NamedModelCollection::Create("Reward");
        made->GetOrCreatePrimitiveChild<IntModel>("Amount")->SetValue(amount);
        return made;
    };
    EXPECT_TRUE(record(3)->CompareValue(record(3)));
    EXPECT_FALSE(record(3)->CompareValue(record(4)));
    // Equal names and numbers aren't enough, as the classes differ.
    EXPECT_FALSE(IntModel::Create("A", 3)->CompareValue(LongModel::Create("A", 3)));
}

TEST_F(PrimitiveModels, BoundedNumbersStayWithinTheirLimits) {
    auto model = provider->AddModel(NewModel<SoftBoundedNumberModel>("V", 0, 100, 150));
    // The ratio isn't cut off at 1.
    EXPECT_FLOAT_EQ(At<FloatModel>("V.Ratio")->AsFloat(), 1.5f);
    model->SoftMax().Set(60);
    // Unlike IntModel, this model turns text that isn't a number into 0 instead of keeping its
    // value. "7.9" loses its fraction, and "1e12" ends at the soft maximum of 60.
    for (auto [text, value] : {std::pair{"7.9", 7}, {"word", 0}, {"1e12", 60}}) {
        Send("V", "Set", {text});
        EXPECT_EQ(model->AsInt(), value) << text;
    }
    Send("V", "Increment");
    Send("V", "Decrement");
    // The value was 60, so Increment had no effect and Decrement gave 59. Without the limit the
    // result would be 60 again.
    EXPECT_EQ(model->AsInt(), 59);
    model->Max().Set(200);
    Frames();
    // The soft maximum of 60 divided by the new maximum of 200.
    EXPECT_FLOAT_EQ(At<FloatModel>("V.SoftMaxRatio")->AsFloat(), 0.3f);
    model->Max().Set(0);
    Frames();
    // Lowering the maximum pulls the soft maximum down with it. The ratio must then be 0, not the
    // result of a division by zero.
    EXPECT_EQ(model->SoftMax().AsInt(), 0);
    EXPECT_EQ(At<FloatModel>("V.Ratio")->AsFloat(), 0);
}

struct Lists : UIDataTest {
    // Items have no name, since keys reach them by index. The signature also lets tests pass this
    // function as the factory for new items.
    static ModelRef<IntModel> Number(int value) { return IntModel::Create({}, value); }
    std::vector<int> Values() const {
        std::vector<int> values;
        for (int i = 0; i < list->Count(); ++i)
            values.push_back(list->ItemAs<IntModel>(i)->AsInt());
        return values;
    }

    ModelRef<ListModelCollection> list = provider->AddModel(ListModelCollection::Create("L"));
};

TEST_F(Lists, MayBeAWindowIntoLongerData) {
    // The items get the indices 10 to 12, and keys use these, not positions from 0. Index 9, index
    // 13 and a wrong type all find nothing.
    list->SetRange({Number(1), Number(2), Number(3)}, 10);
    EXPECT_EQ(At<IntModel>("L[12]")->AsInt(), 3);
    EXPECT_FALSE(At<IntModel>("L[9]") || At<IntModel>("L[13]") || At<BoolModel>("L[12]"));
    EXPECT_EQ(At<IntModel>("L.Count")->AsInt(), 3);
    // Changes at the beginning move the first index, so later items keep theirs. Removing 1 leaves
    // 11 to 12, and adding two makes it 9 to 12 with the values 7, 8, 2, 3. The RemoveRange call
    // removes nothing here.
    list->RemoveFromBeginning();
    list->InsertRangeAtBeginning({Number(7), Number(8)});
    list->RemoveRange(2, 9);
    EXPECT_EQ(At<IntModel>("L[12]")->AsInt(), 3);
    EXPECT_EQ(At<IntModel>("L.Count")->AsInt(), 4);
}

TEST_F(Lists, DisposeRemovedItemsAFrameLaterUnlessTheyWereAddedAgain) {
    auto gone = list->Add(Number(1)), kept = list->Add(Number(2));
    // Replaces both items, but `kept` comes back in the same call and so must survive. After one
    // update `gone` still exists, which gives its viewers time to let go.
    list->SetRange({kept});
    data->Update();
    EXPECT_FALSE(gone->IsDisposed());
    Frames(2);
    EXPECT_TRUE(gone->IsDisposed());
    EXPECT_FALSE(kept->IsDisposed());
}

TEST_F(Lists, ResizeInPlace) {
    auto first = list->Add(Number(0));
    list->Add(Number(5));
    // Returns whether the item had to change. For the items 0 and 5, index 0 stays as it is and
    // index 1 changes, so FirstNewIndex is 1. Index 2 has no item yet and needs the factory.
    auto update = [](int index, IntModel& item) {
        const bool differs = item.AsInt() != index;
        item.SetValue(index);
        return differs;
    };
    list->SetRange<IntModel>(3, update, Number);
    EXPECT_THAT(Values(), ElementsAre(0, 1, 2));
    EXPECT_EQ(list->Item(0), first.Get());
    EXPECT_EQ(list->FirstNewIndex(), 1);
    ListModelCollectionUtils::UpdateModels<IntModel>(*list, std::vector{9}, Number);
    EXPECT_THAT(Values(), ElementsAre(9));

    auto picker = provider->AddModel(NewModel<SelectionListModel>("P"));
    // Three items can't have a selected index of 7, so the last one, with the value 2, is
    // selected.
    picker->SetRange<IntModel>(3, 7, update, Number);
    // The picker refuses an int64_t index but takes an int32_t.
    EXPECT_FALSE(Send("P", "Set", {int64_t{1}}));
    EXPECT_EQ(At<IntModel>("P.SelectedItem")->AsInt(), 2);
    EXPECT_TRUE(Send("P", "Set", {1}));
    EXPECT_EQ(picker->SelectedIndex(), 1);
}

TEST_F(Lists, KnowWhichItemsTheirViewersShow) {
    // The third parameter tells viewers apart. Viewer 2 replaces its range 5 to 6 with 7 to 9, and
    // viewer 1 clears its own. The call with only two parameters counts as handled but adds no
    // range, so one remains.
    Send("L", "SetRange", {0, 4, 1});
    Send("L", "SetRange", {5, 6, 2});
    Send("L", "SetRange", {7, 9, 2});
    Send("L", "ClearRange", {1});
    EXPECT_TRUE(Send("L", "SetRange", {1, 2}));
    ASSERT_EQ(list->GetActivelyViewedRanges().size(), 1);
    EXPECT_EQ(list->GetActivelyViewedRanges()[0].IndexHigh, 9);
}

TEST_F(Lists, FollowRecordsByKey) {
    struct Records : IDictionaryDataPropagator<int, int> {
        Larkhill::Event<const std::vector<int>&>& DataUpdated() override { return updated; }
        const Larkhill::LinkedHashMap<int, int>& DataDictionary() const override { return values; }
        Larkhill::Event<const std::vector<int>&> updated;
        Larkhill::LinkedHashMap<int, int> values{{1, 30}, {2, -1}, {3, 10}};
    } records;
    // `records` is declared before `sync` and so outlives it. New items start as 0 and get their
    // value from the update function. The filter drops record 2, as -1 isn't above 0, and sorting
    // puts 10 before 30.
    DictionaryDataPropagatorListModelSync<int, int, IntModel> sync(
        records, *list, [](int, int) { return Number(0); },
        [](int, int value, IntModel& model) { model.SetValue(value); },
        [](int, int value) { return value > 0; },
        [](ListModelCollection& all) {
            all.Sort<IntModel>([](auto& a, auto& b) { return a.AsInt() < b.AsInt(); });
        });
    EXPECT_THAT(Values(), ElementsAre(10, 30));
    records.values = {{1, -1}, {2, 5}, {4, 2}};
    // One update covers every kind of change: 1 no longer passes the filter, 2 now does, 3 is
    // gone, 4 is new, and 5 never existed.
    records.updated({1, 2, 3, 4, 5});
    EXPECT_THAT(Values(), ElementsAre(2, 5));
}

using Proxies = UIDataTest;

TEST_F(Proxies, PassOnKeysActionsAndChangesUntilTheirModelIsDisposed) {
    auto flag = BoolModel::Create("Flag");
    flag->AddModel(IntModel::Create("Child", 4));
    auto proxy = provider->AddModel(ProxyModel::Create("P", flag));
    ChangeRecorder changes(proxy->PropertyChanged);
    // The type asked for decides whether the key "P" leads to the flag or to the proxy itself.
    EXPECT_EQ(At<BoolModel>("P"), flag.Get());
    EXPECT_EQ(At<ProxyModel>("P"), proxy.Get());
    EXPECT_EQ(At<IntModel>("P.Child")->AsInt(), 4);
    EXPECT_FALSE(At<BoolModel>("P.IsNull")->AsBool());

    Send("P", "Toggle");
    EXPECT_TRUE(flag->AsBool());
    // The flag reports in the first frame. The proxy passes this on through its own
    // OnPropertyChanged, so its listeners hear it one frame later.
    Frames();
    EXPECT_THAT(changes.Take(), IsEmpty());
    Frames();
    EXPECT_THAT(changes.Take(), ElementsAre(""));

    flag->Dispose();
    // No frame is needed here, because SetReferencedModel raises PropertyChanged directly.
    EXPECT_THAT(changes.Take(), ElementsAre("All"));
    EXPECT_TRUE(At<BoolModel>("P.IsNull")->AsBool());
    EXPECT_EQ(flag->ProxyCount(), 0);
}

TEST_F(Proxies, KeepACachedModelAlive) {
    UIModelCache<IntModel> cache;
    cache.AddModel(IntModel::Create("A"), "a");
    auto proxy = ProxyModel::Create("P", cache.TryGetModel("a"));
    const int64_t now = Engine::Time::Frame();
    // The proxy counts as a use, so even 100 frames don't remove the model. Once the proxy is
    // gone, an age of 5 is still within the limit of 5, and 6 is over it.
    cache.DisposeUnreferencedModels(now + 100, 5);
    proxy = nullptr;
    cache.DisposeUnreferencedModels(now + 5, 5);
    EXPECT_TRUE(cache.HasModel("a"));
    cache.DisposeUnreferencedModels(now + 6, 5);
    EXPECT_FALSE(cache.HasModel("a"));
}

TEST_F(Proxies, RefuseToFormACircle) {
    auto inner = ProxyModel::Create("Inner");
    auto outer = ProxyModel::Create("Outer", inner);
    // Both calls must fail with one error each: the first names the proxy itself, the second
    // reaches it through `outer`.
    inner->SetReferencedModel(inner);
    inner->SetReferencedModel(outer);
    EXPECT_EQ(inner->ReferencedModel(), nullptr);
    EXPECT_EQ(std::exchange(errors, {}).size(), 2u);
}

}  // namespace
}  // namespace Tallow
