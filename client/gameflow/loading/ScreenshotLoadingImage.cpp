#include "engine/core/Component.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// Takes a screenshot when a loading screen appears, and shows it as the background of that screen.
class ScreenshotLoadingImage final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_imageRenderer", &T::_imageRenderer);
    }

    void OnEnabled() override {
        Clear();
        _recordFrame = StartRoutine(RecordFrame());
    }
    void OnDestroyed() override { Clear(); }

  private:
    void Clear() {
        _recordFrame.Stop();
        if (!_imageRenderer) return;
        _imageRenderer->SetEnabled(false);
        _imageRenderer->SetTexture(nullptr);
    }

    Engine::Routine RecordFrame() {
        namespace Screen = Engine::Screen;
        co_await Engine::EndOfFrame();
        if (!_imageRenderer || Screen::Framebuffer() == Screen::kNoFramebuffer) co_return;
        const Engine::RenderTarget screen{static_cast<unsigned>(Screen::Framebuffer()), Screen::Width(),
                                          Screen::Height()};
        _imageRenderer->SetTexture(std::make_shared<Engine::Texture>(screen.Read()));
        _imageRenderer->SetEnabled(true);
    }

    Engine::Ref<Engine::RawImage> _imageRenderer;
    Engine::RoutineHandle _recordFrame;
};
AUTHORED(ScreenshotLoadingImage);

}  // namespace Tallow
