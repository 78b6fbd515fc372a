#pragma once

#include <vector>

#include "platform/objects/Component.h"
#include "platform/objects/Object.h"

namespace Trelvane::Client
{
    struct AwardPanelController;
    struct ZakladkaController;

    // The steps of the pyramid of awards. Each takes so many likes, the lower ones first.
    struct PyramidOfAwards : Component
    {
        Required<Object> _elementsParent;
        Required<ZakladkaController> _zakladka;

        FIELDS_AFTER(Component, _elementsParent, _zakladka)

        int deltaCount = 0; // likes that the steps below have taken
        std::vector<Link<AwardPanelController>> elemints;

        void SetData();

        void OnWake() override;
        void OnEnable() override;
    };
}
