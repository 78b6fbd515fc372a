/*
 * Checks whether the hero may have a capsule, spends a heal box for it, and drops the capsule by
 * cloning its prefab. The paid way ends in the free one, so both land alike. From there the
 * animation clip leads: it calls OnLandingFinish for the effect and the healing, then OnFlyEnd to
 * remove the capsule.
 */
#include "client/battle/bonuses/RescueCapsuleController.h"

#include "base/Records.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/Player.h"
#include "common/texts/TextResource.h"
#include "platform/objects/Clone.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(RescueCapsuleController)

    bool RescueCapsuleController::LandResequeCapsule()
    {
        if (PlayerLinks::PlayerPerson->IsDead()) // no kit helps him now
            return false;
        // Tested before the stock of heal boxes, so that a hero under a roof is told why it fails
        // instead of being sent to the shop.
        if (PlayerLinks::IsPodval())
        {
            PlayerLinks::ShowReplicaSystem(TextResource::КапсулаНеПролетитЧерезПотолок);
            return false;
        }
        if (PlayerModel::I->Player->Bonuses.Count(EBonus::HealBox) < 1)
        {
            if (UIPlayController::I)
                UIPlayController::I->OnShopRescueCapsulesClick();
            return false;
        }
        ServerController::Game->SendUseBonus(EBonus::HealBox, 0);
        LandResqueCapsuleFree();
        return true;
    }

    void RescueCapsuleController::LandResqueCapsuleFree()
    {
        LandResqueCapsuleFree(*PlayerLinks::PlayerPerson);
    }

    void RescueCapsuleController::LandResqueCapsuleFree(Person& target)
    {
        constexpr float askew = -45;

        // The capsule stands 45 degrees off the hero's own heading: if he faces 90, it gets 45.
        const auto rotation = Quaternion::Euler(0, PlayerLinks::PlayerTransform->Angles().Y + askew, 0);
        auto& capsule = *Clone(PrefabExt::GetPrefab(EVisualEffect::RescueCapsule),
                               {.Parent = EffectsDb::Effects(), .Position = target.Position(), .Rotation = rotation});
        capsule.GetComponent<RescueCapsuleController>()->Target = &target.GetTransform();
        // The shield starts with the fall, not with the landing, since the healing comes only when
        // the clip reaches that point.
        target.ShieldFor(ShieldSeconds);
        AudioCollection::PlayOuterSoundBindTarget(capsule, AudioCollection::ResequeCapsule);
    }

    void RescueCapsuleController::OnLandingFinish()
    {
        constexpr float effectSeconds = 2;

        const auto* camera = Camera::Main();
        // Without a main camera the full effect is used.
        const bool isPlain = camera && camera->RenderPath == ERenderPath::Forward;
        Clone(isPlain ? FxMin : Fx,
              {.Parent = EffectsDb::Effects(), .Position = Target ? Target->Position() : PlayerLinks::PlayerPosition})
            ->Destroy(effectSeconds);
        // The hero may have died or left the field during the fall, so he is checked anew here.
        if (PlayerLinks::PlayerPerson && !PlayerLinks::PlayerPerson->IsDead())
            PlayerLinks::PlayerPerson->Rescue();
    }
}
