/*
 * Turns the player's list of chosen bonuses into strengths and applies them through events. The
 * Buf fields are the shared state: GetSelectedFirstBonuses fills them on enabling and at each
 * profile update, and the other methods only read them. One-time energy goes out at the start of a
 * battle, buffs go to the hero and his allies on a timer, and building profiles and arriving
 * persons are altered as their events come in. A new choice thus reaches what is handled after it,
 * not what was altered before.
 */
#include "client/battle/bonuses/FirstBonusesListController.h"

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

    int FirstBonusesListController::CountOf(EStartMapBonus bonus) const
    {
        return static_cast<int>(std::ranges::count(ListFirstBonusesAchiv, bonus));
    }

    // Strengths scale with the number of copies. Factors start from 1, so two of IncreasedDamage
    // give 1 + 0.1 * 2 = 1.2 and none gives 1, which changes nothing; plain amounts fall to 0
    // instead.
    void FirstBonusesListController::GetSelectedFirstBonuses()
    {
        using enum EStartMapBonus;
        constexpr float energy = 5, body = 0.1f, defence = 0.2f, weakness = 0.25f;

        ListFirstBonusesAchiv = PlayerModel::I->Player->Achivements.FirstBonuses;
        const auto count = [this](EStartMapBonus bonus) { return static_cast<float>(CountOf(bonus)); };
        BufSongOfRage = energy * count(SongOfRage);
        BufFightingSpirit = energy * count(FightingSpirit);
        BufIncreasedDamage = 1 + body * count(IncreasedDamage);
        BufIncreasedHealth = 1 + body * count(IncreasedHealth);
        BufSpecMelee = count(SpecMelee);
        BufSpecMagic = count(SpecMagic);
        BufSpecRanged = count(SpecRanged);
        BufEffectiveDeffense = 1 + defence * count(EffectiveDeffense);
        BufStrongFences = 1 + defence * count(StrongFences);
        BufLongPlayedCapsule = 1 + body * count(LongPlayedCapsule);
        BufIprovedIiilator = weakness * count(ImprovedAnnihilator);
    }

    // What is built or upgraded behind a window is reckoned there.
    void FirstBonusesListController::OnWake()
    {
        // The strengths are read when the event comes, not when the handler is added, so it may be
        // registered before they are first reckoned.
        GameEvents::OnBuildingChangeProfile.Add(this,
                                                [this](const auto& building, const auto& combat)
                                                {
                                                    GetSelectedBonusEffectiveDeffense(*building, *combat);
                                                    GetSelectedBonusStrongFences(*building, *combat);
                                                    GetSelectedBonusLongPlayedCapsule(*building, *combat);
                                                });
    }

    void FirstBonusesListController::OnEnable()
    {
        constexpr float firstDelay = 2;

        // Reckoned at once, because the listener below only hears of later updates, and before the
        // timer and the other handlers can use the values.
        GetSelectedFirstBonuses();
        Listen(PlayerModel::I->OnUpdatePlayerProfile, &FirstBonusesListController::GetSelectedFirstBonuses);
        Listen(GameEvents::OnBattleStart,
               [this]
               {
                   GetSelectedBonusSongOfRage();
                   GetSelectedBonusFightingSpirit();
               });
        Listen(PersonList::I().OnAddPerson, [this](Person& person) { GetSelectedBonusesIprovedIiilator(person); });
        // The period equals the length of a buff, so each round follows as the buffs of the last
        // one run out.
        Repeat(firstDelay, BuffSeconds, [this] { RenewBuffs(); });
    }

    // ---- at the start of a battle ----

    void FirstBonusesListController::GetSelectedBonusSongOfRage() const
    {
        // The strength already holds the count and the loop runs once for each copy: two copies
        // make two calls of 10, 20 in all. The hero is looked up again before each call, and
        // without one nothing happens.
        for (int i = CountOf(EStartMapBonus::SongOfRage); i > 0 && PlayerLinks::PlayerPerson; --i)
            PlayerLinks::PlayerPerson->DamageEnergy(EEnergy::Fire, BufSongOfRage);
    }

    void FirstBonusesListController::GetSelectedBonusFightingSpirit() const
    {
        for (int i = CountOf(EStartMapBonus::FightingSpirit); i > 0 && PlayerLinks::PlayerPerson; --i)
            PlayerLinks::PlayerPerson->DamageEnergy(EEnergy::Ice, BufFightingSpirit);
    }

    // ---- buffs ----

    Ref<PersonBuff> FirstBonusesListController::HeroBuffOf(EStartMapBonus bonus) const
    {
        // A null result tells RenewBuffs that the bonus is no buff for the hero himself, so that
        // it can go on to the case of the allies.
        switch (bonus)
        {
        case EStartMapBonus::IncreasedDamage: return PersonBuff::DamageX(BufIncreasedDamage, BuffSeconds);
        case EStartMapBonus::IncreasedHealth: return PersonBuff::TotalDurability(BufIncreasedHealth, BuffSeconds);
        case EStartMapBonus::SpecMelee: return PersonBuff::MeleeAttack(BufSpecMelee, BuffSeconds);
        case EStartMapBonus::SpecMagic: return PersonBuff::MagicAttack(BufSpecMagic, BuffSeconds);
        case EStartMapBonus::SpecRanged: return PersonBuff::RangeAttack(BufSpecRanged, BuffSeconds);
        default: return nullptr;
        }
    }

    void FirstBonusesListController::GetSelectedBonusHardyMercinaries() const
    {
        constexpr float regeneration = 200;

        if (!PlayerLinks::PlayerAllies)
            return;
        // Two copies give each ally a strength of 400. RenewBuffs calls this method once for each
        // copy, so it then runs twice with that value.
        const float strength = regeneration * static_cast<float>(CountOf(EStartMapBonus::HardyMercinaries));
        for (const auto& ally : PlayerLinks::PlayerAllies->Allies)
            if (ally)
                ally->Person->AddBuff(PersonBuff::HardyMercenaries(strength, BuffSeconds), PlayerLinks::PlayerPerson);
    }

    void FirstBonusesListController::RenewBuffs() const
    {
        Person* hero = PlayerLinks::PlayerPerson;
        // The hero is the source of the allies' buffs too, so without him the whole round is left
        // out.
        if (!hero)
            return;
        // The list is walked with its repetitions: IncreasedDamage chosen twice adds two buffs,
        // each with the factor 1.2.
        for (const auto bonus : ListFirstBonusesAchiv)
            if (const auto buff = HeroBuffOf(bonus))
                hero->AddBuff(buff, hero);
            else if (bonus == EStartMapBonus::HardyMercinaries)
                GetSelectedBonusHardyMercinaries();
    }

    // ---- on others ----

    void FirstBonusesListController::GetSelectedBonusEffectiveDeffense(const Building& building,
                                                                       CombatProfile& combat) const
    {
        // Only these two turrets gain. Two copies multiply the damage of the right hand twice by
        // 1.4, which makes 1.96.
        if (building.Id == EBuilding::SHowitzer || building.Id == EBuilding::SMachineGun)
            for (int i = CountOf(EStartMapBonus::EffectiveDeffense); i > 0; --i)
                combat.RightHand.RangeDamage.MulProfileValue(BufEffectiveDeffense);
    }

    void FirstBonusesListController::GetSelectedBonusStrongFences(const Building& building, CombatProfile& combat) const
    {
        if (EnumsExtensions::IsWall(building.Id))
            for (int i = CountOf(EStartMapBonus::StrongFences); i > 0; --i)
                combat.Common.TotalDurability.MulProfileValue(BufStrongFences);
    }

    void FirstBonusesListController::GetSelectedBonusLongPlayedCapsule(const Building& building,
                                                                       CombatProfile& combat) const
    {
        // One multiplication is enough here, as the factor itself holds the count: two copies give
        // 1.2, and with none the factor of 1 leaves the durability as it was.
        if (building.IsLanding())
            combat.Common.TotalDurability.MulProfileValue(BufLongPlayedCapsule);
    }

    void FirstBonusesListController::GetSelectedBonusesIprovedIiilator(Person& person) const
    {
        constexpr float leastHealth = 0.01f;

        const auto* mob = person.Mob();
        // Only mobs whose spawn point belongs to a reverse attack are weakened. Two copies leave
        // them half their health; four would leave 1 - 1 = 0, which the lower bound raises to 0.01
        // so that they still arrive with some.
        if (BufIprovedIiilator > 0 && mob && mob->SpawnPoint && mob->SpawnPoint->ReverseAttack)
            person.SetHealthCoef(std::max(1 - BufIprovedIiilator, leastHealth));
    }
}
