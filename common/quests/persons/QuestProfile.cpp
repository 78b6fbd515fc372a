/*
 * Keeps what a hero's quests remember between one dialog and the next, in the plain fields of
 * QuestProfile. Its methods are lookups and updates over those fields, and adding a task is handed
 * on to TaskList. A person joins the list through TryAddQuestPerson, which first needs a type from
 * QuestPersonsList, except for the tutorial's captain, who is built by hand. Lookups of persons
 * can come back null, and GetAddQuestPerson relies on that to decide whether to add.
 */
#include "common/quests/persons/QuestProfile.h"

#include <algorithm>

#include "base/Records.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/quests/tasks/TaskList.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(QuestProfile, DialogLog, DialogResult, ActiveDialogs)

    // ---- variables ----

    int QuestProfile::GetVar(const std::string& name) const
    {
        // A variable set to 0 and one never set look the same to the caller.
        const auto* value = Vars.TryGet(name);
        return value ? *value : 0;
    }

    void QuestProfile::SetVar(const std::string& name, int value)
    {
        Vars[name] = value;
    }

    // There is no floor at 0: a variable at 2 to which -5 is added ends at -3.
    void QuestProfile::AddVar(const std::string& name, int value)
    {
        Vars[name] += value;
    }

    // ---- the place in a dialog ----

    void QuestProfile::SetLastAnswer(const std::string& dialog, const std::string& answerId)
    {
        LastAnswers[dialog] = answerId;
    }

    std::string QuestProfile::GetLastAnswer(const std::string& dialog) const
    {
        const auto* number = LastAnswers.TryGet(dialog);
        return number ? *number : "";
    }

    Ref<DialogLine> QuestProfile::GetLastAnswer(const Dialog& dialog) const
    {
        // The key here is the dialog's Quest, so SetLastAnswer must have been given that same name
        // for the line to be found. The stored number is then matched against all lines of the
        // dialog, not only its start lines.
        const auto* number = LastAnswers.TryGet(dialog.Quest);
        return number ? CollectionsExtensions::Find(dialog.GetAllLines(),
                                                    [&](const auto& line) { return line->Number == *number; })
                      : nullptr;
    }

    // Forgets the place, so the lookup by Dialog gives null again, as for a dialog never opened.
    void QuestProfile::FinishDialog(const std::string& dialog)
    {
        LastAnswers.erase(dialog);
    }

    // ---- tasks ----

    std::vector<Ref<Task>> QuestProfile::GetActiveTasks() const
    {
        std::vector<Ref<Task>> active;
        std::ranges::copy_if(TasksList, std::back_inserter(active), [](const auto& task) { return task->IsActive(); });
        return active;
    }

    Ref<Task> QuestProfile::GetTask(ETask id) const
    {
        return CollectionsExtensions::Find(TasksList, [&](const auto& task) { return task->Type == id; });
    }

    void QuestProfile::ReplaceOrAdd(const Ref<Task>& task)
    {
        // Tasks match by Lvl alone, as IsEqual compares them. A new task with Lvl 3 takes the
        // place of the old one with Lvl 3 even when their Types differ.
        const auto isSame = [&](const auto& old) { return old->IsEqual(*task); };
        if (!CollectionsExtensions::Replace(TasksList, isSame, task))
            TasksList.push_back(task);
    }

    void QuestProfile::AddTask(const Ref<Task>& adding)
    {
        TaskList::AddTask(TasksList, adding);
    }

    Ref<Task> QuestProfile::AddTask(ETask adding, ETaskStatus status, EMob giver, const std::string& parameters)
    {
        return TaskList::AddTask(TasksList, adding, status, giver, parameters);
    }

    // ---- quest persons ----

    Ref<QuestPerson> QuestProfile::GetQuestPerson(EMob id) const
    {
        return CollectionsExtensions::Find(QuestPersons, [&](const auto& person) { return person->Id == id; });
    }

    Ref<QuestPerson> QuestProfile::GetAddQuestPerson(EMob id)
    {
        if (id == EMob::No)
            return nullptr;
        if (auto known = GetQuestPerson(id))
            return known;
        CLOG(Info, "Adding QuestPerson: " + NameOf(id));
        if (!TryAddQuestPerson(id))
        {
            CLog::ActualInfo("No QuestPersonType: " + NameOf(id));
            return nullptr;
        }
        // The new person is the last one, because TryAddQuestPerson appends and has just returned
        // true.
        return QuestPersons.back();
    }

    bool QuestProfile::TryAddQuestPerson(EMob id)
    {
        // A person already in the list gives no type here, so false means either known or without
        // a type. GetAddQuestPerson rules out the first case before it calls.
        const auto type = GetQuestPerson(id) ? nullptr : QuestPersonsList::GetQuestPersonType(id);
        if (type)
            QuestPersons.push_back(MakeRef<QuestPerson>(type));
        return type != nullptr;
    }

    void QuestProfile::SetTutorialStart()
    {
        // Made without a QuestPersonType, so the Id has to be set by hand or GetQuestPerson would
        // not find him.
        auto captain = MakeRef<QuestPerson>();
        captain->Id = EMob::Capitan;
        captain->SetNextDialog("T03FindCapsule", true);
        // The assignment replaces the whole list: whoever was met before is dropped.
        QuestPersons = {std::move(captain)};
    }

    Ref<Dialog> QuestProfile::GetRandomQuest(DialogLogic& logic) const
    {
        std::vector<Ref<Dialog>> open;
        // A dialog is open by the condition of its first start line alone, and at(0) requires that
        // each dialog has one.
        for (const auto& [name, dialog] : DialogList::I.Dialogs)
            if (logic.IsCondition(dialog->StartLines.at(0)->Condition))
                open.push_back(dialog);
        return MathExtensions::RandomOrDeafultS(open);
    }
}
