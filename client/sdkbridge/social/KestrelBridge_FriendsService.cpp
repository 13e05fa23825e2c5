/*
 * Sends the player's friend requests to the SDK and turns the answers into the game's types. Each
 * service function passes its arguments on unchecked, followed by a Receive function and the
 * pointer from Keep, and the answer arrives through the callback. The type given to Receive has to
 * be that of the kept callback. Consolidated friends are copied into plain structs, whereas a
 * KestrelBridge_FriendsUser keeps a native object and asks the SDK whenever a getter is called. On
 * both paths, display names and nicknames pass through PlayersText.
 */
#include "client/sdkbridge/social/KestrelBridge_FriendsService.h"

#include "client/sdkbridge/social/SocialMarshal.h"

namespace Tallow {

// The tag parameter selects this overload by the wanted result, the list that a
// ConsolidatedFriendsListCallback takes. The array brings its own length in `Size`, next to the
// pointer to its elements.
static auto FromNative(As<std::vector<KestrelBridge_KestrelConsolidatedFriend>>,
                       KestrelBridge_KestrelConsolidatedFriendArray array) {
    // The marshal type is left unnamed because each text is copied explicitly, so the reader does
    // not depend on it.
    const auto read = [](const NativeConsolidatedFriend& native, MarshalUtility::MarshalType) {
        // These values are matched to the struct's members by position. Six of the members are
        // strings declared in a row, so reordering them there without changing this list would
        // still compile and put texts into the wrong fields.
        return KestrelBridge_KestrelConsolidatedFriend{
            PlayersText::DisplayName(CopyPlayersText(native.displayName)),
            PlayersText::Name(CopyPlayersText(native.nickName)),
            CopyPlayersText(native.personaId),
            CopyPlayersText(native.userId),
            CopyPlayersText(native.extRef),
            CopyPlayersText(native.avatarURL),
            native.shareable != 0,
            CopyPlayersText(native.platform)};
    };
    return MarshalUtility::ConvertPtrToArray(array.Size, array.Friends,
                                             MarshalUtility::MarshalType::CallbackParam, read);
}

std::string KestrelBridge_KestrelConsolidatedFriend::ToString() const {
    // The parentheses around the conditional are needed because + binds more tightly than ?:. The
    // text ends without a line break, for example with "platform: abc" and then "shareable: True"
    // on the last line. Line breaks inside a name are not escaped.
    return "displayName: " + displayName + "\nnickName: " + nickName + "\npersonaId: " + personaId +
           "\nuserId: " + userId + "\nextRef: " + extRef + "\navatarURL: " + avatarURL +
           "\nplatform: " + platform + "\nshareable: " + (shareable ? "True" : "False");
}

// Gives the base class the pointer together with the SDK's dispose function for this kind of
// object, so the getters below need no cleanup of their own.
KestrelBridge_FriendsUser::KestrelBridge_FriendsUser(KestrelNativeFriend* pointer)
    : NativeHandle(pointer, sdk.FriendsUser_dispose) {}

// Returns the id as the SDK gives it, without the PlayersText step that the two names go through.
// Nothing is cached, so code that needs the id repeatedly should store it.
std::string KestrelBridge_FriendsUser::UserId() const {
    return ReadPlayersText(sdk.FriendsUser_getUserId(Hold(*this)));
}

// Uses the same PlayersText function as the display name of a consolidated friend. Change both
// together, or the same player could appear under different names in the two lists.
std::string KestrelBridge_FriendsUser::DisplayName() const {
    return PlayersText::DisplayName(ReadPlayersText(sdk.FriendsUser_getDisplayName(Hold(*this))));
}

std::string KestrelBridge_FriendsUser::NickName() const {
    return PlayersText::Name(ReadPlayersText(sdk.FriendsUser_getNickName(Hold(*this))));
}

// Takes no start index or count, unlike the user lists below. No length is passed beside the
// converted platforms either, so the result of ConvertArrayToPtr has to convey it.
void KestrelBridge_FriendsService::FetchConsolidatedFriendList(const std::vector<std::string>& platforms,
                                                               ConsolidatedFriendsListCallback callback) {
    sdk.FriendsService_fetchConsolidatedFriendList(MarshalUtility::ConvertArrayToPtr(platforms),
                                                   Receive<ConsolidatedFriendsListCallback>, Keep(callback));
}

// The index, the count and the flag reach the SDK unchanged, so limits on them have to be kept by
// the caller or the SDK. The other four user lists work in the same way and differ only in the SDK
// function.
void KestrelBridge_FriendsService::FetchFriendList(int32_t startIndex, int32_t count, bool withDisplayNames,
                                                   UserListCallback callback) {
    sdk.FriendsService_fetchFriendList(startIndex, count, withDisplayNames, Receive<UserListCallback>,
                                       Keep(callback));
}

void KestrelBridge_FriendsService::FetchInboundInvitations(int32_t startIndex, int32_t count,
                                                           bool withDisplayNames, UserListCallback callback) {
    sdk.FriendsService_fetchInboundInvitations(startIndex, count, withDisplayNames, Receive<UserListCallback>,
                                               Keep(callback));
}

void KestrelBridge_FriendsService::FetchOutboundInvitations(int32_t startIndex, int32_t count,
                                                            bool withDisplayNames,
                                                            UserListCallback callback) {
    sdk.FriendsService_fetchOutboundInvitations(startIndex, count, withDisplayNames,
                                                Receive<UserListCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::FetchBlockedUserList(int32_t startIndex, int32_t count,
                                                        bool withDisplayNames, UserListCallback callback) {
    sdk.FriendsService_fetchBlockedUserList(startIndex, count, withDisplayNames, Receive<UserListCallback>,
                                            Keep(callback));
}

void KestrelBridge_FriendsService::FetchMutedUserList(int32_t startIndex, int32_t count,
                                                      bool withDisplayNames, UserListCallback callback) {
    sdk.FriendsService_fetchMutedUserList(startIndex, count, withDisplayNames, Receive<UserListCallback>,
                                          Keep(callback));
}

void KestrelBridge_FriendsService::CheckFriendship(const std::string& userId,
                                                   CheckFriendshipCallback callback) {
    sdk.FriendsService_checkFriendship(userId.c_str(), Receive<CheckFriendshipCallback>, Keep(callback));
}

// The callback gets an error handle but not the user's id. A caller that has several requests open
// must capture the id in its callback to tell the answers apart. This applies to every function
// here with a GenericCallback.
void KestrelBridge_FriendsService::SendInvitation(const std::string& userId, GenericCallback callback) {
    sdk.FriendsService_sendInvitation(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::CancelOutboundInvitation(const std::string& userId,
                                                            GenericCallback callback) {
    sdk.FriendsService_cancelOutboundInvitation(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::DeleteFriend(const std::string& userId, GenericCallback callback) {
    sdk.FriendsService_deleteFriend(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::AcceptInvitation(const std::string& userId, GenericCallback callback) {
    sdk.FriendsService_acceptInvitation(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::DeclineInvitation(const std::string& userId, GenericCallback callback) {
    sdk.FriendsService_declineInvitation(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

// Blocking and muting are separate requests to the SDK. Neither function calls the other, and each
// has its own counterpart that undoes it.
void KestrelBridge_FriendsService::BlockUser(const std::string& userId, GenericCallback callback) {
    sdk.FriendsService_blockUser(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::UnblockUser(const std::string& userId, GenericCallback callback) {
    sdk.FriendsService_unblockUser(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::MuteUser(const std::string& userId, GenericCallback callback) {
    sdk.FriendsService_muteUser(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::UnmuteUser(const std::string& userId, GenericCallback callback) {
    sdk.FriendsService_unmuteUser(userId.c_str(), Receive<GenericCallback>, Keep(callback));
}

void KestrelBridge_FriendsService::FetchFriendRecommendations(int32_t pageSize,
                                                              const std::string& recommendationModel,
                                                              FriendRecommendationsCallback callback) {
    sdk.FriendsService_fetchFriendRecommendations(pageSize, recommendationModel.c_str(),
                                                  Receive<FriendRecommendationsCallback>, Keep(callback));
}

// Answers with JSON like FetchFriendRecommendations, and not just with an error like the other
// functions that act on a single user id to change something.
void KestrelBridge_FriendsService::HideFriendRecommendation(const std::string& userId,
                                                            FriendRecommendationsCallback callback) {
    sdk.FriendsService_hideFriendRecommendation(userId.c_str(), Receive<FriendRecommendationsCallback>,
                                                Keep(callback));
}

}  // namespace Tallow
