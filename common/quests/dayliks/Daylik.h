#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/bonuses/PlayerBonus.h"
#include "common/quests/dayliks/DaylikTask.h"
#include "common/quests/dayliks/EDaylikState.h"
#include "common/quests/dayliks/EQuestReward.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct Character;
    struct DaylikType;
    struct Lootbox;
    struct Player;
    struct PlayerParams;
    struct QuestPersonEvent;
    struct TerraPlayer;

    // One quest that a fraction or a quest person has given on the current terra. The record holds data only:
    // how its kind is counted, priced and named tells the kind's DaylikType.
    struct Daylik
    {
        static constexpr int MaxSubtasks = 2;

        ETask Id = ETask::None;
        int N = 0;        // identity: the kind is not unique among open quests
        std::string Guid; // obsolete
        EDuration Duration = EDuration::None;
        EDaylikState State = EDaylikState::Started;
        EMob Giver = EMob::No;
        EBonus Bonus = EBonus::None; // the art bonus that comes with the completion
        Ref<Lootbox> Loot;
        int End = 0;      // global second at which the time is up
        int Replika = -1; // place of its line among the kind's dialog lines; below 0 for any of them
        std::vector<PlayerBonus> Bonuses;
        std::optional<std::vector<EQuestReward>> Rewards; // one for each complication; there once the quest is taken
        std::vector<DaylikTask> Tasks;                    // the first is the main one and always there

        FIELDS(Id, N, Guid, Duration, State, Giver, Bonus, Loot, End, Replika, Bonuses, Rewards, Tasks)

        Daylik() = default;
        Daylik(ETask id, EDuration duration); // numbered, its time running

        // Numbers go on above this one: for a server that has read stored quests.
        static void ReserveNumber(int n);

        bool IsEqual(const Daylik& d) const { return N == d.N; }
        bool IsShort() const { return Duration == EDuration::Short; }
        bool IsMain() const { return Duration == EDuration::Main; }
        bool IsMainOrTask() const;
        bool IsNeedSimulyant() const { return ToNumber(Giver) < 4; } // given by a citizen of a fraction
        bool IsTaked() const { return Rewards.has_value(); }
        int RewardsCount() const { return Rewards ? static_cast<int>(Rewards->size()) : 0; }
        int RewardsRelation() const { return RewardsCount() + 1; } // the trust that its end moves

        DaylikTask& FirstTask() { return Tasks.at(0); }
        const DaylikTask& FirstTask() const { return Tasks.at(0); }
        std::string GetTaskName() const;

        const DaylikType& Type() const;
        void SetType(Ref<const DaylikType> type) { type_ = std::move(type); }
        void ClearTypeCache() { type_.reset(); }

        int GetMaxTime() const;    // seconds
        float TimeProcent() const; // 1 when new, below 0 when overdue

        bool CanComplete(const PlayerParams& pp) const;
        int GetCompleteNeed(const DaylikTask& task, const PlayerParams& pp) const;
        float GetCompleteCoef(const PlayerParams& pp) const; // 0 to 1
        int GetBaseCount(const TerraPlayer& tp) const;
        int GetXP(const Character& character, const TerraPlayer& tp) const;

        // How much of it the player can still do, whatever he pays: lands that he may take, percent that a building
        // takes, full storages, closed chests.
        int GetRoom(const PlayerParams& pp) const;

        // Takes what was to be brought; false, and nothing taken, when something is short.
        bool TryTakeObjects(PlayerParams& pp) const;
        void TakeObjects(PlayerParams& pp, const DaylikTask& task) const;

        // ---- the reward box and harder versions ----

        Ref<Lootbox> InitBaseLoot(const TerraPlayer& tp);
        void AddForceToLoot(int terraForce);

        // Whether he may ask for more at all: of the story only the apostates, each after the one below him.
        bool MayBeHarder(const Player& player) const;

        // One complication and its reward. False, and nothing changed, when there is none left.
        bool AddDifficult(PlayerParams& pp);
        bool Uslognitj(PlayerParams& pp);              // less time, a higher target or one more subtask
        int AddDopTask(PlayerParams& pp, float share); // the target of the new subtask, 0 for none
        bool AddReward(std::vector<QuestPersonEvent> active);
        void AddBonus();
        std::vector<QuestPersonEvent> GetActiveRewards(const TerraPlayer& tp) const;
        bool IsMaxDifficult(const TerraPlayer& tp) const;

        std::string ToString() const;

    private:
        bool RaiseTarget(const PlayerParams& pp); // as far as there is room for it
        bool FindFartherTerra(const PlayerParams& pp);

        mutable Ref<const DaylikType> type_;
    };
}
