#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/liveops/badges/BadgeInfo.h"
#include "client/meta/social/chat/KestrelMessagingChannelWrapper.h"
#include "client/meta/social/chat/MessagingController.h"
#include "client/meta/social/chatscreen/ChatTexts.h"
#include "client/meta/social/chatscreen/MessagingChatMessageModel.h"
#include "client/meta/social/models/ClubMemberModel.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

enum class MessagingChannelDataProviderState { Loading, Error, Ready };
ENUM_NAMES(MessagingChannelDataProviderState, Loading, Error, Ready)

// Provides the chat of the player's club.
class MessagingChannelDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _controller, _channels, _playerInfos, _identity, _ageCompliance, _gameEvents,
               _dataTransfer, _navigation);

    using Self = MessagingChannelDataProvider;
    using State = MessagingChannelDataProviderState;
    static constexpr float SCROLL_POSITION_BOTTOM = 0;

    void Initialize() override;
    void OnDispose() override;

    void OnChannelsChanged(const std::vector<MessagingChannelPtr>&) {
        Attach(_channels->CurrentClubChannel());
    }
    void Attach(const MessagingChannelPtr& channel);
    void OnChannelState();
    void ShowNewMessages(const std::vector<MessagePtr>& = {});
    void ReturnKeptLine();
    void ClearRows();
    void AddRow(const MessagePtr& message);
    void OnPlayersUpdated(const std::vector<std::string>& personaIds);

    void OnSendChat(ModelBase& text);
    void OnSubmitChat(ActionParams parameters);
    void Submit(std::string_view typed);
    void OnReconnect();
    void OnReport(MessagingChatMessageModel& row);

    MessagingController* _controller = nullptr;
    MessagingChannelDataManager* _channels = nullptr;
    TallowPlayerInfoDataManager* _playerInfos = nullptr;
    const IIdentityProvider* _identity = nullptr;
    const IAgeCompliance* _ageCompliance = nullptr;
    GameEventManager* _gameEvents = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigation = nullptr;

    MessagingChannelPtr _channel;  // null while the chat is not connected
    std::string _channelId;        // the channel that was connected last
    size_t _shownCount = 0;
    MessagePtr _lastShown;
    ModelRef<ListModelCollection> _rows = AddModel(ListModelCollection::Create("MessagingChannelMessages"));
    ModelRef<StringModel> _chatText = AddModel(StringModel::Create("MessagingChannelChatText"));
    ModelRef<FloatModel> _scrollPosition =
        AddModel(FloatModel::Create("MessagingChannelScrollPosition", SCROLL_POSITION_BOTTOM));
    ModelRef<EnumModel<State>> _state =
        AddModel(EnumModel<State>::Create("MessagingChannelState", State::Loading));
    ModelRef<BoolModel> _isReconnectPending =
        AddModel(BoolModel::Create("MessagingChannelIsReconnectPending"));
};

AUTHORED(MessagingChannelDataProvider, UIDataProviderBase);

void MessagingChannelDataProvider::Initialize() {
    AddModel(IntModel::Create("MessagingChannelChatTextMaxCharCount", ChatTexts::CHAT_MAX_CHAR_COUNT));
    AddModel(IntModel::Create("MessagingChannelChatTextMaxCodePointCount", ChatTexts::CHAT_MAX_CHAR_COUNT));
    AddModel(IntModel::Create("MessagingChannelChatTextCodePointCount"));
    AddModel(StringModel::Create("MessagingChannelErrorMessage", "CLUBS_ERROR_CHAT_SERVICE_DOWN", true));
    AddModel(BoolModel::Create("MessagingChannelIsOfAge", _ageCompliance->IsOfAge()));
    AddDataActionListener<&Self::OnSendChat>("MessagingChannelSendChat", this);
    AddActionListener<&Self::OnSubmitChat>("MessagingChannelSubmitChat", this);
    AddActionListener<&Self::OnReconnect>("MessagingChannelAttachChannel", this);
    AddDataActionListener<&Self::OnReport>("ReportChatLine", this);

    Larkhill::Subscribe<&Self::OnChannelsChanged>(_channels->DataUpdated(), this);
    Larkhill::Subscribe<&Self::OnPlayersUpdated>(_playerInfos->DataUpdated(), this);
    _controller->Connect();
    Attach(_channels->CurrentClubChannel());
}

// Keeps the text that the player has typed but not sent. ReturnKeptLine puts it back when the chat opens
// again.
void MessagingChannelDataProvider::OnDispose() {
    if (ChatTexts::LineToSend(_chatText->Value())) _channels->KeepLine({_channelId, _chatText->Value()});
    UIDataProvider::OnDispose();
}

