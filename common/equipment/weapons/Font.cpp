/*
 * Turns game values into the pictograms and coloured strings used in texts. Each GetSymbol
 * overload picks a constant of Font in one of three ways: by a switch or condition, by a search in
 * ParamSymbols, or by matching the name of the enumeration member with the name of a constant. The
 * third way means that renaming a member or a constant can silently change the picture.
 * GetAttackSymbol combines these choices with the outcome of a blow, and InColor wraps text in the
 * colour codes of an energy.
 */
#include "common/equipment/weapons/Font.h"

#include <algorithm>
#include <unordered_map>

#include <fmt/format.h>

#include "common/equipment/weapons/FontTable.h"

namespace Trelvane::Common
{
    namespace
    {
        // Returned where a value has no pictogram, so callers of GetSymbol get printable text
        // rather than an empty string.
        constexpr std::string_view NoSymbol = "-";

        // Pairs a constant's name with its text, so that a constant can be found by name at run
        // time.
        struct NamedSymbol
        {
            std::string_view Name;
            std::string_view Text;
        };

        // Expands the same FONT_SYMBOLS list that declares the members of Font, so a symbol added
        // there shows up here as well. The # operator turns the identifier into the string used as
        // key.
        constexpr NamedSymbol Constants[] = {
#define NAMED_SYMBOL(Name, Text) {#Name, Text},
            FONT_SYMBOLS(NAMED_SYMBOL)
#undef NAMED_SYMBOL
        };

        // The constant that is called like a member of an enumeration.
        template <class E>
        std::string_view SymbolOf(E member, std::string_view otherwise = NoSymbol)
        {
            // Each enumeration type E gets its own copy of this map, built on the first call for
            // that type. The string views in it point to literals, so they stay valid.
            static const auto symbols = []
            {
                std::unordered_map<std::string_view, std::string_view> map;
                for (const auto& [name, text] : Constants)
                    map[name] = text;
                return map;
            }();
            // The member's number is turned into its name and that name is looked up, so the
            // spelling must agree exactly with the constant. If it doesn't, the caller's fallback
            // is returned.
            const auto symbol = symbols.find(NamesOf(member).Find(static_cast<int64_t>(member)));
            return symbol == symbols.end() ? otherwise : symbol->second;
        }

        // Puts the closing code after the text, so the colour doesn't run on into what follows.
        std::string Colored(std::string_view color, std::string_view text)
        {
            return std::string(color) + std::string(text) + std::string(Font::ColorEnd);
        }
    }

    // These strings are built at program start from compile-time constants, so their order here
    // doesn't matter. A static object in another source file can't rely on them during its own
    // initialisation.
    const std::string Font::EnergyIce = Colored(ColorIce, Energy);
    const std::string Font::EnergyFire = Colored(ColorFire, Energy);
    const std::string Font::EnergyElectro = Colored(ColorElectro, Energy);
    const std::string Font::EnergyDamageIce = Colored(ColorIce, EnergyDamage);
    const std::string Font::EnergyDamageFire = Colored(ColorFire, EnergyDamage);
    const std::string Font::EnergyDamageElectro = Colored(ColorElectro, EnergyDamage);
    const std::string Font::EnergyShieldIce = Colored(ColorIce, EnergyShield);
    const std::string Font::EnergyShieldFire = Colored(ColorFire, EnergyShield);
    const std::string Font::EnergyShieldElectro = Colored(ColorElectro, EnergyShield);

    std::string_view Font::GetSymbol(EParamType stat)
    {
        // A linear search in which the first row for a stat wins. The table has a fixed size, so a
        // new row also needs the count in FontTable.h raised.
        const auto row = std::ranges::find(ParamSymbols, stat, &ParamSymbol::Stat);
        return row == ParamSymbols.end() ? NoSymbol : row->Symbol;
    }

    // Only single groups and a few unions have a symbol.
    std::string_view Font::GetSymbol(EPersonTarget target)
    {
        // Several targets share one picture: Player, for example, is shown as Humanoids, and Wall
        // as EconomicBuildings.
        switch (target)
        {
        case EPersonTarget::Player:
        case EPersonTarget::Humanoid:
        case EPersonTarget::HumanoidAll: return Humanoids;
        case EPersonTarget::Flag:
        case EPersonTarget::Capsula:
        case EPersonTarget::Wall:
        case EPersonTarget::Economy:
        case EPersonTarget::Building: return EconomicBuildings;
        case EPersonTarget::Turret: return Turrets;
        case EPersonTarget::Mutant:
        case EPersonTarget::Mob: return Mutants;
        case EPersonTarget::Ghost: return Ghosts;
        case EPersonTarget::Demon: return Demons;
        case EPersonTarget::Dragon: return Dragons;
        // The first letter of this constant is a Cyrillic one that looks like a Latin C, so a
        // search typed in Latin letters misses it.
        case EPersonTarget::Conductor: return Сonductors;
        case EPersonTarget::Monster: return Monsters;
        case EPersonTarget::Eater: return Eaters;
        case EPersonTarget::Acrid: return Acrids;
        case EPersonTarget::Giant: return Giants;
        case EPersonTarget::Dron:
        case EPersonTarget::Mehanizm: return Mehanizm;
        case EPersonTarget::Transmorph:
        case EPersonTarget::Parasite:
        case EPersonTarget::Cursed:
        case EPersonTarget::Boss:
        // These five are looked up by their own names, and give "-" if no constant is called the
        // same.
        case EPersonTarget::Animal: return SymbolOf(target);
        default: return NoSymbol;
        }
    }

