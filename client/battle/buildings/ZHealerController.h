#pragma once

#include "client/battle/buildings/BuildingBehaviour.h"
#include "client/terrain/ITerraActiveElement.h"

namespace Trelvane::Client
{
    // A cabin that mends whoever steps in, in five seconds, and wears out a fifth each time.
    struct ZHealerController final : BuildingBehaviour, ITerraActiveElement
    {
        Required<Object> HealerEffect;

        FIELDS_AFTER(BuildingBehaviour, HealerEffect)

        void BuildingOnClick() override; // sends him there
        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Special; }
        void OnPersonNear(Person& person) override;

        void OnDestroy() override;

    private:
        void EverySecond() override;
        void EndHealing();

        Link<Person> patient_;
        bool flagStartBuf_ = true;
        bool activeBuf_ = false;
    };
}
