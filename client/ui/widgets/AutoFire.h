#pragma once

#include "engine/fields/FieldList.h"

namespace Tallow {

// A button's sender that also fires by itself, once, some time after each enabling, unless a click comes
// first. Base has `virtual void OnClick()`.
template <class Base>
class AutoFire : public Base {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        Base::Fields(f);
        f("_timeToAutoFire", &T::_timeToAutoFire);
    }

    void OnEnabled() override { _timer = _timeToAutoFire; }
    void OnFrame(float dt) override {
        if (_timer > 0 && (_timer -= dt) <= 0) OnClick();
    }

  private:
    void OnClick() override {
        _timer = 0;
        Base::OnClick();
    }

    float _timeToAutoFire = 0;
    float _timer = 0;
};

}  // namespace Tallow
