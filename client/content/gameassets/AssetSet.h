#pragma once

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// Assets that are loaded together. `Everything` is the whole catalog. content/AssetSets.json lists the
// contents of the other sets that the game has.
enum class AssetSet : int32_t {
    Unknown = -1,
    Everything,
    Boot,
    UISystem,
    Tutorials,
    GlobalAudioBank,
    Onboarding,
    CombatDeferred,
    BackgroundUIs,
    TownAudio,
    Town,
    TownDeferred,
    StreetView,
    StreetViewDeferred,
    TeamManager,
    Store,
    Persistent,
    English,
    French,
    Italian,
    German,
    Russian,
    BrazilianPortuguese,
    Dutch,
    Japanese,
    Swedish,
    InternationalSpanish,
    Korean,
    TraditionalChinese,
    Indonesian,
    Malay,
    Vietnamese,
    MexicanSpanish,
    SimplifiedChinese,
    SpainSpanish,
    Thai,
    FallbackFonts,
    IntroCutscene,
    CombatPresentationConfigAssetSet,
};
ENUM_NAMES(AssetSet, Unknown, Everything, Boot, UISystem, Tutorials, GlobalAudioBank, Onboarding,
           CombatDeferred, BackgroundUIs, TownAudio, Town, TownDeferred, StreetView, StreetViewDeferred,
           TeamManager, Store, Persistent, English, French, Italian, German, Russian, BrazilianPortuguese,
           Dutch, Japanese, Swedish, InternationalSpanish, Korean, TraditionalChinese, Indonesian, Malay,
           Vietnamese, MexicanSpanish, SimplifiedChinese, SpainSpanish, Thai, FallbackFonts, IntroCutscene,
           CombatPresentationConfigAssetSet)

}  // namespace Tallow
