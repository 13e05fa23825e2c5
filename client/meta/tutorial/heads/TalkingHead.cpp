/*
 * Loads a talking head as an image or as a puppet, and shows it with its text, mood and voice.
 * Initialize starts the load that the subclass defines. Its steps run one after the other and end
 * in Finish, with a view or, after a failure, with null. Finish then runs the callbacks that
 * WhenLoaded has queued. Show needs a loaded view, so callers have to wait for the load and check
 * View first.
 */
#include "client/meta/tutorial/heads/TalkingHead.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/meta/tutorial/heads/TalkingHeadViews.h"
#include "client/meta/tutorial/pointers/TutorialOverlay.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"

namespace Tallow {
namespace {

constexpr int32_t kTalkingHeadVoiceOverId = 1413686897;
constexpr int32_t kTalkingHeadVoiceOverCharacterSwitchId = 2128026477;
constexpr int32_t kTalkingHeadVoiceOverMoodSwitchId = 1246571340;

template <class View>
View* ComponentOf(const ResourceHandle& handle) {
    // A handle without an object gives null, which the callers turn into a failed load.
    return handle.GO() ? handle.GO()->Get<View>() : nullptr;
}

// Loads in two steps: first the template for the side of the screen, then the character's atlas,
// whose name ends in the alias.
class ImageTalkingHead final : public TalkingHead {
  public:
    explicit ImageTalkingHead(std::string alias) : TalkingHead(std::move(alias)) {}

  private:
    void LoadAsset(TalkingHeadPosition position) override {
        _templateLoader.LoadAsset(position == TalkingHeadPosition::Right
                                      ? "prefab.Tutorial.ui_ImageTalkingHeadRight"
                                      : "prefab.Tutorial.ui_ImageTalkingHead",
                                  {this, &ImageTalkingHead::LoadAtlas}, false, Failure());
    }

    void LoadAtlas(ResourceHandle head) {
        auto onLoaded = [this, head](ResourceHandle atlas) {
            auto* view = ComponentOf<ImageTalkingHeadView>(head);
            if (view) {
                view->Object().SetParent(&TutorialOverlay::Layer());
                view->SetAtlas(atlas.Resource<Engine::SpriteAtlas>(), Alias());
            }
            Finish(view);
        };
        _atlasLoader.LoadAsset("atlas.ui_tutorialtalkingheads_" + Alias(), {this, onLoaded}, false,
                               Failure());
    }

    void Unload() override {
        _templateLoader.CancelAndReleaseAll();
        _atlasLoader.CancelAndReleaseAll();
    }

    BinderSingleAssetLoader _templateLoader{&_assetManager}, _atlasLoader{&_assetManager};
};

// Shows the puppet of a plant, a zombie or a host.
class PuppetTalkingHead final : public TalkingHead {
  public:
    explicit PuppetTalkingHead(std::string alias) : TalkingHead(std::move(alias)) {}

  private:
    void LoadAsset(TalkingHeadPosition position) override {
        const UnitDefinition* unit = FindUnit();
        const bool isOnTheRight = position == TalkingHeadPosition::Right;
        // An alias that belongs to no plant or zombie is taken for a host, so the prefab name is
        // built from the alias.
        _unitId = unit ? unit->PrefabName() : "unit.Hosts_" + Alias();
        // A head on the right has to face left. Zombies are drawn like that already.
        _isFlipped = isOnTheRight && !(unit && unit->Faction() == ZOMBIES);

        const std::string headId = isOnTheRight ? "prefab.Tutorial.ui_PuppetTalkingHeadRight"
                                                : "prefab.Tutorial.ui_PuppetTalkingHead";
        std::string containerId = "prefab.Tutorial.ui_TalkingHeadPuppetContainer_" + Alias();
        if (!_assetManager.DoesAssetExist(containerId))
            containerId = "prefab.Tutorial.ui_TalkingHeadPuppetContainer_Default";
        AssetRequest request({headId, containerId});
        // The voice bank is requested only if it exists, so that a character without one can still
        // be loaded.
        if (const std::string voice = "aural.bnk_vo_ftue_" + Alias(); _assetManager.DoesAssetExist(voice))
            request.AddAsset(voice);

        auto onLoaded = [this, headId, containerId](ResourceCollection assets) {
            _puppetView = ComponentOf<PuppetTalkingHeadView>(assets.GetFirst(headId));
            _container = ComponentOf<TalkingHeadPuppetContainer>(assets.GetFirst(containerId));
            LoadUnit();
        };
        _assetsLoader.LoadAssets(request, {this, onLoaded}, Failure());
    }

    const UnitDefinition* FindUnit() const {
        const UnitDefinition* zombie = nullptr;
        // A plant wins over a zombie with the same alias, whatever their order. If the zombie
        // comes third and the plant tenth, the zombie is only remembered, and the plant is
        // returned. Without a plant, the first matching zombie is returned.
        for (const UnitDefinition& unit :
             Larkhill::Service<GameDataModelProvider>().GameplayDatabase().UnitDefinitions().Units()) {
            if (unit.Alias() != Alias()) continue;
            if (unit.Faction() == PLANTS) return &unit;
            if (unit.Faction() == ZOMBIES && !zombie) zombie = &unit;
        }
        return zombie;
    }

