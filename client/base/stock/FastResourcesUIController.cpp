/*
 * Draws one page of rows for the player's drones, allies and researched buildings, and sends the
 * server what a tap on a row asks for. A redraw of the page reads the player's current state,
 * sorts it and hands each model to a pooled row. A row with nothing to show yet takes the free
 * path; the others fill the full view first and then the order, bonus and next-form parts. Nothing
 * is changed locally after a tap: the game's update events call the page's redraw, which also
 * wakes the tapped buttons.
 */
#include "client/base/stock/FastResourcesUIController.h"

#include "client/base/info/OrdersSelection.h"
#include "client/base/stock/Stock.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/protocol/EMeltType.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/AllyPlaces.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(FastResourceController, FastResourcesUIController)

    using namespace Stock;
    using Row = FastResourceController;

    namespace
    {
        // Counts only the allies that AllyPlaces grants a line, so the result can be lower than
        // the number he owns.
        int AlliesInLines()
        {
            const auto& own = Holding().Allies;
            return static_cast<int>(
                std::ranges::count_if(own.Allies, [&](const auto& ally) { return AllyPlaces::HasLine(own, *ally); }));
        }

        // Gives the lowest line number that no ally holds, counting from 0: with slots 0 and 2
        // taken it gives 1. An ally whose slot is negative never blocks a number.
        int FirstFreeLine()
        {
            int line = 0;
            while (std::ranges::any_of(Holding().Allies.Allies, [&](const auto& ally) { return ally->Slot == line; }))
                ++line;
            return line;
        }

        // His own, then those that a free line could take, or one that stands for the line that he lacks.
        std::vector<PlayerAlly> AllyRows()
        {
            // Once this many allies stand in lines, no row is added for a further line.
            constexpr int mostLines = 3;

            const auto& own = Holding().Allies;
            std::vector<PlayerAlly> rows;
            for (const auto& ally : own.Allies)
                rows.push_back(*ally);
            // With 2 lines and 1 ally in them, every unlocked kind he does not own yet is offered.
            // With 2 lines and 2 allies, a single extra row stands for the third line. With 3
            // allies in lines nothing is added.
            if (AlliesInLines() < own.Lines)
            {
                // NotInSlot is what later sends these rows down the free path, so they need no
                // other data than their kind.
                for (const auto& kind : Owner().Unlock.Allies.Progress)
                    if (!own.GetAlly(kind.Id))
                        rows.push_back({.Id = kind.Id, .Slot = Row::NotInSlot});
            }
            else if (AlliesInLines() < mostLines)
                rows.push_back({.Id = EMob::AllyPrisoner, .Slot = Row::NotInSlot});
            return rows;
        }

        // Its button rests until the server's answer draws the row anew.
        void OnOneClick(Button& button, std::function<void()> action)
        {
            // The button is captured by reference, so it must live as long as its handler; the
            // action is moved in and owned by it.
            Ui::SetOnClick(button,
                           [&button, action = std::move(action)]
                           {
                               // Switched off before the action runs, so that a second tap cannot
                               // send the same request, and so that anything the action sets on
                               // the button stands.
                               button.IsInteractable = false;
                               action();
                           });
        }
    }

    // ---- the parts of a row ----

    void Row::ShowFree(bool hasLine, EBuilding capsule, Action open)
    {
        // Rows are pooled, so the full view of a former model has to be hidden here.
        Full->SetActive(false);
        Plus->SetActive(hasLine);
        // An earlier tap may have left the button resting; without this a reused row would stay
        // dead.
        Plus->IsInteractable = true;
        OnOneClick(*Plus, std::move(open));
        // The name of the building is shown only when a line is lacking. With a line the text is
        // emptied and the picture set by the caller stays, which is why the caller sets it first.
        CapsuleText->Content = hasLine ? "" : TextResource::Требуется + " " + TextLocalExt::Name(capsule);
        if (!hasLine)
            Image->Sprite = ImageExt::GetSprite(capsule, 0);
    }

    // Fills the common part of a row that has something to show. It must run before ShowOrder,
    // which reads the progress bar and may recolour the level.
    void Row::ShowFull(int level, int count, int form, float progress)
    {
        constexpr Color secondForm{0.5F, 0.5F, 1, 1};

        Full->SetActive(true);
        Plus->SetActive(false);
        CapsuleText->Content.clear();
        Lvl->Content = fmt::format("{0} {1}", TextResource::LVL, level);
        // Undoes the red that ShowOrder may have left on this row at the last drawing.
        Lvl->Color = Color::White;
        CountText->Content = std::to_string(count);
        // Form 0 is white, form 1 bluish, and any higher one yellow.
        FormImage->Color = form == 0 ? Color::White : form == 1 ? secondForm : Color::Yellow;
        ExpProgressImage->FillAmount = progress;
        // A default label; the row of a building replaces it when at least one such building
        // stands.
        UpText->Content = LocalText::Get("BaseRaise");
    }

    // Looks through all slots for an order of the same type and kind, so one kind cannot be
    // ordered from here a second time while the first order is in a slot.
    void Row::ShowOrder(EOrderType type, int id, bool canAfford, Action order)
    {
        const bool isOrdered = std::ranges::any_of(
            Holding().Slots.Slots, [&](const auto& slot)
            { return slot->Order && slot->Order->Type == type && slot->Order->Item.SubType == id; });
        if (ExpProgressImage->FillAmount >= 1)
            Lvl->Color = Color::Red; // only a research lets it rise
        OrderText->Content = LocalText::Get(isOrdered ? "BaseOrdered" : "BaseOrder");
        // All three must hold: no such order yet, at least one can be paid for, and a delivery
        // slot is there to take it.
        OrderButton->IsInteractable = !isOrdered && canAfford && OrdersSelection::IsDelyverySlot();
        OnOneClick(*OrderButton, std::move(order));
    }

    // An id of 0 means that there is no target, and keeps the button off even when he owns the
    // bonus.
    void Row::ShowBonus(EBonus bonus, int id)
    {
        UpButton->IsInteractable = id != 0 && Owner().Bonuses.Count(bonus) > 0;
        BonusImage->Sprite = ImageExt::GetSprite(bonus);
        Ui::SetOnClick(*UpButton,
                       [this, bonus, id]
                       {
                           ReplyWait::During(*UpButton, OperationCode::UseBonus,
                                             [=] { UIPlayController::I->DoUskor(bonus, id, nullptr, true); });
                           UIImages::ShowUIAnimationGexaedr(GetTransform().Position().XY());
                       });
    }

    // The id and form are passed on as they are. Allies and drones pass form 0, while a building
    // passes the form after its own.
    void Row::ShowNextForm(bool isShown, EMeltType kind, int id, int form)
    {
        NextFormButton->SetActive(isShown);
        NextFormButton->IsInteractable = true;
        OnOneClick(*NextFormButton, [=] { Game().SendSelectNextForm(kind, id, form); });
    }

    // ---- rows ----

    void Row::Show(const PlayerAlly& ally)
    {
        // Copied out because the handlers below run long after this drawing and must not refer to
        // the model passed in.
        const auto kind = ally.Id;
        Image->Sprite = ImageExt::GetSprite(kind);
        // The line is looked up at the tap and not at the drawing, so it fits the allies he has by
        // then.
        if (ally.Slot == NotInSlot)
            return ShowFree(AlliesInLines() < Holding().Allies.Lines, EBuilding::TacticOutpost,
                            [kind] { Game().SendSelectAlly(kind, FirstFreeLine()); });
        // The amount is fixed at the drawing: the order sends this number and the notice names the
        // same one. A change of currency redraws the row and so renews it.
        const int most = OrdersSelection::GetAlliesMax(kind);
        ShowFull(ally.Lvl, ally.GetAll(), ally.Form, Share(ally.Expa, MainConstants::XpForNextLevel(ally)));
        ShowOrder(EOrderType::Ally, ToNumber(kind), most > 0,
                  [=]
                  {
                      // The ally is fetched again by its kind, so the handler keeps no reference
                      // to the drawn model.
                      Game().SendBuyAlly(Holding().Allies.GetAlly(kind), most);
                      OrdersSelection::Announce(most, TextLocalExt::Name(kind));
                  });
        ShowBonus(EBonus::DaylikXpAlly, ToNumber(kind));
        // The button shows only while the ally is ready for it and a higher form of this kind is
        // unlocked.
        ShowNextForm(ally.CanSetNextForm() && ally.Form < Owner().Unlock.Allies.GetForm(kind), EMeltType::Ally,
                     ToNumber(kind), 0);
    }

    // Works as the row of an ally does, but whether it is full depends on Open and not on a slot.
    void Row::Show(const PlayerDron& dron)
    {
        const auto kind = dron.Id;
        Image->Sprite = ImageExt::GetSprite(kind);
        // For a kind that is not open yet, the plus sends the drone order with a count of 0.
        if (!dron.Open)
            return ShowFree(Holding().Drons.CanAddLine(kind), EBuilding::TacticPlant,
                            [kind] { Game().SendOrderDrons(kind, 0); });
        const int most = OrdersSelection::GetDronsMax(kind);
        // Drones are counted as money of their kind, so the number comes from the player model and
        // not from the drone record.
        ShowFull(dron.Lvl, PlayerModel::I->GetMoney(kind), dron.Form,
                 Share(dron.Expa, MainConstants::XpForNextLevel(dron)));
        ShowOrder(EOrderType::Dron, ToNumber(kind), most > 0,
                  [=]
                  {
                      Game().SendOrderDrons(kind, most);
                      OrdersSelection::Announce(most, TextLocalExt::Name(kind));
                  });
        ShowBonus(EBonus::DaylikXpDron, ToNumber(kind));
        ShowNextForm(dron.CanSetNextForm() && dron.Form < Owner().Unlock.Drons.GetForm(kind), EMeltType::Dron,
                     ToNumber(kind), 0);
    }

    // One row stands for all buildings of one type and form. It does not use ShowOrder, since its
    // button upgrades a standing building and takes up no delivery slot.
    void Row::Show(const ResearchInfo& info)
    {
        constexpr float percent = 100;

        const auto& research = *info.Research;
        const auto built = PlayerModel::I->GetBuildings()->GetAllBuildingsOfTypeAndLevel(info.Id, info.Form);
        // The building with the least Boost is the target of both the bonus and the upgrade. The
        // check for an empty list is needed, as min must not be called on an empty range.
        const auto weakest = built.empty() ? nullptr : std::ranges::min(built, {}, &Building::Boost);
        Image->Sprite = ImageExt::GetSprite(info.Id, info.Form);
        ShowFull(research.Up, static_cast<int>(built.size()), info.Form,
                 Share(research.Count, MainConstants::BuildingsForLevelCount(info.Form)));
        // With nothing built the id is 0, which turns the bonus button off.
        ShowBonus(EBonus::DaylikXpBuilding, weakest ? weakest->GetIntIdFromPos() : 0);
        if (weakest)
        {
            // The label shows the mean synergy in percent: 0.2 and 0.5 give 0.7 * 100 / 2 = 35.
            // The division is sound because a weakest building exists only when the list is not
            // empty.
            float synergy = 0;
            for (const auto& building : built)
                synergy += building->Synergy;
            UpText->Content =
                LocalText::Get("BaseEnergy", std::lround(synergy * percent / static_cast<float>(built.size())));
        }
        // A finished upgrade line is tested first, so it wins over one that is under way.
        OrderText->Content = LocalText::Get(research.IsMaxUpgrade()  ? "BaseUpgraded"
                                            : research.IsUpgrading() ? "BaseUpgrading"
                                                                     : "BaseRaise");
        OrderButton->SetActive(EnumsExtensions::IsUpgraded(info.Id));
        // The test for a weakest building must stay before the cost, which is read through it.
        OrderButton->IsInteractable =
            research.CanUpgrade() && weakest && PlayerModel::I->CanBuy(ECurrency::Gold, weakest->GetUpgradeGoldCost());
        OnOneClick(*OrderButton, [weakest] { Game().SendBuildingComand(weakest, EBuildingComand::Upgrade); });
        // The next form must exist, be unlocked, and not be passed already. If the line's selected
        // form is 2, the rows of forms 0 and 1 fail the last test and show no button.
        ShowNextForm(research.CanNextForm(info.Form) &&
                         info.Form < std::min(Construction::MaxForm, Owner().Unlock.Builds.GetForm(info.Id)) &&
                         Holding().Researches.GetResearchLine(info.Id)->SelectedForm <= info.Form,
                     EMeltType::Building, ToNumber(info.Id), info.Form + 1);
    }

    // ---- the window ----

    void FastResourcesUIController::OnEnable()
    {
        auto& game = Game();
        // These events share one full redraw, so a new one needs only to be added to the list. The
        // two below carry an argument that the redraw does not use, hence their lambdas.
        for (auto* change : {&game.OnUpdateAllies, &game.OnUpdateDrons, &game.OnUpdateSlots, &game.OnUpdateBonuses,
                             &game.OnUpdateCurrency})
            Listen(*change, &FastResourcesUIController::Show);
        Listen(game.OnUpdateResearch, [this](const Ref<ResearchLine>&) { Show(); });
        Listen(game.OnBuildingEvent, [this](const BuildingComand&) { Show(); });
        OnSlotBack(*this, [this] { Show(); });
        // Emptied before the first drawing, so that KeepPlaces has no earlier order to hold to
        // when the page opens. The buildings are not passed through KeepPlaces and need no
        // clearing.
        drons_.Sources.clear();
        allies_.Sources.clear();
        Show();
    }

    // Redraws all three lists and the notice. It can be called at any time while the page is open,
    // since it keeps no state but that of the pools.
    void FastResourcesUIController::Show()
    {
        const auto show = [](const auto& model, Row& row) { row.Show(model); };
        // A copy, so that the sorting does not disturb the order in the player's own holding.
        std::vector drons(Holding().Drons.Drons.begin(), Holding().Drons.Drons.end());
        // Open kinds come first and each group keeps its order: closed A, open B, closed C, open D
        // become B, D, A, C.
        std::ranges::stable_partition(drons, &PlayerDron::Open);
        KeepPlaces(drons, drons_.Sources, &PlayerDron::Id);
        drons_.ShowAll(drons, *ResourcePrefab, *DronsRoot, show);
        auto allies = AllyRows();
        KeepPlaces(allies, allies_.Sources, &PlayerAlly::Id);
        allies_.ShowAll(allies, *ResourcePrefab, *AlliesRoot, show);
        const auto researches = Holding().Researches.GetResearchInfos();
        builds_.ShowAll(researches, *ResourcePrefab, *BuildsRoot, show);
        NoBuilds->SetActive(researches.empty());
        WhyNoOrder->Content = WhyNot();
    }

    // Names the first obstacle only, in the order slot, stock, gold. The order matters: without
    // any stock the gold test fails too, and would give the wrong reason.
    std::string FastResourcesUIController::WhyNot()
    {
        const auto& own = Holding();
        const bool hasGoods = !own.Allies.Allies.empty() || std::ranges::any_of(own.Drons.Drons, &PlayerDron::Open);
        // It is enough that one open drone kind or one ally can be paid for.
        const bool canPay = std::ranges::any_of(own.Drons.Drons, [](const auto& dron)
                                                { return dron.Open && OrdersSelection::GetDronsMax(dron.Id) > 0; }) ||
                            std::ranges::any_of(own.Allies.Allies, [](const auto& ally)
                                                { return OrdersSelection::GetAlliesMax(ally->Id) > 0; });
        return !OrdersSelection::IsDelyverySlot() ? TextResource::Нетслотов
               : !hasGoods                        ? LocalText::Get("BaseNoStocks")
               : !canPay                          ? TextResource::Нужнобольшоезолота
                                                  : "";
    }

    void FastResourcesUIController::OnOpenShopsClick()
    {
        UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopDrones);
    }

    void FastResourcesUIController::OnCloseClick()
    {
        UIPlayController::I->CloseCurrentUI();
    }
}
