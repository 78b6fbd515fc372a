/*
 * Fills the reward box of a quest and trades extra difficulty for better contents. InitBaseLoot
 * has to come first, since the methods that improve the box write through Loot. AddDifficult then
 * drives one complication: it gathers the giver's rewards, drops those whose level in the box is
 * at its top, lets Uslognitj make the quest harder by time, target or subtask, and has AddReward
 * draw and apply one reward. The length of Rewards counts the complications and so steers the next
 * one. The bonus table at the end supplies the prize that AddBonus may put into the box.
 */
#include <algorithm>
#include <limits>
#include <stdexcept>

#include "base/Rounding.h"
#include "base/Types.h"
#include "common/equipment/ERarety.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikBonus.h"
#include "common/quests/dayliks/DaylikTypeBuilding.h"
#include "common/quests/dayliks/DaylikTypeKill.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonType.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

// The reward box of a daily quest, and what makes the quest harder and the box better.
namespace Trelvane::Common
{
    namespace
    {
        constexpr float Share = 0.4f; // by which a complication raises the target

        // Truncates but gives at least 1, so that a small target still grows: at 0.4, a count of 7
        // gives 2 and a count of 1 gives 1.
        int Part(int count, float share)
        {
            return ToIntTruncated(std::max(static_cast<float>(count) * share, 1.0f));
        }

        // Award points for so many more units.
        int AwardPoints(const Daylik& d, const TerraPlayer& tp, int units)
        {
            const auto& type = d.Type();
            // Poleznostj works as a percentage of the base cost: 50 with 5 units at a cost of 3
            // gives 7.5, cut to 7.
            return ToIntTruncated(static_cast<float>(type.Poleznostj * units) * 0.01f *
                                  static_cast<float>(type.GetBaseCost(d, tp)));
        }

        // Points into the box, so that Apply can change the level and DropExhausted can read it.
        // Null means that the reward is not one of the three levels.
        ERarety* Level(Lootbox& box, EQuestReward reward)
        {
            switch (reward)
            {
            case EQuestReward::Mastery: return &box.Mastery;
            case EQuestReward::Luck: return &box.Luck;
            case EQuestReward::Multykill: return &box.Multykill;
            default: return nullptr;
            }
        }

        int CountFullStorages(const BaseMap& map, int kind)
        {
            int full = 0;
            map.ForAllTerras(
                [&](const TerrainDataDescription& cell)
                {
                    // A storage counts in every stage but Off; kind is the numeric value of the
                    // trigger's type.
                    full += static_cast<int>(std::ranges::count_if(
                        cell.Triggers, [=](const auto& trigger)
                        { return ToNumber(trigger->Type) == kind && trigger->Stage != ETriggerStage::Off; }));
                });
            return full;
        }

        int CountClosedChests(const BaseMap& map)
        {
            constexpr int cellsForAChest = 4;
            // One chest for every four cells, rounded up, less those already open: a map of 5 by 5
            // has (25 + 3) / 4 = 7, and with 2 open 5 remain.
            return (map.Width * map.Height + cellsForAChest - 1) / cellsForAChest -
                   static_cast<int>(map.OpenBoxes.size());
        }

        void Raise(ERarety& level, int by)
        {
            // There is no upper limit here; a complication relies on DropExhausted having removed
            // levels at Legend beforehand.
            level = static_cast<ERarety>(ToNumber(level) + by);
        }

        void Apply(EQuestReward reward, Lootbox& box)
        {
            constexpr int coins = 5;
            if (auto* level = Level(box, reward))
                Raise(*level, 1);
            else if (reward == EQuestReward::Penalty)
                box.AdditionAwardPoints = -ToIntTruncated(box.FarmedCP * 0.3);
            else if (reward == EQuestReward::XP)
                box.AdditionAwardPoints = ToIntTruncated(box.FarmedCP * 0.2);
            else if (reward == EQuestReward::Gold)
                box.GoldCoins += coins;
            else if (reward == EQuestReward::Black)
                box.BlackCoins += coins;
        }

        // A level of the box that is at its top takes no reward any more.
        void DropExhausted(std::vector<QuestPersonEvent>& rewards, Lootbox& box)
        {
            std::erase_if(rewards,
                          [&](const auto& event)
                          {
                              const auto* level = Level(box, event.Reward);
                              return level && *level >= ERarety::Legend;
                          });
        }
    }

