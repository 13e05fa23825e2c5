#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"
#include "client/sdkbridge/social/KestrelBridge_FriendsService.h"
#include "client/sdkbridge/social/KestrelBridge_GroupService.h"
#include "client/sdkbridge/social/KestrelBridge_NotificationServices.h"
#include "engine/platform/GameFolder.h"
#include "sdk/kestrel/ClubControl.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
namespace Service = KestrelBridge_GroupService;
namespace Line = KestrelBridge_MessagingConnectionService;
using Reason = KestrelBridge_MessagingService::DisconnectionReason;

struct Ear final : KestrelBridge_MessagingChannelListener {
    void OnMessageReceived(const ChannelHandle&, const MessageHandle& message) override {
        const auto line = std::dynamic_pointer_cast<KestrelBridge_ChatMessage>(message);
        heard.push_back(line ? line->GetText() : "about " + message->GetAuthorUserId());
    }
    std::vector<std::string> heard;
};

class SocialBridge : public BridgeTest {
  protected:
    SocialBridge() { Restart(); }

    void Restart() {
        Start();
        KestrelSdk::Start({.DeviceUserId = "me", .ContentFolder = Engine::GameFolder::Path()});
    }

    // Returns a callback that adds the error code of its answer to `codes`, or 0 if there is no error.
    auto Note() {
        return [this](const auto&... values) {
            const KestrelErrorHandle& error = std::get<sizeof...(values) - 1>(std::tie(values...));
            codes.push_back(error->IsNull() ? 0 : static_cast<int>(error->GetCode()));
        };
    }

    DetailedGroupHandle Club(const std::string& id) {
        DetailedGroupHandle club;
        Service::FetchGroupById(id, [&](const DetailedGroupHandle& found, auto&) { club = found; });
        Settle();
        return club;
    }

    std::vector<std::string> Search(const KestrelBridge_GroupSearchRequest& request) {
        std::vector<std::string> ids;
        Service::SearchGroup(request, 0, 20,
                             [&](int, int, const std::vector<DetailedGroupHandle>& clubs, auto&) {
                                 for (const auto& club : clubs)
                                     ids.push_back(club->GetGroupId());
                             });
        Settle();
        return ids;
    }

    ChannelHandle EnterChat() {
        ChannelHandle channel;
        Club("club-1")->Join({}, {}, nullptr);
        Line::Connect(nullptr);
        KestrelBridge_MessagingService::FetchChannelList(
            [&](const auto& channels, auto&) { channel = channels.at(0); });
        Settle();
        return channel;
    }

    std::vector<int> codes;
};

TEST_F(SocialBridge, SearchesByNameSizeAndAttributes) {
    EXPECT_THAT(Search({.partialName = "SPROUT"}), ElementsAre("club-1"));
    EXPECT_THAT(Search({.partialName = "дружн"}), ElementsAre("club-5"));
    EXPECT_THAT(Search({.hasMinMemberCount = true, .minMemberCount = 8}), ElementsAre("club-3", "club-6"));
    EXPECT_THAT(Search({.excludeFull = true, .hasMinMemberCount = true, .minMemberCount = 8}),
                ElementsAre("club-6"));

    KestrelBridge_GroupSearchRequest request;
    request.attributeFilters.AddFilter("groupid", "club-2");
    request.attributeFilters.AddFilter("emblemColor", true, 5.5, false, 0);
    EXPECT_FALSE(request.attributeFilters.AddFilter("level", 5, 5));
    EXPECT_FALSE(request.attributeFilters.AddFilter("", 5));
    EXPECT_FALSE(request.SetMemberCount(true, 6, true, 5));
    EXPECT_THAT(request.attributeFilters.QueryParamValues, ElementsAre("groupid=club-2", "emblemColor=5.5:"));
    EXPECT_THAT(Search(request), IsEmpty());
    request.searchCondition = KestrelBridge_GroupSearchRequest::SearchCondition::OR;
    EXPECT_THAT(Search(request), ElementsAre("club-2", "club-6"));
}

TEST_F(SocialBridge, ASearchIgnoresCapitalization) {
    Service::CreateGroup({.name = "Árbol Ñ ЁЖИК Я 🌻"}, nullptr);
    for (const char* typed : {"árbol ñ", "ÁRBOL", "ёжик я", "🌻"})
        EXPECT_THAT(Search({.partialName = typed}), ElementsAre("founded-1")) << typed;
    EXPECT_THAT(Search({.partialName = "ébol"}), IsEmpty());
}

