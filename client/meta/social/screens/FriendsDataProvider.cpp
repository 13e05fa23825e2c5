#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/social/groups/KestrelSocialWrappers.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Named by the friend's persona id.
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

// The player's friends, and the way to invite one by their id.
class FriendsDataProvider final : public UIDataProvider {
    INJECTABLE();

    void Initialize() override {
        AddModel(StringModel::Create("PersonaId", _identity->CurrentPersonaId()));
        AddModel(StringModel::Create("InviteFriendName"));
        AddDataActionListener<&FriendsDataProvider::OnInvite>("SendFriendInvite", this);
        Fetch();
    }

    void Fetch() {
        constexpr char kOwnAccountsPlatform[] = "vantor";
        KestrelFriendsWrapper::FetchConsolidatedFriends({kOwnAccountsPlatform},
                                                        {this, &FriendsDataProvider::ShowFriends});
    }

    void ShowFriends(const KestrelFriendsWrapper::Friends& friends) {
        if (IsDisposed()) return;
        _friends->Clear();
        for (const KestrelBridge_KestrelConsolidatedFriend& known : friends)
            _friends->Add(NewModel<FriendModel>(known));
    }

    void OnInvite(StringModel& personaId) {
        if (personaId.Value().empty()) return;
        KestrelFriendsWrapper::SendInvite(personaId.Value());
        personaId.SetValue("");
        Fetch();
    }

    const IIdentityProvider* _identity = nullptr;
    ModelRef<ListModelCollection> _friends = AddModel(ListModelCollection::Create("Friends"));
};
AUTHORED(FriendsDataProvider, UIDataProviderBase);
INJECT_FIELDS(FriendsDataProvider, UIDataProvider, _identity)

}  // namespace Tallow
