#pragma once

#include "base/Enum.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    ENUM(EInfoSlotType, int, Cristals, Time, Referrals, Achivments)

    // One source of likes: its rate, and on a tap how many it has brought.
    struct InfoSlotController : Component
    {
        EInfoSlotType _infoSlotType = EInfoSlotType::Cristals;
        int likeBy = 1;
        Required<Text> _count, _countLikes, InfoCountAll, InfoCountLickes;
        Required<Object> InfoPanel;

        FIELDS_AFTER(Component, _infoSlotType, likeBy, _count, _countLikes, InfoCountAll, InfoCountLickes, InfoPanel)
        OPERATIONS(&InfoSlotController::ShowHideInfo)

        void OnWake() override;
        void ShowHideInfo();
    };
}
