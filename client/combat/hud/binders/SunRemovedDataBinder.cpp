#include "client/combat/hud/providers/HudModels.h"
#include "client/combat/presentation/sunflower/SunDoober.h"
#include "client/ui/binding/SmartBinder.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Camera.h"

namespace Tallow {

// Shows a flying sun for each position in its model: from the board to the counter, or from the counter to
// the unit that took the sun.
class SunRemovedDataBinder final : public UIBinderBase<SunRemovedDataModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_prefab", &T::_prefab)("_isSunCollection", &T::_isSunCollection);
        f("_sourceSunObject", &T::_sourceSunObject)("_sourcePopupLocationObject",
                                                    &T::_sourcePopupLocationObject);
        f("_offsetOnGivenWorldPosition", &T::_offsetOnGivenWorldPosition);
    }

  private:
    void PropertyChanged(std::string_view) override {
        const Engine::Camera* camera = Engine::Camera::Main();
        while (DataContext()->HasData()) {
            const Engine::Vector3 place = DataContext()->Pop() + _offsetOnGivenWorldPosition;
            if (camera && Object().IsActive()) Fly(camera->WorldToScreen(place).XY());
        }
    }

    void Fly(Engine::Vector2 onBoard) {
        const Engine::Vector2 popup = _sourcePopupLocationObject->Position().XY();
        SunDoober& sun = TakeSun();
        if (_isSunCollection)
            sun.Play(onBoard, onBoard, popup);
        else
            sun.Play(_sourceSunObject->Position().XY(), popup, onBoard);
    }

    SunDoober& TakeSun() {
        if (_idleSuns.empty()) {
            _idleSuns.push_back(Engine::Instantiate(*_prefab, &Object()));
            Subscribe<&SunRemovedDataBinder::OnArrived>(_idleSuns.back()->OnComplete, this);
        }
        SunDoober& sun = *_idleSuns.back();
        _idleSuns.pop_back();
        sun.Object().SetActive(true);
        return sun;
    }

    void OnArrived(SunDoober& sun) {
        sun.Object().SetActive(false);
        _idleSuns.emplace_back(sun);
    }

    Engine::Ref<SunDoober> _prefab;
    Engine::Ref<Engine::SceneObject> _sourceSunObject, _sourcePopupLocationObject;
    bool _isSunCollection = false;
    Engine::Vector3 _offsetOnGivenWorldPosition;

    std::vector<Engine::Ref<SunDoober>> _idleSuns;
};
AUTHORED(SunRemovedDataBinder);

}  // namespace Tallow
