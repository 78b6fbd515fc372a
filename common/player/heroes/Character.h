#pragma once

#include <cstdint>
#include <vector>

#include "base/Event.h"
#include "common/player/IEntity.h"
#include "common/player/bonuses/EActiveStatus.h"
#include "common/player/craft/ShieldProgress.h"
#include "common/player/heroes/CharacterAbilities.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/heroes/EHeroState.h"
#include "common/player/heroes/HeroRating.h"
#include "common/player/heroes/PreviousClasses.h"
#include "common/player/rewards/BossPoints.h"
#include "common/player/rewards/Levelup.h"
#include "common/protocol/results/AddClassResult.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    enum class ECombatProfileCalc : int;
    struct Characteristic;
    struct CharacterDao;
    struct CharacteristicsGroup;
    struct CharacterEquipment;
    struct CombatProfile;
    struct PlayerClass;
    struct QuestProfile;
    struct Task;

    // One hero of a player.
    struct Character : IEntity, Subscriber
    {
        EHeroRace RaceType = EHeroRace::Admar;
        EMob HeroType{}; // its row in HeroTypeData
        int Level = 0;
        int League = 0;     // row of the league table, 0 to 6
        int Experience = 0; // toward the next level
        int KillCount = 0;
        int DeathCount = 0;
        int LastKilled = 0;              // stored, but read by no rule
        int FreeRespawns = 0;            // the same
        int Bibirthdate = 0;             // global second of creation
        int CP = 0;                      // combat power, written with every calculation of the combat profile
        std::vector<EHeroClass> Classes; // in the order taken: the first is active from league 0, the second from 1
        Ref<Common::PreviousClasses> PreviousClasses;
        CharacterAbilities Abilities;
        Common::BossPoints BossPoints;
        Ref<CharacteristicsGroup> Characteristics;
        Common::Levelup Levelup;
        Ref<CharacterEquipment> Equipment;
        Ref<CharacterDao> Dao; // as his type begins it
        Ref<Common::QuestProfile> QuestProfile;
        HeroRating Rating;
        std::string Message; // stored, but read by no rule
        bool IsHide = false; // the player's nickname is left out of this hero's entries in chat lists
        EHeroState State = EHeroState::Free;
        Ref<Common::CombatProfile> CombatProfile; // computed where it is needed: neither stored nor sent
        int CraftExperience = 0;
        ShieldProgress CurrentShieldProgress;

        FIELDS_AFTER(IEntity, RaceType, HeroType, Level, League, Experience, KillCount, DeathCount, LastKilled,
                     FreeRespawns, Bibirthdate, CP, Classes, PreviousClasses, Abilities, BossPoints, Characteristics,
                     Levelup, Equipment, Dao, QuestProfile, Rating, Message, IsHide, State, CraftExperience,
                     CurrentShieldProgress)

        Character();

        bool IsSelected() const { return State == EHeroState::Selected; }
        bool IsFree() const { return State == EHeroState::Free; }
        std::vector<Ref<Task>> GetActiveTasks() const;
        int GetBaseCP() const;
        int GetCurrentLevel() const;
        int GetDao() const;
        float WinRateCP() const; // what kills and deaths make of the hero's combat power: 0.9 to 1.2

        // Counts a kill for the hero and his gear; true when a piece of it has reached a milestone.
        bool OnKill();

        int NextLevelExperience() const;
        int AddExperience(int exp); // gains one level at most; answers the level
        int GetTotalExperience() const;
        bool IsNeedLevelup() const { return Levelup.LevelPoints > 0; }

        void AddLeague();
        void SetLeague(int league);

        int GetClassPoints() const;
        EActiveStatus GetClassStatus(EHeroClass classType) const;
        int GetActiveClassCount(const Characteristic& characteristic) const;
        AddClassResult AddClass(EHeroClass classType);
        void AddCharacteristic(const PlayerClass& playerGameClass);

        int GetAbilityPoints() const;
        bool AddAbility(int position, EAbility ablility);

        void CalculateCombatProfile();
        void CalculateCombatProfile(ECombatProfileCalc calc);
        void Update(); // after reading a hero, whose combat profile does not travel
    };
}
