/*
 * Create picks a template, clones it among the effects and hands it to Init, which throws the item
 * to a spot nearby. Once landed it bobs and turns in Float until it is touched or its time runs
 * out. A touch by the player's side reports the item to the server and removes the object. PickUps
 * knows of it from OnStart to OnDestroy.
 */
#include "client/battle/bonuses/TakedObjectController.h"

#include "base/Records.h"
#include "client/battle/bonuses/PickUps.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/player/bonuses/EBonus.h"
#include "platform/maths/Chance.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(TakedObjectController)

    TakedObjectController* TakedObjectController::Create(ETrigger item, Vector3 position)
    {
        return Create(AnyItem(item, 1), position, PrefabExt::GetPrefab(item));
    }

    TakedObjectController* TakedObjectController::Create(EBonus item, Vector3 position)
    {
        const auto* own = PrefabExt::GetPrefab(item);
        // A bonus without a template of its own borrows the look of Fial1, but Item still holds
        // the real bonus.
        return Create(AnyItem(item, 1), position, own ? own : PrefabExt::GetPrefab(EBonus::Fial1));
    }

    TakedObjectController* TakedObjectController::Create(const AnyItem& item, Vector3 position,
                                                         const TakedObjectController* original)
    {
        auto* thing = Clone(original, {.Parent = EffectsDb::Effects(), .Position = position, .Rotation = Quaternion{}});
        // With no clone there is nothing to set up, and the caller gets null.
        if (thing)
            thing->Init(item);
        return thing;
    }

    void TakedObjectController::Init(const AnyItem& item)
    {
        constexpr float radius = 2, aboveGround = 0.4f, jumpSeconds = 1.5f, mostRise = 0.5f;

        Item = item;
        Box->SetEnabled(false);
        // The item's own position is the fallback: if no ground is found or it rises too high, the
        // item jumps on the spot. From a height of 2, ground at 2.4 is accepted and at 2.6
        // refused. Lower ground has no limit.
        auto aim = GetTransform().Position();
        // Not onto a boulder or a cliff, where nobody could touch it.
        if (Vector3 ground;
            SceneComponentsExt::GetPositionOnTerra(ClientPositionExt::OnUnitCircle(aim, radius), ground) &&
            ground.Y < aim.Y + mostRise)
            aim = ground + Vector3::Up * aboveGround;
        Tweens::Jump(GetTransform(), aim, 1, 1, jumpSeconds).OnDone(this, [this] { Float(); });
        PickUps::Play(PickUps::DropSound);
        // The jump takes 1.5 seconds, so the item can already be taken during its last half
        // second.
        Dock::SetDelay(this, 1, [this] { Box->SetEnabled(true); });
    }

    void TakedObjectController::Float()
    {
        constexpr float bob = 0.1f, leastBobSeconds = 1.5f, mostBobSeconds = 2, quarterTurnSeconds = 3,
                        lifeSeconds = 180;

        auto& place = GetTransform();
        Tweens::Move(place, EAxis::Y, place.Position().Y + bob,
                     Chance::Source().Between(leastBobSeconds, mostBobSeconds))
            .SetLoops(-1, ELoop::BackAndForth);
        // Each round adds a further quarter turn to the last, and the linear pace hides the seams:
        // a full turn takes 12 seconds.
        Tweens::Rotate(place, {0, 90, 0}, quarterTurnSeconds, true)
            .SetEase(EEase::Linear)
            .SetLoops(-1, ELoop::Incremental);
        // Counted from the landing, since Float runs only when the jump is done.
        GetObject().Destroy(lifeSeconds);
    }

    void TakedObjectController::OnStart()
    {
        PickUps::Offer(GetTransform());
    }

    void TakedObjectController::OnDestroy()
    {
        PickUps::Withdraw(GetTransform());
    }

    void TakedObjectController::OnTriggerEnter(Collider& other)
    {
        // The flag is set only by a toucher who may take the item, and it keeps several contacts
        // at once from sending it to the server more than once.
        if (!PickUps::CanTake(other) || std::exchange(isTaken_, true))
            return;
        PickUps::Play(PickUps::TakeSound);
        ServerController::Game->SendAddItem(Item);
        DestroyObject();
    }
}
