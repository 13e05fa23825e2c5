#pragma once

#include <deque>
#include <map>
#include <optional>

#include "client/meta/social/chat/MessagingMessages.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingChannel.h"

namespace Tallow {

class AskForSeedsInfoDataManager;
class CurrentGroupsDataManager;
class CurrentGroupsDataSource;
class GroupMemberDataSource;
class GroupsController;
class IIdentityProvider;
class MessagingChannelDataManager;
class MessagingChannelDataSource;
class MessagingController;
class TallowPlayerInfoDataManager;

enum class MessagingChannelState { None, Subscribing, FetchingMessageHistory, Ready, Error };

// The chat of a club. It keeps the messages, and updates the club's records when a notice says that a member
// has joined, left or been kicked. After an error it stays in the state Error, and a reconnect creates a new
// object.
class KestrelMessagingChannelWrapper final
    : public Larkhill::Object,
      public KestrelBridge_MessagingChannelListener,
      public std::enable_shared_from_this<KestrelMessagingChannelWrapper> {
    INJECTABLE();

  public:
    // Creates the object for a channel, and subscribes to the channel.
    static std::shared_ptr<KestrelMessagingChannelWrapper> Open(ChannelHandle channel);
    explicit KestrelMessagingChannelWrapper(ChannelHandle channel)
        : _channel(std::move(channel)), _channelId(_channel->ChannelId()) {}

    const std::string& ChannelId() const { return _channelId; }
    MessagingChannelState State() const { return _state; }
    const KestrelErrorHandle& LastError() const { return _lastError; }
    bool IsSubscribed() const { return _isSubscribed; }
    Tallow::MessagingMessageDataManager& MessagingMessageDataManager() { return _messages; }

    void Subscribe();
    void Unsubscribe();  // also ends a Subscribe that has not completed
    // The chat shows the text when the service has sent it back. After an error, the text is kept for
    // MessagingChannelDataManager::TakeKeptLine.
    void SendMessage(const std::string& text);

    Larkhill::Event<> StateChanged;

  private:
    void OnMessageReceived(const ChannelHandle&, const MessageHandle& message) override;
    void OnSubscribed(const KestrelErrorHandle& error);
    void OnHistory(const ChannelHandle& channel, std::vector<MessageHandle> newestFirst,
                   const KestrelErrorHandle& error);
    void Fail(const KestrelErrorHandle& error);
    void SetState(MessagingChannelState state);

    void OnPlayerJoined(const std::string& personaId, const std::string& displayName);
    void OnPlayerLeft(const std::string& personaId);
    void OnPlayerKicked(const std::string& personaId);
    void ForgetMember(const std::string& personaId);
    void NameNewcomers(const std::vector<std::string>& = {});

    const IIdentityProvider* _identity = nullptr;
    CurrentGroupsDataSource* _currentGroupsSource = nullptr;
    const CurrentGroupsDataManager* _currentGroups = nullptr;
    GroupMemberDataSource* _members = nullptr;
    AskForSeedsInfoDataManager* _seedRequests = nullptr;
    GroupsController* _groupsController = nullptr;
    TallowPlayerInfoDataManager* _playerInfos = nullptr;
    const MessagingController* _messagingController = nullptr;
    MessagingChannelDataManager* _channels = nullptr;

    const ChannelHandle _channel;
    const std::string _channelId;
    Tallow::MessagingMessageDataManager _messages;
    MessagingChannelState _state = MessagingChannelState::None;
    KestrelErrorHandle _lastError;
    bool _isWanted = false;  // true from Subscribe until Unsubscribe
    bool _isSubscribed = false;
    // The display names of new members who have no TallowPlayerInfo yet, by persona id.
    std::map<std::string, std::string> _unnamedNewcomers;
};
using MessagingChannelPtr = std::shared_ptr<KestrelMessagingChannelWrapper>;

// A line that the player has typed but not sent, or whose sending has failed.
struct KeptChatLine {
    std::string ChannelId, Text;
    // Set if the sending has failed: the id of the last message before the line, or "" if there was none.
    // With this id, HasArrived checks whether the line has arrived nevertheless.
    std::optional<std::string> PreviousMessageId = std::nullopt;
};

// Has a KestrelMessagingChannelWrapper for each channel of the data source. Announces the wrappers that were
// added or removed. Keeps the lines that were not sent, because a reconnect replaces the wrappers.
class MessagingChannelDataManager final : public BaseGameDataManager<MessagingChannelPtr> {
    INJECTABLE();

  public:
    const std::vector<MessagingChannelPtr>& MessagingChannels() const { return _channels; }
    MessagingChannelPtr CurrentClubChannel() const { return _channels.empty() ? nullptr : _channels.front(); }

    void KeepLine(KeptChatLine line) { _keptLines.push_back(std::move(line)); }
    // Removes and returns the oldest line that has never arrived in the chat of the player's club. Returns
    // nullopt if there is none, or if the chat's history has not been loaded.
    std::optional<std::string> TakeKeptLine();

  private:
    void OnInitialize() override;
    void UpdateChannels(const std::vector<ChannelHandle>& reported);
    bool HasArrived(const KeptChatLine& line) const;

    MessagingChannelDataSource* _source = nullptr;
    const IIdentityProvider* _identity = nullptr;
    std::vector<MessagingChannelPtr> _channels;
    std::deque<KeptChatLine> _keptLines;
};

}  // namespace Tallow
