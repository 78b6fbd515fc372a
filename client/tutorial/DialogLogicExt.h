#pragma once

#include <vector>

#include "base/Event.h"
#include "common/quests/DialogLogic.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // Runs dialogs in the client: the rules' interpreter together with the world that it acts on.
    struct DialogLogicExt
    {
        static DialogLogicExt& I();

        Ref<Common::DialogLogic> DialogLogic;     // never none
        Event<const DialogEffect&> OnEffect;      // a result was recorded
        std::vector<DialogEffect> Effects;        // of the running dialog; its window empties the list at the end
        Link<Client::Person> Person;              // who speaks, when he stands in the world
        Link<Component> UsedObject;               // the chest, storage or door that the dialog is about
        bool NeedLastShowForEffect = false;       // something was recorded since the last text

        DialogLogicExt();

        void InitDialogParametrs(); // after the player or his hero has changed
        void AddEffect(const DialogEffect& effect);

        // What the rules leave to the world.
        bool DialogExternalCondition(const DialogParamParser<EDialogCondition>& c);
        void DialogExternalEffect(Common::DialogLogic& dialog, const DialogParamParser<EDialogEffect>& e);
    };
}