    void LoadUnit() {
        if (!_puppetView || !_container) return Finish(nullptr);
        // Some containers bring their own unit, and then the second load is skipped.
        if (_container->ContainsUnit()) return SetUp();
        auto onLoaded = [this](Engine::SceneObject* unit) {
            if (unit) _container->AttachUnit(*unit);
            SetUp();
        };
        _unitLoader.LoadUnit(_unitId, {this, onLoaded}, false, Failure());
    }

    void SetUp() {
        Engine::SceneObject& head = _puppetView->Object();
        head.SetParent(&TutorialOverlay::Layer());
        // The head is active only while SetupView runs. After that it stays hidden until Show
        // activates it.
        head.SetActive(true);
        _puppetView->SetupView(*_container, _isFlipped);
        head.SetActive(false);
        Finish(_puppetView);
    }

    void Unload() override {
        // The view gives the unit back before the loaders release the unit and the prefabs.
        if (_puppetView) std::exchange(_puppetView, nullptr)->ReturnUnit();
        _unitLoader.CancelAndReleaseAll();
        _assetsLoader.CancelAndReleaseAll();
    }

    MultipleAssetLoader _assetsLoader{&_assetManager};
    BinderSingleUnitAssetLoader _unitLoader{&_assetManager};
    std::string _unitId;
    bool _isFlipped = false;
    Engine::Ref<PuppetTalkingHeadView> _puppetView;
    Engine::Ref<TalkingHeadPuppetContainer> _container;
};

}  // namespace

// Any type other than Puppet gives an image. The head must be owned by a shared_ptr, because
// Finish calls shared_from_this.
std::shared_ptr<TalkingHead> TalkingHead::Create(std::string alias, TalkingHeadVisualType visualType) {
    if (visualType == TalkingHeadVisualType::Puppet)
        return std::make_shared<PuppetTalkingHead>(std::move(alias));
    return std::make_shared<ImageTalkingHead>(std::move(alias));
}

TalkingHead::TalkingHead(std::string alias)
    : _assetManager(Larkhill::Service<IAssetManager>()), _alias(std::move(alias)) {}

BaseTalkingHeadView* TalkingHead::View() const { return _view; }

void TalkingHead::Initialize(TalkingHeadPosition position) {
    // Without an alias nothing is loaded: the view stays null and WhenLoaded calls back at once,
    // just as after a failed load.
    if (_alias.empty()) return;
    // Set before the load starts. If the load ended inside LoadAsset, setting it afterwards would
    // undo what Finish did, and later callbacks would wait forever.
    _isLoading = true;
    LoadAsset(position);
}

void TalkingHead::WhenLoaded(Larkhill::Callback<> callback) {
    // The callback can run before WhenLoaded returns, so callers must be ready for that.
    if (!_isLoading) return callback();
    _waiting.push_back(std::move(callback));
}

Larkhill::Callback<> TalkingHead::Failure() {
    return {this, [this] { Finish(nullptr); }};
}

void TalkingHead::Finish(BaseTalkingHeadView* view) {
    const auto self = shared_from_this();  // a callback may release the head
    // The state is final before the callbacks run, because they read View and may call WhenLoaded
    // again.
    _view = view;
    _isLoading = false;
    if (view) view->SetOnContinueAction(nullptr);
    // The list is emptied first, so a callback that calls WhenLoaded or UnloadAll doesn't change
    // the list that this loop goes through.
    for (Larkhill::Callback<>& callback : std::exchange(_waiting, {}))
        callback();
}

void TalkingHead::Show(const std::string& message, HostMood mood, Larkhill::Callback<> listenForTap) {
    auto& sound = Larkhill::Service<GameSoundManager>();
    // Both switches are set before the event is played, so that they already apply to this
    // character and mood when it starts.
    sound.SetSwitchByGroupIdAndAlias(kTalkingHeadVoiceOverCharacterSwitchId, _alias);
    sound.SetSwitchByGroupIdAndAlias(kTalkingHeadVoiceOverMoodSwitchId, NameOf(mood));
    sound.PlayTallowAudioEvent(kTalkingHeadVoiceOverId);

    _view->Object().SetActive(true);
    _view->SetTooltipConfig(message);
    _view->SetMood(mood);
    // Only the first call lets the view appear, and the view gets the callback. Later calls find
    // the head already on the screen and listen for the tap at once.
    if (std::exchange(_wasShown, true)) return listenForTap();
    _view->Show(std::move(listenForTap));
}

void TalkingHead::UnloadAll() {
    // Whoever still waits for the head is dropped without a call. The view is cleared before
    // Unload, so View and IsShown no longer report a head whose assets are being released.
    _waiting.clear();
    _isLoading = false;
    if (BaseTalkingHeadView* view = std::exchange(_view, nullptr)) view->StopAnimations();
    Unload();
}

}  // namespace Tallow
