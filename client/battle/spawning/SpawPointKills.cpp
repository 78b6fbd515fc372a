/*
 * Settles what follows when a mob of one spawn point dies, and clears, damages or refills what
 * stands there. OnMobKilled credits the kill, lets RankOf choose the branch that pays coins, wins
 * and boxes, and then hands the mob to OnMobDie. Both kinds of boss pass through OnBossKilled,
 * which resets the boss's state and asks SpawnSystem for a battle result. BossLife and BossState
 * outlast the boss's body, so Clear, BossRestore and DamageAllMobs must keep them in step with
 * Boss. The mob of the pyramid has its own pair of flags, which decide whether it may be placed
 * again.
 */
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/bonuses/TakedObjectController.h"
#include "client/battle/bosses/MahpellaController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/StoryRules.h"
#include "common/player/bonuses/BonusList.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "platform/maths/Chance.h"
#include "platform/navigation/Navigation.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    namespace
    {
        // What kills count towards the player's skill.
        constexpr int GreatBossWins = 100, MahpellaWins = 10;
        constexpr int BossCoins = 7, MahpellaCoins = 5;

        // What a mob is to his land: mostly his group.
        EPersonGoup RankOf(EMob mob)
        {
            // The first match wins, so the order of the tests is part of the rule: the group
            // decides for mobs that are neither demon nor lair boss.
            if (EnumsExtensions::IsDemon(mob))
                return EPersonGoup::Demon; // also their lord, who comes up anywhere and leads no land
            if (EnumsExtensions::IsBossLogova(mob))
                return EPersonGoup::Boss; // also the one who is a bug by his group
            // Whichever of the two pirates falls last is the end of both.
            return EnumsExtensions::GetGroup(mob == EMob::BossPirat2 ? EMob::BossPirat : mob);
        }

        void DropBossBox(const Person& boss)
        {
            constexpr float risingSeconds = 5;
            TerraDataBehaviour::CreateBoxSilver(boss.Position(), EEnviroment::BoxBoss, risingSeconds, boss.Id);
        }

        // A turret earns the player no points; an amplifier beside it makes gold of them.
        void FeedAmplifier(const BuildingFrontController* turret, int cp)
        {
            // A turret whose RealSynergy is below this counts as having no amplifier at all.
            constexpr float leastSynergy = 0.01f;

            if (!turret || turret->RealSynergy < leastSynergy)
                return;
            const auto& building = *turret->Building;
            auto amplifiers = PlayerModel::I->GetBuildings(EBuilding::EcoAmplifier);
            // The list is this function's own, so the erasing leaves the player's buildings as
            // they are.
            std::erase_if(amplifiers,
                          [&](const auto& amplifier)
                          {
                              // The reach grows with the turret: one of size 2 asks for amplifiers
                              // near within 4. One that is switched off or already holds its limit
                              // of gold is passed over, so that the pick falls on another that can
                              // still take some.
                              return !amplifier->IsNear(building.GetTerraPos(),
                                                        static_cast<float>(2 * building.GetSize())) ||
                                     !amplifier->IsActive() ||
                                     amplifier->GetEnergy() >=
                                         static_cast<float>(CapsulesConstants::AmplifierGoldLimit(*amplifier));
                          });
            if (amplifiers.empty())
                return;
            const auto& fed = Chance::Source().Pick(amplifiers);
            // With a Synergy of 0.25 and a kill of 7 cp this adds (0.5 + 0.5) * 7 = 7; with 0.5
            // and 10 cp it adds 15. Parts are rounded up, so a small kill still gives at least
            // one.
            fed->AddEnergy(std::ceil((building.Synergy * 2 + 0.5f) * static_cast<float>(cp)));
            ServerController::Game->SendBuildingComand(fed, EBuildingComand::AddGold);
        }
    }

    void SpawPointController::OnMobKilled(Person& killed, Person* killer)
    {
        auto* mob = killed.Mob();
        // Everything below needs both the profile and its combat numbers. If one is absent, the
        // log tells which, and the death brings no reward and no call of OnMobDie.
        if (!mob || !killed.CombatProfile)
            return Log::Error(fmt::format("EnemyKill {0}: owner == {1} || profile == {2}", killed.GetObject().Name,
                                          mob != nullptr, killed.CombatProfile != nullptr),
                              EColor::Mobs);
        if (killed.GetEFraction() == EFraction::Neutral)
            return; // of a wild herd, whose flea leads no land
        // Rounded once, so that what the player earns and what the land loses are the same whole
        // number.
        const int cp = MathExtensions::Round(killed.CombatProfile->Common.CombatPotential.GetValue());
        AddEarnedCp(killer, cp);

        switch (RankOf(killed.Id))
        {
        case EPersonGoup::Boss: OnLairBossKilled(*mob); break;
        case EPersonGoup::CastleBoss: OnCastleBossKilled(*mob); break;
        case EPersonGoup::Mahpella:
            ClearMahpella(true);
            SpawnSystem::InstantiateCoins(EBattleSkill::Black, *mob, MahpellaCoins);
            ServerController::Game->SendAddWins(MahpellaWins);
            break;
        // Flyers have already given their cp above and still reach OnMobDie, but they drop no
        // coins, bring no wins and take nothing from the land.
        case EPersonGoup::Fly: break;
        // Demons come here too, since RankOf gives them a group that has no case of its own.
        default: OnCommonMobKilled(*mob, cp);
        }
        OnMobDie(*mob);
    }

    // A death without a killer, as in DamageAllMobs, earns nothing, and neither does a kill by
    // another side. For a turret's kill the cp becomes gold in an amplifier and is left out of
    // both tallies below.
    void SpawPointController::AddEarnedCp(Person* killer, int cp)
    {
        if (!killer || killer->GetEFraction() != EFraction::Player)
            return;
        if (killer->CurPersonRace == EPersonRace::Turret)
            return FeedAmplifier(killer->Building, cp);
        // Two tallies with different lives: EarnedCp belongs to this land and is zeroed when the
        // land joins a fight, while CollectedCP runs through the whole battle and over all its
        // lands.
        EarnedCp += cp;
        SpawnSystem::I->BattleResults->CollectedCP += cp;
    }

    void SpawPointController::OnCommonMobKilled(EnemyProfile& mob, int cp)
    {
        auto& dice = Chance::Source();
        // The coin's kind is an even chance, and the second draw gives none or one of it.
        SpawnSystem::InstantiateCoins(dice.NextDouble() > 0.5 ? EBattleSkill::Gold : EBattleSkill::Black, mob,
                                      dice.Next(2));
        ServerController::Game->SendAddWins(1);
        if (!Terra)
            return Log::Error("OnMobKilled: _terra == null, mob=" + mob.Name(), EColor::Mobs);
        // During a reverse attack the mobs are not the land's own garrison in this sum: their
        // deaths leave its force unchanged and cannot capture it here.
        if (ReverseAttack)
            return;
        // The force must be lowered before the check, or the kill that brings it down far enough
        // would not count until the next one.
        ServerComponentsExt::AddCp(*Terra, -cp);
        Terra->CheckTerraForCapturedAfterBattle();
    }

    void SpawPointController::OnBossKilled(EnemyProfile& boss)
    {
        // The boss is written off before the calls below, so that whatever they ask of this point
        // finds a killed boss, no life and no link to the body.
        BossLife = 0;
        Boss = nullptr;
        BossState = EBossState::Killed;
        SpawnSystem::InstantiateCoins(EBattleSkill::Black, boss, BossCoins);
        if (Terra)
            Terra->CheckTerraForCapturedAfterBattle();
        // A result of this type counts as won without a look at the land, so the boss pays even
        // where other mobs still live.
        SpawnSystem::I->TakeBattleResults(EGerb::Boss);
    }

    // In a pit the boss also uses up the land's silver, leaves a box and brings 100 wins;
    // elsewhere, or without Terra, he brings 1. The fial is dropped in either case.
    void SpawPointController::OnLairBossKilled(EnemyProfile& boss)
    {
        OnBossKilled(boss);
        const bool isPit = Terra && Terra->Data->GetSpecialTerraType() == ESpecialTerra::Pit;
        if (isPit)
        {
            ServerController::Game->SendUseSilver(*Terra->Data);
            DropBossBox(*boss.Person);
        }
        const auto fials = BonusList::Fials();
        TakedObjectController::Create(Chance::Source().Pick(fials), boss.Person->Position());
        ServerController::Game->SendAddWins(isPit ? GreatBossWins : 1);
    }

    void SpawPointController::OnCastleBossKilled(EnemyProfile& boss)
    {
        // If this one falls when the point's boss is already counted as killed, the box, the wins
        // and the battle result are not given again.
        if (boss.Person->Id == EMob::BossPirat2 && BossState == EBossState::Killed)
            return;
        OnBossKilled(boss);
        DropBossBox(*boss.Person);
        // The buildings of the two pirates stand under one name, that of BossPirat, so the other
        // must be translated before the owners are compared.
        const auto owner = NameOf(boss.Person->Id == EMob::BossPirat2 ? EMob::BossPirat : boss.Person->Id);
        if (const auto* model = BuildingList::I().Model)
            for (const auto& building : BaseBuildings::List(model->Buildings)) // a copy: the dying leave the list
            {
                const bool isHis = building->IsOwnedBy(owner) && building->GetGroupType() == EBuildingGroup::Boss;
                // Buildings that have no view, or whose view has no Person, are passed over. There
                // is no killer, so nobody is credited.
                if (const auto* view = isHis ? BuildingExt::GetView(*building) : nullptr; view && view->Person)
                    view->Person->Death(nullptr, false);
            }
        ServerController::Game->SendAddWins(GreatBossWins);
    }

    // ---- clearing ----

    void SpawPointController::Clear(bool delMobs)
    {
        // The pyramid's mob and the spheres go in either case, but not as a kill, so PlaceMahpella
        // may put the mob back. With delMobs false, as at the end of a battle, mobs and boss stay
        // where they are.
        ClearMahpella(false);
        HideSpheres();
        if (!delMobs)
            return;
        if (!LivingMobs().empty())
            LOG(Info,
                fmt::format("ClearSpawnPoint {0}: mobs={1}, boss={2}", Name(), Mobs.size(), Boss ? Boss->Name() : ""),
                EColor::SpawnSystem);
        SceneComponentsExt::DestroyAndClearGO(Mobs);
        if (Boss)
        {
            // The life must be taken while Boss still points at a body; after the next line there
            // is nothing left to read it from.
            RememberBossLife();
            std::exchange(Boss, nullptr)->DestroyObject();
        }
        else if (BossState == EBossState::Killed)
            BossLife = 0;
    }

    // Each call gives back a hundredth of the full life and stops at the full amount: with a
    // maximum of 5000, 4980 becomes 5000 and not 5030. A boss who is killed, or a point without
    // one, gets nothing.
    void SpawPointController::BossRestore()
    {
        constexpr float share = 0.01f;

        if (BossState != EBossState::None && BossState != EBossState::Killed)
            BossLife = std::min(BossLife + MaxBossLife * share, MaxBossLife);
    }

    void SpawPointController::DamageAllMobs(int damage)
    {
        constexpr float fireSeconds = 3;

        // Walked on a copy, because a death can change the point's list while the loop is still
        // running.
        for (const auto& mob : std::vector(LivingMobs()))
        {
            if (!mob)
                continue;
            if (DestroySystem::I)
                Clone(DestroySystem::I->Fire, {.Position = mob->Person->Position()})->Destroy(fireSeconds);
            mob->Person->Death(nullptr, false);
        }
        Mobs.clear();
        if (BossState != EBossState::Spawned)
            return;
        // A boss with 300 left who takes 500 keeps 1. The number is lowered even when there is no
        // body at the moment, and the body, if there is one, is then set to the same value.
        BossLife = std::max(BossLife - static_cast<float>(damage), 1.0f); // the last blow is the hero's
        if (Boss)
            Boss->Person->SetHealth(EArmorPart::Chest, BossLife);
    }

    // ---- demons ----

    bool SpawPointController::TryInstantiateDemon(Vector3 position)
    {
        constexpr size_t mostDemons = 10;
        constexpr float radius = 10, toMesh = 2, lowest = -6, highest = -4, leastDepth = 4, searchHeight = 20;

        // The dead are swept out first, so that they take no places under the limit.
        std::erase_if(Demons, [](const auto& demon) { return !demon || demon->Person->IsDead(); });
        if (Demons.size() > mostDemons)
            return false;
        const auto place = Navigation::Nearest(ClientPositionExt::InsideUnitCircle(position, radius), toMesh);
        // The place must lie between -6 and -4 and have at least 4 of ground above it. At -5 under
        // a surface at 0 the depth is 5 and will do; under a surface at -2 it is 3 and will not.
        if (!place || !MathExtensions::IsBetween(place->Y, lowest, highest) ||
            SceneComponentsExt::GetPositionOnTerra(*place, searchHeight).Y - place->Y < leastDepth)
            return false;
        // A cave that has no complete way from the player is refused, since the two could never
        // meet there.
        if (!Navigation::FindPath(PlayerLinks::PlayerPosition, *place).IsComplete)
            return false;

        // Two draws, so that the small ones are the most.
        const auto& kinds = MobTypeList::Get().Demons.Enemies;
        // With three kinds the inner draw gives 0 to 3 and the outer one a number below it, so the
        // last kind needs a 3 and then a 2, one chance in twelve. This leans on the order of the
        // list: the small ones must stand first.
        const int index = Chance::Source().Next(Chance::Source().Next(static_cast<int>(kinds.size()) + 1));
        InstantiateDemon(*place, *kinds[static_cast<size_t>(index)]);
        return true;
    }

    // Enters the demon in Demons, where it counts towards the limit. The limit itself is tested in
    // TryInstantiateDemon, so a direct call can go beyond it.
    EnemyProfile* SpawPointController::InstantiateDemon(Vector3 position, const MobType& demon)
    {
        return Demons.emplace_back(InstantiateMob(position, demon, -1));
    }

    // ---- the pyramid ----

    void SpawPointController::PlaceMahpella()
    {
        // Once killed, the mob does not return to this point. Terra is tested here because
        // InstantiateMahpella uses it without asking.
        if (IsMahpellaKilled || ReverseAttack || !Terra || !IsActive() || StoryRules::HasNoPyramids())
            return;
        // A zero position is the land's way of saying that it has no place for one.
        if (const auto position = Terra->GetMahpellaPosition(); position != Vector3::Zero)
            InstantiateMahpella(position);
    }

    void SpawPointController::InstantiateMahpella(Vector3 position)
    {
        auto& mob = *Clone(PrefabExt::GetPrefab(PlayerModel::Location().Mahpella, 0),
                           {.Parent = &GetObject(), .Position = position, .Rotation = Quaternion{}});
        mob.GetObject().Name = "Mahpella";
        mob.SpawnPoint = this;
        mob.Terrain = Terra->Data->GetPosition();
        mob.BasePoint = position;
        mob.InitEnemy(*MobTypeList::Get().Mahpella, GetForceByTerra(), EFraction::Enemy);
        // Brings the death back to OnMobKilled, where the group leads to ClearMahpella(true) and
        // the ten wins.
        mob.Person->OnDie.Add(this, &SpawPointController::OnMobKilled);
        Mahpella = mob.GetComponent<MahpellaController>();
        Mahpella->Init(*Terra, mob);
        HasMahpella = true;
    }

    // SpawnSystem calls this with false for the cell the player leaves and with true for the one
    // he enters. Without a living Mahpella it does nothing.
    void SpawPointController::ActivateMahpella(bool isActive)
    {
        if (Mahpella)
            Mahpella->SetActive(isActive);
    }

    // With fullKill the flag IsMahpellaKilled stays set and blocks PlaceMahpella; without it the
    // mob is just taken away and may be placed anew. A second call finds the link empty and
    // changes nothing.
    void SpawPointController::ClearMahpella(bool fullKill)
    {
        if (!HasMahpella || !Mahpella || IsMahpellaKilled)
            return;
        HasMahpella = false;
        IsMahpellaKilled = fullKill;
        std::exchange(Mahpella, nullptr)->DestroyObject();
    }
}