TEST_F(SocialBridge, ANameThatIsNoUtf8IsRepairedOnArrival) {
    KestrelClubs::SetName("7001", "Ann\xFF");
    KestrelBridge_KeystonePersona persona;
    KestrelBridge_KeystoneService::RequestPersonaForPersonaIds(
        {"7001"}, [&](const auto& personas, auto&) { persona = personas.at("7001"); });
    Settle();
    EXPECT_EQ(persona.nickName, "Ann\uFFFD");
    EXPECT_THAT(persona.displayName, testing::StartsWith("Ann\uFFFD"));
}

TEST_F(SocialBridge, AFoundedClubIsKeptAndItsLeaderHasHerRights) {
    GroupHandle club;
    Service::CreateGroup({.name = "Mine",
                          .JoinOptions = {{.canUserRequestMembership = true}},
                          .Attributes = {{"description", "ours"}}},
                         [&](const GroupHandle& founded, auto&) { club = founded; });
    Settle();
    const std::string id = club->GetGroupId();
    Restart();
    const DetailedGroupHandle kept = Club(id);
    EXPECT_EQ(kept->GetRole(), "Leader");
    EXPECT_EQ(kept->GetDetails().Attribute("description"), "ours");
    EXPECT_EQ(kept->GetDetails().roles.at(1).name, "Co-Leader");

    std::vector<std::string> roles;
    auto listener =
        KestrelBridge_GroupNotificationService::AddGroupNotificationListener([&](const auto& notice) {
            if (notice.type == KestrelBridge_GroupNotificationService::NotificationType::MEMBER_ROLE_CHANGED)
                roles.push_back(notice.newRole);
        });
    KestrelClubs::AskToJoin(id, "7041");
    kept->ApproveJoinRequest("7041", Note());
    kept->UpdateUserRole("7041", "Elder", Note());
    kept->UpdateUserRole("7041", "Member", Note());
    kept->UpdateUserRole("7041", "Leader", true, Note());
    kept->RemoveUser("7041", Note());
    Club("club-1")->Join({}, {}, Note());
    kept->Leave(Note());
    kept->FetchMembers(0, 10, Note());
    Settle();
    EXPECT_THAT(codes, ElementsAre(0, 0, 20001, 20001, 0, 20004, 0, 20005));
    EXPECT_THAT(roles, ElementsAre("Elder"));
    KestrelBridge_GroupNotificationService::RemoveGroupNotificationListener(listener);
    EXPECT_EQ(listener.listener, nullptr);
}

TEST_F(SocialBridge, AClosedClubApprovesAfterAWhileAndAFullOneRefuses) {
    std::vector<KestrelBridge_JoinResult> results;
    for (const char* id : {"club-3", "club-2"})
        Club(id)->Join(
            {}, {}, [&](auto&, auto&, KestrelBridge_JoinResult result, auto&) { results.push_back(result); });
    Settle();
    EXPECT_THAT(results,
                ElementsAre(KestrelBridge_JoinResult::ERROR, KestrelBridge_JoinResult::PENDING_APPROVAL));
    clock.Advance(50);
    EXPECT_EQ(Club("club-2")->GetRole(), "");
    clock.Advance(11);
    EXPECT_EQ(Club("club-2")->GetRole(), "Member");
}