    Ref<Lootbox> Daylik::InitBaseLoot(const TerraPlayer& tp)
    {
        // A second call returns the same box, so what complications have added to it is kept.
        if (Loot)
            return Loot;
        const auto& type = Type();
        if (IsShort())
            Loot = MakeRef<Lootbox>();
        else if (type.Loot)
            Loot = MakeRef<Lootbox>(DeepCopy(*type.Loot));
        else
            throw std::runtime_error("GetLoot: Loot not found " + NameOf(Id));

        // Uses the first subtask's target, which must be set by now; later raises are paid through
        // AdditionAwardPoints. Poleznostj 50, a cost of 3 and a target of 5 give 7, and FarmedCP
        // becomes 12.
        const int worth = ToIntTruncated(static_cast<float>(type.GetBaseCost(*this, tp) * type.Poleznostj) * 0.01f *
                                         static_cast<float>(FirstTask().Count));
        Loot->FarmedCP = worth + 5;
        Loot->Task = Id;
        return Loot;
    }

    void Daylik::AddForceToLoot(int terraForce)
    {
        struct Levels
        {
            int Luck, Mastery, Multykill;
        };
        constexpr int first = 3;
        // Rows run from force 3 to force 9, and other values leave the box as it is. Force 7 takes
        // the row at index 4: Luck up by 2, Mastery and Multykill by 1. The box must already
        // exist.
        constexpr Levels byForce[] = {{1, 0, 0}, {1, 1, 0}, {1, 1, 1}, {1, 1, 1}, {2, 1, 1}, {2, 2, 1}, {2, 2, 2}};
        if (terraForce < first || terraForce >= first + static_cast<int>(std::size(byForce)))
            return;
        const auto& add = byForce[terraForce - first];
        Raise(Loot->Luck, add.Luck);
        Raise(Loot->Mastery, add.Mastery);
        Raise(Loot->Multykill, add.Multykill);
    }

    std::vector<QuestPersonEvent> Daylik::GetActiveRewards(const TerraPlayer& tp) const
    {
        if (const auto type = tp.Dayliks->GetFractionType(Giver))
        {
            const auto fraction = tp.Dayliks->GetFraction(Giver);
            // A fraction without a record yet counts as one with no trust.
            return type->GetActiveRewards(fraction ? fraction->TrustToPlayer : 0);
        }
        constexpr size_t complications = 5; // of a giver who has no rewards of his own
        // The length matters as much as the content: AddDifficult allows no more complications
        // than there are entries.
        return std::vector<QuestPersonEvent>(complications, {0, EQuestReward::Gold});
    }

    // In force: AddDifficult, up to six.
    bool Daylik::IsMaxDifficult(const TerraPlayer& tp) const
    {
        return RewardsCount() > 4 || RewardsCount() >= static_cast<int>(GetActiveRewards(tp).size());
    }

    bool Daylik::MayBeHarder(const Player& player) const
    {
        if (State != EDaylikState::Started || Type().NoDifficulter)
            return false;
        // The level asked about is the next one: with two complications taken, level 3 must be
        // open to the player.
        return Id == ETask::KillApostate ? player.Results.IsApostateLevelOpen(RewardsCount() + 1) : !IsMainOrTask();
    }

    // What can refuse comes first: a refused complication must not leave the quest harder for nothing.
    bool Daylik::AddDifficult(PlayerParams& pp)
    {
        auto active = GetActiveRewards(*pp.TerraPlayer);
        // Compares with the full list, before exhausted rewards are dropped; otherwise a level at
        // its top would also lower the number of complications allowed.
        if (!Loot || RewardsCount() >= static_cast<int>(active.size()))
            return false;
        DropExhausted(active, *Loot);
        // Uslognitj is the step that changes the quest, so it runs last, once a reward is known to
        // be left.
        if (active.empty() || !Uslognitj(pp))
            return false;
        // RewardsCount does not yet include this complication, so a bonus is possible from the
        // third one on.
        if (!IsShort() && RewardsCount() > 1 && Util::Rand() < 0.2)
            AddBonus();
        // Cannot fail at this point: neither Uslognitj nor AddBonus raises a level, so the list
        // that was not empty above still is not.
        return AddReward(std::move(active));
    }

