/*
 * Checks clips, players and animators in a small scene whose receivers write down what they are
 * told. The fixture builds a figure with a head below it, a player and an ear; the tests load
 * clips from JSON, step the time, and compare the head's pose or the collected text. The animator
 * tests instantiate a template of their own instead, and its Heralds report to the same text.
 */
#include "engine/anim/Animator.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"

namespace Engine {
namespace {

// Collects the reports in the order of the calls, so one comparison checks both. It outlives the
// scene's objects, which a test may destroy.
std::string told;

struct ClipEar : Component {
    std::function<void()> then = [] {};

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("Count", &T::Count)("Say", &T::Say);
    }
    void Count(int number) {
        told += std::to_string(number);
        // Comes last, because it may destroy this component.
        then();
    }
    void Say(const std::string& text) { told += text; }
};

struct Herald : StateScriptOf<Herald> {
    std::string name;
    bool hasEnded = false;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("name", &T::name);
    }
    void OnStateEnter(Animator&, const AnimatorStateInfo&) override { told += "+" + name; }
    void OnStateExit(Animator&, const AnimatorStateInfo&) override { told += "-" + name; }
    void OnMachineEnter(Animator&, int32_t) override { told += "(" + name; }
    void OnMachineExit(Animator&, int32_t) override { told += name + ")"; }
    void OnStateUpdate(Animator&, const AnimatorStateInfo& info) override {
        // hasEnded is not set back, so a Herald reports "!" at most once, even if its state is
        // entered again.
        if (info.normalizedTime >= 1 && !std::exchange(hasEnded, true)) told += "!";
    }
};
AUTHORED(Herald, StateScript);

// Adds the asset under a new address, because each address can be added only once in a process.
std::string AddAsset(const std::string& json) {
    static int count = 0;
    std::string address = "cliptest.asset" + std::to_string(++count);
    Assets::AddJson(address, json);
    return address;
}
// The clips are linear so that the tests can work out values on a straight line. `members` must
// not be empty, because the text before it ends in a comma.
std::string AddClipAsset(const std::string& members) {
    return AddAsset(R"({"type": "Clip", "linear": true, )" + members + "}");
}

struct ClipTest : SceneTest {
    SceneObject& figure = SceneObject::Create("figure");
    SceneObject& head = SceneObject::Create("head", &figure);
    ClipPlayer& player = figure.Add<ClipPlayer>();
    ClipEar& ear = figure.Add<ClipEar>();

    ClipTest() {
        told.clear();
        // With a rest position other than 0, a test can tell an added value from one that replaces
        // the position.
        head.SetLocalPosition({10, 0});
    }
    ClipState& Add(const char* name, const std::string& members) {
        return player.AddClip(Assets::Load<Clip>(AddClipAsset(members)), name);
    }
    float X() const { return head.LocalPosition().x; }
};

TEST_F(ClipTest, MovesPartsFromTheirRestPoseAtTheSpeedsOfPlayerAndState) {
    head.SetLocalScale({-2, 2, 1});
    Add("nod", R"("parts": {"head": {"x": [[0, 1], [1, 5]], "scale": [[0, 1], [1, 3]]},
                            "tail": {"x": [[0, 7]]}})")
        .Speed = 2;
    player.Speed = 0.5f;
    player.Play("nod");
    EXPECT_EQ(X(), 11);
    // The speeds 2 and 0.5 multiply to 1, so the clip is at 0.5 s. There x is 3, which gives 10 +
    // 3 = 13, and the scale is 2, which gives -2 * 2 = -4.
    Step(0.5f);
    EXPECT_FLOAT_EQ(X(), 13);
    EXPECT_FLOAT_EQ(head.LocalScale().x, -4);

    // This is not the position that the player wrote, so it becomes the new rest: the last key
    // gives 20 + 5 = 25 and, after the rewind, the first key gives 20 + 1 = 21.
    head.SetLocalPosition({20, 0});
    Step(9);
    EXPECT_FLOAT_EQ(X(), 25);
    EXPECT_FALSE(player.IsPlaying());

    player.StopAll();
    player.Sample();
    EXPECT_FLOAT_EQ(X(), 21);
}

