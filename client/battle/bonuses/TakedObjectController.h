#pragma once

#include "common/player/goods/AnyItem.h"
#include "platform/objects/Component.h"
#include "platform/physics/Collider.h"
#include "platform/physics/ContactHandlers.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // An element or a bonus that floats over the ground until the player's side touches it.
    struct TakedObjectController : Component, ITriggerHandler
    {
        Required<Collider> Box;
        AnyItem Item;

        FIELDS_AFTER(Component, Box)

        // None for what has no template.
        static TakedObjectController* Create(ETrigger item, Vector3 position);
        static TakedObjectController* Create(EBonus item, Vector3 position);
        static TakedObjectController* Create(const AnyItem& item, Vector3 position,
                                             const TakedObjectController* original);
        void Init(const AnyItem& item);

        void OnStart() override;
        void OnDestroy() override;
        void OnTriggerEnter(Collider& other) override;

    private:
        void Float();

        bool isTaken_ = false;
    };
}