    std::string_view Font::GetSymbol(ETrigger trigger)
    {
        return SymbolOf(trigger);
    }

    std::string_view Font::GetSymbol(EEnergyType type)
    {
        return type == EEnergyType::Damage ? EnergyDamage : type == EEnergyType::Shield ? EnergyShield : NoSymbol;
    }

    std::string_view Font::GetSymbol(EBuff buff)
    {
        // Every buff other than None shares one picture; the overload for abilities works the same
        // way.
        return buff == EBuff::None ? NoSymbol : CollDown;
    }

    std::string_view Font::GetSymbol(EAbility ability)
    {
        return ability == EAbility::None ? NoSymbol : Atributes;
    }

    std::string_view Font::GetSymbol(EAttackType type)
    {
        switch (type)
        {
        case EAttackType::Melee: return WinMelee;
        case EAttackType::Ranged: return WinRanged;
        case EAttackType::Magic: return WinMagic;
        default: return NoSymbol;
        }
    }

    std::string_view Font::GetSymbolBack(EAttackType type)
    {
        // Has no "-" case: whatever is neither Magic nor Ranged, None included, gets the melee
        // picture.
        return type == EAttackType::Magic ? LoseMagic : type == EAttackType::Ranged ? LoseRanged : LoseMelee;
    }

    // Borrows the picture of the part's hit point stat, so the result depends on the rows of
    // ParamSymbols. LeftHand, for example, goes through LeftArmHp.
    std::string_view Font::GetSymbol(EArmorPart part)
    {
        switch (part)
        {
        case EArmorPart::Chest: return GetSymbol(EParamType::ChestHp);
        case EArmorPart::Back: return GetSymbol(EParamType::BackHp);
        case EArmorPart::LeftHand: return GetSymbol(EParamType::LeftArmHp);
        case EArmorPart::RightHand: return GetSymbol(EParamType::RightArmHp);
        case EArmorPart::LeftLeg: return GetSymbol(EParamType::LeftLegHp);
        case EArmorPart::RightLeg: return GetSymbol(EParamType::RightLegHp);
        default: return NoSymbol;
        }
    }

    std::string_view Font::GetSymbol(EArmorType type)
    {
        return SymbolOf(type);
    }

    std::string_view Font::GetSymbol(EHeroRace race)
    {
        return SymbolOf(race);
    }

    std::string_view Font::GetSymbol(EWeapon weapon)
    {
        // The pictures of these two are in each other's place in the font.
        if (weapon == EWeapon::Gladiator)
            return Goliath;
        if (weapon == EWeapon::Goliath)
            return Gladiator;
        // An unmatched weapon falls back to the dagger's picture instead of "-".
        return SymbolOf(weapon, AggregatorDagger);
    }

    // The F results choose their picture without looking at the attack type. The type counts only
    // for the remaining results, and there only on the attacker's side, where player chooses
    // between the normal picture and the one of the struck side.
    std::string_view Font::GetAttackSymbol(EAttackType type, CalcResultTypes2 calcResult, bool playerAttak, bool player)
    {
        switch (calcResult)
        {
        // With playerAttak false this gives OnDamage. With it true, player decides: WinWin if
        // true, LoseLose if false. FLoseLose below mirrors this, with the sides swapped.
        case CalcResultTypes2::FWinWin: return !playerAttak ? OnDamage : player ? WinWin : LoseLose;
        case CalcResultTypes2::FLoseLose: return playerAttak ? OnDamage : player ? LoseLose : WinWin;
        case CalcResultTypes2::FWinLose1: return playerAttak ? WinMelee : OnBlock;
        case CalcResultTypes2::FWinLose2: return playerAttak ? WinMelee : OnDamage;
        case CalcResultTypes2::FLoseWin1: return playerAttak ? OnBlock : LoseMelee;
        case CalcResultTypes2::FLoseWin2: return playerAttak ? OnDamage : LoseMelee;
        // For the side that doesn't attack, these two show an evasion where the default shows
        // damage. The attacking side leaves the switch and gets its picture from the last line.
        case CalcResultTypes2::PLoseWin:
        case CalcResultTypes2::PEqualLoseWin:
            if (!playerAttak)
                return OnEvasion;
            break;
        default:
            if (!playerAttak)
                return OnDamage;
        }
        // For example, PLoseWin with Magic, playerAttak true and player false ends here and gives
        // LoseMagic.
        return player ? GetSymbol(type) : GetSymbolBack(type);
    }

    std::string Font::InColor(EEnergy energy, std::string_view text)
    {
        switch (energy)
        {
        case EEnergy::Fire: return Colored(ColorFire, text);
        case EEnergy::Ice: return Colored(ColorIce, text);
        case EEnergy::Electro: return Colored(ColorElectro, text);
        // Other energies, None included, return the text unchanged, without any colour codes.
        default: return std::string(text);
        }
    }

    std::string Font::GetDebugAll()
    {
        std::string all;
        // The list being still empty marks the first entry, which gets no comma before it.
        for (const auto& [name, text] : Constants)
            all += fmt::format("{0}{1}: {2}", all.empty() ? "" : ", ", name, text);
        return all;
    }
}
