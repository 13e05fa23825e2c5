#include "client/meta/social/groups/KestrelSocialWrappers.h"

#include "client/foundation/log/TallowLog.h"
#include "client/sdkbridge/social/KestrelBridge_NotificationServices.h"

namespace Tallow {

KestrelGroupNotificationServiceWrapper::KestrelGroupNotificationServiceWrapper() {
    using namespace KestrelBridge_GroupNotificationService;
    const auto onNotice = [this](const KestrelBridge_GroupNotificationService::GroupNotification& notice) {
        if (notice.type == NotificationType::MEMBER_ROLE_CHANGED) OnRoleChanged();
        if (notice.type == NotificationType::GROUP_JOIN_REQUEST_SENT) OnJoinRequested();
        if (notice.type == NotificationType::GROUP_JOIN_REQUEST_ACCEPTED) OnRequestAccepted();
        if (notice.type == NotificationType::GROUP_JOIN_REQUEST_REJECTED) OnRequestRejected();
    };
    AddGroupNotificationListener({this, onNotice});
}

namespace KestrelFriendsWrapper {

static bool HasSucceeded(const KestrelErrorHandle& error, const char* complaint) {
    if (!error->IsNull()) TallowLog::Error(LogCategory::Social, complaint + error->ToString());
    return error->IsNull();
}

void FetchConsolidatedFriends(const std::vector<std::string>& platforms,
                              Larkhill::Callback<const Friends&> handler, Larkhill::Callback<> onFailed) {
    KestrelBridge_FriendsService::FetchConsolidatedFriendList(
        platforms, [handler = std::move(handler), onFailed = std::move(onFailed)](
                       const Friends& friends, const KestrelErrorHandle& error) mutable {
            if (HasSucceeded(error, "Had an error finding friends: "))
                handler(friends);
            else
                onFailed();
        });
}

void FetchInboundInvitations() {
    KestrelBridge_FriendsService::FetchInboundInvitations(
        0, 0, true, [](int32_t, int32_t, int32_t, const auto&, const KestrelErrorHandle& error) {
            HasSucceeded(error, "Had an error fetching invitations: ");
        });
}

void SendInvite(const std::string& personaId, Larkhill::Callback<bool> onAnswer) {
    KestrelBridge_FriendsService::SendInvitation(
        personaId, [onAnswer = std::move(onAnswer)](const KestrelErrorHandle& error) mutable {
            onAnswer(HasSucceeded(error, "Had an error sending an invitation: "));
        });
}

}  // namespace KestrelFriendsWrapper

void KestrelGroupsUserWrapper::SetPersona(std::shared_ptr<const PersonaInfo> persona) {
    if (std::exchange(_persona, persona) != persona) PersonaChanged();
}

}  // namespace Tallow
