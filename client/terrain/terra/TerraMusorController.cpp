/*
 * Runs the life of a debris piece from start to pickup or expiry. OnStart begins the bobbing and
 * enters the piece in the detector's shared list, and OnDestroy undoes both, whichever way the
 * piece goes. A pickup is reported to the server by position.
 */
#include "client/terrain/terra/TerraMusorController.h"

#include "base/Records.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/units/IFractionist.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/protocol/EFraction.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    RECORDS(TerraMusorController)

    namespace
    {
        Routine Bob(Link<Transform> debris)
        {
            constexpr float depth = 2, rise = 1, lifeSeconds = 180;

            // Read before the piece is lowered, as all later heights build on it: with ground at 5
            // it bobs between 3 and 6.
            const float ground = debris->Position().Y;
            const auto seconds = static_cast<float>(Chance::Source().Next(3, 5));
            debris->Move(-Vector3::Up * depth);
            const auto bobbing =
                Tweens::Move(*debris, EAxis::Y, ground + rise, seconds).SetLoops(-1, ELoop::BackAndForth);
            co_await Seconds{lifeSeconds};
            // It may have been picked up during the wait.
            if (!debris)
                co_return;
            // The endless tween must end first, or two tweens would drive the same axis.
            bobbing.Kill();
            Tweens::Move(*debris, EAxis::Y, ground - depth, seconds);
            // Delayed by the length of the tween, so that the piece sinks before it goes.
            debris->GetObject().Destroy(seconds);
        }
    }

    void TerraMusorController::OnStart()
    {
        bobbing_ = FrameLoop::Hub().Run(Bob(&GetTransform()));
        DetectorPlayer::ToPeek.emplace_back(&GetTransform());
    }

    void TerraMusorController::OnDestroy()
    {
        bobbing_.Stop();
        std::erase(DetectorPlayer::ToPeek, &GetTransform());
    }

    void TerraMusorController::OnTriggerEnter(Collider& other)
    {
        constexpr float cloudSeconds = 3;

        const auto* side = other.GetComponent<IFractionist>();
        // The flag is set last, so only the player's side can set it, and a second contact before
        // the removal gives no second reward.
        if (!side || side->GetEFraction() != EFraction::Player || std::exchange(isTaken_, true))
            return;
        const auto position = GetTransform().Position();
        DestroyObject();
        ServerController::Game->SendTerraMusor(position);
        PrefabExt::ShowEffect(EVisualEffect::BeamupCloudYellow, position, cloudSeconds);
        AudioCollection::Take();
    }
}