TEST_F(ClipTest, SendsEachEventOnceAndNoEventWithinPlay) {
    Add("loop", R"("loops": true, "length": 1, "events": [{"time": 0.5, "call": "Count", "int": 5}])");
    player.Play("loop");
    // A single step passes the event at 0.5, 1.5 and 2.5.
    Step(2.6f);
    EXPECT_EQ(told, "555");

    Add("once", R"("length": 1, "events": [{"time": 0, "call": "Say", "text": "<"}])")
        .AddEvent({1, "Say", ">"});
    told.clear();
    player.Play("once");
    EXPECT_EQ(told, "");
    for (int frame = 0; frame < 30; ++frame)
        Step(1 / 30.0f);
    EXPECT_EQ(told, "<>");
    // AddEvent must leave the clip itself alone, because other players may share it.
    EXPECT_EQ(player.State("once")->Clip()->events.size(), 1u);
}

TEST_F(ClipTest, AReceiverMayDestroyThePlayer) {
    Add("loop", R"("loops": true, "length": 1, "parts": {"head": {"x": [[0, 1]]}},
                   "events": [{"time": 0.5, "call": "Count", "int": 1}])");
    ear.then = [this] { DestroyNow(figure); };
    player.Play("loop");
    // Three seconds would reach the event three times, so a single "1" shows that nothing is sent
    // after the destruction. The fixture's references to the figure are invalid from here on.
    Step(3);
    EXPECT_EQ(told, "1");
}

TEST_F(ClipTest, FadesFromTheLastPoseAndPutsPartsWithoutATrackBackToRest) {
    Add("fall", R"("parts": {"head": {"x": [[0, 0], [1, 4]], "active": [[0, 1], [0.9, 0]]}})");
    Add("sway", R"("loops": true, "length": 5, "parts": {"head": {"y": [[0, 2]]}})");
    player.Play("fall");
    Step(0.8f);
    // On a straight line, "active" would be down to about 0.11 at 0.8 s and switch the head off.
    // It has to keep the value of its last key until the next one, at 0.9 s.
    EXPECT_TRUE(head.IsActive());
    Step(1);
    EXPECT_FALSE(head.IsActive());
    player.CrossFade("sway", 1);
    Step(0.25f);
    // After a quarter of the fade, "fall" has the weight 0.75 and "sway" 0.25: x is 10 + 4 * 0.75
    // = 13, and y is 2 * 0.25 = 0.5.
    EXPECT_EQ(head.LocalPosition(), Vector3(13, 0.5f));
    Step(1);
    EXPECT_EQ(head.LocalPosition(), Vector3(10, 2));
    EXPECT_TRUE(head.IsActive());
}

TEST_F(ClipTest, StoppingTheClipThatFadesInAlsoStopsTheClipThatFadesOut) {
    Add("idle", R"("loops": true, "length": 1)");
    Add("bite", R"("length": 1)");
    player.Play("idle");
    player.CrossFade("bite", 1);
    Step(0.5f);
    // Halfway through the fade, idle is still playing. It loops, so it would go on for ever if it
    // were not stopped too.
    player.Stop("bite");
    Step(1);
    EXPECT_FALSE(player.IsPlaying());
}

TEST(Clip, SmoothCurvesNeverPassTheirKeys) {
    auto clip = Assets::Load<Clip>(
        AddAsset(R"({"type": "Clip", "parts": {"@": {"x": [[0, 0], [0.1, 0.9], [1, 1], [2, 0]]}}})"));
    for (float time = 0; time < 2; time += 0.02f)
        EXPECT_THAT(clip->tracks[0].At(time), testing::AllOf(testing::Ge(0), testing::Le(1))) << time;
    // A straight line from 1 to 0 would be at 0.9 here; the smooth curve leaves its peak more
    // slowly.
    EXPECT_GT(clip->tracks[0].At(1.1f), 0.95f);
}

