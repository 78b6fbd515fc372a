/*
 * Shows a drone flying from the landing capsule to a place of work. Start clones the drone, sets
 * the time at which it must leave and hands it to one of two routines: Dismantle hovers over the
 * place and dives into it at the end, while WorkBeside swings to and fro with a trail of sparks
 * and then flies off. Both check their links after every wait, as the drone may be destroyed in
 * between, and both destroy it themselves when the work is over.
 */
#include "client/terrain/destroy/DronFlight.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float LookPause = 0.3F; // seconds between two looks whether the work is over
        constexpr float FlightHeight = 20;

        using Test = std::function<bool()>;

        // Prefers the "DronPos" child of the landing's view and falls back to the view itself.
        // Null, without a landing or a view, makes Start show no drone.
        const Transform* Hangar()
        {
            const auto landing = PlayerModel::I->Landing();
            const auto* view = landing ? BuildingExt::GetView(*landing) : nullptr;
            const auto* pad = view ? view->GetObject().FindBelow("DronPos") : nullptr;
            return pad ? &pad->GetTransform() : view ? &view->GetTransform() : nullptr;
        }

        // Up, across and down, in one second.
        Tween FlyTo(Transform& drone, Vector3 over, Vector3 end)
        {
            constexpr float climb = 5, leg = 1.0F / 3;

            // The climb is measured from the drone's height when the sequence is built, the
            // crossing from the place of work.
            return Sequence()
                .Append(Tweens::Move(drone, EAxis::Y, drone.Position().Y + climb, leg))
                .Append(Tweens::Move(drone, over + Vector3::Up * FlightHeight, leg))
                .Append(Tweens::Move(drone, end, leg));
        }

        Routine Dismantle(Link<Transform> drone, Vector3 pos, float radius, float seconds, Test isOver)
        {
            constexpr float hover = 0.5F, diveSeconds = 0.1F;

            // Start passes half the size as radius, so a size of 4 gives 2 and the drone stops 2 /
            // 4 + 0.5 = 1 above the place.
            co_await FlyTo(*drone, pos, pos + Vector3::Up * (radius / 4 + hover));
            if (drone)
                Tweens::ShakeScale(*drone, seconds, Vector3::One);
            // The test is asked every 0.3 seconds, so the drone may leave that much late.
            while (drone && !isOver())
                co_await Seconds{LookPause};
            if (!drone)
                co_return;
            Tweens::Move(*drone, pos, diveSeconds);
            drone->GetObject().Destroy(diveSeconds);
        }

        Routine WorkBeside(Link<Transform> drone, Vector3 pos, float radius, Test isOver)
        {
            constexpr float swingSeconds = 0.8F, sparkSeconds = 0.2F, leavingSeconds = 2;

            drone->LookAt(pos);
            co_await FlyTo(*drone, pos, pos + Vector3{radius, 1, radius / 2});
            if (!drone)
                co_return;
            // With a radius of 2 the drone swings between 1 and -1 along Z, 2 to the side and 1
            // above the place.
            const auto swing = Tweens::Move(*drone, pos + Vector3{radius, 1, -radius / 2}, swingSeconds)
                                   .SetLoops(-1, ELoop::BackAndForth);
            AudioCollection::PlayOuterSoundBindTargetLoop(drone->GetObject(), AudioCollection::GameDronRepaiar,
                                                          AudioCollection::DronRepaiarDist(), 1);
            const Link<Transform> trail =
                PrefabExt::Instantiate<Transform>(EEnviroment::DronTrail, EffectsDb::Effects());
            while (drone && trail && !isOver())
            {
                // Each round puts the trail back at the drone and sends it to the work in 0.2
                // seconds, which fits into the pause of 0.3.
                trail->SetPosition(drone->Position());
                Tweens::Move(*trail, pos, sparkSeconds);
                co_await Seconds{LookPause};
            }
            // The swing has no end of its own and would pull against the leaving move. The trail
            // is removed before the drone is tested, so that it goes even if the drone is gone.
            swing.Kill();
            if (trail)
                trail->GetObject().Destroy(sparkSeconds);
            if (!drone)
                co_return;
            Tweens::Move(*drone, EAxis::Y, FlightHeight, leavingSeconds);
            drone->GetObject().Destroy(leavingSeconds);
        }
    }

    void DronFlight::Start(Vector3 pos, float size, float seconds, bool destroys, std::function<bool()> endTest)
    {
        const auto* start = Hangar();
        if (!start)
            return;
        auto& drone =
            *Clone(PrefabExt::GetPrefab<Transform>(EEnviroment::Dron),
                   {.Parent = EffectsDb::Effects(), .Position = start->Position(), .Rotation = start->Rotation()});
        AudioCollection::PlayOuterSoundBindTarget(drone.GetObject(), AudioCollection::GameDronFly,
                                                  AudioCollection::DronFlyDistance());
        // The time runs from the call, so the flight of one second is part of it. The test is held
        // by value because the routine goes on after Start returns.
        const Test isOver = [end = Times::TimeFromStartup + seconds, endTest = std::move(endTest)]
        { return Times::TimeFromStartup >= end || (endTest && endTest()); };
        FrameLoop::Hub().Run(destroys ? Dismantle(&drone, pos, size / 2, seconds, isOver)
                                      : WorkBeside(&drone, pos, size / 2, isOver));
    }
}
