#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/social/groups/KestrelSocialWrappers.h"
#include "client/meta/social/models/ClubListState.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/widgets/DenyMessages.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Clipboard.h"

namespace Tallow {

// A row in the list of friends. Its name is the friend's persona id.
class FriendModel final : public TallowModelBase {
  public:
    explicit FriendModel(const KestrelBridge_KestrelConsolidatedFriend& known)
        : TallowModelBase(known.personaId) {
        SetValue(known);
    }

    void SetValue(const KestrelBridge_KestrelConsolidatedFriend& known) {
        _displayName->SetValue(known.displayName);
        OnPropertyChanged();
    }

  private:
    ModelRef<StringModel> _displayName = AddModel(StringModel::Create("DisplayName"));
};

// Provides the player's friends, and invites another player by their id.
class FriendsDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _gameEvents, _identity);

    void Initialize() override {
        AddModel(StringModel::Create("PersonaId", _identity->CurrentPersonaId()));
        AddDataActionListener<&FriendsDataProvider::OnInvite>("SendFriendInvite", this);
        AddActionListener<&FriendsDataProvider::OnSubmit>("SubmitFriendInvite", this);
        AddActionListener<&FriendsDataProvider::CopyOwnId>("CopyPersonaId", this);
        Fetch();
    }

    void Fetch() {
        constexpr char kOwnAccountsPlatform[] = "vantor";
        _state->SetValue(ClubListState::Loading);
        KestrelFriendsWrapper::FetchConsolidatedFriends(
            {kOwnAccountsPlatform},
            {ActiveHandle(), [this](const KestrelFriendsWrapper::Friends& friends) { ShowFriends(friends); }},
            {ActiveHandle(), [this] { _state->SetValue(ClubListState::Failed); }});
    }

    void ShowFriends(const KestrelFriendsWrapper::Friends& friends) {
        _state->SetValue(ClubListState::Known);
        _friends->Clear();
        for (const KestrelBridge_KestrelConsolidatedFriend& known : friends)
            _friends->Add(NewModel<FriendModel>(known));
    }

    void OnSubmit() { OnInvite(*_invited); }

    void OnInvite(StringModel& typed) {
        const std::string personaId(Larkhill::StringUtils::Trim(typed.Value()));
        if (personaId.empty() || _isInviting) return;
        if (personaId == _identity->CurrentPersonaId()) return Tell("CLUBS_FRIENDS_INVITED_SELF");
        if (std::ranges::count(_friends->GetIndexedModels(), personaId, &ModelBase::Name) > 0)
            return Tell("CLUBS_FRIENDS_INVITED_FRIEND");
        _isInviting = true;
        const auto onAnswer = [this, text = typed.Value()](bool isSent) { OnAnswer(text, isSent); };
        KestrelFriendsWrapper::SendInvite(personaId, {ActiveHandle(), onAnswer});
    }

    // A wrong id stays in the field, so that the player can correct it. So does an id that the player has
    // typed since the invitation was sent.
    void OnAnswer(const std::string& text, bool isSent) {
        _isInviting = false;
        Tell(isSent ? "CLUBS_FRIENDS_INVITED" : "CLUBS_FRIENDS_NOT_INVITED");
        if (!isSent) return;
        if (_invited->Value() == text) _invited->SetValue("");
        Fetch();
    }

    void CopyOwnId() {
        Engine::Clipboard::SetText(_identity->CurrentPersonaId());
        Tell("PROFILE_ID_COPIED");
    }

    void Tell(const char* textId) {
        _gameEvents->Broadcast(GameEvents::Application::OnDenyMessage, {textId});
    }

    GameEventManager* _gameEvents = nullptr;
    const IIdentityProvider* _identity = nullptr;
    bool _isInviting = false;
    ModelRef<StringModel> _invited = AddModel(StringModel::Create("InviteFriendName"));
    ModelRef<ListModelCollection> _friends = AddModel(ListModelCollection::Create("Friends"));
    ModelRef<EnumModel<ClubListState>> _state =
        AddModel(EnumModel<ClubListState>::Create("FriendsState", ClubListState::Loading));
};
AUTHORED(FriendsDataProvider, UIDataProviderBase);

}  // namespace Tallow
