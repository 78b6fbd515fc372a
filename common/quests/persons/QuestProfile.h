#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    class DialogLogic;
    struct Dialog;
    struct DialogLine;
    struct QuestPerson;
    struct Task;

    // A hero's quests: his variables, where he stopped in each dialog, his tasks, and whom he has met.
    struct QuestProfile
    {
        static constexpr const char* QuestProfileSave = "QuestProfile_";

        std::string Owner;
        OrderedMap<std::string, int> Vars;
        OrderedMap<std::string, std::string> LastAnswers; // by dialog: the number of the line shown last
        std::vector<Ref<Task>> TasksList;
        std::vector<Ref<QuestPerson>> QuestPersons;

        FIELDS(Owner, Vars, LastAnswers, TasksList, QuestPersons)

        int GetVar(const std::string& name) const; // 0 when it was never set
        void SetVar(const std::string& name, int value);
        void AddVar(const std::string& name, int value);

        void SetLastAnswer(const std::string& dialog, const std::string& answerId);
        std::string GetLastAnswer(const std::string& dialog) const;
        Ref<DialogLine> GetLastAnswer(const Dialog& dialog) const;
        void FinishDialog(const std::string& dialog);

        std::vector<Ref<Task>> GetActiveTasks() const;
        Ref<Task> GetTask(ETask id) const;
        void ReplaceOrAdd(const Ref<Task>& task);
        void AddTask(const Ref<Task>& adding);
        Ref<Task> AddTask(ETask adding, ETaskStatus status, EMob giver, const std::string& parameters);

        Ref<QuestPerson> GetQuestPerson(EMob id) const;
        Ref<QuestPerson> GetAddQuestPerson(EMob id); // none for a mob that is no quest person
        bool TryAddQuestPerson(EMob id);
        void SetTutorialStart(); // only the captain, with his first dialog

        // Any dialog that can begin now.
        Ref<Dialog> GetRandomQuest(DialogLogic& logic) const;
    };

    struct DialogLog
    {
        std::string Dialog;
        std::string LastAnswer; // line number

        FIELDS(Dialog, LastAnswer)
    };

    struct DialogResult
    {
        std::string Replica;
        std::vector<std::string> Reactions;
        std::vector<DialogEffect> Effects;

        FIELDS(Replica, Reactions, Effects)
    };

    struct ActiveDialogs
    {
        OrderedMap<std::string, std::vector<std::string>> StartLines;

        FIELDS(StartLines)
    };
}
