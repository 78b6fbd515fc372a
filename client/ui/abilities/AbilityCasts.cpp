/*
 * Carries out the abilities that CastAbility has found ready. DoCastAbility picks the action; many
 * go through Use, which hands a bonus and an effect to the play screen, while the strikes, the
 * capsule and the switches have paths of their own. The bool that comes back decides whether the
 * ability starts to recover, so a refusal has to return false. The effects that need nothing from
 * the panel are free functions working from the hero's position.
 */
#include "client/ui/abilities/ActionsPanelController.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/bonuses/RescueCapsuleController.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/effects/DamageLaserController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/abilities/UseAbilityController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/requests/TerraCommand.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/texts/TextResource.h"
#include "platform/maths/Chance.h"
#include "platform/physics/Physics.h"

// What each ability of the bar does.

namespace Trelvane::Client
{
    namespace
    {
        constexpr float Reach = 3; // of what works on things close by

        // Needs PlayerPerson to be set, as it is dereferenced without a test.
        Person& Hero()
        {
            return *PlayerLinks::PlayerPerson;
        }

        // The server works out what he sees from there.
        int PlaceOfHero()
        {
            return ClientPositionExt::ToTerraPos(Hero().Position()).GetIntIdFromPos();
        }

        // Measured along the way the hero faces: the jump asks for 10 and the laser for 4.
        Vector3 Ahead(float distance)
        {
            return Hero().Position() + Hero().GetTransform().Forward() * distance;
        }

        // The result of DoUskor goes straight back to CastAbility, so it also decides whether
        // recovery starts. What the effect itself finds or misses does not change it.
        bool Use(EBonus bonus, const std::function<void()>& effect, int dopId = 0)
        {
            return UIPlayController::I->DoUskor(bonus, dopId, effect, false);
        }

        // The false is there for callers to return directly, which keeps the ability from
        // recovering after a refusal.
        bool AskToComeCloser()
        {
            PlayerLinks::ShowReplicaSystem(TextResource::НадоБыПодойтиПоближе);
            return false;
        }

        std::vector<Ref<Building>> TrapsInReach()
        {
            // The list is a local one, so thinning it leaves the player's buildings alone. A trap
            // at exactly 3 is already out of reach.
            auto traps = PlayerModel::I->GetBuildings(EBuilding::ZTrap);
            std::erase_if(traps, [](const auto& trap)
                          { return Hero().GetDistance(ServerComponentsExt::GetPosition(*trap)) >= Reach; });
            return traps;
        }

        void Speedup()
        {
            Hero().AddBuff(PersonBuff::Speedup(3, 14), &Hero());
        }

        void Jump()
        {
            Vector3 landing;
            // Looks for walkable ground near a point 10 ahead. The result is tested before landing
            // is used, since a miss leaves no point worth asking about.
            const bool isFound = GlobalGridController::GetNavMeshHit(Ahead(10), landing, Reach);
            if (isFound && ServerComponentsExt::GetTerra(landing)) // there are ledges beyond the land
                Hero().Jump(landing);
            else
                PlayerLinks::ShowReplicaSystem(TextResource::НетПодходящейТочкиПриземления);
        }

        void CollectTriggers()
        {
            constexpr float besideIt = 0.7F, nextGround = 3; // what lies inside a building nobody can fetch

            // Walks a copy, so the loop holds even if collecting a trigger takes it out of the
            // shared list. The null test covers entries whose trigger is gone.
            for (const auto& trigger : std::vector(TerraTriggerController::Triggers))
                if (trigger && trigger->TriggerGroup() == ETerraActiveElement::Usual &&
                    PlayerLinks::IsInVision(trigger->Position))
                    trigger->TakeCollectionBase(
                        GlobalGridController::GetNavMeshHit(
                            ClientPositionExt::OnUnitCircle(trigger->Position, besideIt), nextGround),
                        Chance::Turn());
        }

        void DestroyAround()
        {
            // The height test spares what lies half a unit or more below the hero. With him at 10,
            // a hit at 9.6 gives 0.4 and may go, while one at 9.4 gives 0.6 and stays. Hits above
            // him give a negative number and pass.
            constexpr float largest = 5, lowest = 0.5f;
            const auto centre = Hero().Position();
            DestroySystem::DestroyMany(centre, true,
                                       [centre](const Hit& hit)
                                       {
                                           return Tags::IsDestroy(*hit.Collider) &&
                                                  SceneComponentsExt::GetMeshSize(hit.GetObject()) < largest &&
                                                  centre.Y - hit.Point.Y < lowest;
                                       });
            // Traps are the player's buildings, so their end is asked of the server instead of
            // being left to the filter above.
            for (const auto& trap : TrapsInReach())
                ServerController::Game->SendBuildingComand(trap, EBuildingComand::Destroy);
        }

