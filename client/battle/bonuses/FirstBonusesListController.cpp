#include "client/battle/bonuses/FirstBonusesListController.h"

#include <cmath>

#include "base/Records.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/Player.h"
#include "common/terra/buildings/Building.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(FirstBonusesListController)

    namespace
    {
        const PlayerAchivements& Chosen()
        {
            return PlayerModel::I->Player->Achivements;
        }

        float CountOf(EStartMapBonus bonus)
        {
            return static_cast<float>(Chosen().GetCount(bonus));
        }

        // Of what grows by a share for each choice.
        float Factor(EStartMapBonus bonus, float share)
        {
            return 1 + share * CountOf(bonus);
        }

        Ref<PersonBuff> HeroBuffOf(EStartMapBonus bonus)
        {
            constexpr float share = 0.1f, seconds = FirstBonusesListController::BuffSeconds;

            switch (bonus)
            {
            case EStartMapBonus::IncreasedDamage: return PersonBuff::DamageX(Factor(bonus, share), seconds);
            case EStartMapBonus::IncreasedHealth: return PersonBuff::TotalDurability(Factor(bonus, share), seconds);
            case EStartMapBonus::SpecMelee: return PersonBuff::MeleeAttack(CountOf(bonus), seconds);
            case EStartMapBonus::SpecMagic: return PersonBuff::MagicAttack(CountOf(bonus), seconds);
            case EStartMapBonus::SpecRanged: return PersonBuff::RangeAttack(CountOf(bonus), seconds);
            default: return nullptr;
            }
        }
    }

    void FirstBonusesListController::OnEnable()
    {
        constexpr float firstDelay = 2;

        Listen(GameEvents::OnBattleStart, [] { OnBattleStart(); });
        Listen(GameEvents::OnBuildingChangeProfile,
               [](const auto& building, const auto& combat) { OnBuildingProfile(building, combat); });
        Listen(PersonList::I().OnAddPerson, [](Person& person) { OnAddPerson(person); });
        Repeat(firstDelay, BuffSeconds, &RenewBuffs);
    }

    void FirstBonusesListController::OnBattleStart()
    {
        constexpr float energy = 5;

        for (const auto bonus : Chosen().FirstBonuses)
            if (PlayerLinks::PlayerPerson &&
                (bonus == EStartMapBonus::SongOfRage || bonus == EStartMapBonus::FightingSpirit))
                PlayerLinks::PlayerPerson->DamageEnergy(
                    bonus == EStartMapBonus::SongOfRage ? EEnergy::Fire : EEnergy::Ice, energy * CountOf(bonus));
    }

    void FirstBonusesListController::RenewBuffs()
    {
        constexpr float allyDurability = 200;

        Person* hero = PlayerLinks::PlayerPerson;
        if (!hero)
            return;
        for (const auto bonus : Chosen().FirstBonuses)
        {
            if (const auto buff = HeroBuffOf(bonus))
                hero->AddBuff(buff, hero);
            if (bonus == EStartMapBonus::HardyMercinaries && PlayerLinks::PlayerAllies)
                for (const auto& ally : PlayerLinks::PlayerAllies->Allies)
                    if (ally)
                        ally->Person->AddBuff(
                            PersonBuff::HardyMercenaries(allyDurability * CountOf(bonus), BuffSeconds), hero);
        }
    }

    void FirstBonusesListController::OnBuildingProfile(const Ref<Building>& building, const Ref<CombatProfile>& combat)
    {
        constexpr float share = 0.2f;

        const auto strength = [](EStartMapBonus bonus) { return std::pow(Factor(bonus, share), CountOf(bonus)); };
        if (building->Id == EBuilding::SHowitzer || building->Id == EBuilding::SMachineGun)
            combat->RightHand.RangeDamage.MulProfileValue(strength(EStartMapBonus::EffectiveDeffense));
        else if (EnumsExtensions::IsWall(building->Id))
            combat->Common.TotalDurability.MulProfileValue(strength(EStartMapBonus::StrongFences));
    }

    void FirstBonusesListController::OnAddPerson(Person& person)
    {
        constexpr float share = 0.25f, leastHealth = 0.01f;

        const auto* mob = person.Mob();
        if (const float count = CountOf(EStartMapBonus::ImprovedAnnihilator);
            count > 0 && mob && mob->SpawnPoint && mob->SpawnPoint->ReverseAttack)
            person.SetHealthCoef(std::max(1 - share * count, leastHealth));
    }
}
