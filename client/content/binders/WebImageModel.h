#pragma once

#include "client/content/gameassets/WebImageCacheController.h"
#include "client/ui/core/ModelBase.h"

namespace Tallow {

// Holds an image from the web for a WebImageBinder. Releases the image when the model gets another one or is
// disposed.
class WebImageModel final : public ModelBase {
    INJECTABLE();

  public:
    WebImageModel(std::string_view modelName, WebImageHandleType handleType);

    // Takes an image that WebImageCacheController::LoadImage has returned. The model releases the image
    // later.
    void SetValue(std::shared_ptr<WebImage> image);
    std::shared_ptr<const Engine::Texture> AsTexture2D() const { return _image ? _image->Texture : nullptr; }

  protected:
    void OnDispose() override;

  private:
    WebImageCacheController* _webImageCache = nullptr;
    const WebImageHandleType _handleType;
    std::shared_ptr<WebImage> _image;
};

}  // namespace Tallow
