#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"
#include "client/meta/tutorial/Tutorial_testing.h"
#include "engine/audio/Recording_testing.h"
#include "engine/platform/Screen.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

struct TalkingHeads : TutorialTest {
    ~TalkingHeads() override { Stop(); }  // before `device` is destroyed

    static size_t HeadsShown() { return Engine::Hand::FindAll("entrance/figure").size(); }
    static bool Shows(const std::string& mood) {
        return Engine::Hand::Find("portrait").Get<Engine::UIImage>()->Sprite() ==
               Engine::Assets::Load<Engine::Sprite>("atlas.ui_tutorialtalkingheads_mabel.talkinghead_mabel_" +
                                                    mood);
    }
    static bool IsKept(const char* alias) {
        return Services().Heads->TryGetTalkingHeadByAlias(alias) != nullptr;
    }

    const std::string conversation =
        R"({ShowTalkingHead: {Message: 'Hello', Speaker: {Alias: 'mabel'}, HasListener: true,
                                                           Listener: {Alias: 'wick', VisualType: 1}}})";
    Engine::Audio::RecordingDevice device;
};

TEST_F(TalkingHeads, AHeadThatStaysSpeaksAgainAtOnceAndLeavesWhenItIsHidden) {
    Run(R"({ShowTalkingHead: {Message: 'HOME_PLAY', Speaker: {Alias: 'mabel', Mood: 1}, LeaveOnScreen: true}},
           {ShowTalkingHead: {Speaker: {Alias: 'mabel', Mood: 5, VisualType: 1}, SpeakerPosition: 1, LeaveOnScreen: true}},
           {HideTalkingHead: {Alias: 'nobody'}}, {HideTalkingHead: {Alias: 'mabel'}},)" +
        Mark("gone"));
    EXPECT_TRUE(IsInputBlocked());
    Settle(4);
    EXPECT_EQ(HeadsShown(), 1u);
    EXPECT_FALSE(Sees("tapToContinue"));  // the head is still appearing
    hand.Wait(0.5f);
    EXPECT_EQ(hand.Read("speech"), "HOME_PLAY");
    EXPECT_TRUE(Shows("Happy"));

    hand.Tap("tapToContinue");
    Settle(1);
    EXPECT_TRUE(Shows("Tired"));
    EXPECT_FALSE(Sees("bubble"));
    hand.Tap("tapToContinue");  // too early: the next message has only just appeared
    EXPECT_TRUE(Sees("tapToContinue"));
    hand.Wait(0.5f);
    hand.Tap("tapToContinue");
    Settle(2);
    EXPECT_TRUE(HeadsShown() == 1 && !HasMark("gone"));
    hand.Wait(0.5f);
    EXPECT_TRUE(HeadsShown() == 0 && HasMark("gone") && !IsKept("mabel"));
}

TEST_F(TalkingHeads, AListenerStandsOppositeInSilenceAndLeavesWithTheSpeaker) {
    Run(conversation + "," + conversation + "," + Mark("over"));
    for (int speech = 0; speech < 2; ++speech) {  // the second time the heads come from the cache
        hand.Wait(1);
        EXPECT_EQ(Engine::Hand::FindAll("bubble").size(), 1u);
        EXPECT_EQ(Engine::Hand::FindAll("tapToContinue").size(), 1u);
        EXPECT_LT(hand.Find("portrait").Position().XY().x, 300);
        EXPECT_GT(hand.Find("picture").Position().XY().x, 980);
        EXPECT_EQ(std::ranges::count(std::exchange(device.events, {}), "talking_head_voice"), 2);
        hand.Tap("tapToContinue");
    }
    hand.Wait(0.5f);
    EXPECT_TRUE(HeadsShown() == 0 && HasMark("over") && !IsKept("wick"));
}

