#pragma once

#include "base/Ref.h"
#include "common/protocol/requests/DialogCommand.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    class DialogLogic;
    struct DialogEffect;
}

namespace Trelvane::Client
{
    struct Person;

    // Runs dialogs in the client: the rules' interpreter together with the world that it acts on.
    struct DialogLogicExt
    {
        static DialogLogicExt& I();

        Ref<Common::DialogLogic> DialogLogic;
        Link<Client::Person> Person; // who speaks, when he stands in the world
        Link<Component> UsedObject;  // the storage or door that the dialog is about

        void InitDialogParametrs(); // after the player or his hero has changed
        void AddEffect(const Ref<Common::DialogEffect>& effect);
    };
}
