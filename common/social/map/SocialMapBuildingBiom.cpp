/*
 * Runs the building of a biome through levels 0 to 3, with separate rules for spaceports and
 * towers. A spaceport climbs by donations in LevelUpSpaceport and opens one exchange slot per
 * level, which Raund then renews. A tower climbs in Check, which weighs bricks, strength and the
 * map's shared Pull; a blow that costs a level gives points back to Pull, and each blow ends in
 * another Check. Check also leaves a flag that CreateTask reads, so new tasks depend on the last
 * Check.
 */
#include "common/social/map/SocialMapBuildingBiom.h"

#include <algorithm>

#include "base/Records.h"
#include "common/equipment/combat/EParamType.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapTask.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapBuildingBiom)

    namespace
    {
        constexpr int MaxLevel = 3;
        constexpr int CrystalsForSlot = 25;

        // A spaceport at its levels 0 to 3.
        struct SpaceportLevel
        {
            int GoldForNext;
            int Donation;
            int Strength;
        };
        // The row is the current level: gold needed to leave it, gold per donation and full
        // strength while on it. The gold for each rise is ten donations, such as 5000 / 500 at
        // level 0.
        constexpr SpaceportLevel SpaceportLevels[]{
            {5'000, 500, 0}, {20'000, 2'000, 50}, {80'000, 8'000, 100}, {0, 0, 200}};

        // A tower: what it takes to leave a level, and the strength with which it arrives at one.
        constexpr int TowerBricks[]{5, 10, 20};
        constexpr int TowerStrength[]{0, 100, 200, 400};

        // The exchanges of a spaceport's slots: rounds between two renewals, and pieces of a collection.
        struct Slot
        {
            int Period;
            int Count;
        };
        constexpr Slot Slots[]{{1, 50}, {3, 10}, {5, 1}};

        void EraseSlot(std::vector<Ref<SocialExchange>>& offers, int number)
        {
            const auto found = std::ranges::find(offers, number, &SocialExchange::Number);
            if (found != offers.end())
                offers.erase(found);
        }

        // Takes a kind out of those that are left. The last one of the list is never drawn while there are others.
        AnyItem DrawCollection(std::vector<ECollection>& left, int count)
        {
            const auto drawn = left.begin() + Util::Rand(static_cast<int>(left.size()) - 1);
            const AnyItem item(*drawn, count);
            left.erase(drawn);
            return item;
        }

        bool IsBegun(const SocialMapTask& task)
        {
            return !task.Done && (task.Selected || task.CurrencyCount > 0);
        }

        std::vector<Ref<SocialMapTask>> NewTasks()
        {
            return {MakeRef<SocialMapTask>(0), MakeRef<SocialMapTask>(1), MakeRef<SocialMapTask>(2)};
        }
    }

    SocialMapBuildingBiom::SocialMapBuildingBiom(EBiom id, ESocMapBuilding idBuilding, EParamType type)
        : building(MakeRef<SocialMapBuilding>(id, idBuilding)), typeModule(type), ItemForStrenght(MakeRef<AnyItem>())
    {
        building->CountStrength = 0;
        if (idBuilding == ESocMapBuilding::Tower3)
            *ItemForStrenght = {EMob::Any, 5};
        if (idBuilding == ESocMapBuilding::Tower2)
            *ItemForStrenght = {ECurrency::DronRed, 5};
        if (idBuilding == ESocMapBuilding::Tower1)
            *ItemForStrenght = {ECurrency::DronBlue, 5};
        if (IsTower(idBuilding))
            ListTask = NewTasks();
    }

    int SocialMapBuildingBiom::StrengthMax() const
    {
        return SpaceportLevels[std::clamp(LevelBuilding, 0, MaxLevel)].Strength;
    }

    int SocialMapBuildingBiom::CountHead(const std::vector<Ref<SocialMapPlayer>>& players) const
    {
        int count = 0;
        for (const auto& player : players)
            count += static_cast<int>(
                std::ranges::count(player->Persons, building->_id, [](const auto& p) { return p->PositionInBiom; }));
        return count;
    }

    void SocialMapBuildingBiom::Raund()
    {
        if (building->TypeBuilding != ESocMapBuilding::Spaceport)
            return;
        // Only slots the level has opened are counted: level 2 runs slots 0 and 1. The timer is
        // tested before it is lowered, so a period of 1 goes 1, 0, renew and lasts two rounds,
        // which is why TimeCreate uses Period + 1.
        for (int slot = 0; slot < std::min(LevelBuilding, MaxLevel); ++slot)
            if (Time[slot] < 1)
                CreateExchange(slot);
            else
                --Time[slot];
    }

    void SocialMapBuildingBiom::CreateExchange(int l)
    {
        const auto& slot = Slots[l];
        Time[l] = slot.Period;

        // A drawn kind leaves this list, so the three draws of one renewal do not share an entry;
        // GetTaer must yield at least three.
        std::vector<ECollection> left;
        for (const auto* type : PlayerCollectionTypes::GetTaer(l + 1))
            left.push_back(type->Id);
        const auto offer = [&](std::vector<Ref<SocialExchange>>& offers, const AnyItem& from, const AnyItem& to)
        {
            EraseSlot(offers, l);
            auto exchange = MakeRef<SocialExchange>();
            exchange->From = MakeRef<AnyItem>(from);
            exchange->To = MakeRef<AnyItem>(to);
            exchange->TimeCreate = Times::After((slot.Period + 1) * SocialMapInfo::RoundSeconds);
            exchange->Period = slot.Period;
            exchange->Number = l;
            offers.push_back(std::move(exchange));
        };
        // Drawn in its own statement because C++ leaves the order of evaluating a call's arguments
        // open, and both draws change the same list.
        const auto given = DrawCollection(left, slot.Count);
        offer(ListExchangesGold, given, DrawCollection(left, slot.Count));
        offer(ListExchangesCrystal, DrawCollection(left, slot.Count), {ECurrency::Crystal, CrystalsForSlot});
        EraseSlot(ListExchangesGoldRemove, l);
        EraseSlot(ListExchangesCrystalRemove, l);
    }

    void SocialMapBuildingBiom::UpdateStrength()
    {
        if (StrengthMax() != 0)
            building->Strength = static_cast<float>(building->CountStrength) / static_cast<float>(StrengthMax());
    }

    void SocialMapBuildingBiom::LevelUpSpaceport()
    {
        CountLevel += CountGold;
        // A damaged spaceport goes on taking gold, but rises only when it is whole again.
        if (LevelBuilding < MaxLevel && CountLevel >= SpaceportLevels[LevelBuilding].GoldForNext &&
            building->CountStrength >= StrengthMax())
        {
            // Donation and strength are read from the table by the new level, so the level has to
            // change first. Ten donations of 500 bring level 1, with 50 points and donations of
            // 2000.
            ++LevelBuilding;
            CountGold = SpaceportLevels[LevelBuilding].Donation;
            building->CountStrength = StrengthMax();
            CreateExchange(LevelBuilding - 1);
            if (LevelBuilding < MaxLevel)
                CountLevel = 0;
        }
        UpdateStrength();
    }

    void SocialMapBuildingBiom::LevelDownSpaceport(int countStrenght)
    {
        // A blow equal to the points left already costs the level, and the rest of the blow is
        // lost: level 2 with 30 points, hit for 45, becomes level 1 with its full 50.
        if (countStrenght < building->CountStrength)
            building->CountStrength -= countStrenght;
        else
        {
            if (LevelBuilding > 0) // what was given for the first level is not lost with one
                CountLevel = 0;
            LevelBuilding = std::max(0, LevelBuilding - 1);
            CountGold = SpaceportLevels[LevelBuilding].Donation;
            building->CountStrength = StrengthMax();
        }
        UpdateStrength();
    }

    void SocialMapBuildingBiom::StrenghtUpSpacePort(int i)
    {
        building->CountStrength += i;
        UpdateStrength();
    }

    void SocialMapBuildingBiom::StrenghtUpTower(int i)
    {
        // The fraction Strength is not refreshed here; that waits for the next Check.
        building->CountStrength += i;
    }

    void SocialMapBuildingBiom::Check(SocialMapInfo& info)
    {
        if (ListTask.empty())
            ListTask = NewTasks();
        // Stays true while bricks are still short, so CreateTask goes on renewing tasks. It turns
        // false only when the bricks are there but strength or Pull is not.
        isNotStrenght_ = true;
        // Kept because RiseTower changes LevelBuilding: a rise from 1 to 2 is measured as 200 /
        // 100 and shows 2.
        const int level = LevelBuilding;
        if (level >= MaxLevel)
        {
            building->Strength = static_cast<float>(building->CountStrength) / TowerStrength[MaxLevel];
            return;
        }
        if (Brick >= TowerBricks[level])
        {
            if (building->CountStrength >= TowerStrength[level] && info.Pull >= 1)
                RiseTower(info);
            else
                isNotStrenght_ = false;
        }
        // Measured by the level before: a tower that has just risen shows more than its full strength.
        building->Strength =
            level == 0 ? 1 : static_cast<float>(building->CountStrength) / static_cast<float>(TowerStrength[level]);
    }

    void SocialMapBuildingBiom::RiseTower(SocialMapInfo& info)
    {
        ++LevelBuilding;
        // The new level is its own price: rising to 2 takes 2 points, and CountStrengthDown gives
        // 2 back when that level falls.
        info.Pull -= LevelBuilding;
        ListPlayersForBonus = std::exchange(ListPlayersForBonusOld, {});
        Brick = 0;
        building->CountStrength = TowerStrength[LevelBuilding];
        if (LevelBuilding < MaxLevel)
            return;
        // At level 3 CreateTask stops renewing tasks nobody has begun, so this is their last fresh
        // set. Players of done tasks are noted before the loop replaces those tasks.
        NoteFlags();
        for (int slot = 0; auto& task : ListTask)
        {
            if (!IsBegun(*task)) // else somebody still works on it
                task = MakeRef<SocialMapTask>(slot);
            ++slot;
        }
    }

    void SocialMapBuildingBiom::CountStrengthDown(int countStrenght, SocialMapInfo& info)
    {
        if (countStrenght < building->CountStrength)
            building->CountStrength -= countStrenght;
        else if (LevelBuilding > 0)
        {
            // Must come before the level drops, or the pool would get back one point too few.
            info.Pull += LevelBuilding;
            --LevelBuilding;
            // With no bricks left, the Check below cannot raise the tower again straight away.
            Brick = 0;
            building->CountStrength = TowerStrength[LevelBuilding];
        }
        else
            building->CountStrength = 0;
        Check(info);
    }

    int SocialMapBuildingBiom::CreateOffer(EBonus bonus)
    {
        constexpr int unitsForBonus = 10;
        const int target = LevelBuilding > 0 && LevelBuilding <= MaxLevel ? TowerStrength[LevelBuilding] : 0;
        // Units of ten, rounded up: level 2 with 135 points lacks 65, which makes 7 bonuses,
        // offered as 2, 2 and 3. The result is 20 - 7 = 13.
        const int count = ToIntUp((target - building->CountStrength) / static_cast<double>(unitsForBonus));
        const auto offer = [&](int number, int bonuses)
        {
            auto exchange = MakeRef<SocialExchange>();
            exchange->From = MakeRef<AnyItem>(bonus, bonuses);
            exchange->To = MakeRef<AnyItem>(ItemForStrenght->TakePart(unitsForBonus * bonuses));
            exchange->Number = number;
            exchange->idBuilding = building->_id;
            ListExchangesGold.push_back(std::move(exchange));
        };
        // A third of 1 or 2 would be 0 and give empty offers, so small counts get one bonus per
        // offer. A count of 0 or less makes none.
        if (count <= 3)
            for (int i = 0; i < count; ++i)
                offer(i, 1);
        else
        {
            const int third = count / 3;
            offer(0, third);
            offer(1, third);
            offer(2, count - 2 * third);
        }
        return target / unitsForBonus - count;
    }

    std::vector<Ref<SocialMapTask>> SocialMapBuildingBiom::CreateTask()
    {
        CLOG(Info, "ListTask.Count " + std::to_string(ListTask.size()));
        // The loop may replace done tasks, so their players must be noted before it.
        NoteFlags();
        std::vector<Ref<SocialMapTask>> dropped;
        for (int slot = 0; auto& task : ListTask)
        {
            // Fixed before the countdown, since both steps below depend on it. A begun task loses
            // a round and goes only when its time is up; the others, done ones included, are
            // replaced at each call while the flag and the level allow.
            const bool isBegun = IsBegun(*task);
            if (isBegun && --task->Time < 1)
                dropped.push_back(task);
            if (isBegun ? task->Time < 1 : LevelBuilding < MaxLevel && isNotStrenght_)
                task = MakeRef<SocialMapTask>(slot);
            ++slot;
        }
        return dropped;
    }

    void SocialMapBuildingBiom::NoteFlags()
    {
        // Emptying the id also keeps a done task from being noted again at the next call.
        for (const auto& task : ListTask)
            if (task->Done && !task->PlayerId.empty())
                ListPlayersForFlag.push_back(std::exchange(task->PlayerId, {})); // his person is free for another one
    }
}
