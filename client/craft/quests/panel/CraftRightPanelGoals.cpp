// The rows of the goals.

#include "client/craft/CraftQuestGoals.h"
#include "client/craft/board/s_statInfo.h"
#include "client/craft/quests/QuestGoal.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/panel/CraftQuestSmallTarget.h"
#include "client/ui/LocalText.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    using namespace QuestScene;

    namespace
    {
        // Durability, Strength and a few others have wordings of their own, Slot and Modules share
        // one, and the remaining stats show whatever NameOf gives.
        std::string TitleOf(EStat stat)
        {
            switch (stat)
            {
            case EStat::Durability: return TextResource::Прочность;
            case EStat::Casin: return TextResource::Кейсинг;
            case EStat::ThreeLine: return TextResource::СобратьМолотки;
            case EStat::Strength: return TextResource::Сила;
            case EStat::Awakend: return TextResource::ПробудитьЭлемент;
            case EStat::Slot:
            case EStat::Modules: return TextResource::Модули;
            default: return NameOf(stat);
            }
        }
    }

    // Both lists are rebuilt from nothing, including the station rows that FillTargets puts into
    // BigTargetList. The texts stay unset here; CheckGoal writes them later.
    void CraftRightPanelController::ShowGoals(std::span<const Ref<CraftQuestGoals>> goals)
    {
        for (const auto& list : {BigTargetList, SmallTargetList})
        {
            // The old rows must be gone before new ones join, since RefreshGoalText searches the
            // list by goal id.
            list->DestroyChildrenNow();
            for (const auto& goal : goals)
            {
                // Null for a goal that collects no stat; such a goal gets the FullField icon here
                // and the title about filling cells in CheckGoal.
                const auto* stat = dynamic_cast<const CraftQuestGoalCollectStat*>(goal.get());
                auto& row = Make<CraftQuestSmallTarget>("Quests/SmallTargetPref", *list);
                // This id is the only tie between a row and its goal.
                row.GoalId = goal->Id;
                row.Icon->Sprite =
                    Resources::Load<Sprite>(stat ? s_statInfo::IconPath(stat->Stat) : "Craft/CraftIcons/FullField");
            }
        }
    }

    // An armour's way has three stations, of which the board is the first.
    void CraftRightPanelController::FillTargets()
    {
        BitTargetLabel->Content = LocalText::Get("QuestArmorWay");
        const std::pair<const std::string&, const char*> stations[] = {
            {TextResource::sCraft, "Sharp"}, {TextResource::sMelt, "Charges"}, {TextResource::sFiering, "Prok"}};
        for (const auto& [name, picture] : stations)
        {
            auto& row = Make<CraftQuestSmallTarget>("Quests/SmallTargetPref", *BigTargetList);
            row.Label->Content = name;
            row.Icon->Sprite = Resources::Load<Sprite>(std::string("Base/Craft/Sorts/") + picture);
        }
    }

    // Measures the goals against the board, stores the outcome in each and redraws both lists.
    // True means that the whole set is done.
    bool CraftRightPanelController::CheckGoal()
    {
        const auto& quest = *CraftQuestController::I;
        const auto& goals = quest.GoalList();
        for (const auto& goal : goals)
        {
            const auto progress = QuestGoal::Measure(*goal, Field());
            // Written afresh on each check, so a goal that was met can become open again when the
            // board changes.
            goal->IsCompleted = progress.IsMet || QuestGoal::IsLeftBehind(*goal, goals.size(), quest.IsLastStage());
            const auto numbers = fmt::format("{0}/{1}", progress.Value, progress.Wanted);
            const auto* stat = dynamic_cast<const CraftQuestGoalCollectStat*>(goal.get());
            const auto title = stat ? TitleOf(stat->Stat) : TextResource::ЗаполнитьЯчейки;
            // With a value of 3 out of 5 wanted, the big row reads the title and "3/5", the small
            // one only "3/5".
            RefreshGoalText(*BigTargetList, *goal, title + ": " + numbers);
            RefreshGoalText(*SmallTargetList, *goal, numbers);
        }
        // all_of is true for an empty list, so without the first test a quest with no goals would
        // count as completed.
        return !goals.empty() && std::ranges::all_of(goals, &CraftQuestGoals::IsCompleted);
    }

    // Each child of the list has to carry a CraftQuestSmallTarget, because the component is
    // dereferenced without a test.
    void CraftRightPanelController::RefreshGoalText(Object& list, const CraftQuestGoals& goal, const std::string& text)
    {
        for (const auto& child : list.Children())
            if (auto& row = *child->GetComponent<CraftQuestSmallTarget>(); row.GoalId == goal.Id)
            {
                row.Label->Content = text;
                row.CompleteCheck->SetActive(goal.IsCompleted);
            }
    }
}
