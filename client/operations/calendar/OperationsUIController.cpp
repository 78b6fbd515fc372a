/*
 * Lays operations out as cards on a scrolling calendar, where the start gives the column and
 * overlap gives the row, and brings a tapped card near. OnEnable shows the operations at hand or
 * asks the server for them, and each update runs Show, which rebuilds the cards, their places and
 * the day headings. OpenOper moves a card between OperationsRoot and SelectedOperationRoot;
 * selected_ remembers the near one, so that it outlives a rebuild.
 */
#include "client/operations/calendar/OperationsUIController.h"

#include <set>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/operations/calendar/OperationController.h"
#include "client/operations/calendar/OperationDayController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Times.h"
#include "platform/interface/Mask.h"
#include "platform/interface/ScrollView.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(OperationsUIController)

    namespace
    {
        constexpr float OnCard = 0.3F;   // the size of a party on its card
        constexpr float HeadSize = 0.6F; // of the card's words, when it is near
        constexpr float Margins = 48;

        // Keeps the part of a day: 36 hours give 1.5. The cast to double comes before the division
        // so that this part is not lost.
        float DaysBetween(DateTime from, DateTime to)
        {
            return static_cast<float>(static_cast<double>(to.Ticks - from.Ticks) / DateTime::TicksInDay);
        }
    }

    void OperationsUIController::OnWake()
    {
        CloseButton->OnClick.Add(this, &OperationsUIController::Hide);
        SelectedOperation->SetActive(false);
    }

    void OperationsUIController::OnEnable()
    {
        // Must be set before Show can run, because Show clears it.
        isOpening_ = true;
        // Listening starts before the request, so that the answer finds its receiver.
        Listen(ServerController::Game->OnOperations, &OperationsUIController::Show);
        if (PlayerModel::I->Operations)
            Show();
        else
            ServerController::Game->SendGetOperations();
    }

    void OperationsUIController::Hide()
    {
        SetActive(false);
        if (UIPlayController::I)
            UIPlayController::I->CloseCurrentUI();
    }

    // ---- the calendar ----

    void OperationsUIController::Show()
    {
        constexpr double untilNextDay = 0.8 * 86'400; // a day on which something ends late is shown to its end

        // They have to be gone at once, because the loops below walk over these children and
        // should meet just the new cards. A near card hangs under SelectedOperationRoot and is
        // spared.
        OperationsRoot->GetObject().DestroyChildrenNow();
        // A copy of the list, so that sorting leaves the order in the model alone.
        auto opers = PlayerModel::I->Operations->Operations;
        if (opers.empty())
            return Log::Error("Operations.Count == 0");
        std::ranges::stable_sort(opers, {}, &PlayerOperation::Start);
        // The calendar begins at midnight of today or of the first operation's day, whichever is
        // earlier, so no card gets a negative column.
        const auto start =
            std::min(Times::GlobalSecondToDateTime(opers.front()->Start), DateTime::UtcNow().ToLocal()).Date();
        // The operation that starts last need not end last, so all ends are compared.
        int last = 0;
        for (const auto& operation : opers)
            last = std::max(last, operation->GetEndTime());
        // The added time is 19.2 hours. An end at 06:00 becomes 01:12 of the next day, so its own
        // day is shown; an end at 03:00 becomes 22:12 of the same day, and since ShowDays leaves
        // out the end date, that day is not.
        const auto end = Times::GlobalSecondToDateTime(last).AddSeconds(untilNextDay).Date();
        for (const auto& operation : opers)
            ShowCard(start, operation, opers);
        // While a card is near, the new cards must stay hidden behind it.
        ShowOper(selected_);
        const auto rows = Posicionirovanie(start, opers);
        ShowDays(start, end);

        // Rows count from 0, so one more is needed for the last row itself, and 0.4 is left as
        // space. With 2 as the highest row, the height is (2 + 1.4) * 380 = 1292.
        constexpr float rowsMore = 1.4F;
        const float width = DaysBetween(start, end) * DayWidth;
        int most = 0;
        for (const auto& [operation, row] : rows)
            most = std::max(most, row);
        const Vector2 size{width, (static_cast<float>(most) + rowsMore) * OperationHeight};
        HorisontalRoot->SetSize(size);
        OperationsRoot->SetSize(size);
        // Read and cleared in one step, so later updates do not scroll. An empty list returns
        // earlier and leaves the flag set for the next Show.
        if (std::exchange(isOpening_, false))
            Delay(0, [this] { BringIntoView(); }); // the calendar wakes after this
    }

    // The first one that runs, else the first to come; who has moved the calendar himself keeps his place.
    void OperationsUIController::BringIntoView()
    {
        OperationController* first = nullptr;
        // Pairs compare their first part first, and false is less than true, so an open operation
        // beats one that is still to come, even if that one has an earlier start. Within each
        // group the earlier start wins.
        for (const auto& object : OperationsRoot->GetObject().Children())
            if (auto* card = object->GetComponent<OperationController>();
                card && (!first || std::pair(!card->Operation()->IsOpen(), card->Operation()->Start) <
                                       std::pair(!first->Operation()->IsOpen(), first->Operation()->Start)))
                first = card;
        auto* calendar = HorisontalRoot->GetObject().GetComponentAbove<ScrollView>();
        if (!first || !calendar)
            return;
        const auto& card = *first->GetComponent<Rectangle>();
        const auto corners = card.Corners();
        const bool isWider = card.Width() > calendar->Viewport->Width(); // upright; its name is what he looks for
        // With two opposite corners inside the viewport the whole card is visible, and the
        // calendar stays where it is.
        if (!calendar->Viewport->Contains(corners[0]) || !calendar->Viewport->Contains(corners[2]))
            calendar->ScrollTo(isWider ? *first->Head : first->GetObject());
    }

    void OperationsUIController::ShowCard(DateTime start, const Ref<PlayerOperation>& operation, const List& opers)
    {
        // The near card survived the clearing in Show, so it is filled anew instead of getting a
        // twin on the calendar.
        auto* card = selected_ && selected_->IsEqual(*operation) ? selected_.Get() : nullptr;
        if (!card)
        {
            // An operation without a prefab gets no card, but RowsFor still keeps a row for it.
            auto* original = PrefabExt::GetPrefab(operation->Id);
            if (!original)
                return;
            card = Clone(original, {.Parent = &OperationsRoot->GetObject()});
            Dock(*card, false);
        }
        card->Show(operation);
        // The start and the list are copied into the handler, so a card that goes back later is
        // placed by the calendar of this call. Each Show sets a new handler.
        SceneComponentsExt::SetOnClick(*card->OperButton,
                                       [this, start, card, opers] { OpenOper(start, *card, opers); });
    }

    void OperationsUIController::ShowOper(bool near)
    {
        // This hides all cards under OperationsRoot, so a card that comes near must have changed
        // its parent before.
        for (const auto& card : OperationsRoot->GetObject().Children())
            card->SetActive(!near);
        SelectedOperation->SetActive(near);
        if (auto* calendar = HorisontalRoot->GetObject().GetComponentAbove<ScrollView>())
            calendar->SetEnabled(!near); // the card finds its place again on its way back
        DaysCanScroll->SetActive(!near);
        DaysRoot->SetActive(!near);
    }

    // Gives each operation the lowest free row. If A runs from hour 0 to 20 and B from 10 to 40, B
    // goes to row 1; C, starting at hour 31, needs a row free since hour 21 and gets row 0 again.
    OperationsUIController::Rows OperationsUIController::RowsFor(const List& opers)
    {
        constexpr int pause = 10 * 3600; // a row is free so long after an operation

        // The list must be sorted by start, because just the ends of the operations already placed
        // are checked. The keys are plain pointers and hold while the list keeps its operations.
        Rows rows;
        for (const auto& operation : opers)
        {
            std::set<int> taken;
            for (const auto& [other, row] : rows)
                if (other->GetEndTime() > operation->Start - pause)
                    taken.insert(row);
            int free = 0;
            while (taken.contains(free))
                ++free;
            rows[operation.get()] = free;
        }
        return rows;
    }

    OperationsUIController::Rows OperationsUIController::Posicionirovanie(DateTime start, const List& opers)
    {
        auto rows = RowsFor(opers);
        // A near card is not among these children, so it gets its place after its return.
        for (const auto& object : OperationsRoot->GetObject().Children())
            if (auto* card = object->GetComponent<OperationController>())
            {
                // Matched by IsEqual and not by pointer; a card that matches nothing goes to row
                // 0.
                const auto found =
                    std::ranges::find_if(rows, [&](const auto& row) { return card->IsEqual(*row.first); });
                const int row = found == rows.end() ? 0 : found->second;
                const auto day = DaysBetween(start, Times::GlobalSecondToDateTime(card->Operation()->Start));
                // A start 1.5 days after the first midnight in row 2 gives x = 900 and y = -380 *
                // 2 - 150 = -910.
                card->SetPos({day * DayWidth, static_cast<float>(-OperationHeight * row - DaysLineHeight)});
            }
        return rows;
    }

    void OperationsUIController::ShowDays(DateTime start, DateTime end)
    {
        std::vector<std::pair<int, DateTime>> days;
        // The end date itself is left out. The number of days gathered so far is the position of
        // the next one.
        for (auto day = start; day < end; day.Ticks += DateTime::TicksInDay)
            days.emplace_back(static_cast<int>(days.size()), day);
        Days.ShowAll(days, *DayPrefab, *DaysRoot,
                     [](const auto& day, OperationDayController& view) { view.Show(day.first, day.second, DayWidth); });
    }

    // ---- one card comes near ----

    void OperationsUIController::Dock(OperationController& oper, bool isNear)
    {
        auto& party = *oper.PartyRoot;
        // The local pose is kept and then set below, so the party fits its new parent wherever
        // that stands.
        party.GetObject().SetParent(isNear ? PartyDock.Get() : &oper.GetObject(), EPose::KeepLocal);
        party.SetPosition({});
        party.GetTransform().SetScale(isNear ? Vector3{1, 1, 1} : Vector3{OnCard, OnCard, 1});
        // The card itself grows to twice its size, so the words end at 0.6 * 2 = 1.2 of their
        // usual size.
        const float head = isNear ? HeadSize : 1;
        oper.Head->GetTransform().SetScale({head, head, 1});

        // A tap on a small card means the card, also where its party lies; on a near one the places of its map.
        constexpr int behindMap = 1;
        auto& field = oper.OperButton->GetObject();
        if (isNear)
            return field.SetSiblingIndex(behindMap);
        // The party moves first. That may shift the head, so the head's index is read again before
        // the field goes just below it.
        party.GetObject().SetSiblingIndex(oper.Head->SiblingIndex());
        field.SetSiblingIndex(oper.Head->SiblingIndex() - 1);
    }

    void OperationsUIController::OpenOper(DateTime start, OperationController& oper, const List& opers)
    {
        auto& place = oper.GetTransform();
        if (Tweens::IsMoving(place)) // a nervous finger means one tap
            return;
        oper.IsNear = !oper.IsNear;
        Dock(oper, oper.IsNear);
        oper.ShowOperationPath();
        if (oper.IsNear)
        {
            // Measured before the card grows, hence the factor.
            const auto size = oper.GetComponent<Rectangle>()->Size() * NearSize;
            selected_ = &oper;
            Tweens::Scale(place, NearSize, 1);
            SelectedOperationRoot->SetSize(size);
            auto& view = *SelectedOperationRoot->GetObject().Parent()->GetComponent<Rectangle>();
            // With a width of 1000 the view gets at most 952; a card that is 800 wide when near
            // makes it 800.
            view.SetWidth(std::min(size.X, GetComponent<Rectangle>()->Width() - Margins)); // a short way: in the middle
            view.Refresh(); // the card would go along when they come to their places
            SelectedOperationRoot->Refresh();
            oper.GetObject().SetParent(&SelectedOperationRoot->GetObject());
            auto* frame = view.GetComponent<Mask>();
            // The mask would cut off the card while it is still outside the frame, so it returns
            // when the move is done.
            frame->SetEnabled(false); // it may come from a lower row
            Tweens::MoveLocal(place, {0, size.Y / 2, 0}, 1).OnDone(this, [frame] { frame->SetEnabled(true); });
            // Comes after the change of parent, or the card would be hidden with the others.
            ShowOper(true);
            return AudioCollection::CameraIn();
        }
        selected_ = nullptr;
        Tweens::Scale(place, 1, 1);
        // The parent changes before the move, because oper.Pos is a place within OperationsRoot.
        oper.GetObject().SetParent(&OperationsRoot->GetObject());
        Tweens::MoveLocal(place, oper.Pos, 1)
            .OnDone(this,
                    [this, start, opers]
                    {
                        ShowOper(selected_); // another one may be near by now
                        // A Show that ran while the card was near could not place it, so the
                        // places are worked out again.
                        Posicionirovanie(start, opers);
                    });
        AudioCollection::CameraOut();
    }
}
