#include "client/combat/presentation/cutscenes/CutSceneService.h"
#include "client/combat/presentation/PresentationModule.h"
#include "client/ui/root/UI_testing.h"

namespace Tallow {
namespace {

struct RecordingTalkingHeads final : Larkhill::Object, ICutSceneTalkingHeads {
    std::vector<std::string> Said;
    Larkhill::Callback<> Tap;

    void ShowMessage(const CutSceneTalkingHead& speech, Larkhill::Callback<> onTapped) override {
        Said.push_back(speech.Alias);
        Tap = std::move(onTapped);
    }
    void ClearViews() override { Tap = nullptr; }
};

struct CutScenes : UITest {
    static constexpr const char* kScene = "prefab.cutscene.Dusk";

    static void SetUpTestSuite() {
        Engine::Assets::AddJson("test.wipe", R"({"name": "wipe", "children": [{"id": "wiper"}]})");
        Engine::Assets::AddJson(
            "test.twice",
            R"({"type": "CutSceneSequenceConfig", "OptionalTransition": "test.wipe", "TransitionLength": 1,
            "CutsceneSequenceInOrder": ["prefab.cutscene.Dusk", "prefab.cutscene.Dusk"]})");
    }

    CutScenes() {
        Start([this](Larkhill::TestModule& module) {
            module.Install<PresentationModule>();
            module.BindInterfaceToInstance<ICutSceneTalkingHeads>(heads);
        });
        Initialize<CutSceneService>();
    }
    ~CutScenes() override { Stop(); }

    static CutSceneService& Service() { return Get<CutSceneService>(); }
    Larkhill::Callback<> Count() {
        return [this] { ++finishes; };
    }
    static bool IsShown(std::string_view name) { return Engine::Scene::Find(name); }
    void TapThroughTalk() {
        Settle(300);
        EXPECT_FALSE(IsInputBlocked());
        while (heads.Tap)
            heads.Tap();
        Settle(1);
    }

    RecordingTalkingHeads heads;
    int finishes = 0;
};

TEST_F(CutScenes, ASingleSceneWaitsForItsSpeechesAndLeavesTheInputFree) {
    Service().PlayCutScene(kScene, Count());
    Service().PlayCutScene(kScene, Count());
    EXPECT_EQ(finishes, 1);
    TapThroughTalk();
    if (const char* folder = std::getenv("PICTURES"))
        Engine::Hand::TakePicture().SavePng(std::string(folder) + "/cutscene.png");
    EXPECT_THAT(heads.Said, testing::ElementsAre("wick", "mabel"));
    EXPECT_EQ(finishes, 1);

    Settle(90);
    EXPECT_EQ(finishes, 2);
    EXPECT_FALSE(IsShown("procession"));
    EXPECT_FALSE(IsInputBlocked());
}

TEST_F(CutScenes, AClipThatKeepsPlayingDuringASpeechStillStartsTheNextSpeech) {
    Engine::Assets::AddJson("test.talksClip", R"({"type": "Clip", "length": 2, "events": [
        {"time": 0.5, "call": "Cue", "text": "ShowTalkingHead"},
        {"time": 1.5, "call": "Cue", "text": "ShowTalkingHead"}]})");
    Engine::Assets::AddJson("test.talks", R"({"components": [{"type": "ClipPlayer", "clip": "test.talksClip"},
        {"type": "CutSceneController", "_talkingHeadSequences": [
            {"TalkingHeads": [{"Alias": "wick"}]}, {"TalkingHeads": [{"Alias": "mabel"}]}]}]})");
    Service().PlayCutScene("test.talks", Count());
    TapThroughTalk();
    TapThroughTalk();
    EXPECT_THAT(heads.Said, testing::ElementsAre("wick", "mabel"));
    EXPECT_EQ(finishes, 1);
}

TEST_F(CutScenes, ASequenceEndsWithItsTransition) {
    Service().PlayCutSceneSequence("test.twice", Count());
    TapThroughTalk();
    EXPECT_TRUE(IsInputBlocked());
    TapThroughTalk();
    for (int frames = 0; IsShown("procession") && frames < 100; ++frames)
        Settle(1);
    EXPECT_TRUE(IsShown("wiper"));
    EXPECT_EQ(finishes, 0);

    Settle(35);
    EXPECT_EQ(finishes, 1);
    EXPECT_EQ(heads.Said.size(), 4u);
    EXPECT_FALSE(IsShown("wiper") || IsShown("cutToBlack") || IsInputBlocked());
}

TEST_F(CutScenes, EveryWayOutOfASequenceCallsBackOnceAndFreesTheInput) {
    Service().PlayCutSceneSequence("test.missing", Count());
    EXPECT_THAT(std::exchange(errors, {}),
                testing::ElementsAre("Tried to load 'test.missing', but it does not exist"));
    for (int frames : {0, 20, 200}) {
        Service().PlayCutSceneSequence("test.twice", Count());
        Settle(frames);
        Service().KillCurrentCutScene();
        Settle();
        EXPECT_FALSE(heads.Tap || IsShown("procession") || IsShown("cutToBlack") || IsInputBlocked())
            << frames;
    }
    EXPECT_EQ(finishes, 4);
}

TEST_F(CutScenes, ASequenceThatIsLoadingAtAResetNeverStarts) {
    for (int frames : {0, 1, 2}) {
        Service().PlayCutSceneSequence("test.twice", Count());
        Settle(frames);
        Service().OnAppReset();
        Settle(20);
        EXPECT_FALSE(IsShown("procession") || IsInputBlocked()) << frames;
    }
    EXPECT_EQ(finishes, 0);
}

}  // namespace
}  // namespace Tallow
