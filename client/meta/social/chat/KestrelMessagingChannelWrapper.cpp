#include "client/meta/social/chat/KestrelMessagingChannelWrapper.h"

#include "client/foundation/injection/New.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/social/chat/KestrelMessagingApi.h"
#include "client/meta/social/chat/MessagingController.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/records/TallowPlayerInfo.h"

namespace Tallow {

using ClubChannel = KestrelMessagingChannelWrapper;

INJECT_FIELDS(KestrelMessagingChannelWrapper, Larkhill::Object, _identity, _currentGroupsSource,
              _currentGroups, _members, _seedRequests, _groupsController, _playerInfos, _messagingController,
              _channels)
INJECT_FIELDS(MessagingChannelDataManager, DataPropagator, _source, _identity)

MessagingChannelPtr ClubChannel::Open(ChannelHandle channel) {
    const auto opened = std::make_shared<ClubChannel>(std::move(channel));
    Larkhill::Inject(*opened);
    Larkhill::Inject(opened->_messages);
    Larkhill::Subscribe<&ClubChannel::OnPlayerJoined>(opened->_messages.PlayerJoined, opened.get());
    Larkhill::Subscribe<&ClubChannel::OnPlayerLeft>(opened->_messages.PlayerLeft, opened.get());
    Larkhill::Subscribe<&ClubChannel::OnPlayerKicked>(opened->_messages.PlayerKicked, opened.get());
    Larkhill::Subscribe<&ClubChannel::NameNewcomers>(opened->_playerInfos->DataUpdated(), opened.get());
    opened->Subscribe();
    return opened;
}

void ClubChannel::Subscribe() {
    if (std::exchange(_isWanted, true)) return;
    SetState(MessagingChannelState::Subscribing);
    _messages.Initialize(nullptr);
    const auto onAnswer = [weak = weak_from_this(), channel = _channel](const KestrelErrorHandle& error) {
        if (const auto self = weak.lock(); self && self->_isWanted)
            self->OnSubscribed(error);
        else if (error->IsNull())  // this object was unsubscribed or destroyed meanwhile
            channel->Unsubscribe(nullptr);
    };
    _channel->Subscribe(onAnswer, weak_from_this());
}

void ClubChannel::OnSubscribed(const KestrelErrorHandle& error) {
    constexpr int32_t kMessagesToLoad = 100;
    if (!error->IsNull()) return Fail(error);
    _isSubscribed = true;
    SetState(MessagingChannelState::FetchingMessageHistory);
    _channel->FetchMessageHistory(kMessagesToLoad, {this, &ClubChannel::OnHistory});
}

void ClubChannel::OnHistory(const ChannelHandle& channel, std::vector<MessageHandle> newestFirst,
                            const KestrelErrorHandle& error) {
    if (!_isWanted || channel->ChannelId() != _channelId) return;
    if (!error->IsNull()) return Fail(error);
    std::ranges::reverse(newestFirst);
    _messages.Override(newestFirst);
    SetState(MessagingChannelState::Ready);
}

void ClubChannel::Unsubscribe() {
    _isWanted = false;
    _messages.Uninitialize();
    if (!std::exchange(_isSubscribed, false) || !_messagingController->IsConnected()) return;
    const auto onAnswer = [this](const KestrelErrorHandle& error) {
        if (!error->IsNull()) Fail(error);
    };
    _channel->Unsubscribe({this, onAnswer});
}

void ClubChannel::SendMessage(const std::string& text) {
    const auto message = std::make_shared<KestrelBridge_ChatMessage>(text);
    const std::vector<MessagePtr>& earlier = _messages.Messages();
    const KeptChatLine line{_channelId, message->GetText(), earlier.empty() ? "" : earlier.back()->MessageId};
    // Bind the callback to _channels, because a reconnect may destroy this object before the response.
    const auto onAnswer = [line, channels = _channels, weak = weak_from_this()](
                              const ChannelHandle& channel, const MessageHandle&,
                              const KestrelErrorHandle& error) {
        if (error->IsNull() || channel->ChannelId() != line.ChannelId) return;
        channels->KeepLine(line);
        if (const auto self = weak.lock()) self->Fail(error);
    };
    _channel->SendMessage(message, {_channels, onAnswer});
}

void ClubChannel::OnMessageReceived(const ChannelHandle&, const MessageHandle& message) {
    if (_isWanted) _messages.ApplyDelta(message);
}

void ClubChannel::Fail(const KestrelErrorHandle& error) {
    _lastError = error;
    TallowLog::Error(LogCategory::Social, std::to_string(static_cast<int32_t>(error->GetCode())) + ": " +
                                              error->GetDomain() + " " + error->GetReason());
    Unsubscribe();
    SetState(MessagingChannelState::Error);
    // The player may have been removed from the club. Fetch the clubs, as this channel no longer reports it.
    _groupsController->FetchCurrentGroups();
}

void ClubChannel::SetState(MessagingChannelState state) {
    if (std::exchange(_state, state) != state) StateChanged();
}

void ClubChannel::OnPlayerJoined(const std::string& personaId, const std::string& displayName) {
    const KestrelBridge_GroupsGroupUser newcomer{.userId = personaId,
                                                 .role = ClubRoles::DefaultClubRoleDefinition.GroupsRole};
    _members->Add(personaId, std::make_shared<TallowGroupUserInfo>(newcomer, _currentGroups->CurrentClub()));
    // Shows no errors, because the player has not asked for this.
    _groupsController->FetchGroupMembersWithDetails(_currentGroups->CurrentClub(), false);
    _unnamedNewcomers[personaId] = displayName;
    NameNewcomers();
}

void ClubChannel::NameNewcomers(const std::vector<std::string>&) {
    std::erase_if(_unnamedNewcomers, [this](const auto& newcomer) {
        const PlayerInfoPtr player = _playerInfos->Find(newcomer.first);
        if (player) player->OverrideGameName(newcomer.second);
        return player != nullptr;
    });
}

void ClubChannel::OnPlayerLeft(const std::string& personaId) {
    if (personaId != _identity->CurrentPersonaId()) ForgetMember(personaId);
}

void ClubChannel::OnPlayerKicked(const std::string& personaId) {
    ForgetMember(personaId);
    const std::vector<DetailedGroupHandle>& clubs = _currentGroupsSource->DataList();
    if (personaId == _identity->CurrentPersonaId() && !clubs.empty())
        _currentGroupsSource->Remove(clubs.front()->GetGroupId());
}

void ClubChannel::ForgetMember(const std::string& personaId) {
    if (const GroupInfoPtr club = _currentGroups->CurrentGroupInfo()) club->RemoveMemberId(personaId);
    _members->Remove(personaId);
    _seedRequests->Remove(personaId);
}

void MessagingChannelDataManager::OnInitialize() {
    Larkhill::Subscribe<&MessagingChannelDataManager::UpdateChannels>(_source->DataUpdated(), this);
    UpdateChannels(_source->DataList());
}

void MessagingChannelDataManager::UpdateChannels(const std::vector<ChannelHandle>& reported) {
    for (const ChannelHandle& native : reported) {
        const std::string channelId = native->ChannelId();
        const auto known = std::ranges::find(_channels, channelId, &ClubChannel::ChannelId);
        const bool isListed = std::ranges::count(_source->DataList(), channelId,
                                                 &KestrelBridge_MessagingChannel::ChannelId) > 0;
        if (known == _channels.end() && isListed) {
            AddUpdatedItem(_channels.emplace_back(ClubChannel::Open(native)));
        } else if (known != _channels.end() && !isListed) {
            (*known)->Unsubscribe();
            AddUpdatedItem(*known);
            _channels.erase(known);
        }
    }
}

std::optional<std::string> MessagingChannelDataManager::TakeKeptLine() {
    const MessagingChannelPtr channel = CurrentClubChannel();
    if (!channel || channel->State() != MessagingChannelState::Ready) return std::nullopt;
    while (!_keptLines.empty()) {
        const KeptChatLine line = std::move(_keptLines.front());
        _keptLines.pop_front();
        if (line.ChannelId == channel->ChannelId() && !HasArrived(line)) return line.Text;
    }
    return std::nullopt;
}

bool MessagingChannelDataManager::HasArrived(const KeptChatLine& line) const {
    if (!line.PreviousMessageId) return false;
    const auto& messages = CurrentClubChannel()->MessagingMessageDataManager().Messages();
    const auto previous = std::ranges::find(messages, *line.PreviousMessageId, &MessagingMessage::MessageId);
    // If the history no longer contains the previous message, all messages in the history are newer.
    return std::any_of(previous == messages.end() ? messages.begin() : previous + 1, messages.end(),
                       [&](const MessagePtr& message) {
                           return message->AuthorUserId == _identity->CurrentPersonaId() &&
                                  message->Text == line.Text;
                       });
}

}  // namespace Tallow
