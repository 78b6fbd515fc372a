#pragma once

#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;
    struct QuestPersonProfile;

    // Runs dialogs in the client: the rules' interpreter together with the world that it asks and acts on.
    struct DialogLogicExt
    {
        static DialogLogicExt& I();

        Ref<Common::DialogLogic> DialogLogic;
        Event<const DialogEffect&> OnEffect;
        std::vector<DialogEffect> Effects;  // of the running dialog; its window empties this
        Link<Component> UsedObject;         // the chest, storage or door that the dialog is about
        Link<Client::Person> Person;        // who speaks, when he stands in the world
        bool NeedLastShowForEffect = false; // the window has one more page to show: what came of it

        DialogLogicExt();

        void InitDialogParametrs(); // after the player or his hero has changed
        void AddEffect(const DialogEffect& effect);
        void AddEffect(const Ref<DialogEffect>& effect) { AddEffect(*effect); }

        static bool DialogExternalCondition(const Common::DialogLogic::Condition& c);
        void DialogExternalEffect(Common::DialogLogic& dialog, const Common::DialogLogic::Effect& e);

        QuestPersonProfile* GetNpc() const; // of the interpreter's person, when he is there
        Vector3 GetNpcPos() const;          // zero without him

    private:
        bool Act(const Common::DialogLogic::Effect& e); // false when there was nobody to act on
        bool ActOnNpc(const Common::DialogLogic::Effect& e);
        void OpenDoor(bool isOpen) const;
        static void StartCraft(const Common::DialogLogic::Effect& e);
    };
}