TEST_F(TalkingHeads, InANarrowWindowTheBubbleOfASingleHeadExtendsToTheOtherEdge) {
    const auto bubble = [this] {
        hand.Wait(0.5f);
        Engine::Screen::Resize(1024, 768);
        hand.Wait(0.5f);
        const Engine::SceneObject& object = hand.Find("bubble");
        const Engine::Rect rect = object.LocalRect();
        const float left = object.ToWorld({rect.Min(), 0}).x, right = object.ToWorld({rect.Max(), 0}).x;
        return std::pair{std::lround(left), std::lround(right)};
    };
    using Edges = std::pair<long, long>;
    for (const auto& [side, edges] : {std::pair{0, Edges{284, 996}}, {1, Edges{28, 740}}}) {
        Run("{ShowTalkingHead: {Message: 'Hello', Speaker: {Alias: 'mabel', VisualType: 1}, "
            "SpeakerPosition: " +
            std::to_string(side) + "}}");
        EXPECT_EQ(bubble(), edges);
        hand.Tap("tapToContinue");
        hand.Wait(1);
    }
    Run(conversation);
    EXPECT_EQ(bubble(), (Edges{284, 740}));
}

TEST_F(TalkingHeads, ASpeechThatIsAbortedAtAnyMomentLeavesNoHeadAndBlocksNoInput) {
    const std::string hide =
        ", AbortActions: [{HideTalkingHead: {Alias: 'mabel'}}, {HideTalkingHead: {Alias: 'wick'}}]";
    for (const bool isKilled : {false, true}) {
        // Stop the conversation after each of these numbers of frames: while the heads are loading,
        // appearing, waiting for the tap, or leaving after it.
        for (const int frames : {0, 1, 2, 3, 4, 8, 30, 31}) {
            // The script has to hide only heads that stand on the screen.
            const bool areShown = frames > 0 && frames < 31;
            Run(conversation + "," + Mark("over"), "AbortEvents: ['stop']" + (areShown ? hide : ""));
            Settle(frames);
            if (frames == 31) hand.Tap("tapToContinue");
            isKilled ? Scripts().KillActiveTutorial() : Scripts().HandleTutorialEvent("stop");
            hand.Wait(1);
            EXPECT_FALSE(HasMark("over") || Scripts().IsActive() || IsInputBlocked()) << frames;
            EXPECT_FALSE(HeadsShown() > 0 || Sees("tapToContinue") || IsKept("mabel") || IsKept("wick"))
                << frames;
        }
    }
}

TEST_F(TalkingHeads, AHeadThatCannotBeShownIsForgottenAndTheScriptGoesOn) {
    for (const std::string speaker : {"{}", "{Alias: 'nobody'}", "{Alias: 'nobody', VisualType: 1}"}) {
        Run("{ShowTalkingHead: {Message: 'Hello', HasListener: true, Listener: {Alias: 'mabel'}, Speaker: " +
            speaker + "}}");
        hand.Wait(1);
        EXPECT_EQ(TakeStory(), "-A end status") << speaker;
        EXPECT_FALSE(IsInputBlocked() || HeadsShown() > 0 || IsKept("nobody") || IsKept("") ||
                     IsKept("mabel"))
            << speaker;
        EXPECT_EQ(TakeErrors().empty(), speaker == "{}");
    }
}

TEST_F(TalkingHeads, CanBeUsedByCutScenes) {
    Teach("");
    auto& heads = Get<ICutSceneTalkingHeads>();
    const CutSceneTalkingHead speech{
        .Alias = "mabel", .Message = "Hello", .VisualType = TalkingHeadVisualType::Puppet};
    heads.ShowMessage(speech, [&] {
        Tell("tapped");
        heads.ShowMessage(speech, [this] { Tell("again"); });
    });
    hand.Wait(1);
    hand.Tap("tapToContinue");
    hand.Wait(1);
    EXPECT_EQ(HeadsShown(), 1u);
    heads.ClearViews();
    hand.Wait(1);
    EXPECT_EQ(HeadsShown(), 0u);
    EXPECT_EQ(TakeStory(), "tapped");
}

}  // namespace
}  // namespace Tallow
