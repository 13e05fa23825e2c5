#include "app/UnitView.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"

using namespace Engine;

AUTHORED(UnitView);

void UnitView::ShowShot() { _squeeze = 1; }

void UnitView::ShowHit(int32_t healthLeft) {
    _squeeze = _flash = 1;
    _healthFill->SetLocalScale({float(healthLeft) / _fullHealth, 1, 1});
}

void UnitView::Die() { StartRoutine(FallOver()); }

void UnitView::OnFrame(float dt) {
    _age += dt;
    _squeeze = std::max(0.0f, _squeeze - 4 * dt);
    _flash = std::max(0.0f, _flash - 7 * dt);

    float breath = 0.02f * std::sin(3 * _age);
    float wider = breath + 0.15f * _squeeze;
    _body->Object().SetLocalScale({1 + wider, 1 - wider, 1});
    _body->Emission = Lerp(kBlack, kWhite, 0.6f * _flash);
}

Routine UnitView::FallOver() {
    constexpr float kSeconds = 0.7f;
    _health->SetActive(false);
    for (float t = 0; t < 1; t += Time::Delta() / kSeconds) {
        _body->Object().SetLocalRotation(Quaternion::Euler({0, 0, -85 * t * t}));
        _body->Color.a = std::min(1.0f, 3 * (1 - t));
        co_await NextFrame();
    }
    Destroy(Object());
}
