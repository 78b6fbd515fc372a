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
        constexpr float StandSeconds = 1, DissolveSeconds = 1, CollapseSeconds = 0.5f, LieSeconds = 1.5f;
    }

    void PlayerDeath::Create(const Person& person)
    {
        auto* overlay = Clone(EffectsDb::I ? EffectsDb::I->PlayerDeath.Get() : nullptr,
                              {.Position = person.Position(), .Rotation = person.GetTransform().Rotation()});
        if (auto* death = overlay ? overlay->GetComponent<PlayerDeath>() : nullptr)
            death->Run(
                death->Die(person.CurArmor ? PrefabExt::GetPrefab(*person.CurArmor, PlayerModel::Params) : nullptr));
    }

    Routine PlayerDeath::Die(Link<Object> armorModel)
    {
        AudioCollection::PlayerDeath();
        const Link<Object> armor = Clone(armorModel, {.Parent = &GetObject(), .Pose = EPose::Zero});
        co_await Seconds{StandSeconds};

        if (armor)
            armor->GetOrAddComponent<MeshHolder>().Dissolve(DisolveMat, DissolveSeconds);
        co_await Seconds{DissolveSeconds};

        SkeletAnimator->SetTrigger("Death");
        co_await Seconds{CollapseSeconds};

        if (auto* animator = armor ? armor->GetComponentBelow<Animator>() : nullptr)
            animator->SetTrigger("Death");
        co_await Seconds{LieSeconds};
        DestroyObject();
    }
}
