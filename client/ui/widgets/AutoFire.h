#pragma once

#include "engine/fields/FieldList.h"

namespace Tallow {

// Adds a timer to Base, a component that acts when a button is clicked. If nobody clicks the button within
// `_timeToAutoFire` seconds after the component was enabled, the component acts by itself, once. Base must
// have a `virtual void OnClick()`.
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
