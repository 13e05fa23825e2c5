#include "client/meta/social/screens/ClubScreenDataProvider.h"

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(ClubScreenDataProvider, UIDataProvider, _groups, _currentGroups, _dataTransfer, _errorRouter,
              _navigation)

void ClubScreenDataProvider::Report(ClientErrorCode code, const KestrelErrorHandle& error) {
    _errorRouter->OnError(TallowError::Builder(code, error ? error->ToString() : "There is no club to show")
                              .SetIgnorableObject(DoNothingIgnorableObject::Instance));
}

void ClubScreenDataProvider::Navigate(std::string_view transition) const {
    if (!IsDisposed()) _navigation->HandleNavigationRequest(transition);
}

}  // namespace Tallow
