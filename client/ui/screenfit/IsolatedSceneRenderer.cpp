/*
 * Keeps a camera's render texture in step with the size of the image that shows it, and holds the
 * scene at the scale and position it had at creation. While enabled, it also observes the cameras,
 * to switch _renderInIsolationOnly on before its own camera draws and off afterwards.
 */
#include "client/ui/placement/Placement.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Scalar.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// Renders the view of a separate camera into a raw image, at twice the image's size. The objects in this view
// (`_scene`) aren't scaled with the canvas.
class IsolatedSceneRenderer final : public Engine::Component, public Engine::CameraObserver {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_sceneCamera", &T::_sceneCamera)("_rawImage", &T::_rawImage)("_scene", &T::_scene);
        f("_renderInIsolationOnly", &T::_renderInIsolationOnly);
    }

    void OnCreated() override {
        // Gives the camera and the image a texture before the first late frame. This also sets
        // _sourceSize, so an image of 64 by 64 keeps this texture.
        MakeTexture({64, 64});
        if (_scene) _scalePositionStorage.StoreGlobalScaleAndPosition(*_scene);
    }
    void OnEnabled() override { Engine::Camera::AddObserver(*this); }
    void OnDisabled() override { Engine::Camera::RemoveObserver(*this); }

    void OnLateFrame() override {
        // Repeated in each late frame, because a change of the canvas's scale would otherwise
        // carry over to the scene.
        if (_scene) _scalePositionStorage.ApplyStoredGlobalScaleAndPosition(*_scene);
        // Without an image, the size is compared with itself, so the first texture stays.
        const Engine::Vector2 size = _rawImage ? _rawImage->Object().Size() : _sourceSize;
        if (!Engine::Approximately(size.x, _sourceSize.x) || !Engine::Approximately(size.y, _sourceSize.y))
            MakeTexture(size);
    }

  private:
    void OnBeforeCulling(Engine::Camera& camera) override { ShowIsolated(camera, true); }
    void OnDrawn(Engine::Camera& camera) override { ShowIsolated(camera, false); }
    void ShowIsolated(const Engine::Camera& camera, bool isShown) {
        // The observer can be told of other cameras as well, and these must not switch the object.
        if (&camera == _sceneCamera && _renderInIsolationOnly) _renderInIsolationOnly->SetActive(isShown);
    }

    void MakeTexture(Engine::Vector2 size) {
        _sourceSize = size;
        // Fractions are cut off: 150.6 by 100.2 gives 301 by 200 pixels. A collapsed image still
        // gets a texture of 1 by 1.
        const auto texture = std::make_shared<Engine::RenderTexture>(std::max(int(2 * size.x), 1),
                                                                     std::max(int(2 * size.y), 1));
        if (_sceneCamera) _sceneCamera->Texture = texture;
        if (_rawImage) _rawImage->SetTexture(texture);
    }

    Engine::Ref<Engine::Camera> _sceneCamera;
    Engine::Ref<Engine::RawImage> _rawImage;
    Engine::Ref<Engine::SceneObject> _renderInIsolationOnly, _scene;
    GlobalScalePositionStorage _scalePositionStorage;
    Engine::Vector2 _sourceSize;
};
AUTHORED(IsolatedSceneRenderer);

}  // namespace Tallow
