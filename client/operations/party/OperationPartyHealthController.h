#pragma once

#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    enum class EEnemyHard : int;
    struct OperationParty;
}

namespace Trelvane::Client
{
    // How much is left of a party, and how hard it is for the other side.
    struct OperationPartyHealthController : Component
    {
        Required<Image> Hp, Hard;
        int Size = 273; // units of a whole party

        FIELDS_AFTER(Component, Hp, Hard, Size)

        void Show(const OperationParty& party, EEnemyHard hard);
    };
}
