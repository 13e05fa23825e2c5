#include "app/StartFailure.h"

#include <system_error>

#include "app/FolderLock.h"
#include "client/foundation/text/ByteArrayParser.h"
#include "client/foundation/text/PlayersText.h"
#include "engine/content/Installation.h"
#include "engine/fields/Assets.h"
#include "engine/platform/Alert.h"
#include "engine/platform/DeviceLocale.h"
#include "engine/platform/SafeFile.h"
#include "engine/platform/Window.h"

namespace Tallow {

namespace {

const char* TextIdOf(const std::exception& error) {
    if (dynamic_cast<const FolderLock::Taken*>(&error)) return "START_RUNNING_ALREADY";
    if (dynamic_cast<const FolderLock::Stray*>(&error)) return "START_STRAY_IN_FOLDER";
    if (dynamic_cast<const Engine::Window::Unavailable*>(&error)) return "START_NO_GRAPHICS";
    if (const auto* failure = dynamic_cast<const std::system_error*>(&error))
        return Engine::SafeFile::IsDiskFull(failure->code()) ? "INSUFFICIENT_STORAGE_ERROR_MESSAGE"
                                                             : "START_FILE_ERROR";
    if (dynamic_cast<const Engine::ContentError*>(&error)) return "START_FILE_ERROR";
    return "ERROR_GAME_MESSAGE";
}

std::string Translate(const char* textId) {
    const std::string language = Engine::DeviceLocale::Get().substr(0, 2);
    const std::string locale = language == "es" ? "es-ES" : language == "ru" ? "ru-RU" : "en-US";
    Engine::Content::OpenShipped();
    StringMap<std::string> texts;
    Vantor::Text::ByteArrayParser::FillFromJsonStringArray(
        Engine::Assets::Load<Engine::RawAsset>("loc." + locale + ".BuiltinStrings")->bytes, texts);
    return texts.at(textId);
}

}  // namespace

std::string StartFailure::Describe(const std::exception& error) {
    try {
        const std::string text = Translate(TextIdOf(error));
        // If the game is running already, the text says all that a player needs.
        if (dynamic_cast<const FolderLock::Taken*>(&error)) return text;
        return text + "\n\n" + WordsOf(error);
    } catch (const std::exception&) {
        return WordsOf(error);  // Translate throws if the game's texts are missing
    }
}

std::string StartFailure::WordsOf(const std::exception& error) {
    const bool namesFiles = dynamic_cast<const std::system_error*>(&error) ||
                            dynamic_cast<const FolderLock::Stray*>(&error) ||
                            dynamic_cast<const Engine::ContentError*>(&error);
    return namesFiles ? PlayersText::FileNames(error.what()) : error.what();
}

void StartFailure::Show(const std::exception& error) {
    Engine::Alert::ShowAtOnce({"Grove Siege", Describe(error), "OK"});
}

}  // namespace Tallow
