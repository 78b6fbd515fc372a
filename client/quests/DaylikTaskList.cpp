/*
 * Fills the rows of a quest, one for each task, and hides the rows that are left over. A null
 * quest leaves everything as it was, and tasks beyond the number of texts are not shown.
 */
#include "client/quests/DaylikTaskList.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/ERarety.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/dayliks/DaylikTypeTerra.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(DaylikTaskList)

    namespace
    {
        constexpr const char* ExtraColor = "FF58DFFF";
    }

    void DaylikTaskList::ShowTaskInfo(const Ref<Daylik>& daylik, bool withProgress)
    {
        if (!daylik)
            return;
        for (size_t i = 0; i < Texts.size(); ++i)
        {
            const bool isShown = i < daylik->Tasks.size();
            Texts[i]->SetActive(isShown);
            if (i < Images.size())
                Images[i]->SetActive(isShown);
            if (!isShown)
                continue;
            const auto& task = daylik->Tasks[i];
            const int current =
                daylik->Type().GetCurrentCount(PlayerModel::Params, task); // what is to be brought is held
            // With 3 of 10 done this reads "3/10"; without progress it is just the 10, in
            // ExtraColor.
            Texts[i]->Content = withProgress ? fmt::format("{0}/{1}", current, task.Count)
                                             : StringExtensions::InColor(std::to_string(task.Count), ExtraColor);
            Images[i]->Sprite = ImageExt::GetSprite(*daylik, task);
            // Rows are used again for other quests, so the colour is set each time: by rarity for
            // OpenBoxLoot, else back to white.
            Images[i]->Color = daylik->Id == ETask::OpenBoxLoot
                                   ? Colors::GetColor(DaylikTypeLootToGold::GetSkillRarety(task.Type))
                                   : Color::White;
        }
    }
}
