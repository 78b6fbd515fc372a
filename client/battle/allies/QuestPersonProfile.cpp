/*
 * Joins a unit on the map to the quest record with the same id and decides what a tap on him does.
 * SetQuestPerson must have run before ShowDialog, as it fills in Person, Mob and the record; the
 * control system calls it for the whole list after each spawn. ShowDialog goes through the
 * possible answers in order of weight: a waiting dialog comes before the quest, and a finished
 * quest before a reminder of an open one.
 */
#include "client/battle/allies/QuestPersonProfile.h"

#include "base/Records.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/Dialogs.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(QuestPersonProfile)

    void QuestPersonProfile::SetQuestPerson()
    {
        // The components are looked up on the first call, and later calls renew the record alone.
        // A GetReplica that is set afterwards therefore stays, while one set before the first call
        // is overwritten.
        if (!Person)
        {
            Person = GetComponent<Client::Person>();
            Mob = GetComponent<EnemyProfile>();
            GetReplica = [id = Person->Id] { return TextLocalExt::GetRandomReplica(id); };
        }
        QuestPerson = PlayerModel::I->QuestProfile()->GetAddQuestPerson(Person->Id);
        Person->ShowName();
    }

    void QuestPersonProfile::OnDestroy()
    {
        // Keeps the list of quest persons free of this profile, and takes down the image that
        // floats over him.
        QuestPersonControlSystem::I().Remove(*this);
    }

    void QuestPersonProfile::ShowDialog()
    {
        if (PlayerLinks::IsBattle)
            return Person->ShowReplica(TextResource::ПоговоримПослеБоя);
        if (!QuestPerson)
            return Log::Error("QuestPerson == null", EColor::Dialog);
        // Comes after the check of QuestPerson, which the search for a dialog uses unchecked. True
        // means that the tap has been answered.
        if (TryShowNextDialog())
            return;
        const auto quest = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(Person->Id);
        // No quest of his is open, so he says something from his own stock.
        if (!quest)
            return Person->ShowReplica(GetReplica());
        if (quest->State == EDaylikState::Completed)
            return FinishQuest(quest);

        // The quest is still under way: he repeats its line, or its description where the dialog
        // has no text. The text is shown even when there is no audio to speak it.
        auto replica = Dialogs::GetDialog(*quest).Replika;
        if (replica.empty())
            replica = TextLocalExt::LoadInfo(quest->Id).Description;
        if (AudioManager::I)
            AudioManager::I->Speak(replica, ESpeak::Cap);
        Person->ShowReplica(replica);
    }

    bool QuestPersonProfile::TryShowNextDialog()
    {
        auto& dialogs = DialogLogicExt::I();
        // Before the dialog logic is there no dialog can be waiting, and ShowDialog goes on to the
        // quest.
        const auto* next = dialogs.DialogLogic ? dialogs.DialogLogic->FirstNextActiveDialog(QuestPerson) : nullptr;
        if (!next)
            return false;
        ServerController::Game->SendDialogAnswer(next->Title, true, QuestPerson->Id, std::nullopt);
        dialogs.Person = Person;
        return true;
    }

    void QuestPersonProfile::FinishQuest(const Ref<Daylik>& quest)
    {
        // A mission is not finished by a tap. Landing here means that no active dialog was found
        // for it, so the titles of the person's next dialogs are logged, joined as "A, B", and the
        // quest and its image are left as they are.
        if (quest->Duration == EDuration::Mission)
        {
            std::string titles;
            for (const auto& next : QuestPerson->NextDialogs)
                titles += (titles.empty() ? "" : ", ") + next.Title;
            return Log::Error(fmt::format("Try open Mission dialog: {0} // NextDialogs={1}", quest->ToString(), titles),
                              EColor::Dialog);
        }
        UIPlayController::I->ShowDialogOrTryFinish(quest);
        UIImages::I->RemoveFloatImage(GetTransform());
    }

    std::string QuestPersonProfile::ToString() const
    {
        // The unit's id stands before the sign and the record's after it, and either stays blank
        // while it is not set.
        return fmt::format("{0}: {1}=={2}", Name(), Person ? NameOf(Person->Id) : "",
                           QuestPerson ? NameOf(QuestPerson->Id) : "");
    }
}
