/*
 * Finds the ghost of a ruin that a tap was meant for and answers through its price button. The tap
 * becomes a ray, and of the ghosts with both a collider and a price the one whose middle is
 * closest to the ray wins, if the ray also passes near enough to its collider. The button is then
 * either pressed for the player or pointed out to him by a message.
 */
#include "client/base/landing/TapGhost.h"

#include "client/base/landing/FloatButtonController.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/FloatRegistry.h"
#include "platform/objects/Object.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    void TapGhost(const Object& ghosts, Vector2 tapped)
    {
        constexpr float room = 0.3F, seconds = 4; // a finger may miss it by so many metres

        if (!UIImages::I)
            return;
        const auto ray = RaycastExt::RaycastGetRay(tapped);
        const FloatButtonController* price = nullptr;
        float nearest = std::numeric_limits<float>::infinity();
        for (const auto& ghost : ghosts.Children())
        {
            const auto* body = ghost->GetComponentBelow<Collider>();
            const auto* own = FloatRegistry::Find(UIImages::I->FloatButtons, ghost->GetTransform());
            if (!body || !own) // a place where the relocator lifts something has no price
                continue;
            const auto middle = body->Box().Center;
            // The point of the ray nearest to the middle. The dot product is the distance along
            // the ray as long as its direction has length 1.
            const auto passed = ray.At(Vector3::Dot(middle - ray.From, ray.Direction));
            const float off = Vector3::Distance(passed, middle);
            // The distance to the middle ranks the ghosts, while room only admits them: a wide one
            // may be tapped far from its middle.
            if (off >= nearest || Vector3::Distance(passed, body->Nearest(passed)) >= room)
                continue;
            nearest = off;
            price = own;
        }
        if (!price)
            return;
        if (StoryRules::TapRaisesRuin())
            return price->Button->OnClick();
        UIImages::I->ShowReplika(*price->Target, LocalText::Get("BaseTapPrice"), Colors::ReplicaInfo, seconds);
    }
}
