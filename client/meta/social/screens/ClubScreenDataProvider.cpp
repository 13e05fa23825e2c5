#include "client/meta/social/screens/ClubScreenDataProvider.h"

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

namespace {

// Returns the id of the text that explains the error to the player. Without this function, all errors of the
// clubs would show the same text, which blames the game.
std::string WordsFor(ClientErrorCode code, const KestrelErrorHandle& error) {
    using enum ClientErrorCode;
    if (error && error->GetCode() == KestrelErrorCode::STORAGE_FULL)
        return "INSUFFICIENT_STORAGE_ERROR_MESSAGE";
    const bool isRefusal = KestrelGroupsApi::IsRefusal(error);
    switch (code) {
        case ClubsJoinFailed:
            if (KestrelGroupsApi::IsUnknownGroup(error)) return "CLUBS_ERROR_GONE";
            return isRefusal ? "CLUBS_ERROR_JOIN_FAILED" : "CLUBS_ERROR_UNREACHABLE";
        case ClubsGroupModelUnavailable:
            return KestrelGroupsApi::IsUnknownGroup(error) ? "CLUBS_ERROR_GONE" : "CLUBS_ERROR_UNREACHABLE";
        case ClubsClubEditFailed:
            return "CLUBS_EDIT_ERROR_MESSAGE";
        case ClubsApproveJoinRequestFailed:
            return isRefusal ? "CLUBS_ERROR_NOT_APPROVED" : "CLUBS_ERROR_UNREACHABLE";
        case ClubsRosterActionFailed:
        case ClubsDenyJoinRequestFailed:
            return isRefusal ? "CLUBS_ERROR_NOT_ALLOWED" : "CLUBS_ERROR_UNREACHABLE";
        default:
            return "CLUBS_ERROR_UNREACHABLE";
    }
}

}  // namespace

INJECT_FIELDS(ClubScreenDataProvider, UIDataProvider, _groups, _currentGroups, _dataTransfer, _errorRouter,
              _navigation, _popups, _inputBlocker, _waitScreen)

void ClubScreenDataProvider::Report(ClientErrorCode code, const KestrelErrorHandle& error) {
    StopWaiting();
    _errorRouter->OnError(TallowError::Builder(code, error ? error->ToString() : "There is no club to show")
                              .SetUserErrorMessageOverride(WordsFor(code, error))
                              .SetIgnorableObject(DoNothingIgnorableObject::Instance));
}

void ClubScreenDataProvider::Navigate(std::string_view transition) const {
    _navigation->HandleNavigationRequest(transition);
}

void ClubScreenDataProvider::Ask(const GenericMessageBoxParameters& question,
                                 IUIPopupService::Options answers) {
    _question = _popups->ActivateGenericMessageBox(question, std::move(answers));
}

void ClubScreenDataProvider::WaitForClubChange() {
    _inputBlock = _inputBlocker->Hold("ClubChange");
    _waiting = _waitScreen->Hold("ClubChange");
}

void ClubScreenDataProvider::StopWaiting() {
    _inputBlock.Release();
    _waiting.Release();
}

void ClubScreenDataProvider::OnDispose() {
    if (_question != IUIPopupService::INVALID_ID)
        _popups->DeactivatePopup(UILayerType::GlobalPopupLayer, _question);
    UIDataProvider::OnDispose();
}

}  // namespace Tallow
