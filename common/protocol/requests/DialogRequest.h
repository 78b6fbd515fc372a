#pragma once

#include <optional>
#include <string>

#include "base/Fields.h"
#include "common/terra/EMob.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    // Starts a dialog, or answers in it.
    struct DialogRequest
    {
        EMob Npc = EMob::No;
        std::string Dialog;
        std::optional<int> Answer; // none: no answer was given
        TerraPos Pos;
        bool ImmidiateShow = false;

        FIELDS(Npc, Dialog, Answer, Pos, ImmidiateShow)

        std::string ToString() const;
    };
}
