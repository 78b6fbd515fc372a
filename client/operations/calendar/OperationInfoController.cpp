/*
 * Fills one window in two ways: with the bonuses of an operation that is not open yet, or with the
 * progress of an open one. Show stores the operation and picks the view. For an open one,
 * ShowStats counts the encounters at hand and asks the server for the rest, and OnOperationInfo
 * puts the answer into the same texts.
 */
#include "client/operations/calendar/OperationInfoController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/center/LocationWarPlayerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationInfo.h"
#include "common/operations/OperationType.h"
#include "common/operations/PlayerOperation.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(OperationInfoController)

    void OperationInfoController::OnWake()
    {
        CloseButton->OnClick.Add(this, [this] { SetActive(false); });
    }

    void OperationInfoController::OnEnable()
    {
        // Answers to the request of ShowStats arrive through this event, not as a return value.
        Listen(ServerController::Game->OnOperationInfo, &OperationInfoController::OnOperationInfo);
    }

    void OperationInfoController::Show(const Ref<PlayerOperation>& operation)
    {
        // Stored first, because both views read it and OnOperationInfo compares answers with its
        // Id.
        Operation = operation;
        const bool isOpen = operation->IsOpen();
        BonusesRoot->SetActive(!isOpen);
        UsersRoot->SetActive(isOpen);
        StatsRoot->SetActive(isOpen);
        // The window becomes active before ShowStats sends its request, so that it is listening
        // when the answer comes.
        SetActive(true);
        isOpen ? ShowStats() : ShowOffer();
    }

    void OperationInfoController::ShowStats()
    {
        ServerController::Game->SendOperationCommand(*Operation, EOperationCommand::OperationInfo, 3, -1);
        const auto& points = Operation->Encounters;
        const auto total = std::ssize(points);
        const auto count = [&points](auto test)
        { return std::ranges::count_if(points, [test](const auto& point) { return test(point->State); }); };
        const auto captured = count([](auto state) { return state == EOperationEncounterState::Captured; });
        // Every state but Hide counts as explored, so captured points are in this number too.
        const auto explored = count([](auto state) { return state != EOperationEncounterState::Hide; });
        // Whole numbers are divided, so 3 explored of 7 gives 300 / 7 = 42; without encounters the
        // result is 0 instead of a division by zero.
        CapturedPercent->Content = LocalText::Get("OperationExplored", total == 0 ? 0 : explored * 100 / total);
        Captured->Content = LocalText::Get("OperationCaptured", captured, total);
        // Bare labels stand here until the answer adds the numbers.
        Mobs->Content = TextResource::СоюзныеВойска;
        Drons->Content = TextResource::СоюзныеДроны;
        Players->Content = TextResource::СоюзныеОтряды;
        // The list is empty until the answer comes, so there is no row for the null callback to
        // fill.
        Users.ShowInExists({}, *UsersRoot, nullptr);
    }

    void OperationInfoController::ShowOffer()
    {
        SlotBonuses.ShowAll(Operation->Type().SpecSlots, *BonusesPrefab, *BonusesRoot,
                            [](EMob mob, InfoImageController& view)
                            { view.Show(ImageExt::GetSprite(mob), TextLocalExt::Name(mob)); });
        BuildBonuses.ShowAll(Operation->Type().Bonuses, *BonusesPrefab, *BonusesRoot,
                             [](EBonus bonus, InfoImageController& view)
                             { view.Show(ImageExt::GetSprite(bonus), TextLocalExt::Name(bonus)); });
    }

    void OperationInfoController::OnOperationInfo(const OperationInfo& info)
    {
        // Another operation may have been shown since the request, and none at all before the
        // first Show; such answers are dropped.
        if (!Operation || info.Id != Operation->Id)
            return;
        Mobs->Content = fmt::format("{}: {}", TextResource::СоюзныеВойска, info.Mobs);
        Drons->Content = fmt::format("{}: {}", TextResource::СоюзныеДроны, info.Drons);
        Players->Content = fmt::format("{}: {}", TextResource::СоюзныеОтряды, info.Players);
        Users.ShowInExists(info.TopPlayers, *UsersRoot,
                           [](const auto& user, LocationWarPlayerController& row) { row.Show(*user); });
    }
}
