/*
 * Manages the bonuses a player holds, those at work and the crystals gathered. Activate turns a
 * held bonus into an entry of ActiveBonuses, and RemoveOld clears entries that have ended.
 * Crystals wait in Now, are banked in Dop after a day, and are passed on to Add when a new terra
 * begins. Entries are looked up by Id and added only when none is found, so each Id keeps a single
 * entry.
 */
#include "common/player/bonuses/PlayerBonuses.h"

#include <algorithm>

#include "base/Records.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/Times.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/ShopItemsData.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(PlayerBonuses)

    namespace
    {
        constexpr int UseSeconds = 3600;
        constexpr int DaySeconds = 86'400;

        // Some heroes make a bonus last longer, by chance.
        int GetExtension(const Character& character, int time)
        {
            if (!character.CombatProfile)
                return 0;
            const auto& extension = character.CombatProfile->Common.Extension;
            const bool isLucky = extension.P > static_cast<float>(Util::Rand100());
            // V is a percentage of the duration: V 20 on 3600 seconds adds 720.
            return isLucky ? ToIntTruncated(extension.V * static_cast<float>(time) / 100) : 0;
        }
    }

    // Null when the bonus has no entry. The pointer leads into ActiveBonuses, so do not keep it
    // across adding or erasing.
    PlayerActiveBonus* PlayerBonuses::GetActiveBonus(EBonus bonus)
    {
        const auto found = std::ranges::find(ActiveBonuses, bonus, &PlayerActiveBonus::Id);
        return found == ActiveBonuses.end() ? nullptr : &*found;
    }

    PlayerActiveBonus& PlayerBonuses::Activate(EBonus bonus, const Character* character, int time)
    {
        auto* active = GetActiveBonus(bonus);
        if (!active)
            active = &ActiveBonuses.emplace_back(bonus);
        if (active->IsCount())
        {
            // Counted bonuses gain uses, so time and the hero play no part: two activations of
            // ProgressAP from nothing leave Stop at 4.
            active->Stop += active->GetFullCount();
            return *active;
        }
        // Counting from the later of old end and now prolongs a running bonus and ignores a lapsed
        // end. At Now 1000 with Stop 1600, 3600 more seconds give 5200.
        active->Stop = std::max(active->Stop, Times::Now) + time;
        if (character)
            active->Stop += GetExtension(*character, time);
        return *active;
    }

    // In force: the form with the hero who uses it.
    bool PlayerBonuses::Activate(PlayerBonus& bonus)
    {
        if (bonus.Count < 1)
            return false;
        Activate(bonus.Id, nullptr, UseSeconds);
        --bonus.Count;
        return true;
    }

    void PlayerBonuses::RemoveOld()
    {
        std::erase_if(ActiveBonuses, [](const PlayerActiveBonus& active) { return active.IsOver(); });
    }

    bool PlayerBonuses::IsActive(EBonus bonus)
    {
        const auto* active = GetActiveBonus(bonus);
        if (!active)
            return false;
        if (Times::Now < active->Stop)
            return true;
        // Clears all ended entries, not just this one, after which active may no longer be used.
        RemoveOld();
        return false;
    }

    int PlayerBonuses::Change(const PlayerBonus& bonus)
    {
        auto* held = GetBonus(bonus.Id);
        if (!held)
            return Bonuses.emplace_back(bonus).Count;
        // The record carries the new total, not an increase: 5 over a held 3 returns 2.
        const int change = bonus.Count - held->Count;
        held->Count = bonus.Count;
        return change;
    }

    void PlayerBonuses::Change(const PlayerActiveBonus& bonus)
    {
        if (auto* active = GetActiveBonus(bonus.Id))
            active->Stop = bonus.Stop;
        else
            ActiveBonuses.push_back(bonus);
        // A record that has already ended therefore removes the bonus.
        RemoveOld();
    }

    PlayerBonusDop& PlayerBonuses::AddCrystallit(EBonus id, int add)
    {
        const auto found = std::ranges::find(BonusDop, id, &PlayerBonusDop::Id);
        if (found == BonusDop.end())
            return BonusDop.emplace_back(id, add, 0, Times::Now);

        const int total = found->Now + add;
        // Averages the gathering time by weight: one from second 1000 and one from 2000 give 1500.
        // Dividing first keeps the products within int, and the condition avoids dividing by zero.
        if (total >= 1)
            found->Time = found->Time / total * found->Now + Times::Now / total * add;
        found->Now = total;
        return *found;
    }

    int PlayerBonuses::DropCristallitsDay()
    {
        int banked = 0;
        for (auto& crystals : BonusDop)
            if (ShopItemsData::IsCrystall(crystals.Id) && crystals.Time <= Times::Now - DaySeconds)
            {
                banked += crystals.Now;
                crystals.Dop += crystals.Now;
                // Time can stay as it is, since with Now at 0 it carries no weight in the next
                // average.
                crystals.Now = 0;
            }
        return banked;
    }

    int PlayerBonuses::DropCristallitsNewTerra()
    {
        int dropped = 0;
        for (const auto& crystals : BonusDop)
            if (ShopItemsData::IsCrystall(crystals.Id))
            {
                const int count = crystals.Now + crystals.Dop;
                dropped += count;
                Add(crystals.Id, count);
            }
        // Erased only after the loop, which is still walking BonusDop.
        std::erase_if(BonusDop, [](const PlayerBonusDop& crystals) { return ShopItemsData::IsCrystall(crystals.Id); });
        return dropped;
    }

    std::vector<PlayerBonus> PlayerBonuses::GetAllGroup(EBonusGroup group) const
    {
        std::vector<PlayerBonus> held;
        // Groups must be equal and are not treated as bit flags: Building (24) does not gather
        // Build (8) or Super (16).
        std::ranges::copy_if(Bonuses, std::back_inserter(held),
                             [group](const PlayerBonus& bonus) { return bonus.Type().Group == group; });
        return held;
    }
}
