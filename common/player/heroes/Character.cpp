/*
 * Runs the growth of a hero: experience becomes levels, and levels give points for classes and
 * abilities. The league limits what is in force, so Level may run ahead of GetCurrentLevel, and
 * classes may be taken before they count. The position of a class in Classes decides from which
 * league it is active, so the order of that list matters. Kills and deaths are counted for a
 * factor of combat strength. The combat profile is worked out on request, and AddClass does not
 * ask for it, so a caller who needs fresh values must call Update or CalculateCombatProfile
 * afterwards.
 */
#include "common/player/heroes/Character.h"

#include <algorithm>
#include <cmath>

#include "base/Records.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/goods/Amount.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/results/AddClassResult.h"
#include "common/quests/persons/CharacterDao.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PreviousClasses, BossPoints, Character)

    namespace
    {
        constexpr int ClassStrenght = 25;
        constexpr int MostExperience = 150'000; // of a hero who has reached the last level of his league

        // A level outside the table takes its nearest end, so levels beyond the last entry all
        // cost as much as that one.
        int GetLevelExperience(int level)
        {
            const auto& levels = DomainConfiguration::CharacterLevelsExperience;
            return levels[static_cast<size_t>(std::clamp(level, 0, static_cast<int>(levels.size()) - 1))];
        }

        // The six characteristics form three pairs. Classes of tier 2 raise the other one of their pair.
        ECharacteristic GetPair(ECharacteristic characteristic)
        {
            switch (characteristic)
            {
            case ECharacteristic::Power: return ECharacteristic::Wisdom;
            case ECharacteristic::Wisdom: return ECharacteristic::Power;
            case ECharacteristic::Speed: return ECharacteristic::Dexterity;
            case ECharacteristic::Dexterity: return ECharacteristic::Speed;
            case ECharacteristic::Intellect: return ECharacteristic::Endurance;
            case ECharacteristic::Endurance: return ECharacteristic::Intellect;
            default: return ECharacteristic::None;
            }
        }
    }

    // The four parts exist from the start, and methods here use most of them without a test. Dao
    // is not made here, which is why GetDao tests it.
    Character::Character()
        : Characteristics(MakeRef<CharacteristicsGroup>()),
          Equipment(MakeRef<CharacterEquipment>()),
          QuestProfile(MakeRef<Common::QuestProfile>()),
          CombatProfile(MakeRef<Common::CombatProfile>())
    {
        NewId();
    }

    // ---- what he is ----

    // In force: QuestProfile::GetActiveTasks, without those that have not begun.
    std::vector<Ref<Task>> Character::GetActiveTasks() const
    {
        std::vector<Ref<Task>> tasks;
        std::ranges::copy_if(QuestProfile->TasksList, std::back_inserter(tasks),
                             [](const Ref<Task>& task) { return !task->IsCompleted(); });
        return tasks;
    }

    int Character::GetBaseCP() const
    {
        return ToIntTruncated(CombatProfile->Common.CombatPotential.V);
    }

    int Character::GetCurrentLevel() const
    {
        // League counts from 0, so a hero of league 0 can use the levels of one league. Further
        // levels stay stored in Level and come into force with the next league.
        return std::min(Level, (League + 1) * LeagueData::LevelPerLeague);
    }

    int Character::GetDao() const
    {
        return (Dao ? Dao->GetDao() : 0) + Levelup.Destiny;
    }

    float Character::WinRateCP() const
    {
        // The added ones avoid a division by 0. 99 kills without a death give exactly 1. A new
        // hero would get 0.56 and is lifted to 0.9, and the upper limit of 1.2 takes about 430
        // kills for each death.
        const double rate = std::pow((KillCount + 1) * 0.01 / (DeathCount + 1), 0.125);
        return std::clamp(static_cast<float>(rate), 0.9f, 1.2f);
    }

    bool Character::OnKill()
    {
        ++KillCount;
        bool isMilestone = false;
        // Empty slots are skipped. The loop does not stop at the first milestone, because each
        // piece has to count the kill.
        for (const Ref<IBloodCollect>& piece :
             {Ref<IBloodCollect>(Equipment->Armor), Ref<IBloodCollect>(Equipment->RightWeapon),
              Ref<IBloodCollect>(Equipment->LeftWeapon)})
            if (piece && piece->OnKill())
                isMilestone = true;
        return isMilestone;
    }

    // ---- levels and leagues ----

    int Character::NextLevelExperience() const
    {
        return GetLevelExperience(Level + 1);
    }

    // One call raises the level by one at most; what is left over waits for the next call. With
    // 250 gathered and 100 needed, 150 remain. While he owes, a negative exp changes nothing, and
    // a gain of 80 turns -50 into 30.
    int Character::AddExperience(int exp)
    {
        // Below 0 he owes it for a change of classes or skills.
        Experience = Experience < 0 ? Experience + std::max(exp, 0) : AddAmount(Experience, exp);
        // Read before Level changes, since it depends on Level and is subtracted below.
        const int need = NextLevelExperience();
        // At the last level of the league he does not rise, but gathers experience up to the
        // limit, to use it once the league allows more.
        if (Level >= LeagueData::GetLeague(*this).MaxLevel() - 1)
            Experience = std::min(Experience, MostExperience);
        else if (Experience >= need)
        {
            Experience -= need;
            // Goes before AddLevel, which gets the hero with his new level.
            ++Level;
            Levelup.AddLevel(*this);
        }
        return Level;
    }

    int Character::GetTotalExperience() const
    {
        int total = Experience;
        // Entry n of the table is the cost of reaching level n, the same entry that
        // NextLevelExperience asks for one level earlier. At level 2 with 30 left, the total is
        // entry 1 plus entry 2 plus 30.
        for (int level = 1; level <= Level; ++level)
            total += GetLevelExperience(level);
        return total;
    }

    void Character::AddLeague()
    {
        // League 5 is the highest reached this way: 4 becomes 5, and 5 is set again unchanged.
        SetLeague(League <= 4 ? League + 1 : League);
    }

    void Character::SetLeague(int league)
    {
        League = league;
        // LeagueData is told as well, so a league written straight into the field would leave the
        // two apart.
        LeagueData::SetLeague(league);
    }

    // ---- classes ----

    int Character::GetClassPoints() const
    {
        // The first point is there from the start, and each full LevelPerLeague brings another.
        // From level 60 on one is taken off again. Classes already taken are subtracted, so the
        // answer can fall below 0.
        const int points = Level / LeagueData::LevelPerLeague + 1 - (Level >= 60 ? 1 : 0);
        return points - static_cast<int>(Classes.size());
    }

    EActiveStatus Character::GetClassStatus(EHeroClass classType) const
    {
        const auto taken = std::ranges::find(Classes, classType);
        if (taken == Classes.end())
            return EActiveStatus::None;
        // In league 1 the classes at positions 0 and 1 are active, the one at position 2 is not
        // yet.
        return League < taken - Classes.begin() ? EActiveStatus::NotActive : EActiveStatus::Active;
    }

    int Character::GetActiveClassCount(const Characteristic& characteristic) const
    {
        const auto* line = characteristic.GetLine();
        if (!line)
            return 0;
        // The same rule as in GetClassStatus: the first League + 1 classes count. The minimum
        // keeps the span within a shorter list.
        const auto active = std::span(Classes).first(std::min(Classes.size(), static_cast<size_t>(League + 1)));
        return static_cast<int>(std::ranges::count_if(
            active, [line](EHeroClass c) { return std::ranges::find(line->Classes, c) != line->Classes.end(); }));
    }

    AddClassResult Character::AddClass(EHeroClass classType)
    {
        // All refusals come before the first change, so a failed call leaves the hero as he was.
        if (GetClassPoints() < 1)
            return {false, "not enought class points"};
        const auto* type = PlayerClassCollection::Classes().TryGet(classType);
        if (!type)
            return {false, "class not found! Server error"};
        if (std::ranges::find(Classes, classType) != Classes.end())
            return {false, "this class already added. " + NameOf(classType)};
        AddCharacteristic(*type);
        Classes.push_back(classType);
        return {true, "class added"};
    }

    void Character::AddCharacteristic(const PlayerClass& playerGameClass)
    {
        // A class of tier 1 or 3 for Power raises Power by 25, one of tier 2 raises Wisdom.
        const bool isOwn = playerGameClass.Tier == 1 || playerGameClass.Tier == 3;
        const auto pair = GetPair(playerGameClass.Characteristic);
        // None means that the characteristic belongs to no pair, and then nothing is raised,
        // whatever the tier.
        if (pair != ECharacteristic::None)
            Characteristics->GetCharacteristic(isOwn ? playerGameClass.Characteristic : pair).Strenght += ClassStrenght;
    }

    // ---- abilities ----

    int Character::GetAbilityPoints() const
    {
        // Levels 0 to 3 give 3 points, level 10 gives 5.
        return Level / 4 + 3;
    }

    bool Character::AddAbility(int position, EAbility ablility)
    {
        return Abilities.AddAbility(position, ablility, GetAbilityPoints());
    }

    // ---- combat profile ----

    void Character::CalculateCombatProfile()
    {
        CalculateCombatProfile(ECombatProfileCalc::Full);
    }

    void Character::CalculateCombatProfile(ECombatProfileCalc calc)
    {
        CombatProfile->Calculate(this, calc);
    }

    void Character::Update()
    {
        // The constructor makes a profile, but the reference can be emptied later, and the
        // calculation goes through it without a test.
        if (!CombatProfile)
            CombatProfile = MakeRef<Common::CombatProfile>();
        CalculateCombatProfile();
    }
}
