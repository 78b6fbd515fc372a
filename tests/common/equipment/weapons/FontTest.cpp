/*
 * Checks which icon character Font gives for a stat, weapon, trigger, target, race or attack
 * result. GetSymbol is chosen by the enum's type and answers "-" where there is no icon. The
 * second test covers the icon of a blow, which depends on the result, on the side and on whether
 * it concerns the player.
 */
#include "common/equipment/weapons/Font.h"

namespace Trelvane::Common
{
    TEST(FontTest, FindsTheSymbol)
    {
        // The escapes lie in Unicode's private use area, so they show as icons only in a font that
        // defines them.
        EXPECT_EQ(Font::GetSymbol(EParamType::ArmorSharpening), "\uEA00");
        EXPECT_EQ(Font::GetSymbol(EParamType::Durability), Font::DurabilityDps);
        EXPECT_EQ(Font::GetSymbol(EParamType::CriticalDamage), "-");
        EXPECT_EQ(Font::GetSymbol(EWeapon::Gladiator), "\uE9A3");
        EXPECT_EQ(Font::GetSymbol(EWeapon::Trimmer), "\uE99C");
        EXPECT_EQ(Font::GetSymbol(EWeapon::Hook), Font::Hook);
        EXPECT_EQ(Font::GetSymbol(ETrigger::SpecialCubeGold), Font::Reainforcment);
        EXPECT_EQ(Font::GetSymbol(ETrigger::None), "-");
        EXPECT_EQ(Font::GetSymbol(EPersonTarget::Predator), "-");
        EXPECT_EQ(Font::GetSymbol(EPersonTarget::Mob), Font::Mutants);
        EXPECT_EQ(Font::GetSymbol(EHeroRace::Hero), "-");
        // Here None gives a real icon and not the dash.
        EXPECT_EQ(Font::GetSymbolBack(EAttackType::None), Font::LoseMelee);
        EXPECT_EQ(Font::InColor(EEnergy::Ice, Font::Energy), Font::EnergyIce);
        // Without an energy the text comes back unchanged.
        EXPECT_EQ(Font::InColor(EEnergy::None, "x"), "x");
    }

    TEST(FontTest, ShowsBothSidesOfABlow)
    {
        using enum CalcResultTypes2;
        struct Case
        {
            CalcResultTypes2 Result;
            bool Attack, Player;
            std::string_view Symbol;
        };
        for (const auto& c :
             {Case{FWinWin, true, true, Font::WinWin}, Case{FWinWin, true, false, Font::LoseLose},
              Case{FLoseLose, false, false, Font::WinWin}, Case{FLoseWin1, true, true, Font::OnBlock},
              Case{PWinLose, true, true, Font::WinRanged}, Case{PLoseWin, true, false, Font::LoseRanged},
              Case{PEqualLoseWin, false, true, Font::OnEvasion}, Case{None, false, true, Font::OnDamage}})
            EXPECT_EQ(Font::GetAttackSymbol(EAttackType::Ranged, c.Result, c.Attack, c.Player), c.Symbol)
                << NameOf(c.Result);
    }
}
