#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Camera.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// Shows a puppet in the RawImage of its object, because a canvas cannot draw puppets. The puppet is on a
// stage with a camera of its own, so far away that no other camera sees it.
class PuppetStage final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_stage", &T::_stage)("_camera", &T::_camera)("_pixels", &T::_pixels)("_height", &T::_height);
    }

    void OnCreated() override {
        _stage->SetLocalPosition({0, 0, -kDistance});
        _camera->Subject = _stage;
        _camera->Texture = std::make_shared<Engine::RenderTexture>(_pixels, _pixels);
        Object().Get<Engine::RawImage>()->SetTexture(_camera->Texture);
    }

    // Adjusts the camera to the scale of the stage, so that the puppet always fills the same part of the
    // picture. The scale changes with the canvas, and while a popup opens.
    void OnLateFrame() override {
        _camera->OrthographicSize = std::max(_stage->Scale().y * _height / 2, 1e-3f);
    }

  private:
    static constexpr float kDistance = 2000;

    Engine::Ref<Engine::SceneObject> _stage;
    Engine::Ref<Engine::Camera> _camera;
    int _pixels = 640;
    float _height = 2;  // of the visible part, in the puppet's units
};
AUTHORED(PuppetStage);

}  // namespace Tallow
