#include "client/network/session/CrashReportPlayerSessionAppender.h"

#include "client/diagnostics/crash/CrashReportEnhancer.h"
#include "client/network/session/PlayerSessionDataModel.h"
#include "sdk/backend/auth/Secrets.h"

namespace Tallow {

INJECT_FIELDS(CrashReportPlayerSessionAppender, Larkhill::Object, _session, _enhancer)

void CrashReportPlayerSessionAppender::Initialize(Larkhill::Callback<> onInitialized) {
    if (_session->IsReady()) SetSessionId();
    Subscribe<&CrashReportPlayerSessionAppender::SetSessionId>(_session->OnSessionDataUpdated, this);
    onInitialized();
}

void CrashReportPlayerSessionAppender::SetSessionId() {
    _enhancer->SetKeyValue("sessionId", Backend::Secrets::Sha256Hex(_session->GetSessionToken()));
}

}  // namespace Tallow
