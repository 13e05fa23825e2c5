#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace Backend {

// Stands in for the backend's sign-in, with one anonymous user for the device. Call it on the main thread; it
// calls the callbacks in a later frame.
class Auth {
  public:
    enum class Step { CheckDependencies, SignIn, GetIdToken };
    enum class Outcome { Completed, Cancelled, Faulted };
    struct Result {
        Outcome outcome = Outcome::Completed;
        std::string value;  // the user's id or the token; after a failure, the reason
    };
    using Answer = std::function<void(const Result&)>;

    // signingKey and now (seconds since 1970) must be those of the game server, which checks the tokens.
    // knownUserId replaces the stored id of the device's user if that is lost or damaged. Throws if the file
    // with the id exists but cannot be read, or if a new id cannot be saved.
    Auth(const std::string& folder, std::string signingKey, std::function<int64_t()> now,
         const std::string& knownUserId = "");
    Auth(const Auth&) = delete;
    ~Auth();

    static Auth& Default();  // the latest instance; throws if there is none

    void CheckAndFixDependencies(Answer answer);
    std::optional<std::string> CurrentUser() const;  // the id of the user, if they have ever signed in
    void SignInAnonymously(Answer answer);
    void GetIdToken(Answer answer);  // creates a new token for the current user

    // The id of the device's user. It is created before the first sign-in, and the SDK's stand-in uses it
    // too.
    const std::string& DeviceUserId() const { return _userId; }
    void ReplaceDeviceUserId(const std::string& userId);

    void FailNext(Step step, Outcome outcome = Outcome::Faulted) { _failures.emplace(step, outcome); }

  private:
    void Perform(Step step, Answer answer, const std::function<std::string()>& work);
    // Saves the user's id and the time of the sign-in. If that fails, throws and changes nothing.
    void Keep(const std::string& userId, std::optional<int64_t> signedInAt);

    std::string _file;
    std::string _signingKey;
    std::function<int64_t()> _now;
    std::string _userId;
    std::optional<int64_t> _signedInAt;
    std::multimap<Step, Outcome> _failures;
};

}  // namespace Backend
