/*
 * Takes a unit through death, the removal of its body and respawn, and reckons the experience for
 * a kill. Running out of an energy first gives the unit a chance to avoid death; then the common
 * Death() marks it dead, raises the events, strips its buffs and parts the ways. Players keep
 * their object, which Respawn() puts back in order, while others go on to DeathRemove(), which
 * takes them off the lists and destroys them. Listeners may destroy the unit midway, so it is
 * watched through a Link.
 */
#include <fmt/format.h>

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/HitSigns.h"
#include "client/battle/hits/PlayerDeath.h"
#include "client/battle/hits/SpellCast.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Blast.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/equipment/combat/KillExperience.h"
#include "common/equipment/modules/SpecModulesExt.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/util/EPersonGoup.h"
#include "common/util/EnumsExtensions.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float LieSeconds = 6; // before a body sinks
        constexpr float RemainsSeconds = 3;
        constexpr float ReplacedSeconds = 0.2f;
        constexpr float AnomalyBlastSeconds = 1.7f;
        constexpr float RespawnSeconds = 0.5f;

        // A listener's failure must not leave a unit half dead.
        template <class... Args>
        void RaiseSafely(const Event<Args...>& event, std::type_identity_t<Args>... args)
        {
            // std::type_identity_t leaves Args to be deduced from the event alone, so the
            // arguments convert to what its listeners take.
            event.RaiseAll([] { EngineLog::Exception("Death"); }, args...);
        }

        void DestroyBuilding(BuildingFrontController* view)
        {
            if (!view || !view->Building)
                return;
            const Link<BuildingFrontController> kept(view);
            // Read before Destroy(), which may take the view with it; the Link tells afterwards
            // whether it is still there.
            const bool isLocal = view->IsLocal;
            BuildingList::I().Destroy(view->Building);
            if (isLocal && kept)
                kept->DoDestroyWithEffect();
        }
    }

    // Returns true if the unit stays alive. An immortal one needs no draw; otherwise a
    // DeathEvasion of 30 saves it when the draw from 0 to 100 is below 30. Needs a CombatProfile
    // unless the unit is immortal.
    bool Person::TryAvoidDeath()
    {
        if (!IsImmortal && CombatProfile->Common.DeathEvasion.GetValue() <= Chance::Source().Between(0, 100))
            return false;
        CombatLogic2::ShowHitInfoEvasion(*this, HitSigns::DeathEvasion);
        // The teleport is an extra for the main player: without the module or a landing he
        // survives where he stands.
        if (IsMainPlayer && SpecModulesExt::IsTeleport(*PlayerModel::I->Character->Equipment))
            if (const auto landing = PlayerModel::I->Landing())
            {
                Teleport(ServerComponentsExt::GetPosition(*landing));
                if (auto* hero = GetComponent<PlayerOriginal>())
                {
                    hero->MoveState = EMoveState::No; // a chase would take him straight back
                    hero->RunOutFromCapsule(1);
                }
            }
        return true;
    }

    void Person::Death(PersonEnergy& energy)
    {
        // Reset even if the unit is dead already or avoids death.
        energy.Timer = 0;
        if (IsDead() || TryAvoidDeath())
            return;
        // Copied first, because the unit and its energies may be gone once Death() returns.
        const auto type = energy.Type;
        const Link<Person> self(this);
        Death(nullptr, true);
        if (self && !IsPlayer) // a hero is hidden at once, and his likeness dissolves
            GetObject().GetOrAddComponent<MeshHolder>().DissolveEnergy(type, AnimateDeathTime);
    }

    void Person::Death(Person* killer, bool energy)
    {
        if (IsDead())
            return;
        const Link<Person> self(this), by(killer);
        BuffsImmune.clear();
        // Set before any event is raised, so a listener that brings death again is stopped by
        // IsDead() above.
        state_ = EPersonState::Dead;
        AllowedAttackType = PrevAttackType = EAttackType::None;
        if (Cast)
            Cast->StopCast(false);

        // The killer hears first, then the server, then the unit's own listeners and at last the
        // global ones. The buffs are still on the unit during all of these.
        if (killer)
            RaiseSafely(killer->OnKill, *this, *killer);
        if (ServerController::Game)
            ServerController::Game->SendPersonKill(*this, by);
        RaiseSafely(OnDie, *this, by);
        // A listener may have destroyed the unit, and everything below touches its members.
        if (!self)
            return;
        RaiseSafely(GameEvents::OnPersonKilled, *this, by);

        if (CurAnimator)
            CurAnimator->SetFloat("Speed", 0);
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->SetMove(false);
        // Each buff is undone here, not just dropped, so its changes do not stay on a hero who
        // respawns.
        RemoveAllBuffs();
        SwitchToNoneType();
        if (!IsPlayer)
            return DeathRemove(energy);

        if (energy)
        {
            PlayerDeath::Create(*this);
            SetActive(false);
        }
        else
        {
            // The agent is switched off so that it does not steer the body while the death
            // animation plays.
            if (Agent)
                Agent->SetEnabled(false);
            CombatAnim->AnDeath();
        }
        // What follows concerns only the person at this client: his detector, the event of his
        // death and his count of deaths.
        if (!IsMainPlayer)
            return;
        if (PlayerLinks::Detector)
            PlayerLinks::Detector->AfterDeathTimer = 0;
        GameEvents::RiseOnPlayerDeath();
        ++PlayerModel::I->Player->Skill->Deaths;
    }

    // Ends a unit that is not a player. By now the listeners have run and the buffs are off. Each
    // race picks its own sound or effect; turrets and anomalies leave early, and the rest fall,
    // lie and sink.
    void Person::DeathRemove(bool energy)
    {
        PersonList::I().Remove(*this);
        // The others drop him from their target lists, or they would go on picking a body.
        for (const auto& hunter : BoundedPersonsAll())
            hunter->TargetsList->Remove(*this);
        // A turret has no body to fall: its building is destroyed instead.
        if (CurPersonRace == EPersonRace::Turret)
            return DestroyBuilding(Building);
        if (auto* body = GetCollider()) // the dead stop neither looks nor shots
            body->SetEnabled(false);

        auto& object = GetObject();
        if (EnumsExtensions::GetGroup(Id) == EPersonGoup::CastleBoss)
        {
            // His own controller lets him be heard.
        }
        else if (CurPersonRace == EPersonRace::Bug || CurPersonRace == EPersonRace::Demon)
        {
            // EnemyFly bursts whatever killed it. Others of these races burst in about half of the
            // deaths by a hit and never when an energy ran out, as that body dissolves instead.
            const bool bursts = Id == EMob::EnemyFly || (!energy && Chance::Source().NextDouble() <= 0.5);
            const auto sound = AudioCollection::GetDeatMobSoundPath(*this);
            // Without a burst, or without a prefab for the remains, only the sound is played and
            // the body falls like the others.
            if (const auto* remains = bursts ? PrefabExt::GetPrefabDeath(Id) : nullptr)
            {
                AnimateDeath(remains, sound);
                // The remains take over the look and the sound, so the body is given only a moment
                // more.
                object.Destroy(ReplacedSeconds);
            }
            else
                AudioCollection::PlayBattleSound(object, sound);
        }
        else if (CurPersonRace == EPersonRace::Anomaly)
        {
            Blast::Show(EVisualEffect::ExplosionMahpella, Position(), AnomalyBlastSeconds);
            // The blast hides the end of an anomaly, so it skips the fall and the sinking below.
            return object.Destroy(1);
        }
        else
            AudioCollection::PlayBattleSound(object, AudioCollection::BattleDeathHumanoid);

        // Brain, weapons and agent stop before the fall, so the body neither acts nor walks while
        // it lies there.
        EnablePerson(false);
        if (!CurAnimator)
        {
            // Without an animator nothing can show the fall, so the object goes almost at once.
            Log::Error("No animator in " + object.Name);
            return object.Destroy(ReplacedSeconds);
        }
        CurAnimator->SetFloat("Speed", 0);
        AnimateDeathAndDestroy(*CurAnimator, Size);
        object.Destroy(AnimateDeathTime); // the animator may be that of a part
    }

    void Person::AnimateDeath(const Object* remains, const std::string& sound)
    {
        // The remains are an object of their own with their own lifetime, so they outlast the body
        // they replace.
        auto* shown = Clone(remains, {.Position = Position(), .Rotation = GetTransform().Rotation()});
        if (!shown)
            return Log::Error("No death prefab for " + GetObject().Name);
        shown->SetActive(true);
        AudioCollection::PlayBattleSound(*shown, sound);
        shown->Destroy(RemainsSeconds);
    }

    void Person::AnimateDeathAndDestroy(Animator& animator, float size)
    {
        animator.GetObject().Destroy(AnimateDeathTime);
        animator.KeepsState = true; // or he would stand up behind a window
        animator.SetTrigger("Death");
        // The body lies for 6 seconds and sinks by its own size in the time left, ending as it is
        // destroyed: an AnimateDeathTime of 10 would leave 4 seconds to sink. The time must
        // therefore be longer than LieSeconds.
        Tweens::Move(animator.GetTransform(), EAxis::Y, -size, AnimateDeathTime - LieSeconds)
            .ByAmount()
            .SetDelay(LieSeconds);
    }

    void Person::EnablePerson(bool enable)
    {
        SetEnabled(enable);
        for (const auto& component : StComponents)
            if (component)
                component->SetEnabled(enable);
        if (auto* brain = Mob())
            brain->SetEnabled(enable);
        if (Agent)
            Agent->SetEnabled(enable);
        // Enabling goes to Auto, whatever mode the bar had before.
        SetIsShowHealth(enable ? EShowHealth::Auto : EShowHealth::Hide);
    }

    // Readies a player's kept object for another life. Needs a CombatProfile and the three
    // energies. The state and values are set at once, the weapons and attack half a second later.
    void Person::Respawn(bool /*effect*/)
    {
        // Must come before the delayed step, which gives up if the unit is dead.
        SetStateForce(EPersonState::Wait);
        stunEnd_.Stop();
        moveTime_ = 0;
        timerEnergy_ = Times::TimeFromStartup;
        TargetsList->Clear();
        if (isTransportGalop_)
            InTransportGalop(false); // he fell on it: his weapons are still hidden
        InitCastProfile(CombatProfile, 1);
        CombatProfile->Common.DefaultEnergiesCoef();
        for (const auto& energy : {Fury, Morale, Vitality})
        {
            // Marks left by the energy that ran out would otherwise carry over into the new life.
            energy->IsSubZero = false;
            energy->Timer = 0;
        }
        if (CurAnimator)
            CurAnimator->SetBool("Crawling", false);
        Dock::SetDelay(this, RespawnSeconds,
                       [this]
                       {
                           // He may have died again during the delay; then attack and components
                           // stay as that death left them.
                           if (IsDead())
                               return;
                           if (CombatHumanoidAnim)
                               CombatHumanoidAnim->ChangeWeaponAnimation();
                           IsRotateToTarget = IsCanAttack = true;
                           SetActiveComponents(true);
                       });
    }

    // ---- experience ----

    int Person::CalcXp(const Person& killed) const
    {
        if (!CombatProfile || !killed.CombatProfile)
            return 0;
        // The flat share uses V itself. The surplus takes the lower of V and the current value:
        // with V at 100, a current 130 counts as 100 and a current 80 as 80, so a raised potential
        // earns the killer nothing more.
        const auto& power = killed.CombatProfile->Common.CombatPotential;
        const float own = CombatProfile->Common.CombatPotential.GetValue();
        return ToIntHalfEven(KillExperience::Share * power.V +
                             KillExperience::ForSurplus(std::min(power.GetValue(), power.V), own));
    }

    void Person::ShowXP(int xp)
    {
        // Only gains get a sign here, as a loss brings its own: 5 gives "+5XP", 0 gives "0XP" and
        // -3 gives "-3XP".
        ShowInfoExt::ShowHitInfo(&GetTransform(), fmt::format("{0}{1}XP", xp >= 1 ? "+" : "", xp),
                                 HitInfoTypeE::Expirience, HitIconInfoE::No);
    }

    // Shows the number even when it is 0, as for a unit without a profile. It is only returned,
    // not credited to anyone here.
    int Person::CalkAndShowXP(const Person& killed)
    {
        const int xp = CalcXp(killed);
        ShowXP(xp);
        return xp;
    }
}
