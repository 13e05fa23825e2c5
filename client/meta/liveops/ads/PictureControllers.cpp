#include "client/meta/liveops/ads/PictureControllers.h"

#include "client/content/gameassets/WebImageCacheController.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/liveops/ads/AdTelemetry.h"
#include "client/meta/navigation/UriHelper.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/ui/popups/UIPopup.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Texture.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

struct PicturePopupDetails : PopupInitializationDetails {
    std::shared_ptr<const Engine::Texture> Picture;
};

// Shows an image from the web, as large as its frame allows.
class PicturePopup final : public UIPopup {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIPopup::Fields(f);
        f("_rawImage", &T::_rawImage)("_frameSize", &T::_frameSize);
    }

    bool Initialize(const PopupInitializationDetails& details) override {
        const auto& picture = TryConvertInitObject<PicturePopupDetails>(details).Picture;
        const Engine::Vector2 size(picture->Width(), picture->Height());
        _rawImage->SetTexture(picture);
        _rawImage->Object().SetSize(size * std::min(_frameSize.x / size.x, _frameSize.y / size.y));
        return UIPopup::Initialize(details);
    }

    void CleanUp() override {
        _rawImage->SetTexture(nullptr);
        UIPopup::CleanUp();
    }

    // The back key must not run the default action, which is for a tap on the image.
    bool HandleLayerEvent(int32_t eventId, ActionParams) override {
        if (eventId != LayerEventId::BackButtonPressed) return false;
        CloseWithoutAction();
        return true;
    }

  private:
    void OnCloseButton() override { CloseWithoutAction(); }

    Engine::Ref<Engine::RawImage> _rawImage;
    Engine::Vector2 _frameSize;
};
AUTHORED(PicturePopup);

INJECT_FIELDS(PictureAdController, AdControllerBase, _popupService, _webImageCache)

void PictureAdController::LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate) {
    ReleasePicture();
    if (_currentOfferData.ImageURL.empty()) return loadCallback(LagoonActionType::Loaded, LagoonError::None);
    _webImageCache->LoadImage(_currentOfferData.ImageURL, WebImageHandleType::Dispose,
                              [this, loadCallback](std::shared_ptr<WebImage> image) {
                                  _webImage = std::move(image);
                                  if (_webImage)
                                      loadCallback(LagoonActionType::Loaded, LagoonError::None);
                                  else
                                      loadCallback(LagoonActionType::Failed, OnPictureFailed());
                              });
}

bool PictureAdController::HasPicture() const { return _webImage && _webImage->Texture; }

void PictureAdController::OpenPopup(const std::string& address, RunCallbackWrapper runCallback,
                                    Larkhill::Action<> onTapped) {
    auto details = std::make_shared<PicturePopupDetails>();
    details->Picture = _webImage->Texture;
    details->DefaultAction = std::move(onTapped);
    details->CloseAction = [this, runCallback] {
        ReleasePicture();
        runCallback(LagoonActionType::Completed, LagoonError::None);
        OnPopupClosed();
    };
    _popupInstanceId = _popupService->ActivatePopup(address, UILayerType::LocalPopupLayer, details);
    runCallback(LagoonActionType::Showed, LagoonError::None);
}

void PictureAdController::ClosePopup() {
    _popupService->DeactivatePopup(UILayerType::LocalPopupLayer, _popupInstanceId);
}

void PictureAdController::ReleasePicture() {
    if (_webImage)
        _webImageCache->ReleaseImage(std::exchange(_webImage, nullptr).get(), WebImageHandleType::Dispose);
}

INJECT_FIELDS(StaticInterstitialController, PictureAdController, _telemetryDispatcher, _uriHelper)

bool StaticInterstitialController::IsSwitchedOn() const {
    return _namedValueService->IsEnabled(NamedThrottles::InterstitialAdsEnabled);
}

LagoonError StaticInterstitialController::OnPictureFailed() {
    LogTelemetry("error");
    return LagoonError::FailedToLoad;
}

void StaticInterstitialController::Show(RunCallbackWrapper runCallback) {
    if (_currentOfferData.ImageURL.empty()) {
        runCallback(LagoonActionType::Showed, LagoonError::None);
        return runCallback(LagoonActionType::Completed, LagoonError::None);
    }
    if (!HasPicture()) {
        runCallback(LagoonActionType::Completed, LagoonError::FailedToShow);
        return LogTelemetry("complete");
    }
    OpenPopup("prefab.StaticInterstitial", runCallback, [this, runCallback] {
        FollowLink(runCallback);
        ClosePopup();
    });
    LogTelemetry("started");
}

void StaticInterstitialController::FollowLink(const RunCallbackWrapper& runCallback) {
    const LagoonOfferData& offer = _currentOfferData;
    if (offer.Deeplink.empty()) return;
    const bool isOpened = _uriHelper->TryOpenUri(offer.Deeplink, {});
    LogTelemetry(isOpened ? "deep_link_click" : "error");
    if (!isOpened)
        TallowLog::Error(LogCategory::Kestrel, "Failed to open link " + offer.Deeplink +
                                                   ". MilestoneName : " + offer.MilestoneName);
    runCallback(LagoonActionType::Clicked, LagoonError::None);
}

void StaticInterstitialController::LogTelemetry(const std::string& status) {
    const LagoonOfferData& offer = _currentOfferData;
    _telemetryDispatcher->LogFirstPartyAdEvent(
        {.ContentType = offer.OfferAlias.empty() ? offer.MilestoneName : offer.OfferAlias,
         .Content = offer.TriggerId,
         .Status = status,
         .Media = "image",
         .Format = "interstitial"});
}

INJECT_FIELDS(OneClickPurchaseController, PictureAdController, _telemetryDispatcher)

bool OneClickPurchaseController::IsSwitchedOn() const {
    return _namedValueService->IsEnabled(NamedThrottles::OneClickPurchaseEnabled);
}

void OneClickPurchaseController::Show(RunCallbackWrapper runCallback) {
    if (!HasPicture()) return runCallback(LagoonActionType::Failed, LagoonError::FailedToShow);
    _telemetryDispatcher->LogOneClickPurchaseTelemetryEvent(_currentOfferData);
    OpenPopup("prefab.OneClickPurchase", std::move(runCallback));
}

}  // namespace Tallow
