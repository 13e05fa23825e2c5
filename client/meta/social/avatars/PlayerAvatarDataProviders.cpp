#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"
#include "client/network/account/RegistrationApi.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/popups/UIPopup.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

namespace PlayerAvatarActions {
constexpr char ActionConfirmPlayerAvatar[] = "ConfirmPlayerAvatar";
constexpr char ActionCancelPlayerAvatar[] = "CancelPlayerAvatar";
}  // namespace PlayerAvatarActions

class PlayerAvatarModel final : public TallowModelBase {
  public:
    explicit PlayerAvatarModel(const std::string& key)
        : _image(AddModel(SimpleImageModel::Create("Image", key))) {}

    void Highlight(const std::string& selectedKey) { _highlighted->SetValue(_image->Value() == selectedKey); }

  private:
    ModelRef<SimpleImageModel> _image;
    ModelRef<BoolModel> _highlighted = AddModel(BoolModel::Create("Highlighted"));
};

// Provides the player's avatar, and the avatars to choose from.
class PlayerAvatarDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _playerData, _registration, _profiles, _identity, _uiDatabase);

    void Initialize() override {
        for (const std::string& sprite : _uiDatabase->GenerateValidPlayerAvatars())
            _avatars->Add(NewModel<PlayerAvatarModel>(PlayerAvatarUtils::PlayerAvatarPrefix + sprite));
        SelectStored();
        _confirmed =
            AddModel(SimpleImageModel::Create("PlayerAvatar", PlayerAvatarUtils::SanitizeAvatar(_selected)));
        AddDataActionListener<&PlayerAvatarDataProvider::OnSelect>("SelectPlayerAvatar", this);
        AddActionListener<&PlayerAvatarDataProvider::OnConfirm>(
            PlayerAvatarActions::ActionConfirmPlayerAvatar, this);
        AddActionListener<&PlayerAvatarDataProvider::SelectStored>(
            PlayerAvatarActions::ActionCancelPlayerAvatar, this);
    }

    void Select(std::string key) {
        _selected = std::move(key);
        for (int index = 0; index < _avatars->Count(); ++index)
            _avatars->ItemAs<PlayerAvatarModel>(index)->Highlight(_selected);
    }
    void SelectStored() { Select(_playerData->GetOrChooseProfileAvatar()); }
    void OnSelect(SimpleImageModel& image) { Select(image.GetAtlasName() + "." + image.GetImageName()); }

    void OnConfirm() {
        if (_selected.empty() || _selected == _playerData->GetOrChooseProfileAvatar()) return;
        _confirmed->SetValue(_selected);
        _playerData->SetProfileAvatar(_selected);
        const KestrelBridge_KeystonePersona& persona = _identity->CurrentPersona();
        _registration->UpdateAliases(persona.nickName, persona.displayName, _selected);
        _profiles->Change(_identity->CurrentPersonaId(),
                          [this](PublicPlayerInfo& own) { own.Avatar = _selected; });
    }

    IPlayerDataManager* _playerData = nullptr;
    RegistrationApi* _registration = nullptr;
    PublicProfilesDataSource* _profiles = nullptr;
    const IIdentityProvider* _identity = nullptr;
    const UIDatabaseProvider* _uiDatabase = nullptr;
    std::string _selected;
    ModelRef<ListModelCollection> _avatars = AddModel(ListModelCollection::Create("PlayerAvatarList"));
    ModelRef<SimpleImageModel> _confirmed;
};
AUTHORED(PlayerAvatarDataProvider, UIDataProviderBase);

// Closes the avatar picker, whether the player confirms or cancels.
class PlayerAvatarEditDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigation);

    void Initialize() override {
        AddActionListener<&PlayerAvatarEditDataProvider::Close>(
            PlayerAvatarActions::ActionConfirmPlayerAvatar, this);
        AddActionListener<&PlayerAvatarEditDataProvider::Close>(PlayerAvatarActions::ActionCancelPlayerAvatar,
                                                                this);
    }
    void Close() { _navigation->HandleNavigationRequest("player_profile"); }

    INavigationService* _navigation = nullptr;
};
AUTHORED(PlayerAvatarEditDataProvider, UIDataProviderBase);

// A popup with a button that runs the popup's default action, at most once each time the popup is shown.
class PlayerAvatarPickerPopup final : public PopupBase {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        PopupBase::Fields(f);
        f("_button", &T::_button);
    }

    bool Initialize(const PopupInitializationDetails& details) override {
        _wasClicked = false;
        return PopupBase::Initialize(details);
    }

  private:
    void OnFirstInitialize() override {
        if (_button) _button->Clicked.Listen(*this, [this] { OnClick(); });
    }
    void OnClick() {
        if (!std::exchange(_wasClicked, true)) DefaultAction();
    }

    Engine::Ref<TallowButton> _button;
    bool _wasClicked = false;
};
AUTHORED(PlayerAvatarPickerPopup);

}  // namespace Tallow
