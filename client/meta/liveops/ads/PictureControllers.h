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

// Serves an action with a popup around its picture. The load fetches the picture, and only the show opens the
// popup, so that a picture that fails leaves none behind.
class PictureAdController : public AdControllerBase {
    INJECTABLE();

  public:
    void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) final;

  protected:
    virtual LagoonError OnPictureFailed() = 0;  // what the load is answered with
    virtual void OnPopupClosed() {}

    bool HasPicture() const;
    // Reports Showed now, and Completed when the popup closes in whatever way.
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

// A picture that leads somewhere when it is tapped.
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

// A picture of an offer of the store, with a button that buys it.
class OneClickPurchaseController final : public PictureAdController {
    INJECTABLE();

  public:
    void Show(RunCallbackWrapper runCallback) override;

    // For the popup's provider.
    const LagoonOfferData& CurrentOfferData() const { return _currentOfferData; }
    void OneClickPopupClosed() { ClosePopup(); }

  private:
    bool IsSwitchedOn() const override;
    LagoonError OnPictureFailed() override { return LagoonError::FailedToShow; }

    OneClickPurchaseTelemetryDispatcher* _telemetryDispatcher = nullptr;
};

}  // namespace Tallow
