/*
 * Plays a hero's death as a timed routine on a separate overlay object. Create clones the overlay
 * where the person stands and starts Die, which dissolves a copy of the armour, lets the skeleton
 * collapse and then destroys the overlay. The routine isn't tied to the overlay's life, so it
 * tests its link again after waits before using it.
 */
#include "client/battle/hits/PlayerDeath.h"

#include "base/Records.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "platform/animation/Animator.h"
#include "platform/drawing/Material.h"

namespace Trelvane::Client
{
    RECORDS(PlayerDeath)

    namespace
    {
        constexpr float StandSeconds = 1, CollapseSeconds = 0.5f, LieSeconds = 1.5f;
        constexpr float DissolveStep = 0.03f; // seconds, and the share that goes in them

        Routine Die(Link<PlayerDeath> death, Link<Object> armorModel)
        {
            static const PropertyId progress("_Progress");

            AudioCollection::PlayerDeath();
            const Link<Object> armor = Clone(armorModel, {.Parent = &death->GetObject(), .Pose = EPose::Zero});
            co_await Seconds{StandSeconds};
            if (!death)
                co_return;

            // A copy of the material, so that the falling progress doesn't change the shared
            // DisolveMat.
            const auto dust = MakeRef<Material>(*death->DisolveMat); // the ground falls to the same
            float left = 1;
            dust->Set(progress, left);
            if (armor)
                armor->GetOrAddComponent<MeshHolder>().SetMaterial(dust);
            // From 1 in steps of 0.03 it takes 34 rounds, about 1.02 s; the clamp makes the last
            // one end at exactly 0. The loop touches just the dust, which it owns, so it needs no
            // test of the overlay.
            while (left > 0)
            {
                dust->Set(progress, left = std::max(left - DissolveStep, 0.0f));
                co_await Seconds{DissolveStep};
            }
            if (!death)
                co_return;

            death->SkeletAnimator->SetTrigger("Death");
            co_await Seconds{CollapseSeconds};
            if (auto* animator = armor ? armor->GetComponentBelow<Animator>() : nullptr)
                animator->SetTrigger("Death");
            co_await Seconds{LieSeconds};
            if (death)
                death->DestroyObject();
        }
    }

    // It goes on behind another screen, or the figure would still stand there afterwards.
    void PlayerDeath::Create(const Person& person)
    {
        auto* overlay = Clone(EffectsDb::I ? EffectsDb::I->PlayerDeath.Get() : nullptr,
                              {.Position = person.Position(), .Rotation = person.GetTransform().Rotation()});
        if (auto* death = overlay ? overlay->GetComponent<PlayerDeath>() : nullptr)
            FrameLoop::Hub().Run(
                Die(death, person.CurArmor ? PrefabExt::GetPrefab(*person.CurArmor, PlayerModel::Params) : nullptr));
    }
}
