#include "client/combat/presentation/avatars/UnitBodyView.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Renderer.h"

namespace Tallow {

// The body of a unit that consists of one sprite. Visual events can replace the sprite. The unit disappears
// as soon as it dies.
class UnitPuppet2DAvatarView final : public UnitBodyView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UnitBodyView::Fields(f);
        f("_shootOriginOffset", &T::_shootOriginOffset)("_armedSprite", &T::_armedSprite)("_states",
                                                                                          &T::_states);
        f("_avatarSpriteRenderer", &T::_avatarSpriteRenderer);
    }

    void OnCreated() override {
        UnitBodyView::OnCreated();
        if (!_avatarSpriteRenderer) _avatarSpriteRenderer = Object().GetBelow<Engine::SpriteRenderer>();
        if (_avatarSpriteRenderer) _originalSprite = _avatarSpriteRenderer->Sprite;
    }

    void TriggerVisualEvent(int32_t eventId) override {
        const auto event = PuppetEvent(eventId);
        const auto found = std::ranges::find(_states, event, &UnitAvatarSpriteStateIdMapping::StateId);
        if (event == PuppetEvent::CoreSimChangeState0)
            ChangeSprite(_originalSprite);
        else if (found != _states.end())
            ChangeSprite(found->Sprite);
        _stateChangeController.TriggerVisualEvent(event);
    }

    void ResetVisuals() override {
        ChangeSprite(_originalSprite);
        _scaleController.Reset();
        UnitBodyView::ResetVisuals();
    }

    void Die() override {
        TriggerVisualEvent(IdOf(PuppetEvent::Die));
        OnDied(*this);
    }

    void OnReturnToPool() override { ResetVisuals(); }
    void Transform(int32_t transformationId) override { TriggerVisualEvent(transformationId); }
    void SetAnimationState(int32_t stateId) override { TriggerVisualEvent(stateId); }
    void TriggerPromotionMoment() override { TriggerPromotionVFX(); }
    void ActivatePlantFood() override { SpawnOnce(_config->PlantFoodMomentVFXId); }
    void StartArming() override { ChangeSprite(_originalSprite); }
    void Arm() override { ChangeSprite(_armedSprite); }
    void FlipMovementDirection(bool) override { _scaleController.Flip(); }
    using UnitBodyView::Attack;
    void Attack(AbilityAnimationType type, AttackCycleDuration) override { RaiseUiEvents(type); }
    Vector3 GetAttackVisualOffset() const override { return _shootOriginOffset; }
    PuppetSize GetSize() const override { return PuppetSize::Medium; }

  private:
    using SpritePointer = std::shared_ptr<const Engine::Sprite>;

    struct UnitAvatarSpriteStateIdMapping {
        PuppetEvent StateId = PuppetEvent::ResetVisuals;
        SpritePointer Sprite;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("_stateId", &T::StateId)("_sprite", &T::Sprite);
        }
    };

    void ChangeSprite(const SpritePointer& sprite) {
        if (_avatarSpriteRenderer && sprite) _avatarSpriteRenderer->Sprite = sprite;
    }

    Vector3 _shootOriginOffset;
    SpritePointer _armedSprite, _originalSprite;
    std::vector<UnitAvatarSpriteStateIdMapping> _states;
    Ref<Engine::SpriteRenderer> _avatarSpriteRenderer;
};
AUTHORED(UnitPuppet2DAvatarView);

}  // namespace Tallow
