#pragma once

#include <limits>

#include "base/Enum.h"
#include "client/base/buildings/BuildingFrontController.h"

namespace Trelvane::Client
{
    struct TransportEngineEffect;

    ENUM(EShipState, int, None, Wait, FlyToLand, Land, FlyFromLand)

    // The ship of the titan's task. A ghost holds its place until it comes; then citizens load it, and it leaves when
    // the task is over.
    struct TransportShip final : BuildingFrontController
    {
        static constexpr int FlightSeconds = 9000;

        EShipState State = EShipState::None;
        int OkTime = std::numeric_limits<int>::max(); // the global second of its arrival
        Required<Transform> CamPos1;                  // from where its landing is watched
        Required<Transform> CamPos2;                  // and its leaving
        Required<Transform> Door;
        Required<TransportEngineEffect> Effect;

        FIELDS_AFTER(BuildingFrontController, CamPos1, CamPos2, Door, Effect)
        OPERATIONS(&TransportShip::SpawnEffect)

        static int ToPrilet(const Common::Building& ship); // seconds until it comes
        void SetState(EShipState state);
        void SetWaitTime();
        void FlyFromLand();
        void TakeSideOfCamera(); // with the places from where it is watched
        void StartSimWork();
        void StopSimWork();
        void SpawnEffect(int step); // called by its clips: jets, dust, and the sounds of coming and going

        void Land(const Ref<Common::Building>& building, bool first) override;
        void OnBringCollection() override;
        Transform& GetDoor() override { return *Door; }
        void OnEnable() override;
        void OnStart() override { HideEngines(); }

    private:
        void Resume();
        void HideEngines();
        Routine FlyToLandWait();
        static Routine FlyToLand(Link<TransportShip> ship);
    };
}