TEST(Clip, RefusesMistakesInClipsAndGraphs) {
    // In turn: an unknown channel, a loop without a length, a misspelt member, and an event after
    // the clip's end.
    for (const char* members : {R"("parts": {"a": {"colour": [[0, 1]]}})", R"("loops": true)",
                                R"("lenght": 1)", R"("length": 1, "events": [{"time": 2, "call": "A"}])"})
        EXPECT_THROW(Assets::Load(AddClipAsset(members)), ContentError) << members;
    EXPECT_THROW(Assets::Load(AddAsset(R"({"type": "AnimatorGraph", "transitions": [{"to": "B"}],
                                           "states": [{"name": "A"}]})")),
                 ContentError);
}

TEST_F(ClipTest, AnAnimatorFollowsItsGraph) {
    std::string rise = AddClipAsset(R"("parts": {"@": {"y": [[0, 3], [1, 5]]}})");
    std::string graph =
        AddAsset(R"({"type": "AnimatorGraph", "transitions": [{"to": "Open", "trigger": "show"}],
      "states": [
        {"name": "Shut"},
        {"name": "Open", "scripts": {"Herald": {"name": "open"}},
         "transitions": [{"to": "Shut", "if": [["count", ">", 2], ["tired", true]]}],
         "states": [
           {"name": "Rise", "clip": ")" +
                 rise + R"(", "scripts": {"Herald": {"name": "rise"}},
            "transitions": [{"to": "Stand", "atEnd": true}]},
           {"name": "Stand"} ]} ]})");
    auto door = Assets::Load<Template>(
        AddAsset(R"({"components": [{"type": "Animator", "graph": ")" + graph + "\"}]}"));
    Animator& animator = *Instantiate(door->Root())->Get<Animator>();

    animator.SetTrigger("show");
    EXPECT_EQ(animator.Object().LocalPosition().y, 3);
    Step(1);
    // Open is entered before Rise, the state inside it. Rise still gets an update at its end
    // before it is left for Stand, hence "!" before "-rise".
    EXPECT_EQ(told, "(open+rise!-rise");
    EXPECT_EQ(animator.CurrentState().nameHash, Animator::Hash("Stand"));

    // One of the two conditions is not enough to leave Open.
    animator.SetInteger("count", 3);
    Step(1);
    EXPECT_EQ(animator.CurrentState().nameHash, Animator::Hash("Stand"));
    animator.SetBool("tired", true);
    Step(1);
    EXPECT_EQ(animator.CurrentState().nameHash, Animator::Hash("Shut"));
    EXPECT_EQ(told, "(open+rise!-riseopen)");

    // The count is still 3, so if "tired" stayed true, both conditions for leaving Open would hold
    // again.
    animator.SetBool("tired", false);
    animator.SetTrigger("show");
    animator.StopPlayback();
    EXPECT_EQ(animator.Object().LocalPosition().y, 5);
}

TEST_F(ClipTest, ATriggerActsOnceInAFrame) {
    std::string graph =
        AddAsset(R"({"type": "AnimatorGraph", "transitions": [{"to": "First", "trigger": "restart"}],
      "states": [
        {"name": "First", "transitions": [{"to": "Second", "trigger": "next"}]},
        {"name": "Second", "transitions": [{"to": "Third", "trigger": "next"}]},
        {"name": "Third"} ]})");
    auto dealer = Assets::Load<Template>(
        AddAsset(R"({"components": [{"type": "Animator", "graph": ")" + graph + "\"}]}"));
    Animator& animator = *Instantiate(dealer->Root())->Get<Animator>();
    auto stateAfter = [&](std::initializer_list<const char*> triggers) {
        for (const char* trigger : triggers)
            animator.SetTrigger(trigger);
        Step(0.1f);
        return animator.CurrentState().nameHash;
    };
    // If both triggers acted, the animator would go through Second to Third.
    EXPECT_EQ(stateAfter({"next", "next"}), Animator::Hash("Second"));
    EXPECT_EQ(stateAfter({"next"}), Animator::Hash("Third"));
    // Third has no transitions of its own, but those of the graph itself apply there too. Ending
    // in Second would mean that "next" had acted after the last "restart".
    EXPECT_EQ(stateAfter({"restart", "next", "restart"}), Animator::Hash("First"))
        << "the last trigger counts";
}

}  // namespace
}  // namespace Engine
