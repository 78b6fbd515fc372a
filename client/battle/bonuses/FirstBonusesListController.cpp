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

        float DefenceFactor(EStartMapBonus bonus)
        {
            constexpr float share = 0.2f;
            return std::pow(Factor(bonus, share), CountOf(bonus));
        }

        void GainEnergy(EStartMapBonus bonus, EEnergy energy)
        {
            constexpr float amount = 5;

            if (PlayerLinks::PlayerPerson)
                for (int i = 0; i < Chosen().GetCount(bonus); ++i)
                    PlayerLinks::PlayerPerson->DamageEnergy(energy, amount * CountOf(bonus));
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

        Listen(GameEvents::OnBattleStart,
               []
               {
                   GetSelectedBonusSongOfRage();
                   GetSelectedBonusFightingSpirit();
               });
        Listen(GameEvents::OnBuildingChangeProfile,
               [](const auto& building, const auto& combat)
               {
                   GetSelectedBonusEffectiveDeffense(*building, *combat);
                   GetSelectedBonusStrongFences(*building, *combat);
               });
        Listen(PersonList::I().OnAddPerson, [](Person& person) { GetSelectedBonusesIprovedIiilator(person); });
        Repeat(firstDelay, BuffSeconds, &RenewBuffs);
    }

    void FirstBonusesListController::GetSelectedBonusSongOfRage()
    {
        GainEnergy(EStartMapBonus::SongOfRage, EEnergy::Fire);
    }

    void FirstBonusesListController::GetSelectedBonusFightingSpirit()
    {
        GainEnergy(EStartMapBonus::FightingSpirit, EEnergy::Ice);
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

    void FirstBonusesListController::GetSelectedBonusEffectiveDeffense(const Building& building, CombatProfile& combat)
    {
        if (building.Id == EBuilding::SHowitzer || building.Id == EBuilding::SMachineGun)
            combat.RightHand.RangeDamage.MulProfileValue(DefenceFactor(EStartMapBonus::EffectiveDeffense));
    }

    void FirstBonusesListController::GetSelectedBonusStrongFences(const Building& building, CombatProfile& combat)
    {
        if (EnumsExtensions::IsWall(building.Id))
            combat.Common.TotalDurability.MulProfileValue(DefenceFactor(EStartMapBonus::StrongFences));
    }

    void FirstBonusesListController::GetSelectedBonusesIprovedIiilator(Person& person)
    {
        constexpr float share = 0.25f, leastHealth = 0.01f;

        const auto* mob = person.Mob();
        if (const float count = CountOf(EStartMapBonus::ImprovedAnnihilator);
            count > 0 && mob && mob->SpawnPoint && mob->SpawnPoint->ReverseAttack)
            person.SetHealthCoef(std::max(1 - share * count, leastHealth));
    }
}
