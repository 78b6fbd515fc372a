#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    enum class EAttackType : int;
    enum class EWeaponStats : int;
    struct CraftResult;
    struct IEntity;

    // What a quest of the craft line is measured by.
    struct QuestInfo
    {
        std::string Name;
        int OneStar = 0; // the results that earn one, two and three stars
        int TwoStar = 0;
        int ThreeStar = 0;
        std::string Podskazka; // a hint beside the prize
    };

    // An improvement that a weapon craft can make, and the units of elements that it needs of each colour and
    // structure.
    struct WeaponCraftInfo
    {
        EWeaponStats weaponStats{};
        std::vector<EAttackType> attackTypes; // the weapons that it suits
        int countMetall = 0;
        int countCrystall = 0;
        int countPlastic = 0;
        int countRed = 0;
        int countBlue = 0;
        int countYellow = 0;
        bool IsShield = false; // suits shields
        EBonus curTargFial = EBonus::None;
    };
}

// The craft's quest line, and the things that its screens offer.
namespace Trelvane::Common::CraftData
{
    constexpr int QuestsInLevel = 15;
    constexpr int LastPlayableLevel = 6; // the quests behind it have no boards yet, so nothing may offer them

    std::span<const std::string> QuestQuene();              // the first quest of every level
    std::span<const std::vector<std::string>> QuestLevel(); // the quests by level
    std::span<const Ref<IEntity>> Items();                  // heroes, perks, armour parts, prizes
    const OrderedMap<std::string, QuestInfo>& Quests();
    std::span<const WeaponCraftInfo> CraftWeaponTargets();

    int CalculateRewadrs(int baseCount, int characterLVL, int starsCount);

    // The first playable quest up to a level that the player does not have; empty when he has them all.
    std::string GetNextQuest(std::span<const std::string> existQuests, int lvl);

    // The recipe to play after this one: the next without a result, from here on and around; else simply the next
    // one. Empty after the last.
    std::string GetNextRec(std::string_view reciept, const OrderedMap<std::string, Ref<CraftResult>>& quests);
    int GetQuestPosition(std::string_view qname); // in the line, or -1

    Ref<IEntity> GetItemByName(std::string_view name);

    // None when the thing of that name is of another class.
    template <class T>
    Ref<T> GetItemByName(std::string_view name)
    {
        return std::dynamic_pointer_cast<T>(GetItemByName(name));
    }
}
