/*
 * Hides a set of renderers while the hero is inside a trigger box and shows them again when he
 * leaves. OnWake collects the renderers once and makes the box a trigger; entering and leaving
 * then both go through Show, which switches renderers, hider and day control together.
 */
#include "client/terrain/props/BunkerRoomController.h"

#include "base/Records.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/view/DayControl.h"
#include "client/terrain/view/HiderObject.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "platform/physics/Collider.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    RECORDS(BunkerRoomController)

    void BunkerRoomController::OnWake()
    {
        std::ranges::copy(ShownBelow<Renderer>(GetObject()), std::back_inserter(Renderers));
        GetObject().Layer = Layers::IgnoreRaycast;
        GetComponent<BoxCollider>()->SetTrigger(true);
    }

    void BunkerRoomController::OnTriggerEnter(Collider& other)
    {
        if (other.GetObject().Tag == Tags::MainPlayer)
            Show(false);
    }

    void BunkerRoomController::OnTriggerLeave(Collider& other)
    {
        if (other.GetObject().Tag == Tags::MainPlayer)
            Show(true);
    }

    void BunkerRoomController::Show(bool show)
    {
        if (TurnOffHider && PlayerLinks::Hider)
            PlayerLinks::Hider->SetActive(show);
        if (DayControl::I)
            DayControl::I->SetBunker(!show);
        // The list dates from OnWake, and a renderer may have gone since.
        for (const auto& renderer : Renderers)
            if (renderer)
                renderer->SetEnabled(show);
    }
}
