/*
 * Shows one sort of people with picture, count and, for citizens, a bar that follows the time
 * until the next one. Person selects both the source of the count and the help that the button
 * opens. Show rebuilds everything on enabling and when the counters change.
 */
#include "client/quests/tree/ProgressTreeCitizensController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "common/player/Times.h"
#include "common/player/progress/EHelp.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(ProgressTreeCitizensController)

    void ProgressTreeCitizensController::OnWake()
    {
        Button->OnClick.Add(this, [this] { TutorialHelper::CommonHelper()->Show(GetObject(), GetHelp()); });
    }

    void ProgressTreeCitizensController::OnEnable()
    {
        constexpr float pace = 5;

        Listen(ServerController::Game->OnUpdateCounters, [this] { Show(); });
        Show();
        // Time passes without an update of the counters, so the bar needs a timer as well.
        if (Person == EAchiverPersons::PersonCitizen)
            Repeat(pace, pace, [this] { Show(); });
    }

    EHelp ProgressTreeCitizensController::GetHelp() const
    {
        switch (Person)
        {
        case EAchiverPersons::PersonCitizen: return EHelp::PersonCitizen;
        case EAchiverPersons::PersonLoyalist: return EHelp::PersonLoyalist;
        case EAchiverPersons::PersonOfficer: return EHelp::PersonOfficer;
        default: return EHelp::PersonQuest;
        }
    }

    void ProgressTreeCitizensController::Show()
    {
        const auto& holding = *PlayerModel::I->TerraPlayer;
        const auto& counters = holding.Counters;
        Ico->Sprite = ImageExt::GetSprite(Person);
        // Only citizens have a bar; for the others it stays empty.
        Progress->FillAmount = 0;
        int count = 0;
        switch (Person)
        {
        case EAchiverPersons::PersonCitizen:
            count = counters.Citizens;
            // With 30 seconds left of 120 this gives 0.25; both are cast, since whole numbers
            // would divide to 0. The max keeps an interval of 0 from becoming the divisor.
            Progress->FillAmount = static_cast<float>(Times::GlobalSecondsFromNow(counters.NextAddCitizen)) /
                                   static_cast<float>(std::max(counters.CitizensAddInterval, 1));
            break;
        case EAchiverPersons::PersonLoyalist: count = counters.Loyalists; break;
        case EAchiverPersons::PersonOfficer: count = counters.Officers; break;
        default:
            // Counts persons, not quests: with 3, 0 and 1 quests the result is 2.
            count = static_cast<int>(std::ranges::count_if(holding.Dayliks->QuestPersons,
                                                           [](const auto& person) { return person.Quests > 0; }));
        }
        Count->Content = std::to_string(count);
    }
}
