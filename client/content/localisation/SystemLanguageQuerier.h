#pragma once

#include "client/content/localisation/Language.h"

namespace Tallow::SystemLanguageQuerier {

Language GetSystemLanguage();  // English for one that has no name here, and for a locale without a country

}  // namespace Tallow::SystemLanguageQuerier
