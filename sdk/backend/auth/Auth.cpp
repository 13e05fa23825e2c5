/*
 * Keeps the device's user in a small file and answers requests about the sign-in. The constructor
 * restores the user or creates one, who counts as signed in once a time is stored. The requests go
 * through Perform, which does the work at once and hands the answer to Engine::Post. Changes of
 * the user go through Keep, so that file and fields agree.
 */
#include "sdk/backend/auth/Auth.h"

#include <algorithm>
#include <cctype>
#include <sstream>
#include <stdexcept>

#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/platform/SafeFile.h"
#include "sdk/backend/auth/IdToken.h"
#include "sdk/backend/auth/Secrets.h"

namespace Backend {
namespace {

Auth* defaultAuth = nullptr;

bool IsUserId(const std::string& text) {
    return !text.empty() &&
           std::ranges::all_of(text, [](unsigned char letter) { return std::isgraph(letter); });
}

// True if `text` begins with the line `userId`, except for exactly one wrong character in this line.
bool IsMisspelt(const std::string& text, const std::string& userId) {
    // With the known id "ab12", a file that begins with "ab13" counts as damaged, but one with
    // "cd34" holds another user and is kept.
    const std::string line = userId + "\n";
    if (userId.empty() || text.size() < line.size()) return false;
    int wrong = 0;
    for (size_t i = 0; i < line.size(); ++i)
        wrong += text[i] != line[i];
    return wrong == 1;
}

}  // namespace

// The file's first line is the user's id. The second, which is added at the sign-in, is the time of the
// sign-in. A line without its newline was cut off, so it does not count.
Auth::Auth(const std::string& folder, std::string signingKey, std::function<int64_t()> now,
           const std::string& knownUserId)
    : _file(folder + "/user"), _signingKey(std::move(signingKey)), _now(std::move(now)) {
    if (const std::optional<std::string> text = Engine::SafeFile::Read(_file)) {
        std::istringstream lines(*text);
        std::getline(lines, _userId);
        // Here eof means that getline found no newline. A damaged file also loses its sign-in
        // time, so the user has to sign in again.
        if (lines.eof() || !IsUserId(_userId) || IsMisspelt(*text, knownUserId)) {
            _userId.clear();
            Engine::SafeFile::SetAside(_file);
            Engine::Log::Error(_file + " is damaged, and was set aside");
        } else if (int64_t time = 0; lines >> time && !lines.eof()) {
            _signedInAt = time;
        }
    }
    if (_userId.empty()) ReplaceDeviceUserId(knownUserId.empty() ? Secrets::RandomHex(14) : knownUserId);
    defaultAuth = this;
}

Auth::~Auth() {
    // A later Auth may have become the default meanwhile, and must stay so.
    if (defaultAuth == this) defaultAuth = nullptr;
}

Auth& Auth::Default() {
    if (!defaultAuth) throw std::logic_error("The backend's sign-in has not been started");
    return *defaultAuth;
}

void Auth::CheckAndFixDependencies(Answer answer) {
    Perform(Step::CheckDependencies, std::move(answer), [] { return std::string(); });
}

std::optional<std::string> Auth::CurrentUser() const {
    return _signedInAt ? std::optional(_userId) : std::nullopt;
}

void Auth::SignInAnonymously(Answer answer) {
    Perform(Step::SignIn, std::move(answer), [this] {
        // Signing in again keeps the id and renews the time.
        Keep(_userId, _now());
        return _userId;
    });
}

void Auth::GetIdToken(Answer answer) {
    Perform(Step::GetIdToken, std::move(answer), [this] {
        if (!_signedInAt) throw std::logic_error("Nobody is signed in");
        return IdToken::Issue(_userId, *_signedInAt, _now(), _signingKey);
    });
}

// Keeps the sign-in time, so a signed-in device stays signed in under the new id.
void Auth::ReplaceDeviceUserId(const std::string& userId) { Keep(userId, _signedInAt); }

void Auth::Perform(Step step, Answer answer, const std::function<std::string()>& work) {
    Result result;
    // Taking the failure out of the map uses it up: the work is skipped for this request, and the
    // entry cannot fail a later one.
    if (const auto failure = _failures.extract(step)) {
        result = {failure.mapped(), "The backend is unavailable"};
    } else {
        try {
            result.value = work();
        } catch (const std::exception& fault) {
            // An exception from the work, such as GetIdToken's without a sign-in, reaches the
            // caller as an answer.
            result = {Outcome::Faulted, fault.what()};
        }
    }
    Engine::Post([answer = std::move(answer), result] { answer(result); });
}

void Auth::Keep(const std::string& userId, std::optional<int64_t> signedInAt) {
    // The file comes first: if writing it throws, the fields still hold the old user.
    Engine::SafeFile::Replace(_file, userId + "\n" + (signedInAt ? std::to_string(*signedInAt) + "\n" : ""),
                              _file + "~wip");
    _userId = userId;
    _signedInAt = signedInAt;
}

}  // namespace Backend
