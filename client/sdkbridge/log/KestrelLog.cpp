/*
 * Sets the SDK's log to LEVEL_ALL while the current persona's ID is in a comma-separated named
 * string, and otherwise goes back to the level found at startup. Initialize checks once and then
 * subscribes, so that later changes of the string are applied as well.
 */
#include "client/sdkbridge/log/KestrelLog.h"

#include <algorithm>

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/text/StringUtils.h"

namespace Tallow {

INJECT_FIELDS(KestrelLogLevelChecker, Larkhill::Object, _log, _namedValues, _identity)

void KestrelLogLevelChecker::Initialize(Larkhill::Callback<> onInitialized) {
    // Must be read before the first check, which may already set LEVEL_ALL; that would then be
    // taken for the default.
    _defaultLogLevel = _log->GetLogLevel();
    CheckAndUpdateLogLevel();
    Larkhill::Subscribe<&KestrelLogLevelChecker::OnStringValuesUpdated>(_namedValues->StringValuesUpdated,
                                                                        this);
    onInitialized();
}

void KestrelLogLevelChecker::OnStringValuesUpdated(const NamedValueMap<std::string>& changes) {
    if (changes.contains(NamedStrings::DevIdsToOverrideDebugLogLevel)) CheckAndUpdateLogLevel();
}

void KestrelLogLevelChecker::CheckAndUpdateLogLevel() {
    std::string developers = _namedValues->StringValue(NamedStrings::DevIdsToOverrideDebugLogLevel);
    // Without the spaces, "12, 34" splits into "12" and "34". A whole entry has to equal the ID,
    // so "123" doesn't match "12".
    std::erase(developers, ' ');
    if (std::ranges::count(Larkhill::StringUtils::Split(developers, ","), _identity->CurrentPersonaId()) > 0)
        _log->SetLogLevel(KestrelBridge_Log_Level::LEVEL_ALL);
    else if (_log->GetLogLevel() != _defaultLogLevel)
        _log->SetLogLevel(_defaultLogLevel);
}

}  // namespace Tallow
