/*
 * Makes a cube and the cubes touching it heave by day, and destroys the one near which the player
 * lingers. The parasite adds a TerraParasitNearest to each suitable cube it touches and passes
 * every change of day on to them. Both kinds of block send an approaching person through Threaten,
 * so stage and daylight are judged by the parasite's own Trigger. Threaten hands the countdown to
 * the block's MaterialMigatel, which gets that block's Boom to run.
 */
#include "client/terrain/triggers/TerraParasit.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/triggers/MaterialMigatel.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/terra/TerraTrigger.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    RECORDS(TerraParasit, TerraParasitNearest)

    Tween TerraParasit::StartMove(Transform& block, Vector3 rest, float range)
    {
        // The block sinks from its rest height and comes back without end: with a rest at 4 and a
        // range of 0.15 it moves between 4 and 3.85.
        return Tweens::Move(block, EAxis::Y, rest.Y - range, Chance::Source().Between(1, 2))
            .SetLoops(-1, ELoop::BackAndForth);
    }

    Tween TerraParasit::StopMove(Transform& block, Vector3 rest)
    {
        return Tweens::Move(block, rest, 1);
    }

    void TerraParasit::OnStart()
    {
        constexpr float reach = 1.5F;

        TerraTriggerController::OnStart();
        // Has to be stored before the first tween starts, since later tweens and the reset in
        // OnDestroy go back to it.
        startPos_ = GetTransform().Position();
        // TerraParasitNearest is itself an ITerraActiveElement, so a cube that already serves one
        // parasite fails NoTrigger and isn't claimed twice.
        for (const auto* near : Physics::Touching(Position, reach))
            if (Tags::IsCube(*near) && NoTrigger(*near))
                Nearests.emplace_back(&near->GetObject().AddComponent<TerraParasitNearest>())->Owner = this;
        GameEvents::OnDayNightChange.Add(this, &TerraParasit::OnDayNightChange);
        // Called by hand for the state at the start, after Nearests is filled so that the
        // neighbours get it too. Without a DayControl it counts as day.
        OnDayNightChange(DayControl::I ? DayControl::I->DayPart : EDay::Day);
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::TerraParasit,
                                                  AudioCollection::TerraParasitDistance());
    }

    void TerraParasit::OnDestroy()
    {
        TerraTriggerController::OnDestroy();
        // Asked before Kill, as a running tween means that the block is off its place.
        if (heaving_.IsActive())
            GetTransform().SetPosition(startPos_);
        heaving_.Kill();
        for (const auto& near : Nearests)
            if (near)
                near->Destroy();
    }

    void TerraParasit::OnDayNightChange(EDay part)
    {
        constexpr float range = 0.15F;

        const bool isDay = part == EDay::Day;
        SetEnabled(isDay);
        // The old tween goes first, or two would pull at the same block.
        heaving_.Kill();
        heaving_ = isDay ? StartMove(GetTransform(), startPos_, range) : StopMove(GetTransform(), startPos_);
        for (const auto& near : Nearests)
            if (near)
                near->Heave(isDay);
    }

    void TerraParasit::OnPersonNear(Person& person)
    {
        Threaten(*this, Position, person,
                 [self = Link<TerraParasit>(this)]
                 {
                     if (self)
                         self->Boom();
                 });
    }

    void TerraParasit::Threaten(Component& block, Vector3 middle, Person& person, std::function<void()> boom) const
    {
        constexpr float safe = 2;

        if (!person.IsPlayer || Trigger->Stage != ETriggerStage::Danger || !DayControl::IsDay)
            return;
        // The middle is copied, so a heaving block doesn't shift the limit: at 1.9 from it the
        // countdown goes on, at 2.1 the hero has left. A hero who no longer exists has left, too.
        const auto hasLeft = [hero = Link<Person>(&person), middle]
        { return !hero || hero->GetDistance(middle) > safe; };
        block.GetObject().GetOrAddComponent<MaterialMigatel>().TryStartActivation(BoomDelay, hasLeft, std::move(boom));
    }

    void TerraParasit::Boom()
    {
        // With the tween ended here, OnDestroy finds none active and doesn't put the block back.
        heaving_.Kill();
        DestroySystem::DestroyTerraBlock(GetObject(), false);
    }

    // ---- its neighbours ----

    void TerraParasitNearest::OnWake()
    {
        startPos_ = GetTransform().Position();
    }

    void TerraParasitNearest::OnDestroy()
    {
        if (heaving_.IsActive())
            GetTransform().SetPosition(startPos_);
        heaving_.Kill();
    }

    void TerraParasitNearest::Heave(bool isDay)
    {
        constexpr float range = 0.05F;

        heaving_.Kill();
        if (!isBoomed_)
            heaving_ = isDay ? TerraParasit::StartMove(GetTransform(), startPos_, range)
                             : TerraParasit::StopMove(GetTransform(), startPos_);
    }

    void TerraParasitNearest::OnPersonNear(Person& person)
    {
        // The middle is this cube's own, so the hero has to leave the neighbour, not the parasite.
        // Without its owner the cube is harmless.
        if (Owner)
            Owner->Threaten(*this, GetComponent<Collider>()->Box().Center, person,
                            [self = Link<TerraParasitNearest>(this)]
                            {
                                if (self)
                                    self->Boom();
                            });
    }

    void TerraParasitNearest::Boom()
    {
        heaving_.Kill();
        // The mark is set before the block goes, so a second call does nothing, and Heave starts
        // no new tween on it.
        if (!std::exchange(isBoomed_, true))
            DestroySystem::DestroyTerraBlock(GetObject(), false);
    }
}