        void ClearTriggers()
        {
            PrefabExt::Instantiate(EVisualEffect::BClearTriggers, Hero().Position(), 3);
            for (auto* trigger : TerraTriggerController::GetTriggersInRadius(Hero().Position(), PlayerLinks::Vision))
                trigger->Trigger->Type == ETerraTrigger::Plant ? trigger->DestroyObject() : trigger->Destroy();
            // The exchange clears Alt and reports its old value in one step, so a trap that was
            // already at zero sends no command.
            for (const auto& trap : TrapsInReach())
                if (std::exchange(trap->Effects().Alt, 0.0f) != 0)
                    ServerController::Game->SendBuildingComand(trap, EBuildingComand::TrapReset);
        }

        void PlaceLaser()
        {
            // It hangs under the common parent for bullets, not under the hero, so it stays where
            // it was put when he walks on. Caster ties it to him.
            auto& laser =
                *PrefabExt::Instantiate<DamageLaserController>(EEnviroment::DamageLaser, EffectsDb::Bullets());
            laser.GetTransform().SetPositionAndRotation(Ahead(4), {});
            laser.Caster = &Hero();
            // Its removal is arranged at once, so nothing else has to keep track of the laser.
            laser.GetObject().Destroy(10);
        }

        std::vector<BuildingFrontController*> BuildingsInReach()
        {
            std::vector<BuildingFrontController*> views;
            // A building without a view is left out, so callers may use the pointers without a
            // test.
            for (const auto& building :
                 PlayerModel::I->Terra->Buildings.GetBuildings(ClientPositionExt::ToTerraPos(Hero().Position()), Reach))
                if (auto* view = BuildingExt::GetView(*building))
                    views.push_back(view);
            return views;
        }

        bool HealBuildings()
        {
            constexpr auto bonus = EBonus::BHealBuildings;
            // With no building in reach none_of is true as well, so an empty list also leads to
            // the request to come closer, and the bonus is kept.
            const auto views = BuildingsInReach();
            // Without the bonus its use opens the shop.
            if (PlayerModel::I->Player->Bonuses.Count(bonus) > 0 &&
                std::ranges::none_of(views, [](const auto* view) { return view->IsDamaged(); }))
                return AskToComeCloser();
            // The effect borrows the local list by reference, so it is valid only until this
            // method returns and must not be stored for later.
            return Use(bonus,
                       [&views]
                       {
                           for (auto* view : views)
                               view->AddHealthRepair(500);
                       });
        }
    }

    // True when the ability was used, and now has to recover.
    bool ActionsPanelController::DoCastAbility(EUseAbility ability)
    {
        // Speedup and Jump act on the hero's body, so they are refused before Use can touch a
        // bonus. The other abilities are not stopped here by his death.
        const bool isMove = ability == EUseAbility::Speedup || ability == EUseAbility::Jump;
        if (isMove && Hero().IsDead()) // his fall is still shown
            return false;
        switch (ability)
        {
        // Speedup and Jump draw on the same bonus, but the bar has an entry for each, so they
        // recover separately.
        case EUseAbility::Speedup: return Use(EBonus::B06Jetpack, Speedup);
        case EUseAbility::Jump: return Use(EBonus::B06Jetpack, Jump);
        case EUseAbility::UskorTriggers: return Use(EBonus::UskorTriggers, CollectTriggers, PlaceOfHero());
        case EUseAbility::BDestroyMany: return Use(EBonus::BDestroyMany, DestroyAround);
        case EUseAbility::BDamageLaser: return Use(EBonus::BDamageLaser, PlaceLaser);
        case EUseAbility::BHealBuildings: return HealBuildings();
        case EUseAbility::BClearTriggers: return Use(EBonus::BClearTriggers, ClearTriggers, PlaceOfHero());
        case EUseAbility::Capsule: return RescueCapsuleController::LandResequeCapsule();
        case EUseAbility::Nuclear: return HarvesterAttakClick();
        case EUseAbility::Bombs: return RadarAttakClick();
        case EUseAbility::B18ShockWave: return ShockWave();
        case EUseAbility::ReverseAttack: return ReverseAttack();
        // The switches report success without waiting for anything, so their recovery starts even
        // when there are no allies to turn.
        case EUseAbility::NoAllies: NoAllies(); return true;
        case EUseAbility::Outline: PlayerOptionsExt::SetOutline(!PlayerOptions::I().Outline); return true;
        case EUseAbility::Swords: ServerController::Game->SendAddBonus(EServerCommand::WeaponSwitch); return true;
        default:
            // The test relies on the order of the enum: whatever is declared between these two
            // values counts as used without any action here. An ability outside the range that has
            // no case ends in the exception, so a new one needs its own line above.
            if (ability >= EUseAbility::PLoyalistsForce && ability <= EUseAbility::PLootDelay)
                return true;
            throw std::out_of_range("ability");
        }
    }

