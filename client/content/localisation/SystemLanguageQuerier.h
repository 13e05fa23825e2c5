#pragma once

#include "client/content/localisation/Language.h"

namespace Tallow::SystemLanguageQuerier {

Language GetSystemLanguage();  // English if the device's language is not in the table

}  // namespace Tallow::SystemLanguageQuerier
