#include <filesystem>
#include <random>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/identity/Identity.h"
#include "sdk/kestrel/identity/IdentityControl.h"

namespace Kestrel {

namespace {

constexpr int32_t kAccessDenied = 103, kInvalidEmailFormat = 303, kSendCodeFailed = 306;

// The last mail with a login code. It is saved as a file, so that a player can read it.
struct Mailbox {
    Mailbox() {
        StateFile::Load("mail", [this](const nlohmann::json& mail) {
            std::tie(to, code) =
                std::pair(mail.at("to").get<std::string>(), mail.at("code").get<std::string>());
        });
    }

    // Sends a new login code.
    void Send(const std::string& email) {
        std::random_device random;
        Change(*this, [&] {
            to = email;
            code = std::to_string(std::uniform_int_distribution(10000, 99999)(random));
        });
    }

    void Save() const {
        const std::string link =
            "grove3://open/nav?type=state+id=vantorlogin&type=eventbroadcast+id=AutoVerify+param=" + code;
        StateFile::Save("mail", {{"to", to}, {"code", code}, {"link", link}});
    }

    void Empty() {
        to = code = "";
        std::error_code ignored;
        if (!Started().folder.empty()) std::filesystem::remove(Started().folder + "/mail.json", ignored);
    }

    std::string to, code;
};

void LogInWithCode(const char* entry, const std::string& email, const std::string& code,
                   KestrelTextCallback callback, void* data) {
    Reply(entry, callback, data, [=] {
        const auto mailbox = Use<Mailbox>();
        if (code.empty() || mailbox->to != email || mailbox->code != code)
            return callback("{}", NewError(kAccessDenied, "The code is not right", kKeystoneErrors), data);
        Use<Identity>()->LogIn(kEmailAuthenticator, email);
        mailbox->Empty();
        callback("{}", nullptr, data);
        Use<Identity>()->AuthenticateAgain();
    });
}

}  // namespace

std::string Control::CodeInTheMail() { return Use<Mailbox>()->code; }

extern "C" {

int32_t KestrelBridge_KeystoneVantorAccount_getState() {
    return Use<Identity>()->logins.contains(kEmailAuthenticator) ? 0 : 1;
}

char* KestrelBridge_KeystoneVantorAccount_getUserId() {
    const auto identity = Use<Identity>();
    const auto login = identity->logins.find(kEmailAuthenticator);
    return NewText(login == identity->logins.end() ? "" : login->second);
}

void KestrelBridge_KeystoneVantorAccount_registerEmail(const char* address, const char*, const char*,
                                                       const char*, KestrelTextCallback callback,
                                                       void* data) {
    Reply(__func__, callback, data, [callback, data, email = Text(address)] {
        if (email.find('@') == std::string::npos)
            return callback("{}", NewError(kInvalidEmailFormat, "That is no address", kKeystoneErrors), data);
        Use<Mailbox>()->Send(email);
        callback("{}", nullptr, data);
    });
}

void KestrelBridge_KeystoneVantorAccount_resendRegistrationCodeEmail(const char* address,
                                                                     KestrelTextCallback callback,
                                                                     void* data) {
    Reply(__func__, callback, data, [callback, data, email = Text(address)] {
        if (email.empty() || Use<Mailbox>()->to != email)
            return callback("{}", NewError(kSendCodeFailed, "No code was asked for", kKeystoneErrors), data);
        Use<Mailbox>()->Send(email);
        callback("{}", nullptr, data);
    });
}

void KestrelBridge_KeystoneVantorAccount_loginWithCodeEmail(const char* email, const char* code,
                                                            KestrelTextCallback callback, void* data) {
    LogInWithCode(__func__, Text(email), Text(code), callback, data);
}

void KestrelBridge_KeystoneVantorAccount_loginWithCodeAndGlobalOptinEmail(const char* email, const char* code,
                                                                          KestrelFlag32,
                                                                          KestrelTextCallback callback,
                                                                          void* data) {
    LogInWithCode(__func__, Text(email), Text(code), callback, data);
}

void KestrelBridge_KeystoneVantorAccount_logout() {
    const auto identity = Use<Identity>();
    identity->LogOut(kEmailAuthenticator);
    identity->AuthenticateAgain();
}
}

}  // namespace Kestrel
