#pragma once

#include <memory>

#include "client/meta/liveops/ads/AdController.h"

namespace Tallow {

class FirstPartyAdTelemetryDispatcher;
class IUIPopupService;
class OneClickPurchaseTelemetryDispatcher;
class UriHelper;
class WebImageCacheController;
struct WebImage;

// Serves a live-ops action by showing its image in a popup. LoadAd only downloads the image, and Show opens
// the popup: so there is no popup if the download fails.
class PictureAdController : public AdControllerBase {
    INJECTABLE();

  public:
    void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) final;

  protected:
    virtual LagoonError OnPictureFailed() = 0;  // returns the error for LoadAd's callback
    virtual void OnPopupClosed() {}

    bool HasPicture() const;
    // Reports Showed at once, and Completed when the popup closes, whatever has closed it.
    void OpenPopup(const std::string& address, RunCallbackWrapper runCallback,
                   Larkhill::Action<> onTapped = {});
    void ClosePopup();

  private:
    void ReleasePicture();

    IUIPopupService* _popupService = nullptr;
    WebImageCacheController* _webImageCache = nullptr;

    std::shared_ptr<WebImage> _webImage;
    int32_t _popupInstanceId = 0;
};

// Shows an image. A tap on the image opens the link of the offer.
class StaticInterstitialController final : public PictureAdController {
    INJECTABLE();

  public:
    void Show(RunCallbackWrapper runCallback) override;

  private:
    bool IsSwitchedOn() const override;
    LagoonError OnPictureFailed() override;
    void OnPopupClosed() override { LogTelemetry("complete"); }
    void FollowLink(const RunCallbackWrapper& runCallback);
    void LogTelemetry(const std::string& status);

    FirstPartyAdTelemetryDispatcher* _telemetryDispatcher = nullptr;
    Larkhill::Provider<UriHelper> _uriHelper;
};

// Shows the image of a store offer, with a button that buys the offer.
class OneClickPurchaseController final : public PictureAdController {
    INJECTABLE();

  public:
    void Show(RunCallbackWrapper runCallback) override;

    // The data provider of the popup calls these functions.
    const LagoonOfferData& CurrentOfferData() const { return _currentOfferData; }
    void OneClickPopupClosed() { ClosePopup(); }

  private:
    bool IsSwitchedOn() const override;
    LagoonError OnPictureFailed() override { return LagoonError::FailedToShow; }

    OneClickPurchaseTelemetryDispatcher* _telemetryDispatcher = nullptr;
};

}  // namespace Tallow
