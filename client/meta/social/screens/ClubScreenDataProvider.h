#pragma once

#include "client/diagnostics/errors/ErrorCodes.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/core/UIHold.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {

class IErrorRouter;
class IGlobalDataTransfer;
class INavigationService;
class InputBlockerController;
class WaitForNetworkScreenController;

// The common base for the providers of the clubs' screens.
class ClubScreenDataProvider : public UIDataProvider {
    INJECTABLE();

  protected:
    // Whenever the event `failed` is raised, shows an error that the player can dismiss.
    template <ClientErrorCode code, class... Values>
    void ReportFailures(Larkhill::Event<const Values&...>& failed) {
        Larkhill::Subscribe<&ClubScreenDataProvider::OnFailed<code, Values...>>(failed, this);
    }
    virtual void Report(ClientErrorCode code, const KestrelErrorHandle& error);
    void Navigate(std::string_view transition) const;
    // Opens a popup with a question. The popup closes together with its screen: other players may have
    // changed the club, so that the question no longer makes sense.
    void Ask(const GenericMessageBoxParameters& question, IUIPopupService::Options answers);
    // Shows the wait screen and blocks all input, until this screen closes, or StopWaiting or Report is
    // called. Call this when the player joins, founds, changes or leaves a club, or else they could join a
    // second club before the answer arrives.
    void WaitForClubChange();
    void StopWaiting();
    void OnDispose() override;

    GroupsController* _groups = nullptr;
    CurrentGroupsDataManager* _currentGroups = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;

  private:
    template <ClientErrorCode code, class... Values>
    void OnFailed(const Values&... values) {
        Report(code, std::get<const KestrelErrorHandle&>(std::tie(values...)));
    }

    IErrorRouter* _errorRouter = nullptr;
    INavigationService* _navigation = nullptr;
    IUIPopupService* _popups = nullptr;
    InputBlockerController* _inputBlocker = nullptr;
    WaitForNetworkScreenController* _waitScreen = nullptr;
    int32_t _question = IUIPopupService::INVALID_ID;
    UIHold _inputBlock, _waiting;
};

}  // namespace Tallow
