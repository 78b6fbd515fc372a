/*
 * Opens a boss's chest at the first tap and reports the boss to the server two seconds later. Age
 * alone doesn't remove the chest: OnDisable destroys it if its time has run out by then.
 */
#include "client/base/chests/BoxSilverController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(BoxSilverController)
    RESETS(Map, BoxSilverController::Boxes)

    void BoxSilverController::OnWake()
    {
        constexpr int lasts = 600;

        Time = Times::After(lasts);
        Boxes.emplace_back(this);
    }

    void BoxSilverController::OnDisable()
    {
        // Woken at second 1000, the chest holds 1600: switched off at 1600 it stays, at 1601 it
        // goes.
        if (Time < Times::Now)
            DestroyObject();
    }

    void BoxSilverController::OnDestroy()
    {
        std::erase_if(Boxes, [this](const auto& box) { return !box || box == this; });
    }

    void BoxSilverController::OnClick()
    {
        constexpr float lidRises = 2;

        if (std::exchange(IsOpen, true))
            return;
        if (auto* lid = GetComponentBelow<Animator>(true))
            lid->SetTrigger("Open");
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::GameChest);
        // The delay is ownerless and the boss is copied, so the request doesn't depend on this
        // chest lasting that long.
        Dock::SetDelay(Ownerless, lidRises, [boss = Boss] { ServerController::Game->SendBoxBoss(boss); });
    }
}
