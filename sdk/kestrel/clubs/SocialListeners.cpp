#include "sdk/kestrel/clubs/SocialListeners.h"

#include "sdk/kestrel/clubs/ClubWorld.h"
#include "sdk/kestrel/identity/Personas.h"

namespace Kestrel {

namespace {

uintptr_t lastSocialListener = 0;

template <class Callback>
KestrelNativeSocialListener* AddSocialListener(SocialListeners::Topic topic, Callback callback, void* data) {
    const auto listeners = Use<SocialListeners>();
    listeners->added[++lastSocialListener] = {topic, reinterpret_cast<void (*)()>(callback), data};
    return reinterpret_cast<KestrelNativeSocialListener*>(lastSocialListener);
}

void RemoveSocialListener(KestrelNativeSocialListener* listener) {
    const auto listeners = Use<SocialListeners>();
    if (const auto removed = listeners->added.extract(reinterpret_cast<uintptr_t>(listener)))
        DisposeRemovedListener(removed.mapped().data);
}

}  // namespace

void PostGroupNotification(const Club& club, const std::string& personaId, int32_t type,
                           const std::string& newRole) {
    const bool isMember = std::ranges::count(club.members, PlayerId(), &ClubUser::id) > 0;
    if (!isMember && personaId != PlayerId()) return;
    Later([=, clubId = club.id, clubName = club.name] {
        const std::string name = Personas::NameOf(personaId);
        const NativeGroupNotification notice{personaId.c_str(), name.c_str(),    name.c_str(), clubId.c_str(),
                                             clubName.c_str(),  newRole.c_str(), type};
        Use<SocialListeners>()->ForEach<KestrelGroupNotificationCallback>(
            SocialListeners::Topic::GroupNotices, [&](auto callback, void* data) { callback(notice, data); });
    });
}

#define SOCIAL_LISTENER(Service, Name, Callback, topic)                                             \
    extern "C" KestrelNativeSocialListener* KestrelBridge_##Service##_add##Name(Callback callback,  \
                                                                                void* data) {       \
        return AddSocialListener(SocialListeners::Topic::topic, callback, data);                    \
    }                                                                                               \
    extern "C" void KestrelBridge_##Service##_remove##Name(KestrelNativeSocialListener* listener) { \
        RemoveSocialListener(listener);                                                             \
    }

SOCIAL_LISTENER(GroupNotificationService, GroupNotificationListener, KestrelGroupNotificationCallback,
                GroupNotices)
SOCIAL_LISTENER(GroupNotificationService, GroupDisconnectedListener, KestrelDisconnectedCallback, Unheard)
SOCIAL_LISTENER(FriendsNotificationService, FriendsNotificationListener, KestrelFriendsNotificationCallback,
                Unheard)
SOCIAL_LISTENER(FriendsNotificationService, FriendsDisconnectedListener, KestrelDisconnectedCallback, Unheard)
SOCIAL_LISTENER(MessagingConnectionService, DisconnectedListener, KestrelDisconnectedCallback, ChatLine)
SOCIAL_LISTENER(MessagingService, ChatInvitationReceivedListener, KestrelChatInvitationCallback, Unheard)
SOCIAL_LISTENER(MessagingService, MessageReceivedListener, KestrelMessageCallback, Messages)
SOCIAL_LISTENER(MessagingService, SessionNotificationReceivedListener, KestrelSessionNotificationCallback,
                Unheard)

#undef SOCIAL_LISTENER

}  // namespace Kestrel