    bool Daylik::AddReward(std::vector<QuestPersonEvent> active)
    {
        // Repeated for callers that pass a list of their own; after AddDifficult it finds nothing
        // more to drop.
        DropExhausted(active, *Loot);
        if (active.empty())
            return false;
        const auto reward = MathExtensions::RandomS(active).Reward;
        Apply(reward, *Loot);
        // Creating the list also makes IsTaked true, even before anything else marks the quest as
        // taken.
        if (!Rewards)
            Rewards.emplace();
        Rewards->push_back(reward);
        return true;
    }

    void Daylik::AddBonus()
    {
        if (std::ranges::find(Loot->Items, EPrizeSelection::Blocked, &VictoryPrize::Selected) != Loot->Items.end())
            return; // a prize that he gets in any case is worth more
        const auto& bonus = DaylikBonus::GetBonus();
        // Replaces all the prizes, including a bonus from an earlier complication, since that one
        // was marked Selected and not Blocked.
        Loot->Items = {VictoryPrize(bonus.Bonus, bonus.Count)};
        Loot->Items.front().Selected = EPrizeSelection::Selected;
    }

    bool Daylik::Uslognitj(PlayerParams& pp)
    {
        if (Id == ETask::KillApostate)
        {
            // The level follows from the number of rewards, so a reward must be added after each
            // success, as AddDifficult does; otherwise the next call would choose the same level
            // again.
            const int level = RewardsCount() + 1;
            if (level > DaylikTypeKillApostate::MaxLevel)
                return false;
            FirstTask().Type = ToNumber(DaylikTypeKillApostate::GetApostateType(level));
            return true;
        }

        constexpr int attempts = 10;
        // A way that does not fit leaves the quest unchanged and costs one attempt, so the loop
        // ends even if none fits.
        for (int i = 0; i < attempts; ++i)
        {
            const int way = Util::Rand(3);
            if (way == 0)
            {
                const int left = Times::GlobalSecondsFromNow(End);
                if (left < Times::DaylikLongUslognitjSeconds)
                    continue;
                // Halves the time that is left, not the full limit: with 4000 seconds to go, End
                // moves 2000 seconds closer.
                End -= left / 2;
                return true;
            }
            if (way == 1)
            {
                if (Id == ETask::CaptureTerraSpecial)
                    return FindFartherTerra(pp);
                if (RaiseTarget(pp))
                    return true;
                continue;
            }
            // Part yields at least 1, so 0 can stand for "no subtask added".
            if (const int added = AddDopTask(pp, Share); added > 0)
            {
                Loot->AdditionAwardPoints += AwardPoints(*this, *pp.TerraPlayer, added);
                return true;
            }
        }
        // A last try after ten draws without success, because the target may not have come up
        // among them.
        return RaiseTarget(pp);
    }

    bool Daylik::RaiseTarget(const PlayerParams& pp)
    {
        auto& task = FirstTask();
        const int add = Part(task.Count, Share);
        // Compares the work still to do, not the whole target: Count 10 grows by 4, and with 3
        // done 11 remain, so a room of 11 passes and 10 refuses.
        if (task.Count + add - task.Current > GetRoom(pp))
            return false;
        task.Count += add;
        // Add sums up what complications have put on top of the target.
        task.Add += add;
        Loot->AdditionAwardPoints += AwardPoints(*this, *pp.TerraPlayer, add);
        return true;
    }

    int Daylik::GetRoom(const PlayerParams& pp) const
    {
        constexpr float percent = 100;

        // The unit changes with the kind, to match its target: lands, storages, chests or percent.
        // Kinds without a limit get the largest int, which RaiseTarget cannot exceed.
        if (Id == ETask::CaptureTerra)
            return pp.Terra->GetLocation().MaxCapturedTerra - pp.TerraPlayer->Counters.TerraCount;
        if (Id == ETask::BonusFind)
            return CountFullStorages(pp.Terra->Map, FirstTask().Type);
        if (Id == ETask::OpenBox)
            return CountClosedChests(pp.Terra->Map);
        if (Id != ETask::BuildingEffect)
            return std::numeric_limits<int>::max();
        const auto& own = pp.GetBuildings()->BuildingsList;
        // For this kind, the subtask's Type is the position id of the building.
        const auto found = std::ranges::find(own, FirstTask().Type, &Building::GetIntIdFromPos);
        const auto* type = found == own.end() ? nullptr : (*found)->Type();
        // No room refuses the raise when the building is gone or consumes no energy.
        if (!type || type->EnergyConsumer != EEnergyConsumer::Consumer)
            return 0;
        const auto researched = static_cast<float>(pp.TerraPlayer->Researches.Block.GetMaxEffectivity());
        // The lower of research and the building's own ceiling counts, less what it has already:
        // 80 researched, a MaxSynergyMain of 0.5 and a Synergy of 0.25 leave 50 - 25 = 25.
        return ToIntTruncated(std::min(researched, type->MaxSynergyMain * percent) - (*found)->Synergy * percent);
    }

