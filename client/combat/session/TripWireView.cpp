#include <optional>

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Renderer.h"

namespace Tallow {

// The trip wire in front of the house. It quivers and fades once the mowers are used up.
class TripWireView final : public IUnitPuppetAvatarView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_wire", &T::_wire);
    }

    void Die() override { _secondsLeft = kDeathSeconds; }
    void OnReturnToPool() override {
        _secondsLeft.reset();
        Show(1, 0);
    }

    void OnFrame(float dt) override {
        if (!_secondsLeft) return;
        *_secondsLeft -= dt;
        const float left = *_secondsLeft / kDeathSeconds;
        if (left > 0) return Show(left, 0.08f * left * std::sin(left * 30));
        _secondsLeft.reset();
        OnDied(*this);
    }

  private:
    static constexpr float kDeathSeconds = 0.6f;

    void Show(float opacity, float sway) {
        _wire->Color.a = opacity;
        _wire->Object().SetLocalPosition({sway, 0, 0});
    }

    Ref<Engine::SpriteRenderer> _wire;
    std::optional<float> _secondsLeft;
};

AUTHORED(TripWireView);

}  // namespace Tallow
