/*
 * Forecasts an enchanting and then resolves it. The CalcucaleAndGetEnchantInfo overloads narrow
 * down to the one that takes plain numbers, which fills an EnchatInfoResult and leaves the item
 * alone. Enchant rolls against the chance in that result, changes the item and writes the outcome
 * back into the same object. The forecast must be made from the item's present state, because
 * success assigns its NewEnchatPercent as it stands.
 */
#include <algorithm>
#include <stdexcept>

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/heroes/Character.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

// Enchanting: elements raise the sharpening of an item, or spoil it.
namespace Trelvane::Common
{
    namespace
    {
        // How many triggers an enchanting may leave on an item; it bounds the complects too.
        int MostFeatures(const BaseEquipment& item)
        {
            if (item.GetItemType() == EItemType::Module)
                return 1;
            // Null for armour, which thus gets the limit of 4, as does a weapon without a known
            // type.
            const auto* weapon = dynamic_cast<const BaseWeapon*>(&item);
            const auto* type = weapon ? weapon->Type() : nullptr;
            return type && type->WeaponHands == EWeaponHands::OneHand ? 2 : 4;
        }

        const BaseElementType& TypeOfElement(const BaseElement& element)
        {
            const auto* type = BaseElementTypes::Type(element);
            if (!type)
                throw std::invalid_argument("there is no element " + element._id);
            return *type;
        }
    }

    EnchatInfoResult BaseEquipment::CalcucaleAndGetEnchantInfo(Player& player, const BaseElement& element,
                                                               int curElementCount) const
    {
        const auto hero = player.GetCurrentCharacter();
        // The start bonuses count as extra levels, which lower the chance of failure and also
        // enter the forecast damage.
        const int level = hero->Level + player.Achivements.GetCount(EStartMapBonus::ProfessionalSharpening) +
                          player.Achivements.GetCount(EStartMapBonus::LuckSmith);
        return CalcucaleAndGetEnchantInfo(level, hero->League, TypeOfElement(element), curElementCount);
    }

    // In force: the form with a player, whose start bonuses count.
    EnchatInfoResult BaseEquipment::CalcucaleAndGetEnchantInfo(const Character& character, const BaseElement& element,
                                                               int curElementCount) const
    {
        return CalcucaleAndGetEnchantInfo(character.Level, character.League, TypeOfElement(element), curElementCount);
    }

    EnchatInfoResult BaseEquipment::CalcucaleAndGetEnchantInfo(int level, int league, const BaseElementType& element,
                                                               int curElementCount) const
    {
        const int perElement = GetSharpProcentPerElement();
        const int room = GetMaxSharpening() - Sharpening;
        const int count = std::max(curElementCount, 0);
        EnchatInfoResult info;
        info.Id = _id;
        info.OldPrice = Price;
        info.Elements = count;
        info.SharpProcentPerElement = perElement;
        info.CurrentEnchatPercent = Sharpening;
        // The inner minimum bounds the count before the multiplication, so a huge count cannot
        // overflow. At 58 of 60 with 5 percent per element, three elements give min(min(3, 2) * 5,
        // 2) = 2, hence 60.
        info.NewEnchatPercent = Sharpening + std::min(std::min(count, room) * perElement, room);
        info.CurrentDamage = GetSharpParam(Sharpening, level);
        info.NewDamage = GetSharpParam(info.NewEnchatPercent, level);
        // Rounds up: a room of 7 at 2 percent per element takes 4 elements.
        info.ElemetsCountForMaxEcnhat = (room + perElement - 1) / perElement;
        // Rarity number 1, target 40, level 10 and league 2 give 5 * 30 / 3 = 50 before the clamp.
        // A target below the level comes out negative and becomes 0. The inner maximum keeps the
        // divisor at 1 or more.
        info.ChanceToBroke =
            MathExtensions::Clamp((6 - ToNumber(Rarety)) * (info.NewEnchatPercent - level) / std::max(league + 1, 1), 0,
                                  EnchatInfoResult::BrokePorog);
        info.Element = element.Trigger;
        info.XP = ToIntTruncated(static_cast<float>(count) * static_cast<float>(element.Price) * 0.05f);
        return info;
    }

    void BaseEquipment::Enchant(EnchatInfoResult& info, const std::function<bool()>& useKey)
    {
        info.Success = Util::Rand100() >= info.ChanceToBroke;
        if (info.Success)
            SucceedEnchanting(info);
        else
            FailEnchanting(info, useKey);
    }

    void BaseEquipment::SucceedEnchanting(EnchatInfoResult& info)
    {
        const int most = MostFeatures(*this);
        const bool hasRoom = static_cast<int>(Triggers.size()) < most;
        // One roll for each element's worth of gain, ending at the first hit, so at most one
        // trigger is added. From 20 to 30 at 1 percent each there are ten rolls, about a 34
        // percent chance. This must precede the assignment of Sharpening, where the loop starts.
        if (hasRoom && std::ranges::none_of(Triggers, [&](const auto& trigger) { return trigger->Id == info.Element; }))
            for (int sharp = Sharpening; sharp < info.NewEnchatPercent; sharp += GetSharpProcentPerElement())
                if (Util::Rand() < AddTriggerChance)
                {
                    TryAddTrigger(info.Element);
                    info.Trigger = info.Element;
                    break;
                }
        Sharpening = info.NewEnchatPercent;
        if (const auto* element = BaseElementTypes::Type(info.Element))
            Spents += element->Price;

        info.Complects.clear();
        // One complect below 60, two from 60, three from 120, up to the item's limit. Only those
        // added now are reported.
        const int complects = std::min(most, Sharpening / 60 + 1);
        while (static_cast<int>(Complects.size()) < complects)
            info.Complects.push_back(TryAddComplect()->Id);
        SetProk(Prok);
        UpdatePrice();
    }

    void BaseEquipment::FailEnchanting(EnchatInfoResult& info, const std::function<bool()>& useKey)
    {
        const bool isBroken = info.IsFullBroke();
        // Calling this may spend a key, so it stands last in both conditions and runs only when a
        // loss is due. A full break skips it here and asks for it over the quality instead, so one
        // failure asks at most once.
        const auto isSaved = [&] { return useKey && useKey(); };
        if (info.ChanceToBroke > EnchatInfoResult::BrokePrePorog && !info.IsSafeProc() && (isBroken || !isSaved()))
        {
            // Takes away as much as success would have added: 50 on the way to 60 falls to 40, but
            // not below the last multiple of SafeProc already reached.
            const int rolledBack = 2 * Sharpening - info.NewEnchatPercent;
            const int kept = Sharpening / EnchatInfoResult::SafeProc * EnchatInfoResult::SafeProc;
            Sharpening = info.NewEnchatPercent = std::max(rolledBack, kept);
            const int price = Price; // which stays
            SetProk(Prok);           // what it does goes with its sharpening
            Price = price;
        }
        if (!isBroken || Prok < MinProk || (Prok > MinProk && isSaved()))
            return;
        // The loss stops at MinProk: quality 66 with a roll of 5 loses 3. At exactly MinProk it is
        // 0, and no key is asked for.
        info.Prok = std::min(Prok - MinProk, Util::Rand(2, 6));
        SetProk(Prok - info.Prok);
    }
}