    // The target of such a quest is also how far from the player's land the terra may lie.
    bool Daylik::FindFartherTerra(const PlayerParams& pp)
    {
        // The same step as in RaiseTarget, so the new target equals the distance searched: 5
        // becomes 7.
        const int distance = FirstTask().Count + Part(FirstTask().Count, Share);
        const auto terra =
            pp.Terra->Map.GetEnemyTerraNearPlayer(pp.TerraPlayer->_id, distance, [&](const TerrainDataDescription& t)
                                                  { return pp.TerraPlayer->Dayliks->CanCaptureTerra(t); });
        if (!terra)
            return false;
        // The result needs no check: GetRoom sets no limit for CaptureTerraSpecial, the one kind
        // that comes here.
        RaiseTarget(pp);
        FirstTask().Type = terra->GetPosition().GetIntIdFromPos();
        return true;
    }

    int Daylik::AddDopTask(PlayerParams& pp, float share)
    {
        // Tasks includes the main one, so a DopPolzunki of 1 allows one extra subtask.
        if (static_cast<int>(Tasks.size()) > Type().DopPolzunki)
            return 0;
        const int subject = Type().GetTaskType(*this, pp);
        // A negative subject means that the kind has nothing to offer; a subject already in the
        // quest would only repeat a subtask.
        if (subject < 0 || std::ranges::find(Tasks, subject, &DaylikTask::Type) != Tasks.end())
            return 0;
        // Without a storage of this sort on the map, the subtask could not be done.
        if (Id == ETask::BonusFind && CountFullStorages(pp.Terra->Map, subject) == 0)
            return 0;
        if (Id == ETask::Skill && subject == ToNumber(EBattleSkill::Mastery)) // soon no foe is worth one
            return 0;
        if ((Id == ETask::Building || Id == ETask::BuildingUpgrade) &&
            !DaylikTypeBuilding::IsInReach(Id, subject, *pp.TerraPlayer))
            return 0;
        // Sized from the main target, whatever the new subject is: a main target of 10 gives a
        // subtask of 4.
        const int count = Part(FirstTask().Count, share);
        Tasks.push_back({.Type = subject, .Count = count});
        return count;
    }

    // ---- the bonuses that a box may hold instead ----

    std::span<const DaylikBonus> DaylikBonus::DaylikBonuses()
    {
        using enum EBonus;
        // Columns are bonus, count and level. Rows must stay sorted by level for the search in
        // GetBonus(int). The table is static because the span and the references handed out point
        // into it.
        static constexpr DaylikBonus table[] = {
            {ZPlate, 2, 0},   {ZBox, 1, 1},         {ZStorage, 1, 1},   {ZTrap, 1, 1},     {ZHealer, 1, 2},
            {ZFixator, 1, 2}, {ZTransmitter, 1, 2}, {ZRelocator, 1, 3}, {ZTeleport, 1, 3},
        };
        return table;
    }

    const DaylikBonus& DaylikBonus::GetBonus()
    {
        const auto all = DaylikBonuses();
        return MathExtensions::RandomS(all);
    }

    const DaylikBonus* DaylikBonus::GetBonus(EBonus b)
    {
        const auto all = DaylikBonuses();
        const auto found = std::ranges::find(all, b, &DaylikBonus::Bonus);
        // Null when the table has no such bonus, so the caller has to check.
        return found == all.end() ? nullptr : &*found;
    }

    // In force: AddBonus, which draws from all.
    const DaylikBonus& DaylikBonus::GetBonus(int rewardsCount)
    {
        // The levels ascend.
        const auto all = DaylikBonuses();
        // Finds the first row above the allowed level: a count of 1 stops after four rows.
        // Negative counts are treated as 0, which still leaves the first row, so the draw is never
        // from nothing.
        const auto end = std::ranges::upper_bound(all, std::max(rewardsCount, 0), {}, &DaylikBonus::Level);
        return MathExtensions::RandomS(all, static_cast<int>(end - all.begin()));
    }
}
