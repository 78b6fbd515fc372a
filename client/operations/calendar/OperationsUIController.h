#pragma once

#include <map>

#include "base/DateTime.h"
#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Common
{
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct OperationController;
    struct OperationDayController;

    // The operations of the coming days, as cards on a calendar. One that is tapped comes near, with its party below.
    struct OperationsUIController : Component
    {
        using List = std::vector<Ref<PlayerOperation>>;
        using Rows = std::map<const PlayerOperation*, int>;

        static constexpr int DayWidth = 600, OperationHeight = 380, DaysLineHeight = 150;
        static constexpr float NearSize = 2;

        Required<Button> CloseButton;
        Required<Object> SelectedOperation; // the frame of a card that is near
        Required<Rectangle> HorisontalRoot, OperationsRoot, SelectedOperationRoot;
        Required<Object> DaysCanScroll, DaysRoot;
        Required<OperationDayController> DayPrefab;
        Required<Object> PartyDock;
        PoolInstancer<std::pair<int, DateTime>, OperationDayController> Days;

        FIELDS_AFTER(Component, CloseButton, SelectedOperation, HorisontalRoot, OperationsRoot, SelectedOperationRoot,
                     DaysCanScroll, DaysRoot, DayPrefab, PartyDock)

        void Show();
        void ShowOper(bool near);
        Rows Posicionirovanie(DateTime start, const List& opers);
        void ShowDays(DateTime start, DateTime end);
        void OpenOper(DateTime start, OperationController& oper, const List& opers);
        void Hide();
        const Link<OperationController>& Selected() const { return selected_; }

        static Rows RowsFor(const List& opers); // by their beginning; those that run at one time lie below each other

        void OnWake() override;
        void OnEnable() override;

    private:
        void ShowCard(DateTime start, const Ref<PlayerOperation>& operation, const List& opers);
        void Dock(OperationController& oper, bool isNear);
        void BringIntoView();

        Link<OperationController> selected_;
        bool isOpening_ = false;
    };
}
