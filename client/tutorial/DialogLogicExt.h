#pragma once

#include "base/Ref.h"
#include "common/protocol/requests/DialogCommand.h"

namespace Trelvane::Common
{
    class DialogLogic;
    struct DialogEffect;
}

namespace Trelvane::Client
{
    // Runs dialogs in the client: the rules' interpreter together with the world that it acts on.
    struct DialogLogicExt
    {
        static DialogLogicExt& I();

        Ref<Common::DialogLogic> DialogLogic;

        void InitDialogParametrs(); // after the player or his hero has changed
        void AddEffect(const Ref<Common::DialogEffect>& effect);
    };
}
