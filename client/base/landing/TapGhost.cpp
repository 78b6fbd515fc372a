#include "client/base/landing/TapGhost.h"

#include "client/base/landing/FloatButtonController.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/FloatRegistry.h"
#include "platform/objects/Object.h"

namespace Trelvane::Client
{
    void TapGhost(const Object& ghosts, Vector2 tapped)
    {
        constexpr float reach = 1.5F, seconds = 4;

        if (!UIImages::I)
            return;
        const auto ray = RaycastExt::RaycastGetRay(tapped);
        for (const auto& ghost : ghosts.Children())
        {
            const auto middle = ghost->GetTransform().Position() + Vector3::Up;
            const float along = Vector3::Dot(middle - ray.From, ray.Direction);
            if (Vector3::Distance(ray.At(along), middle) >= reach)
                continue;
            const auto* price = FloatRegistry::Find(UIImages::I->FloatButtons, ghost->GetTransform());
            if (!price) // a place where the relocator lifts something
                continue;
            if (StoryRules::TapRaisesRuin())
                return price->Button->OnClick();
            return UIImages::I->ShowReplika(ghost->GetTransform(), LocalText::Get("BaseTapPrice"), Colors::ReplicaInfo,
                                            seconds);
        }
    }
}
