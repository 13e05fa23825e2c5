#pragma once

#include "client/content/localization/Language.h"

namespace Tallow::SystemLanguageQuerier {

Language GetSystemLanguage();  // English if the device's language is not in the table

}  // namespace Tallow::SystemLanguageQuerier
