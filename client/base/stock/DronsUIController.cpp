/*
 * Runs the drone window, which is in one of three views: the lines with their forms, the choice of
 * a kind for a free line, or the trade in one kind. Show is the one place that switches; it
 * records CurrentView and redraws, and the game's events call it again with that same view. A tap
 * on a line leads to the choice if the line is empty and through ShowBuy to the trade if it is
 * not. ShowBuy sets _selectedDron, which the trade view relies on.
 */
#include "client/base/stock/DronsUIController.h"

#include "client/base/stock/BuySellSliderUIController.h"
#include "client/base/stock/CollectionsMeltUIController.h"
#include "client/base/stock/LeftMenuSlotsUIController.h"
#include "client/base/stock/Stock.h"
#include "client/toolkit/GameEvents.h"
#include "common/terra/holding/LentDrons.h"

namespace Trelvane::Client
{
    RECORDS(DronButtonController, DronSelectButtonController, DronsUIController)

    using namespace Stock;

    void DronButtonController::Show(const PlayerDron* dron)
    {
        constexpr Color shape{1, 1, 1, 0.3F};

        if (dron)
            FormCellController::Show({EMeltType::Dron, ToNumber(dron->Id), dron->Form, dron->Lvl,
                                      PlayerModel::I->GetMoney(dron->Id), ImageExt::GetSprite(dron->Id),
                                      Owner().Unlock.Drons.Get(dron->Id), EBonus::UskorXpDron});
        else
            ShowEmptyLine();

        // State is looked at only after the base class has drawn the cell, as the changes below go
        // on top of that drawing.
        const bool isOutOfReach = State == ButtonTypeE::Blocked;
        // White is set again for a cell within reach, because cells are reused and may still be
        // faded from an earlier drawing.
        Picture->Color = isOutOfReach ? shape : Color::White;
        if (!isOutOfReach)
            return;
        // A blocked cell shows a faint grey shape of its drone. An empty line has no drone to
        // draw, so the yellow one stands in.
        Picture->Sprite = ImageExt::GetSprite(dron ? dron->Id : ECurrency::DronYellow);
        SetGrey(*Picture, true);
    }

    void DronSelectButtonController::Init(ECurrency dron, std::function<void()> onClick)
    {
        const auto info = TextLocalExt::LoadInfo(dron);
        DronImage->Sprite = ImageExt::GetSprite(dron);
        Title->Content = info.Name;
        Info->Content = info.Description;
        // Only a kind that is not open yet can be chosen, so the same kind cannot take a second
        // line.
        Button->IsInteractable = !Holding().Drons.GetDronType(dron).Open;
        Ui::SetOnClick(*Button, std::move(onClick));
    }

    void DronsUIController::OnEnable()
    {
        UIObjects::LeftMenuSlots()->Show(*Root);
        for (auto* change : {&Game().OnUpdateDrons, &Game().OnUpdateBonuses})
            Listen(*change, [this] { Show(CurrentView); });
        Listen(Game().OnUpdateCurrency,
               [this]
               {
                   if (CurrentView != ViewE::Buy) // there the slider sees to itself, and what he has set stays
                       Show(CurrentView);
               });
        // The window opens on the lines, whichever view it was closed in.
        ShowProgress();
    }

    void DronsUIController::Show(ViewE view)
    {
        // Stored so that the listeners in OnEnable can redraw the view that is open.
        CurrentView = view;
        TitleOf(*this).SetActive(view != ViewE::Buy);
        ProgressRoot->SetActive(view == ViewE::Progress);
        SelectRoot->SetActive(view == ViewE::Select);
        BuyRoot->SetActive(view == ViewE::Buy);
        BackButton->SetActive(view != ViewE::Progress);
        view == ViewE::Progress ? ShowLines() : view == ViewE::Select ? ShowKinds() : ShowTrade();
    }

    // A kind that is not open yet has to be chosen for a line first.
    void DronsUIController::ShowBuy(ECurrency kind)
    {
        if (!Holding().Drons.GetDronType(kind).Open)
            return;
        // Must be set before Show, since ShowTrade reads it at once.
        _selectedDron = kind;
        Show(ViewE::Buy);
    }

    void DronsUIController::ShowLines()
    {
        const auto& drons = Holding().Drons;
        ShowClosedLines(*BlockedLine1, *BlockedLine2, drons.Lines);
        std::vector<PlayerDron> open;
        std::ranges::copy_if(drons.Drons, std::back_inserter(open), &PlayerDron::Open);

        const int cells = drons.Lines * FormCellController::Forms;
        AddButtons(DronButtons, DronButtonPrefab, *DronButtonsRoot, cells);
        for (int i = 0; i < cells; ++i)
        {
            auto& cell = *DronButtons[static_cast<size_t>(i)];
            // Place comes first because SlotLine, which picks the drone, depends on where the cell
            // stands.
            cell.Place(i);
            const auto* dron = cell.SlotLine < std::ssize(open) ? &open[static_cast<size_t>(cell.SlotLine)] : nullptr;
            cell.Show(dron);
            // The handler copies the kind and not the pointer, as the list of open drones is gone
            // once this method returns. None marks an empty line.
            Ui::SetOnClick(*cell.Button, [this, kind = dron ? dron->Id : ECurrency::None]
                           { kind == ECurrency::None ? Show(ViewE::Select) : ShowBuy(kind); });
        }
    }

    void DronsUIController::ShowKinds()
    {
        // Buttons are matched to kinds by order. There must be one for each kind in DronTypes, or
        // at() throws.
        for (size_t i = 0; const auto kind : PlayerDrons::DronTypes)
            DronSelectButtons.at(i++)->Init(kind,
                                            [this, kind]
                                            {
                                                // The order with a count of 0 names a kind without
                                                // buying any. The lines are drawn at once from the
                                                // present holding and again when OnUpdateDrons
                                                // comes.
                                                Game().SendOrderDrons(kind, 0);
                                                ShowProgress();
                                                GameEvents::OnSelectDron(kind);
                                            });
    }

    void DronsUIController::ShowTrade()
    {
        constexpr int limit = 999;

        // A local copy for the lambdas, so an order and a count stay with this kind even if
        // _selectedDron changes later.
        const auto kind = _selectedDron;
        const auto& dron = Holding().Drons.GetDronType(kind);
        const int league = PlayerModel::I->League();
        const auto order = [kind](int count) { Game().SendOrderDrons(kind, count); };
        // Lent drones count as money but are not his to sell: with 10 in all and 3 lent the slider
        // gets 7. It is worked out on each call, so it follows changes.
        const auto own = [kind]
        { return PlayerModel::I->GetMoney(kind) - LentDrons::Count(kind, Holding(), PlayerModel::TutorialStep()); };
        // The selling price goes before the buying price, and both depend on the player's league.
        UIObjects::Slider()->Show(*TradeRoot, false,
                                  {EOrderType::Dron, static_cast<float>(dron.GetSellPrice(league)),
                                   static_cast<float>(dron.GetBuyPrice(league)), order, own, [] { return limit; }});
        UIObjects::CollectionsMelt()->Show(MeltRoot.Get(), dron, true);
    }
}
