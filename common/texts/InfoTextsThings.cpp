/*
 * Finds the texts of game objects by reducing each to the enum member or name that its table is
 * keyed by, then calling the matching LoadInfo or GetInfo. Prizes are sorted by their type and
 * equipment by its runtime class. Some results are then reworked: percentages go into bonus
 * descriptions, a market changes the text of a weapon, and a font sign is put before a name. The
 * changes are made to copies, so the cached rows stay as they were read.
 */
#include "common/equipment/BaseArmor.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/shop/EMarketWeapon.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/texts/InfoTexts.h"
#include "common/util/EnumsExtensions.h"

// The texts of a thing that the player has before him, by what it is.
namespace Trelvane::Common::TextLocalExt
{
    // Bonuses that IsUnlock rejects keep their text as it stands. For the others each asterisk in
    // the description becomes the percentage: 5 percent with a multiplier of 3 puts a coloured 15
    // there.
    Info LoadInfo(EBonus bonus, int multiplier)
    {
        auto info = GetInfo({"Info/Bonuses"}, NamesOf(bonus), ToNumber(bonus));
        if (!EnumsExtensions::IsUnlock(bonus))
            return info;
        const auto percent = std::to_string(multiplier * ArtBonusData::GetArtBonusProcent(bonus));
        const auto shown = StringExtensions::InColor(percent, "0f0");
        // Stepping over the inserted text keeps the search from looking inside it, so the loop
        // ends whatever the replacement contains.
        for (size_t at = 0; (at = info.Description.find('*', at)) != std::string::npos; at += shown.size())
            info.Description.replace(at, 1, shown);
        return info;
    }

    Info LoadInfo(const AnyItem& item)
    {
        switch (item.Type)
        {
        // An equipment prize may come without its piece; it is then named after the prize type.
        case EVictoryPrizeType::Equipment: return item.Item ? LoadInfoXL(*item.Item) : NoInfo(NameOf(item.Type));
        // A prize shows the element in general, so its armour and weapon effects are dropped.
        case EVictoryPrizeType::Element: return LoadInfo(item.GetElement()).Info;
        case EVictoryPrizeType::Bonus:
        // Bonus and Unlock share one path. No multiplier is passed, so the percentage is shown for
        // a multiplier of 1.
        case EVictoryPrizeType::Unlock: return LoadInfo(item.GetBonus());
        case EVictoryPrizeType::Currency: return LoadInfo(item.GetCurrency());
        case EVictoryPrizeType::Collection: return LoadInfo(item.GetCollection());
        case EVictoryPrizeType::Mob: return LoadInfo(item.GetMob());
        case EVictoryPrizeType::Building: return LoadInfo(item.GetBuilding());
        default: return NoInfo(NameOf(item.Type));
        }
    }

    Info LoadInfo(const ArtBonus& bonus)
    {
        return LoadInfo(bonus.Id, bonus.GetEffectMultipliler());
    }

    Info LoadInfo(const PlayerAbility& ability)
    {
        return LoadInfo(ability.Id);
    }

    ElementInfo LoadInfo(const BaseElementType& type)
    {
        return LoadInfo(type.Trigger);
    }

    // An element with no known type gets a record in which the general, armour and weapon texts
    // all repeat its name.
    ElementInfo LoadInfo(const BaseElement& element)
    {
        const auto* type = BaseElementTypes::Type(element);
        return type ? LoadInfo(*type) : ElementInfo(element.Name);
    }

    TaskInfo LoadInfo(const Task& task)
    {
        return LoadInfo(task.Type);
    }

    std::string GetName(const Daylik& d)
    {
        return GetName(d.Id);
    }

    // ---- equipment ----

    Info LoadInfo(const BaseArmor& armor)
    {
        return GetInfo("Info/Armors", armor.Name);
    }

    Info LoadInfo(const BaseModule& module)
    {
        return LoadInfo(module.Type);
    }

    Info LoadInfo(const BaseWeapon& weapon)
    {
        auto info = GetInfo("Info/Weapons", weapon.Name);
        if (weapon.Market == EMarketWeapon::None)
            return info;
        const auto market = LoadInfo(weapon.Market);
        // The market's name replaces the weapon's, and its description follows on a new line:
        // "Sharp" and "Rare goods" become two lines under the market's name. Back stays the
        // weapon's own.
        return {market.Name, info.Description + "\n" + market.Description, info.Back};
    }

    Info LoadInfoX(const BaseEquipment& piece)
    {
        if (const auto* weapon = dynamic_cast<const BaseWeapon*>(&piece))
            return LoadInfo(*weapon);
        if (const auto* module = dynamic_cast<const BaseModule*>(&piece))
            return LoadInfo(*module);
        if (const auto* armor = dynamic_cast<const BaseArmor*>(&piece))
            return LoadInfo(*armor);
        return NoInfo(piece.Name);
    }

    // The piece's own full name also overrides the market name that LoadInfo gives a weapon. Back
    // is left empty.
    Info LoadInfoXL(const BaseEquipment& piece)
    {
        return {piece.GetName(), LoadInfoX(piece).Description};
    }

    Info LoadStatInfo(const BaseModule& module)
    {
        const auto* type = module.GetModuleType();
        return type ? LoadInfo(type->ImpactType) : NoInfo(module.Name);
    }

    // A null or any other entity fails both casts and gets the general text of the element.
    Info LoadInfo(ETrigger element, const IEntity* in)
    {
        auto info = LoadInfo(element);
        if (dynamic_cast<const BaseArmor*>(in))
            return info.Armor;
        return dynamic_cast<const BaseWeapon*>(in) ? info.Weapon : info.Info;
    }

    // ---- with a sign ----

    std::string GetSymbolAndName(EParamType param)
    {
        return fmt::format("{0} {1}", Font::GetSymbol(param), Name(param));
    }

    Info LoadInfoWithSymbol(EParamType param)
    {
        return {GetSymbolAndName(param), LoadInfo(param).Description};
    }

    // The effect is chosen by the entity first, so the sign stands before the armour or weapon
    // name where one applies. Back is not carried over.
    Info LoadInfoWithSymbol(ETrigger element, const IEntity* in)
    {
        const auto info = LoadInfo(element, in);
        return {fmt::format("{0} {1}", Font::GetSymbol(element), info.Name), info.Description};
    }
}
