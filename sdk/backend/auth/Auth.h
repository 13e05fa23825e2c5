#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace Backend {

// The stand-in for the backend's sign-in: one anonymous user for the device. It is for the main thread, and
// answers in a later frame.
class Auth {
  public:
    enum class Step { CheckDependencies, SignIn, GetIdToken };
    enum class Outcome { Completed, Cancelled, Faulted };
    struct Result {
        Outcome outcome = Outcome::Completed;
        std::string value;  // the user's id or the token; of a fault, what went wrong
    };
    using Answer = std::function<void(const Result&)>;

    // The key and the clock (seconds since 1970) are the game server's, which checks the tokens. The known
    // user is taken where the device has lost the id of its own; it throws if it can't read that.
    Auth(const std::string& folder, std::string signingKey, std::function<int64_t()> now,
         const std::string& knownUserId = "");
    Auth(const Auth&) = delete;
    ~Auth();

    static Auth& Default();  // the one that exists; throws if none does

    void CheckAndFixDependencies(Answer answer);
    std::optional<std::string> CurrentUser() const;  // who signed in, at this start or an earlier one
    void SignInAnonymously(Answer answer);
    void GetIdToken(Answer answer);  // a new one for the current user

    // The id that the user has or will get. It is made once, and the native SDK's stand-in shares it.
    const std::string& DeviceUserId() const { return _userId; }
    void ReplaceDeviceUserId(const std::string& userId);

    void FailNext(Step step, Outcome outcome = Outcome::Faulted) { _failures.emplace(step, outcome); }

  private:
    void Perform(Step step, Answer answer, const std::function<std::string()>& work);
    void Keep(const std::string& userId, std::optional<int64_t> signedInAt);  // if the disk does

    std::string _file;
    std::string _signingKey;
    std::function<int64_t()> _now;
    std::string _userId;
    std::optional<int64_t> _signedInAt;
    std::multimap<Step, Outcome> _failures;
};

}  // namespace Backend