void MessagingChannelDataProvider::Attach(const MessagingChannelPtr& channel) {
    if (channel == _channel) return;
    if (_channel) {
        Larkhill::Unsubscribe<&Self::OnChannelState>(_channel->StateChanged, this);
        Larkhill::Unsubscribe<&Self::ShowNewMessages>(_channel->MessagingMessageDataManager().DataUpdated(),
                                                      this);
        ClearRows();
        _state->SetValue(State::Loading);
    }
    _channel = channel;
    if (!_channel) return;
    if (_channelId != _channel->ChannelId()) _chatText->SetValue("");  // the text was meant for another club
    _channelId = _channel->ChannelId();
    Larkhill::Subscribe<&Self::OnChannelState>(_channel->StateChanged, this);
    Larkhill::Subscribe<&Self::ShowNewMessages>(_channel->MessagingMessageDataManager().DataUpdated(), this);
    OnChannelState();
    ShowNewMessages();
}

void MessagingChannelDataProvider::OnChannelState() {
    _isReconnectPending->SetValue(false);
    if (_channel->State() == MessagingChannelState::Error) _state->SetValue(State::Error);
    if (_channel->State() == MessagingChannelState::Ready) _state->SetValue(State::Ready);
}

// Shows the messages of the channel that are not shown yet. Ignores the argument, because some of the
// messages in it may already be shown. When the channel's history arrives, it replaces the list of messages,
// so all rows are created anew.
void MessagingChannelDataProvider::ShowNewMessages(const std::vector<MessagePtr>&) {
    if (!_channel) return;
    const std::vector<MessagePtr>& messages = _channel->MessagingMessageDataManager().Messages();
    if (_lastShown && (messages.size() < _shownCount || messages[_shownCount - 1] != _lastShown)) ClearRows();
    ReturnKeptLine();
    _gameEvents->Broadcast(GameEvents::Badge::ClearSource, BadgeSource::Club);
    if (_shownCount == messages.size()) return;
    while (_shownCount < messages.size())
        AddRow(messages[_shownCount++]);
    _lastShown = messages.back();
    _scrollPosition->ForceSetValue(SCROLL_POSITION_BOTTOM);
}

// If a line of the player was not sent or never arrived, puts its text back into the field. If the player has
// typed something else meanwhile, the line waits until the field is empty.
void MessagingChannelDataProvider::ReturnKeptLine() {
    if (!_chatText->Value().empty()) return;
    if (const std::optional<std::string> line = _channels->TakeKeptLine()) _chatText->SetValue(*line);
}

void MessagingChannelDataProvider::ClearRows() {
    _rows->Clear();
    _shownCount = 0;
    _lastShown = nullptr;
}

void MessagingChannelDataProvider::AddRow(const MessagePtr& message) {
    if (message->Kind == MessagingMessageKind::Chat && !_ageCompliance->IsOfAge()) return;
    if (_rows->Count() > 0 &&
        _rows->ItemAs<MessagingChatMessageModel>(_rows->Count() - 1)->TryAppend(message))
        return;
    _rows->Add(
        NewModel<MessagingChatMessageModel>(message, message->AuthorUserId == _identity->CurrentPersonaId()));
}

// Updates the authors of the rows, because profiles may arrive later than the history.
void MessagingChannelDataProvider::OnPlayersUpdated(const std::vector<std::string>& personaIds) {
    for (int index = 0; index < _rows->Count(); ++index)
        if (auto* row = _rows->ItemAs<MessagingChatMessageModel>(index);
            std::ranges::count(personaIds, row->AuthorUserId()))
            row->RefreshAuthor();
}

void MessagingChannelDataProvider::OnSendChat(ModelBase& text) {
    if (const auto* typed = text.Cast<StringModel>()) Submit(typed->Value());
}

void MessagingChannelDataProvider::OnSubmitChat(ActionParams parameters) {
    if (const auto* typed = parameters.Get<std::string>(0)) Submit(*typed);
}

void MessagingChannelDataProvider::Submit(std::string_view typed) {
    const std::optional<std::string> line = ChatTexts::LineToSend(typed);
    if (!line || !_channel) return;
    _channel->SendMessage(*line);
    _chatText->SetValue("");
}

void MessagingChannelDataProvider::OnReconnect() {
    _isReconnectPending->SetValue(true);
    _controller->Reconnect();
}

void MessagingChannelDataProvider::OnReport(MessagingChatMessageModel& row) {
    const auto author = NewModel<ClubMemberModel>(row.AuthorUserId());
    // If the author left before the player joined, the game knows only the name in the message.
    if (!_playerInfos->Find(row.AuthorUserId())) {
        const auto known = std::make_shared<TallowPlayerInfo>();
        known->KeystonePersona = {.personaId = row.AuthorUserId(), .displayName = row.AuthorDisplayName()};
        author->SetPlayerInfo(known);
    }
    _dataTransfer->GiveData(author);
    _navigation->HandleNavigationRequest("enter_report");
}

}  // namespace Tallow