TEST_F(SocialBridge, AClockThatIsSetBackDelaysNoApproval) {
    Club("club-2")->Join({}, {}, [](auto&, auto&, KestrelBridge_JoinResult, auto&) {});
    Settle();
    clock.SetDate(Engine::VirtualClock::kDefaultStart - 86'400);
    EXPECT_EQ(Club("club-2")->GetRole(), "");
    clock.Advance(61);
    EXPECT_EQ(Club("club-2")->GetRole(), "Member");
}

TEST_F(SocialBridge, PlayersJoinAFoundedClubOneByOneEvenIfTheClockIsSetBack) {
    GroupHandle club;
    Service::CreateGroup({.name = "Mine"}, [&](const GroupHandle& founded, auto&) { club = founded; });
    Settle();
    clock.SetDate(Engine::VirtualClock::kDefaultStart - 86'400);
    const std::string id = club->GetGroupId();
    for (const int64_t size : {1, 2, 3}) {
        EXPECT_EQ(Club(id)->GetDetails().size, size);
        Restart();
        clock.Advance(91);
    }
}

TEST_F(SocialBridge, PlayersAlsoJoinTheNextClubThatThePlayerFounds) {
    for (const char* name : {"First", "Second"}) {
        GroupHandle club;
        Service::CreateGroup({.name = name}, [&](const GroupHandle& founded, auto&) { club = founded; });
        Settle();
        clock.Advance(361);
        EXPECT_EQ(Club(club->GetGroupId())->GetDetails().size, 5) << name;
        club->Leave(Note());
        Settle();
    }
    EXPECT_THAT(codes, ElementsAre(0, 0));
}

TEST_F(SocialBridge, AMessageArrivesOnceAtTheChannelObjectThatSubscribed) {
    ChannelHandle channel = EnterChat();
    const auto ear = std::make_shared<Ear>();
    channel->Subscribe(Note(), ear);
    channel->SendMessage(std::make_shared<KestrelBridge_ChatMessage>("caf\xE9"), Note());
    Settle();
    KestrelClubs::Kick("club-1", "7007");
    std::vector<std::string> authors;
    channel->FetchMessageHistory(3, [&](auto&, const std::vector<MessageHandle>& messages, auto&) {
        for (const MessageHandle& message : messages)
            authors.push_back(message->GetAuthorUserId());
    });
    Settle();
    EXPECT_THAT(codes, ElementsAre(0, 0));
    EXPECT_THAT(ear->heard,
                ElementsAre("caf\uFFFD", "Hello and welcome! Make yourself at home.", "about 7007"));
    EXPECT_THAT(authors, ElementsAre("7007", "7001", "me"));
    EXPECT_THROW(channel->SendMessage(nullptr, Note()), std::exception);

    channel.reset();
    Settle();
    EXPECT_EQ(KestrelClubs::SubscriptionCount(), 0);
}

TEST_F(SocialBridge, AChangeThatCannotBeSavedIsUndoneAndNotAnnounced) {
    const ChannelHandle channel = EnterChat();
    const auto ear = std::make_shared<Ear>();
    channel->Subscribe(nullptr, ear);
    const DetailedGroupHandle club = Club("club-1");
    {
        const FullDisk disk("clubs");
        channel->SendMessage(std::make_shared<KestrelBridge_ChatMessage>("hello"), Note());
        club->Leave(Note());
        Service::CreateGroup({.name = "Mine"}, Note());
        Settle();
        EXPECT_THAT(codes, ElementsAre(3001, 3001, 20004));
        EXPECT_THAT(ear->heard, IsEmpty());
        EXPECT_EQ(club->GetRole(), "Member");
    }
    Restart();
    EXPECT_EQ(Club("club-1")->GetRole(), "Member");
}

TEST_F(SocialBridge, EveryDisconnectIsReported) {
    std::vector<Reason> reasons;
    auto listener = Line::AddDisconnectedListener([&](Reason reason) { reasons.push_back(reason); });
    Line::Disconnect();
    Line::Disconnect();
    KestrelBridge_MessagingService::FetchChannelList(Note());
    Line::Connect(Note());
    KestrelBridge_MessagingService::FetchChannelList(Note());
    KestrelClubs::DropLine(7);
    Settle();
    EXPECT_THAT(reasons, ElementsAre(Reason::EXPLICIT_DISCONNECT, Reason::EXPLICIT_DISCONNECT, Reason{7}));
    EXPECT_THAT(codes, ElementsAre(104, 0, 0));
    Line::RemoveDisconnectedListener(listener);
}

TEST_F(SocialBridge, AMessageOfUnknownTypeIsSkippedAndTheRestArrives) {
    const ChannelHandle channel = EnterChat();
    static int asked;
    asked = 0;
    const ReplacedEntry types(sdk.MessagingMessage_getType,
                              [](KestrelNativeMessage*) { return 6 - asked++; });
    std::vector<std::string> kinds;
    channel->FetchMessageHistory(7, [&](auto&, const std::vector<MessageHandle>& messages, auto&) {
        for (const MessageHandle& message : messages) {
            const auto& object = *message;
            kinds.push_back(typeid(object).name());
        }
    });
    Settle();
    using testing::HasSubstr;
    EXPECT_THAT(kinds, ElementsAre(HasSubstr("Sticky"), HasSubstr("Unmuted"), HasSubstr("UserMuted"),
                                   HasSubstr("Custom"), HasSubstr("_Notification"), HasSubstr("Chat")));
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Got unknown message type: 6")));
}

TEST_F(SocialBridge, AClosedGroupThrowsBeforeAnythingIsMadeForTheSdk) {
    KestrelBridge_GroupsGroup group(nullptr);
    group.Dispose();
    const auto witness = std::make_shared<int>();
    const auto callback = [witness](const auto&...) {};
    const KestrelBridge_GroupsGroupRole role{.activities = {"chat"}};
    EXPECT_THROW(group.InviteUsers({"7"}, callback), std::logic_error);
    EXPECT_THROW(group.SetAttributes({{"key", "value"}}, callback), std::logic_error);
    EXPECT_THROW(group.AddRole(role, "Member", callback), std::logic_error);
    EXPECT_THROW(group.UpdateRole(role, callback), std::logic_error);
    EXPECT_EQ(witness.use_count(), 2);
}

TEST_F(SocialBridge, ReadsOddLayouts) {
    const ReplacedEntry friends(sdk.FriendsService_fetchConsolidatedFriendList,
                                [](char**, KestrelConsolidatedFriendsCallback callback, void* data) {
                                    callback({2, nullptr}, nullptr, data);
                                });
    const ReplacedEntry friendship(
        sdk.FriendsService_checkFriendship,
        [](const char*, KestrelFlagCallback callback, void* data) { callback(2, nullptr, data); });
    const ReplacedEntry options(sdk.Group_fetchJoinOptions,
                                [](KestrelNativeGroup*, KestrelJoinOptionsCallback callback, void* data) {
                                    callback(nullptr, 0, 2, 0, 1, nullptr, data);
                                });
    const ReplacedEntry details(
        sdk.MessagingChannel_subscribeWithDetails,
        [](KestrelNativeChannel*, KestrelChannelDetailsCallback callback, void* data, BridgeChannelListener) {
            auto* const user = static_cast<MutedUserImpl*>(std::malloc(sizeof(MutedUserImpl)));
            *user = {const_cast<char*>("loud"), static_cast<int32_t*>(std::malloc(4)), 1};
            *user->mutedBy = 1;
            callback({nullptr, user, 1}, nullptr, data);
        });

    int answers = 0;
    KestrelBridge_FriendsService::FetchConsolidatedFriendList({}, [&](const auto& list, auto&) {
        EXPECT_THAT(list.at(1).ToString(), testing::EndsWith("\nplatform: \nshareable: False"));
        ++answers;
    });
    KestrelBridge_FriendsService::CheckFriendship("x", [&](bool isFriend, auto&) { answers += isFriend; });
    Club("club-1")->FetchJoinOptions(
        [&](const GroupHandle& group, KestrelBridge_GroupJoinOptions flags, auto&) {
            EXPECT_TRUE(group->IsInvalid());
            EXPECT_EQ(flags, (KestrelBridge_GroupJoinOptions{false, true, false, true}));
            ++answers;
        });
    EnterChat()->SubscribeWithDetails(
        [&](const auto& channel, auto&) {
            EXPECT_EQ(channel.mutedUsers.at(0).userId, "loud");
            EXPECT_THAT(channel.mutedUsers[0].mutedBy,
                        ElementsAre(KestrelBridge_MessagingChannel::MutedBy::USER_MUTED));
            ++answers;
        },
        {});
    Settle();
    EXPECT_EQ(answers, 4);
}

// The stand-in lacks many operations. This test calls some of them, with different types of arguments and
// answers.
TEST_F(SocialBridge, OperationsThatTheStandInLacksAnswerOnceWithNotImplemented) {
    const ChannelHandle channel = EnterChat();
    const DetailedGroupHandle club = Club("club-1");
    const auto line = std::make_shared<KestrelBridge_CustomMessage>("to", "kind", "payload", "text");
    EXPECT_EQ(line->GetPayload(), "payload");
    club->InviteUsers({"a", "b"}, Note());
    club->AddRole({.name = "Scribe", .activities = {"write"}}, "Elder", Note());
    club->FetchRoles(Note());
    club->GenerateJoinURL(Note());
    Service::ValidateGroupName({"club", "name"}, Note());
    Service::ValidateGroupName({"club", "name"}, nullptr);
    Service::FetchGroupMemberRecommendations({}, Note());
    KestrelBridge_FriendsService::FetchFriendList(0, 5, true, Note());
    KestrelBridge_FriendsNotificationService::Connect(Note());
    channel->FetchMembers({0, 5}, Note());
    channel->FetchMessageHistory({.count = 5}, Note());
    channel->StickMessage(line, 1, Note());
    channel->FetchStickyMessages(Note());
    channel->UnMuteUser("x", Note());
    Settle();
    EXPECT_EQ(codes, std::vector<int>(13, 104));
}

}  // namespace
}  // namespace Tallow
