#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Camera.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// A canvas draws no puppets. This shows one in its object's raw image, through a camera of its own on a stage
// that lies far out of the sight of all others.
class PuppetStage final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_stage", &T::_stage)("_camera", &T::_camera)("_pixels", &T::_pixels)("_height", &T::_height);
    }

    void OnCreated() override {
        static int stages = 0;  // those that show at once must not see each other
        _stage->SetLocalPosition({0, 0, -kDistance * (1 + stages++ % 16)});
        _camera->Texture = std::make_shared<Engine::RenderTexture>(_pixels, _pixels);
        Object().Get<Engine::RawImage>()->SetTexture(_camera->Texture);
    }

    // The stage grows with the canvas and with a sign that pops up, and a camera knows no scale.
    void OnLateFrame() override {
        _camera->OrthographicSize = std::max(_stage->Scale().y * _height / 2, 1e-3f);
    }

  private:
    static constexpr float kDistance = 2000;

    Engine::Ref<Engine::SceneObject> _stage;
    Engine::Ref<Engine::Camera> _camera;
    int _pixels = 640;
    float _height = 2;  // of what it shows, in the puppet's units
};
AUTHORED(PuppetStage);

}  // namespace Tallow
