/*
 * Declares the drone window, the cell for one form in a line, and the button for choosing a kind.
 * The window owns the state: which view is open and which kind is being traded. Cells and buttons
 * only draw what they are given and call back on a tap.
 */
#pragma once

#include "client/base/stock/FormCellController.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/holding/PlayerDrons.h"

namespace Trelvane::Client
{
    // A form of a drone.
    struct DronButtonController : FormCellController
    {
        void Show(const PlayerDron* dron); // none: the line is empty
    };

    // A kind of drone that a free line can take.
    struct DronSelectButtonController : Component
    {
        Required<Image> DronImage;
        Required<Text> Title, Info;
        Required<Platform::Button> Button;

        FIELDS_AFTER(Component, DronImage, Title, Info, Button)

        void Init(ECurrency dron, std::function<void()> onClick);
    };

    // The lines of drones: their forms, and buying and selling them.
    struct DronsUIController : Component
    {
        enum class ViewE
        {
            Progress,
            Select,
            Buy
        };

        ViewE CurrentView = ViewE::Progress;
        // Filled at run time from DronButtonPrefab as lines require, and so not among the fields
        // listed below, unlike DronSelectButtons.
        std::vector<Link<DronButtonController>> DronButtons;
        std::vector<Link<DronSelectButtonController>> DronSelectButtons;
        Required<Object> ProgressRoot, SelectRoot, MeltRoot, BuyRoot, TradeRoot, Root, DronButtonsRoot;
        Required<DronButtonController> DronButtonPrefab;
        Required<Object> BlockedLine1, BlockedLine2, BackButton;

        FIELDS_AFTER(Component, DronSelectButtons, ProgressRoot, SelectRoot, MeltRoot, BuyRoot, TradeRoot, Root,
                     DronButtonsRoot, DronButtonPrefab, BlockedLine1, BlockedLine2, BackButton)
        OPERATIONS(&DronsUIController::ShowProgress)

        void Show(ViewE view);
        // Also the operation offered to the interface, which brings the player back from the other
        // two views.
        void ShowProgress() { Show(ViewE::Progress); }
        void ShowBuy(ECurrency kind);

        void OnEnable() override;

    private:
        void ShowLines();
        void ShowKinds();
        void ShowTrade();

        // Means something only in the Buy view; ShowBuy sets it.
        ECurrency _selectedDron{};
    };
}