    // The land whose panel was shown last may be his own by now.
    TerraDataBehaviour* ActionsPanelController::GetForeignTarget()
    {
        // Null stands both for no land at all and for land marked ITC, so callers need one test to
        // know that there is nothing to strike.
        auto* terra = GetTargetTerra();
        return terra && !terra->Data->ITC ? terra : nullptr;
    }

    // Reports success before the server has answered. CastAbility then stamps the time of use and
    // saves it, and a refusal that arrives later has to undo both.
    bool ActionsPanelController::HarvesterAttakClick()
    {
        const auto* terra = GetForeignTarget();
        if (!terra || !GetHarvester())
            return AskToComeCloser();
        ServerController::Game->SendTerraComand(ETerraCommand::Destroy, terra->Data->GetPosition(), PlayerModel::Id());
        // A strike that did not happen needs no rest.
        ReplyWait::Begin(*this, OperationCode::TerraCommand,
                         [this](bool isDone)
                         {
                             if (isDone)
                                 return;
                             // The order matters: the entry on the bar is made ready first,
                             // EverySecond copies it to its button, and Save replaces the stamped
                             // time that is already stored.
                             ActiveButton(EUseAbility::Nuclear);
                             EverySecond();
                             Save();
                         });
        return true;
    }

    bool ActionsPanelController::RadarAttakClick()
    {
        // Both are looked up before anything changes. Missing land is explained to the player,
        // while a missing radar just ends the cast without recovery.
        const auto radar = GetRadar();
        auto* terra = GetForeignTarget();
        if (!terra)
            return AskToComeCloser();
        if (!radar)
            return false;
        terra->Data->TV -= CapsulesConstants::RadarDecreaceTerraCp(*radar);
        DestroySystem::I->ExplosionEffect(Hero().Position(), 10);
        CameraSystem::I->Shake(5, 100);
        // Land without a spawn point has no mobs to hit, yet the strike still counts as used.
        if (auto* point = terra->SpawnPoint())
            point->DamageAllMobs(CapsulesConstants::RadarNapalmDamage(*radar));
        return true;
    }

    bool ActionsPanelController::ShockWave()
    {
        constexpr float range = 10;
        constexpr auto bonus = EBonus::B18ShockWave;
        // May be null when nothing is targeted. The effect below dereferences it, so it may run
        // only with the bonus in hand, where the condition has already made sure of a near target.
        auto* target = Hero().TargetsList->MainPerson();
        // Without the bonus its use opens the shop, wherever the target is.
        if (PlayerModel::I->Player->Bonuses.Count(bonus) < 1 ||
            (target && PlayerLinks::IsNear(target->Position(), range)))
            return Use(bonus, [target] { target->Death(nullptr, false); });
        // Reached with the bonus in hand, so the reply tells a target that is too far from no
        // target at all.
        PlayerLinks::ShowReplica(target ? TextResource::НадоБыПодойтиПоближе : TextResource::ЦельНеВыбрана);
        return false;
    }

    void ActionsPanelController::NoAllies()
    {
        if (!PlayerLinks::PlayerAllies)
            return;
        // A reference into the allies' own setting, so the assignment below is the whole switch.
        // The old state is read first, because the reply and the colour depend on it.
        auto& mode = PlayerLinks::PlayerAllies->Hide;
        const bool wereHidden = mode == EAllySpawn::NotSpawn;
        mode = wereHidden ? EAllySpawn::Spawn : EAllySpawn::NotSpawn;
        PlayerLinks::ShowReplicaSystem(LocalText::Get(wereHidden ? "HudAlliesCome" : "HudAlliesStay"));
        // The switch can also come from the player's bar, so this bar may have no such button.
        if (auto* button = GetAbilityButton(EUseAbility::NoAllies))
            button->Image->Color = wereHidden ? Color::Red : Color::White;
    }

    bool ActionsPanelController::ReverseAttack()
    {
        // The system may be absent, which is treated like having no wave planned. The && at the
        // end then keeps CallSooner from getting a null attack.
        const auto attack = ReverseAttackSystem::I ? ReverseAttackSystem::I->GetNearestAttak() : nullptr;
        if (!attack)
            PlayerLinks::ShowReplicaSystem(LocalText::Get("HudNoWave"));
        return attack && ReverseAttackSystem::I->CallSooner(attack);
    }
}
