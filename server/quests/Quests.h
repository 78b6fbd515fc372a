#pragma once

#include <optional>
#include <string>

#include "common/player/bonuses/EBonus.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"
#include "server/Request.h"
#include "server/maps/Deeds.h"

namespace Trelvane::Common
{
    enum class EDialogType : int;
    struct Daylik;
    struct TerraBoss;
}

// People who talk and ask for something.
namespace Trelvane::Server::Quests
{
    // ---- dialogs (Dialogs.cpp) ----

    // A dialog that gives something runs only for whom it was offered, and once.
    void Offer(Request& request, const std::string& dialog);
    void Show(Request& request, const std::string& dialog);        // offers it and opens it on his screen
    void SendMessenger(Request& request, const std::string& name); // a citizen comes with it and waits for a tap
    // What a champion has to say on an occasion, if he has anything.
    void SendChampion(Request& request, const Common::TerraBoss& boss, Common::EDialogType occasion);
    Outcome SendNews(Request& request);                         // some event of the camp, that way
    Outcome Apply(Request& request, const std::string& effect); // as if a line of a dialog had it
    Outcome ListDialogs(Request& request);
    bool WasOpened(Request& request); // a dialog has paid for one chest: asked once

    // ---- the chain of the hero's tasks (Tasks.cpp) ----

    // A mission is in it once; of another kind there is one at a time.
    void StartTask(Request& request, Common::ETask id, Common::EMob giver,
                   Common::ETaskStatus status = Common::ETaskStatus::Start, const std::string& recipe = "");
    bool EndTask(Request& request, Common::ETask id, Common::ETaskStatus how); // false when he has no such task
    void EndTasks(Request& request, Common::ETaskStatus how);                  // all that are active
    void UpdateTasks(Request& request); // behind the story: the craft's quests that are due

    // ---- goals and the progress tree (Progress.cpp) ----

    void TakeGoals(Request& request);     // the rewards that he has not fetched, before the map is left
    void AddWonTargets(Request& request); // that his progress tree has opened

    // ---- daily quests (Dayliks.cpp, QuestGivers.cpp) ----

    void Add(Request& request, const Ref<Common::Daylik>& quest);
    void ChooseWords(Common::Daylik& quest); // once: the thanks are those of the same request
    void Draw(Request& request);             // some quest of a fraction
    void DrawFirst(Request& request);        // those by which a newcomer learns what quests are
    void Drop(Request& request, const Ref<Common::Daylik>& quest);
    bool GiveMission(Request& request, Common::ETask story, Common::EMob giver); // false for a task without a quest
    void ContinueMissions(Request& request, Common::ETask first,
                          Common::EMob giver);             // the one that is due, if none is open
    void GiveErrand(Request& request, Common::ETask kind); // a short quest from somebody of its fraction
    void Count(Request& request, EDeed deed, int kind, int count);
    void Count(Request& request, const Ref<Common::Daylik>& quest, int count); // all its tasks, whatever they are about
    Outcome Finish(Request& request, const Ref<Common::Daylik>& quest);        // takes the goods and pays
    void TakeDone(Request& request);  // those that he has not handed in, before the map is left
    int CountTrust(Request& request); // the steps that his fractions' trust has reached: there is a goal for them

    // None for a bonus that does nothing to a quest.
    std::optional<Outcome> UseQuestBonus(Request& request, Common::EBonus bonus, int quest);
}
