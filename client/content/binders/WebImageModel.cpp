#include "client/content/binders/WebImageModel.h"

#include "client/foundation/text/StringUtils.h"
#include "client/ui/binding/SmartBinder.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

INJECT_FIELDS(WebImageModel, ModelBase, _webImageCache)

WebImageModel::WebImageModel(std::string_view modelName, WebImageHandleType handleType)
    : ModelBase(StringExtensions::IsNullOrWhiteSpace(modelName) ? "Image" : modelName),
      _handleType(handleType) {}

void WebImageModel::SetValue(std::shared_ptr<WebImage> image) {
    if (image == _image) return;
    _webImageCache->ReleaseImage(std::exchange(_image, std::move(image)).get(), _handleType);
    OnPropertyChanged("Image");
}

void WebImageModel::OnDispose() {
    ModelBase::OnDispose();
    if (_image) _webImageCache->ReleaseImage(std::exchange(_image, nullptr).get(), _handleType);
}

// Shows the image in the RawImage of its object, which is disabled while there is no image.
class WebImageBinder final : public UIBinderBase<WebImageModel> {
  public:
    void OnCreated() override { Show(nullptr); }
    void Unbind() override {
        Show(nullptr);
        SmartBinderBase::Unbind();
    }

  private:
    void Refresh() override { Show(DataContext()->AsTexture2D()); }

    void Show(const std::shared_ptr<const Engine::Texture>& texture) {
        auto* image = Object().Get<Engine::RawImage>();
        if (!image) return;
        image->SetTexture(texture);
        image->SetEnabled(texture != nullptr);
    }
};

AUTHORED(WebImageBinder);

}  // namespace Tallow
