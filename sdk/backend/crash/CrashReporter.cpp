#include "sdk/backend/crash/CrashReporter.h"

#include <nlohmann/json.hpp>

namespace Backend {

namespace {
constexpr size_t kMaxFileBytes = 1 << 20;
constexpr size_t kMaxBreadcrumbs = 64;
}  // namespace

CrashReporter::CrashReporter(const std::string& folder)
    : _file(folder + "/crash_reports.jsonl", kMaxFileBytes) {}

void CrashReporter::Log(std::string breadcrumb) {
    if (_breadcrumbs.size() == kMaxBreadcrumbs) _breadcrumbs.pop_front();
    _breadcrumbs.push_back(std::move(breadcrumb));
}

void CrashReporter::RecordException(const std::string& stack) {
    const nlohmann::json report = {
        {"stack", stack}, {"keys", _keys}, {"userId", _userId}, {"breadcrumbs", _breadcrumbs}};
    _file.Append(report.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
}

}  // namespace Backend
