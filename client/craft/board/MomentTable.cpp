/*
 * Maps moments of the board to the sheet, layer, speed, vertical offset and sound that present
 * them. ScreenShow::Play looks a moment up here and plays what the row holds. A row may lack a
 * sound, or lack a sheet, in which case its layer is null too and must not be used. The order of
 * the rows has no meaning.
 */
#include "client/craft/board/MomentTable.h"

namespace Trelvane::Client
{
    namespace
    {
        using enum EMoment;

        // clang-format off
        constexpr MomentLook Looks[] = {
            {Heart,            "ElementEffects/face_from_heart_1",  &UILinks::EffectUI,     2,    0,   "HeartNeutral"},
            {StaysAsleep,      "ElementEffects/face_disappear",     &UILinks::EffectUI,     2,    0,   nullptr},
            {GoodWave,         "WinLoose/Win/wave_blue",            &UILinks::EffectUIOn,   1,    0,   nullptr},
            {EvilWave,         "WinLoose/Loose/wave_red",           &UILinks::EffectUIOn,   1,    0,   nullptr},
            {GoodTurns,        nullptr,                             nullptr,                1,    0,   "HeartGood"},
            {EvilTurns,        nullptr,                             nullptr,                1,    0,   "HeartEvil"},
            {GoodDies,         "Abilitys/Action/element_died_blue", &UILinks::EffectUIOn,   1,    0,   "good_die"},
            {EvilDies,         "Abilitys/Action/element_died_red",  &UILinks::EffectUIOn,   1,    0,   "evil_die"},
            {EvilAura,         "ElementEffects/place_4side_aura",   &UILinks::EffectUIOn,   1,    0,   nullptr},
            {Explosion,        "Abilitys/Action/explosion",         &UILinks::EffectUIOn,   1,    -10, "evil_die"},
            {ChipOpens,        "Chip/Open",                         &UILinks::SlotsEffecUI, 1,    0,   nullptr},
            {ChipCloses,       "Chip/Close",                        &UILinks::SlotsEffecUI, 1,    0,   "click_chip"},
            {GoldCubeBreaks,   "Spells/ExplosiveBox/GoldenBox",     &UILinks::AbilityUI,    1.7f, 0,   "YellowCubeDissapear"},
            {SilverCubeBreaks, "Spells/ExplosiveBox/SilverBox",     &UILinks::AbilityUI,    1.7f, 0,   "YellowCubeDissapear"},
            {GlassBreaks,      "Quest/BlockAppear",                 &UILinks::EffectUI,     1,    0,   "battle_evil_good_glass_crash"},
        };
        // clang-format on
    }

    // Searches the rows by their Moment field, so a second row for the same moment would never be
    // reached. The result points into a constant table and stays valid for the whole run; callers
    // must test it, since StepSpent, for one, has no row.
    const MomentLook* MomentLook::Of(EMoment moment)
    {
        const auto found = std::ranges::find(Looks, moment, &MomentLook::Moment);
        return found == std::end(Looks) ? nullptr : found;
    }
}
