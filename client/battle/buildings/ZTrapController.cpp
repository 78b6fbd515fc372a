/*
 * Shows the model of the loaded item and runs its effect on people who come near. Kind reads the
 * load from the building; ShowModel, called on landing, on a change and every second, brings the
 * model and shown_ into line with it, and the effects go by shown_. OnPersonNear picks the effect
 * and starts the shared cooldown_, while lightning needs no visitor: EverySecond puts out balls on
 * a timer of its own. Long holds end in callbacks tied to the person and not to the trap.
 */
#include "client/battle/buildings/ZTrapController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/buildings/ZTrapElectroLingtningController.h"
#include "client/battle/hero/LastHarm.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraPlant.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/goods/ECollection.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EnumsExtensions.h"
#include "platform/maths/Chance.h"
#include "platform/navigation/NavAgent.h"
#include "platform/objects/Clone.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ZTrapController)

    namespace
    {
        constexpr auto Energy = ECollection::T1Ether, Sand = ECollection::T1Poison, Lightning = ECollection::T1Radiance,
                       Grass = ECollection::T1Energon, Nanites = ECollection::T1TechDust,
                       Plant = ECollection::T1ProtoBlood;

        // Looks among the lands around the player's map cell, not around the given point, which
        // serves only to compare distances. Null means that none of those found belongs to
        // somebody other than the player.
        const TerraDataBehaviour* NearestForeignTerra(Vector3 from)
        {
            const auto distance = [from](const auto* terra)
            { return Vector3::Distance(from, terra->GetTransform().Position()); };
            const TerraDataBehaviour* nearest = nullptr;
            const auto& cell = PlayerLinks::PlayerMapPos();
            for (const auto* terra : GlobalMapGenerator2::I->GetTerrasNearCoords(cell.X, cell.Y))
                if (terra->Data->Owner != PlayerModel::Id() && (!nearest || distance(terra) < distance(nearest)))
                    nearest = terra;
            return nearest;
        }
    }

    // The stored number is cut to a whole one and accepted only from Energy to Plant, so these two
    // must stay the lowest and highest of the trap's kinds in the enum. The rest reads as None, an
    // empty trap.
    ECollection ZTrapController::Kind() const
    {
        const auto kind = static_cast<ECollection>(ToIntTruncated(build_->Building->GetSynergyAlternative()));
        return kind >= Energy && kind <= Plant ? kind : ECollection::None;
    }

    void ZTrapController::OnLanded()
    {
        build_->OnBuildingChange.Add(this, &ZTrapController::ShowModel);
        ShowModel();
        Unit().IsInvisibleForMelee = Unit().IsInvisibleForRange = true;
        Unit().SetIsShowHealth(EShowHealth::Hide);
    }

    void ZTrapController::ShowModel()
    {
        // trapObject_ is empty at first, so the first call builds a model even when Kind equals
        // the initial shown_.
        if (trapObject_ && shown_ == Kind())
            return;
        shown_ = Kind();
        // The balls of lightning hang under Root as well, so a change of load removes them and
        // frees their slots.
        Root->DestroyChildren();
        trapObject_ = Clone(TrapPrefabs.at(static_cast<size_t>(shown_)), {.Parent = Root});
    }

    void ZTrapController::BuildingOnClick()
    {
        if (shown_ != ECollection::None)
            CallHero(Position());
    }

    void ZTrapController::Step()
    {
        cooldown_ -= Clock::FrameSeconds();
        // This clock stands still while another item is loaded.
        if (shown_ == Lightning)
            untilLightning_ -= Clock::FrameSeconds();
    }

    void ZTrapController::EverySecond()
    {
        ShowModel();
        // With all five balls out the timer stays at or below zero, so a slot that comes free is
        // filled at one of the next checks.
        if (shown_ == Lightning && untilLightning_ <= 0)
            CreateLightningTrap();
    }

    void ZTrapController::CreateLightningTrap()
    {
        constexpr Vector3 above{0, 0.5f, 0};

        // The first empty link gives the slot: with balls in 0, 1 and 3, the new one gets 2 and
        // the place that goes with it.
        const auto free = std::ranges::find_if(lightnings_, [](const auto& ball) { return !ball; });
        if (free == lightnings_.end())
            return;
        *free = Clone(PrefabLightning, {.Parent = Root, .Position = Position() + above});
        (*free)->Caster = &Unit();
        (*free)->Slot = static_cast<int>(free - lightnings_.begin());
        untilLightning_ = LightningSeconds;
    }

    void ZTrapController::OnPersonNear(Person& person)
    {
        if (!HasLanded() || !IsArmed())
            return;
        // Comes before the fraction check, which would turn the player away from a trap of his own
        // side, and leaves the cooldown untouched.
        if (shown_ == Grass && person.IsMainPlayer)
            return ActiveGrassInvisible(person);
        if (person.GetEFraction() == Unit().GetEFraction())
            return;
        if (shown_ == Sand)
            ActiveSandTrap(person);
        else if (shown_ == Energy)
            ActiveEnergoTrap(person);
        else if (shown_ == Plant)
            ActivePlant(person);
        else if (shown_ == Nanites && previousTarget_ != &person)
            ActiveNanite(person);
        else
            return;
        // Not reached for lightning, for an empty trap or for the person the nanites still spare.
        cooldown_ = CooldownSeconds;
    }

    void ZTrapController::ActiveGrassInvisible(Person& person)
    {
        person.AddBuff(PersonBuff::GrassInvisible(), &person);
    }

    void ZTrapController::ActiveSandTrap(Person& person)
    {
        constexpr float depth = 3, seconds = 4, volume = 2, pitch = 0.85f;

        if (HasAny(person.CombatProfile->PersonGroup,
                   EPersonTarget::Boss | EPersonTarget::Giant | EPersonTarget::Dragon))
            return;
        const Link<Object> whirl = trapObject_->Child("Whirl");
        whirl->SetActive(true);
        AudioCollection::PlayOuterSoundBindTarget(*whirl, AudioCollection::CAMERA_OUT, AudioCollection::ExplosionDist(),
                                                  volume, pitch);
        LetWalk(&person, false);
        const auto place = person.Position();
        // He sinks 3 units in 4 seconds, say from height 10 to 7. Walking comes back in the
        // callback for a dead one too, who just stays below.
        Tweens::Move(person.GetTransform(), EAxis::Y, place.Y - depth, seconds)
            .OnDone(&person,
                    [&person, place]
                    {
                        if (!person.IsDead()) // he digs himself out
                            person.GetTransform().SetPosition(place);
                        LetWalk(&person, true);
                    });
        Dock::SetDelay(whirl, seconds, [whirl] { whirl->SetActive(false); });
    }

    // Drains him and throws him towards the nearest land that is not the player's.
    void ZTrapController::ActiveEnergoTrap(Person& person)
    {
        constexpr float drain = -25, effectSeconds = 5, searchHeight = 20, fromItsMiddle = 12;

        person.DamageEnergy(EEnergy::Electro, drain);
        PrefabExt::ShowEffect(EVisualEffect::TrapEther, Position(), effectSeconds);
        const auto* terra = NearestForeignTerra(Position());
        if (!terra)
            return;
        // Starts at the land's middle and comes back up to 12 units towards the trap: with the
        // land 50 away he lands about 38 from the trap, and with it 8 away on the trap itself.
        const auto place =
            Vector3::MoveTowards(SceneComponentsExt::GetPositionOnTerra(terra->GetTransform().Position(), searchHeight),
                                 Position(), fromItsMiddle);
        LetWalk(&person, false);
        person.GetTransform().SetPosition(place);
        LetWalk(&person, true);
        PrefabExt::ShowEffect(EVisualEffect::TrapEtherTeleport, place, 1);
    }

    void ZTrapController::ActivePlant(Person& person)
    {
        constexpr float shakeDegrees = 25, teethSeconds = 5;

        if (person.GetDistance(*this) > ActivationRadius)
            return;
        Tweens::ShakeRotation(trapObject_->Child(0)->GetTransform(), 1, Vector3::One * shakeDegrees);
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::TriggerPlant,
                                                  AudioCollection::PlantDistance());
        PrefabExt::ShowEffect(EVisualEffect::PlantTeethBig, Position(),
                              Quaternion::Look(person.GetCenter() - Position()), teethSeconds);
        // The hit falls on one random armour part and is the group's figure times that part's
        // value: 0.5 on a part worth 40 makes 20.
        const auto parts = person.CombatProfile->Common.ArmorParts();
        auto* part = Chance::Source().Pick(parts);
        // DirectDamage gets no attacker here, so the trap's name is put down as the cause first.
        LastHarm::By(person, TextLocalExt::Name(EBuilding::ZTrap));
        CombatLogic2::DirectDamage(person, nullptr,
                                   TerraPlant::GetDamage(EnumsExtensions::GetGroup(person.Id)) * part->GetValue(), part,
                                   HitIconInfoE::No);
        AudioCollection::PlayBattleSound(GetObject(), "Battle/Mobs/DemonPolzunAttack");
    }

    // The hold lasts 10 seconds and the sparing 12, counted from the same moment, so he has 2
    // seconds to walk off. The cooldown of 6 alone would let the trap catch him again while still
    // held.
    void ZTrapController::ActiveNanite(Person& person)
    {
        constexpr float heldSeconds = 10, sparedSeconds = 12;

        previousTarget_ = &person;
        LetWalk(&person, false);
        person.SetMaterial(Materials::I->TerraEbonit);
        PrefabExt::ShowEffect(EVisualEffect::NanitStream, Position(), heldSeconds);
        Dock::SetDelay(&person, heldSeconds,
                       [&person] // also when the trap is gone by then
                       {
                           LetWalk(&person, true);
                           person.ResetMaterial();
                       });
        // Somebody else may have been caught since; then previousTarget_ is his and stays.
        Dock::SetDelay(this, sparedSeconds,
                       [this, caught = previousTarget_]
                       {
                           if (previousTarget_ == caught.Get())
                               previousTarget_ = nullptr;
                       });
    }
}
