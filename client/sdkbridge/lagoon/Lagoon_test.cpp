#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonService.h"
#include "sdk/kestrel/LagoonControl.h"

namespace Tallow {
namespace {

// Keeps the callbacks that the SDK passes to it, so that a test can answer later.
struct WaitingProvider final : KestrelBridge_LagoonOneClickActionProvider {
    void Load(const LagoonActionHandle&, LoadCallback callback) override { onLoad = callback; }
    void Run(const LagoonActionHandle&, RunCallback callback) override { onRun = callback; }

    LoadCallback onLoad;
    RunCallback onRun;
};

class LiveOpsMessages : public BridgeTest {
  protected:
    using Event = KestrelBridge_LagoonAction::Event;

    LiveOpsMessages() {
        Start();
        KestrelBridge_LagoonService::RegisterProvider("message", {}, provider);
        KestrelBridge_LagoonService::SetGovernanceId("gov");
        Kestrel::Control::SetLagoonActions(
            "filled",
            R"([{"id": "a", "subType": "s", "data": {"name": "N"}}, {"id": "b", "type": "other"}])");
    }

    std::vector<LagoonActionHandle> Request(const std::vector<std::string>& ids) {
        std::vector<LagoonActionHandle> actions;
        KestrelTextMap variables;
        variables["Level"] = "3";
        KestrelBridge_LagoonService::RequestTriggers(
            ids, variables, {}, [&](const LagoonTriggerHandle& trigger, const KestrelErrorHandle& error) {
                story += trigger->getTriggerId() + (error->IsNull() ? " " : "! ");
                std::ranges::copy(trigger->getActions(), std::back_inserter(actions));
            });
        Settle();
        return actions;
    }
    void Load(const LagoonActionHandle& action) {
        story.clear();
        action->Load([this](const auto&, const LagoonErrorOrNone& error) {
            story += error ? error->GetReason() : "loaded";
        });
        Settle();
    }
    void Run(const LagoonActionHandle& action) {
        story.clear();
        action->Run([this](const auto&, Event event, const LagoonErrorOrNone& error) {
            story += std::to_string(int(event)) + (error ? "!" : "");
        });
        Settle();
    }
    static KestrelErrorHandle Error(KestrelErrorCode code) {
        return std::make_shared<KestrelBridge_Error>(code, "why");
    }

    WaitingProvider provider;
    std::string story;
};

TEST_F(LiveOpsMessages, EveryTriggerIsAnsweredAlsoWhenTheRequestFails) {
    const auto actions = Request({"empty", "filled", "unknown"});
    EXPECT_EQ(story, "empty filled unknown ");
    EXPECT_EQ(Kestrel::Control::LagoonGameVariables().at("Level"), "3");
    ASSERT_EQ(actions.size(), 2u);
    const KestrelBridge_LagoonAction& a = *actions[0];
    EXPECT_THAT((std::vector{a.GetGovId(), a.GetTriggerId(), a.GetActionId(), a.GetType(), a.GetSubType(),
                             a.GetJson()["name"].Value()}),
                testing::ElementsAre("gov", "filled", "a", "message", "s", "N"));
    EXPECT_TRUE(actions[1]->GetJson().IsNull());
    Load(actions[1]);
    EXPECT_EQ(story, "No provider for the type other");

    story.clear();
    Kestrel::Control::FailNext("LagoonService_RequestTriggers", 1002);
    EXPECT_TRUE(Request({"filled", "empty"}).empty());
    EXPECT_EQ(story, "filled! empty! ");
}

TEST_F(LiveOpsMessages, AProviderAnswersALoadOnceAndARunUntilItIsFinished) {
    const LagoonActionHandle action = Request({"filled"}).at(0);
    Load(action);
    provider.onLoad(nullptr);
    provider.onLoad(Error(KestrelErrorCode::NOT_AVAILABLE));
    Settle();
    EXPECT_EQ(story, "loaded");

    Run(action);
    provider.trackRun(action);
    provider.trackInteraction(action);
    provider.trackInteraction(action, "gems", 4.99f);
    provider.trackConversion(action, "gems", 4.99f);
    provider.onRun(Event::FINISHED, Error(KestrelErrorCode::NOT_AVAILABLE));
    provider.onRun(Event::RUNNING, nullptr);
    Settle();
    EXPECT_EQ(story, "012!");
    EXPECT_THAT(Kestrel::Control::LagoonReports(),
                testing::ElementsAre("run a", "interaction a gems", "conversion a gems"));
    EXPECT_THAT(Kestrel::Control::LogLines(), testing::Contains(testing::HasSubstr("Use trackInteraction(")));
    EXPECT_EQ(provider.buildJson("gems", 4.99f).ToString(), R"({"sku":"gems","price":"4.99"})");
}

TEST_F(LiveOpsMessages, AnActionThatThePlayerCancelledWhileItLoadedIsNotRun) {
    const LagoonActionHandle action = Request({"filled"}).at(0);
    Load(action);
    provider.onLoad(Error(KestrelErrorCode::NOT_A_ERROR));
    Settle();
    EXPECT_EQ(story, "loaded");
    Run(action);
    EXPECT_EQ(story, "2");
    EXPECT_FALSE(provider.onRun);
}

}  // namespace
}  // namespace Tallow
