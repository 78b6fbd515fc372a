/*
 * Turns the artefacts that the hero owns into effects on him, his allies and his turrets.
 * SetBonuses adds up the artefacts by kind and hands each sum to SetBonus, which works out a
 * strength and applies it, with 0 for a kind that has been lost. Effects are of three sorts: buffs
 * that last for Interval and must be offered again, event handlers that live until Renew is called
 * for their kind, and changes made on the spot. bonuses_ keeps the sums of the last call for
 * comparison.
 */
#include "client/battle/bonuses/ArtBonusesSystem.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/buffs/kinds/StatBuffs.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/units/Person.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EnumsExtensions.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RESETS(Map, ArtBonusesSystem::I())

    namespace
    {
        using System = ArtBonusesSystem;

        // Each of these applies one kind of artefact with a strength in percent. Its handlers live as long as `life`.

        float Factor(int percent)
        {
            // A strength of 25 gives 1.25.
            return 1 + static_cast<float>(percent) / 100;
        }

        bool IsLucky(int percent)
        {
            return Chance::Source().Next(100) <= percent;
        }

        int AmplifierCount()
        {
            return PlayerModel::I->GetBuildings()->GetAllBuildingsOfTypeCount(EBuilding::EcoAmplifier);
        }

        // Offered anew before the last one has ended: it takes its place, as the artefact may have grown.
        void Offer(Person& unit, int percent, const Ref<PersonBuff>& buff)
        {
            // Taken off by type, whatever strength it had. At 0 nothing follows, which is how a
            // lost artefact loses its buff.
            unit.RemoveBuff(buff->Type);
            if (percent > 0)
                unit.AddBuff(buff, &unit);
        }

        void SturdySole(Person& hero, int percent)
        {
            // Needs a melee weapon in at least one hand. After a change to other weapons the buff
            // is not offered again and ends by itself with its interval. The percent is handed
            // over as an amount to add, not as a factor.
            auto& combat = *hero.CombatProfile;
            if (combat.RightHand.AttackType == EAttackType::Melee || combat.LeftHand.AttackType == EAttackType::Melee)
                Offer(hero, percent,
                      PersonBuff::AddAttribute(combat.Common.KineticEvasion, static_cast<float>(percent),
                                               System::Interval, EVisualEffect::None));
        }

        void Overcharger(Person& hero, int percent)
        {
            const auto isGun = [](const Hand& hand) { return hand.AttackType == EAttackType::Ranged; };
            if (!isGun(hero.GetHand(EHand::Right)) && !isGun(hero.GetHand(EHand::Left)))
                return;
            const auto magazines = MakeRef<BuffBigChangeAtribute>();
            magazines->CoefMul = Factor(percent);
            // The hands are looked at when the buff asks for its attributes, so a hand without a
            // gun stays out even if the other one has one. isGun is copied, as the function
            // outlives this call.
            magazines->GetAtribute = [isGun](CombatProfile& combat)
            {
                std::vector<Atribute*> ofGuns;
                for (auto* hand : {&combat.RightHand, &combat.LeftHand})
                    if (isGun(*hand))
                        ofGuns.push_back(&hand->RangeHolder);
                return ofGuns;
            };
            Offer(hero, percent,
                  MakeRef<PersonBuff>(EBuff::RangeHolder, System::Interval, magazines, EBuffStack::Replace, false));
        }

        void KratoTensors(Person& hero, int percent, const Lifetime& life)
        {
            hero.OnPreDamageOther.Add(
                life,
                [percent](CalcResult2& hit)
                {
                    constexpr int seconds = 5;
                    // A defender need not have a Player, hence the check before the buff goes on
                    // him. The draw comes last, so other kinds of attack don't use one up.
                    if (hit.AttackType == EAttackType::Magic && hit.Defender->Player && IsLucky(percent))
                        hit.Defender->Player->AddBuff(PersonBuff::DotDamage(seconds, seconds, false),
                                                      hit.Attacker->Player);
                });
        }

        void StasisSets(Person& hero, int percent, const Lifetime& life)
        {
            hero.OnPreDamageOther.Add(life,
                                      [percent, hits = 0](CalcResult2& hit) mutable
                                      {
                                          constexpr int everyThird = 3;
                                          // Hits of all kinds are counted, but the third, sixth
                                          // and so on gain something only if they are ranged; a
                                          // melee hit in that place uses up the turn. With
                                          // strength 50 a ranged third hit of 40 becomes 60. The
                                          // count belongs to the handler and starts at 0 with a
                                          // new one.
                                          if (++hits % everyThird == 0 && hit.AttackType == EAttackType::Ranged)
                                              hit.Attacker->DamageFinal *= Factor(percent);
                                      });
        }

        void HydrophobicTent(int percent, const Lifetime& life)
        {
            GameEvents::OnAllyKilled.Add(life,
                                         [percent](AllyKilled& loss)
                                         {
                                             if (!IsLucky(percent))
                                                 return;
                                             // The event comes by reference, so whoever raised it
                                             // can read the changed flag after the handlers have
                                             // run.
                                             loss.Send = false;
                                             PlayerLinks::ShowReplicaSystem(LocalText::Get(
                                                 "BattleAllySurvived", TextLocalExt::Name(loss.Ally.Person->Id)));
                                         });
        }

        void GloEmitter(int percent)
        {
            if (!PlayerLinks::PlayerAllies)
                return;
            // Heals at the moment of the call and leaves nothing behind, so it goes on only as
            // long as SetBonuses is called again. An ally with a full health of 200 gets 20 at
            // strength 10, and unhurt ones are passed over.
            for (const auto& ally : PlayerLinks::PlayerAllies->Allies)
                if (ally && ally->IsActive() && ally->IsEnabled() && ally->Person->GetHealthCoef() < 1)
                    ally->Person->AddHealthToMostDamagedPart(
                        ally->Person->GetFullHealth() * static_cast<float>(percent) / 100, HitIconInfoE::No);
        }

        void CyberAnalyzer(Person& turret, int percent)
        {
            const auto accuracy = [](CombatProfile& combat) -> Atribute& { return combat.RightHand.RangeAccuracy; };
            // Works on the right hand of the turret's unit alone. The factor is at least 1, and at
            // 0 percent Offer just takes the old buff off.
            Offer(turret, percent,
                  PersonBuff::MulAttribute(accuracy, Factor(percent), System::Interval, EBuff::Accuracy,
                                           EVisualEffect::None));
        }

        // One pool for all turrets, which takes the hits that they receive.
        void TightCrystal(int points, const Lifetime& life)
        {
            // Shared by the handlers of all turrets and filled up whenever the bonus is set. Three
            // amplifiers at 20 points make 60: a hit of 45 is swallowed and leaves 15, and a
            // following hit of 40 comes through as 25.
            const auto pool = MakeRef<int>(AmplifierCount() * points);
            const auto absorb = [pool](CalcResult2& hit)
            {
                // The lower bound keeps a negative damage from filling the pool, the upper one
                // keeps the pool from going below 0.
                const int taken = std::clamp(ToIntHalfAway(hit.Attacker->DamageFinal), 0, *pool);
                *pool -= taken;
                // The taken points are rounded, so a hit of 44.6 may cost 45; the floor keeps the
                // rest from turning negative.
                hit.Attacker->DamageFinal = std::max(hit.Attacker->DamageFinal - static_cast<float>(taken), 0.0f);
            };
            System::ForAllTurrets([&](BuildingFrontController& turret)
                                  { turret.Person->OnPreDamageSelf.Add(life, absorb); });
        }
    }

    void ArtBonusesSystem::SetBonuses()
    {
        std::map<EBonus, int> held;
        // Several artefacts of one kind add up: 2 and 3 make 5. Without any artefact data the sum
        // stays empty, and everything held before is taken back below.
        if (const auto& own = PlayerModel::I->TerraPlayer->ArtBonuses)
            for (const auto& artefact : own->Bonuses)
                held[artefact.Id] += artefact.GetEffectMultipliler();
        for (const auto& [bonus, value] : held)
            SetBonus(bonus, value);
        // Kinds held at the last call but no longer: a value of 0 ends their handlers and removes
        // their buffs.
        for (const auto& [bonus, value] : bonuses_)
            if (!held.contains(bonus))
                SetBonus(bonus, 0);
        // Has to come last, since SetSynergyNetwork compares the new value with the one kept here
        // from the call before.
        bonuses_ = std::move(held);
    }

    Lifetime ArtBonusesSystem::Renew(EBonus bonus, int strength)
    {
        // Replacing the pointer drops the one owner of the old application, so handlers tied to it
        // end before new ones are added, and a bonus set twice doesn't work twice. At strength 0
        // there is no owner, and the returned lifetime has ended already. The char itself means
        // nothing; what counts is that it exists.
        auto& application = applications_[bonus] = strength > 0 ? std::make_shared<char>() : nullptr;
        return Lifetime(std::weak_ptr<const void>(application));
    }

    void ArtBonusesSystem::SetBonus(EBonus bonus, int value)
    {
        Person* hero = PlayerLinks::PlayerPerson;
        // Without a hero nothing is applied, not even to turrets or allies. Kinds that have no
        // entry in the progress cost are passed over.
        if (!hero || !hero->CombatProfile || !ArtBonusData::ProgressCost().contains(bonus))
            return;
        // The summed value times the percent for one step: a value of 3 at 5 percent gives a
        // strength of 15.
        const int strength = value * ArtBonusData::GetArtBonusProcent(bonus);
        switch (bonus)
        {
        case EBonus::USturdySole: return SturdySole(*hero, strength);
        case EBonus::UOvercharger: return Overcharger(*hero, strength);
        case EBonus::UKratoTensors: return KratoTensors(*hero, strength, Renew(bonus, strength));
        case EBonus::UStasisSets: return StasisSets(*hero, strength, Renew(bonus, strength));
        case EBonus::UHydrophobicTent: return HydrophobicTent(strength, Renew(bonus, strength));
        // Healing has nothing to take back, so a lost artefact needs no call.
        case EBonus::UGloEmitter: return strength > 0 ? GloEmitter(strength) : void();
        case EBonus::UCyberAnalyzer:
            return ForAllTurrets([=](auto& turret) { CyberAnalyzer(*turret.Person, strength); });
        // Assigned, not added: repeated calls don't pile up, and a lost artefact writes 0.
        case EBonus::UBiosensor:
            return ForAllTurrets([=](auto& turret)
                                 { turret.Person->CombatProfile->Common.Critical.P = static_cast<float>(strength); });
        case EBonus::UTightCrystal: return TightCrystal(strength, Renew(bonus, strength));
        case EBonus::USynergyNetwork: return SetSynergyNetwork(value, strength);
        default: return;
        }
    }

    // Only at a change: every turret has to build its unit anew for it.
    void ArtBonusesSystem::SetSynergyNetwork(int value, int strength)
    {
        constexpr int amplifiersInGroup = 4;

        // Whole groups count: nine amplifiers make two. At a strength of 15 the turrets then gain
        // 2 * 15 / 100 = 0.3 synergy.
        const int groups = AmplifierCount() / amplifiersInGroup;
        const auto before = bonuses_.find(EBonus::USynergyNetwork);
        if (value == (before == bonuses_.end() ? 0 : before->second) && groups == USynergyNetworkPrev)
            return;
        USynergyNetworkPrev = groups;
        // Renew ends the former handler first, or its share would be added on top of the new one.
        GameEvents::OnBuildingSynergyCalc.Add(
            Renew(EBonus::USynergyNetwork, strength),
            [add = static_cast<float>(groups * strength) / 100](const Ref<Building>& building)
            {
                if (EnumsExtensions::IsTurret(building->Id))
                    building->Synergy += add;
            });
        // After the handler has been exchanged, so that units built anew are reckoned with the new
        // share.
        ForAllTurrets(&BuildingFrontController::ReinitPerson);
    }

    void ArtBonusesSystem::ForAllTurrets(const std::function<void(BuildingFrontController&)>& action)
    {
        for (const auto& building : PlayerModel::I->GetBuildings()->BuildingsList)
            if (auto* view = EnumsExtensions::IsTurret(building->Id) ? BuildingExt::GetView(*building) : nullptr;
                view && view->Person && view->Person->CombatProfile)
                action(*view);
    }
}
