/*
 * Heals one person at a time behind a closed door, at the cost of wear to the cabin. A tap sends
 * the hero over and arms flagStartBuf_; EverySecond then offers him to OnPersonNear, which begins
 * once he is inside. EndHealing opens the door after five seconds, frees him and applies the wear.
 * The flag starts out armed, so the first healing needs no tap.
 */
#include "client/battle/buildings/ZHealerController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/buildings/Building.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(ZHealerController)

    namespace
    {
        constexpr const char* CloseDoor = "CloseDoor";
        constexpr float WornOut = 0.05f;
    }

    void ZHealerController::BuildingOnClick()
    {
        if (PlayerLinks::PlayerPerson->GetHumanoidHealthAvgCoef() >= 1)
            return PlayerLinks::ShowReplica(TextResource::ЛечениеНеТребуется);
        if (!HasLanded() || activeBuf_ || PlayerLinks::IsBattle)
            return;
        if (build_->Building->HP < WornOut)
            return PlayerLinks::ShowReplica(TextResource::НадоБыПочинить);
        // This only sends him on his way; the healing begins when a later check finds him within
        // 0.45.
        CallHero(Position());
        flagStartBuf_ = true;
    }

    void ZHealerController::EverySecond()
    {
        OnPersonNear(*PlayerLinks::PlayerPerson);
    }

    void ZHealerController::OnPersonNear(Person& person)
    {
        constexpr float inside = 0.45f, effectDelay = 2, seconds = 5;

        if (!flagStartBuf_ || !HasLanded() || &person == &Unit() || person.GetDistance(*this) >= inside)
            return;
        // The flag stays armed on this path, so somebody in full health or a worn-out cabin does
        // not use up the tap.
        if (person.GetHumanoidHealthAvgCoef() >= 1 || build_->Building->HP < WornOut)
            return;
        patient_ = &person;
        // Cleared at once, so the checks of the next five seconds cannot begin a second healing;
        // another one needs a new tap.
        flagStartBuf_ = false;
        activeBuf_ = true;
        SetFlag(CloseDoor, true);
        // Health is ordered at the start, while the glow comes after two seconds and the door
        // opens after five.
        person.Regen(1);
        LetWalk(patient_, false);
        Dock::SetDelay(this, effectDelay, [this] { HealerEffect->SetActive(true); });
        Dock::SetDelay(this, seconds, [this] { EndHealing(); });
    }

    void ZHealerController::EndHealing()
    {
        constexpr float wear = 0.2f;

        activeBuf_ = false;
        SetFlag(CloseDoor, false);
        HealerEffect->SetActive(false);
        // The patient may have died or vanished by now; LetWalk copes with both.
        LetWalk(patient_, true);
        build_->Damage(wear);
    }

    void ZHealerController::OnDestroy()
    {
        // A cabin removed during a healing frees its patient here, as EndHealing would have done.
        if (activeBuf_)
            LetWalk(patient_, true);
    }
}
