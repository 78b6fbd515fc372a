/*
 * Runs the window where allies are trained, sent into battle and traded. Its own lines and the
 * list of kinds share one grid of cells, so the view that is opened writes the cells it uses anew,
 * and SwitchView decides which parts of the window are visible. A tap on a cell leads to the list
 * or to the trade, and orders go out through Game(). The update event for allies then brings the
 * open view up to date.
 */
#include "client/base/stock/AllyUIController.h"

#include "client/base/stock/BuySellSliderUIController.h"
#include "client/base/stock/CollectionsMeltUIController.h"
#include "client/base/stock/LeftMenuSlotsUIController.h"
#include "client/base/stock/Stock.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/heroes/overview/OverviewStatRow.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/MainConstants.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraForce.h"
#include "common/terra/holding/AllyPlaces.h"
#include "platform/interface/Icons.h"

namespace Trelvane::Client
{
    RECORDS(AddAllyButtonController, AllyUIController)
    RESETS(Run, AddAllyButtonController::IsAllySwitherOpened)

    using namespace Stock;

    namespace
    {
        // Gives null for a line that nobody holds. ShowMyAllies passes that on to draw an empty
        // cell, and ShowSelectAlly looks for it to find a free line.
        Ref<PlayerAlly> AllyOfLine(int line)
        {
            const auto& allies = Holding().Allies.Allies;
            const auto found = std::ranges::find(allies, line, &PlayerAlly::Slot);
            return found == allies.end() ? nullptr : *found;
        }

        int FreePlaces()
        {
            return Holding().GetFreeAllyBattlePlaces(Owner(), PlayerModel::Location());
        }
    }

    // ---- a cell ----

    void AddAllyButtonController::SetMyAllyState(const Ref<PlayerAlly>& ally, bool canAdd)
    {
        // Stands in for an ally without a record of unlocked forms. It is static so that the
        // pointer given to Show stays valid after this call.
        static const PlayerProgress<EMob> nothingUnlocked;

        AllyCount = ally;
        AllyType = ally ? &ally->GetMobType() : nullptr;
        // The branch is chosen by ally, after the semicolon. A null unlocked is no reason for an
        // empty line.
        if (const auto* unlocked = ally ? Owner().Unlock.Allies.Get(ally->Id) : nullptr; ally)
            Show({EMeltType::Ally, ToNumber(ally->Id), ally->Form, ally->Lvl, ally->GetAll(),
                  ImageExt::GetSprite(ally->Id), unlocked ? unlocked : &nothingUnlocked, EBonus::UskorXpAlly});
        else
            ShowEmptyLine();
        if (State == ButtonTypeE::ProgressSelected) // drones alone have the number last
            Level->Content = fmt::format("{0}\u00a0{1}", ally->Lvl, TextResource::LVL);

        // The cell may have served the list of kinds before, where this button was on.
        ButtonTrainAlly->SetActive(false);
        ImageForm->SetActive(ally && State != ButtonTypeE::None && State != ButtonTypeE::Blocked);
        if (ally)
            ImageForm->Sprite = ImageExt::GetSprite(static_cast<ERarety>(ally->Form));
        // With 2 in the stack and none in battle only adding is possible, and that only while
        // canAdd holds.
        ButtonAddAlly->IsInteractable = ally && canAdd && ally->InStack > 0;
        ButtonRemoveAlly->IsInteractable = ally && ally->InBattle > 0;
        // Comes last, because the open switcher hides the star that was set above and replaces the
        // text of the level.
        ShowSwitcher(IsAllySwitherOpened);
    }

    void AddAllyButtonController::ShowSwitcher(bool open)
    {
        // The test of AllyCount also guards the text below, which reads it. With 5 in the stack
        // and 2 in battle the cell reads 5, an arrow and 2.
        const bool isSwitched = open && AllyCount && State == ButtonTypeE::ProgressSelected;
        ButtonAddAlly->SetActive(isSwitched);
        ButtonRemoveAlly->SetActive(isSwitched);
        if (!isSwitched)
            return;
        ImageForm->SetActive(false);
        ButtonUskor->SetActive(false);
        Level->Content = fmt::format("{0} {1} {2}", AllyCount->InStack, Icons::Right, AllyCount->InBattle);
    }

    void AddAllyButtonController::AddAllyClick()
    {
        Game().SendChangeAllyCount(AllyCount->Id, 1);
    }

    void AddAllyButtonController::RemoveAllyClick()
    {
        Game().SendChangeAllyCount(AllyCount->Id, -1);
    }

    void AddAllyButtonController::SetTrainAllyState(const MobType& kind, bool canTrain)
    {
        // While locks are on, a kind needs both the level and an entry among the unlocked. One of
        // level 5 stays grey for a character of level 4 even if it is unlocked, and SetState is
        // given that 5; an open kind gives 0.
        const bool isOpen = !MainConstants::IsLockEnabled ||
                            (PlayerModel::I->Character->Level >= kind.Level && Owner().Unlock.Allies.Contains(kind.Id));
        AllyType = &kind;
        AllyCount = Holding().Allies.GetAlly(kind.Id);
        SetState(ButtonTypeE::SelectNew, isOpen ? 0 : kind.Level);
        Picture->Sprite = ImageExt::GetSprite(kind.Id);
        SetGrey(*Picture, !isOpen);
        Count->SetActive(AllyCount != nullptr);
        Count->Content = std::to_string(AllyCount ? AllyCount->GetAll() : 0);
        ImageForm->SetActive(false);
        ShowSwitcher(false);
        // This hides the button of a locked kind, while the next line only disables it: when no
        // line is open for training, or when HasLine already holds for the ally of this kind.
        ButtonTrainAlly->SetActive(isOpen);
        ButtonTrainAlly->IsInteractable =
            canTrain && (!AllyCount || !AllyPlaces::HasLine(Holding().Allies, *AllyCount));
    }

    // ---- the window ----

    void AllyUIController::OnEnable()
    {
        UIObjects::LeftMenuSlots()->Show(*Root);
        Listen(Game().OnUpdateAllies, &AllyUIController::UpdateAllyView);
        ShowMyAllies();
    }

    void AllyUIController::UpdateAllyView()
    {
        // The trade is redrawn in place and keeps the slider's value. Going on to ShowMyAllies
        // would close it with each update.
        if (CurrentView == ViewE::BuyAlly)
        {
            if (const auto ally = Holding().Allies.GetAlly(_traded))
                ShowAbilities(ally->GetMobType(), ally.get());
            return ShowTrade(false); // with his form and level his price rises
        }
        // The list of kinds stays as it is on an update, and the allies are not spawned again from
        // here while it is open.
        if (CurrentView != ViewE::MyAllies)
            return;
        ShowMyAllies();
        if (PlayerLinks::PlayerAllies)
            PlayerLinks::PlayerAllies->SpawnAllAllies();
    }

    void AllyUIController::SwitchView(ViewE view)
    {
        CurrentView = view;
        const bool isMine = view == ViewE::MyAllies;
        constexpr int all = 3;
        // Only the player's own lines can be shown as closed. The other views pass 3, so that the
        // grid is free for their cells.
        ShowClosedLines(*BlockedLine1, *BlockedLine2, isMine ? Holding().Allies.Lines : all);
        FullViewRoot->SetActive(view == ViewE::BuyAlly);
        MinViewRoot->SetActive(view != ViewE::BuyAlly);
        TitleOf(*this).SetActive(view != ViewE::BuyAlly);
        AllyStack->SetActive(isMine);
        Root->SetActive(isMine);
        StatView->SetActive(!isMine);
        CloseButton->SetActive(!isMine);
    }

    void AllyUIController::OnListClick()
    {
        CurrentView == ViewE::SelectAlly ? ShowMyAllies() : ShowSelectAlly(0);
    }

    void AllyUIController::OpenAllySwitcher()
    {
        // The flag is static and outlives the window. The cells read it in SetMyAllyState, so they
        // must be drawn again to follow it.
        AddAllyButtonController::IsAllySwitherOpened = !AddAllyButtonController::IsAllySwitherOpened;
        ShowMyAllies();
    }

    void AllyUIController::ExpandStatsClick()
    {
        const auto rows = StatView->GetComponentsBelow<OverviewStatRow>();
        // One open group is enough to close them all: with 1 of 6 open, a click leaves none open,
        // and the next click opens all 6.
        const bool isAnyOpen = std::ranges::any_of(rows, [](const auto* row) { return row->Data->IsActiveSelf(); });
        for (auto* row : rows)
            row->Show(!isAnyOpen);
    }

    void AllyUIController::AddButtons(int count)
    {
        // The old size is noted before the grid grows, so that only new buttons get listeners.
        // Subscribing the older ones again could make one tap act twice.
        const auto known = Buttons.size();
        Client::AddButtons(Buttons, AllyButtonPrefab, *AllyGrid, count);
        for (size_t i = known; i < Buttons.size(); ++i)
        {
            Buttons[i]->OnNeedAllySelect.Add(this, &AllyUIController::OnSelectAlly);
            Buttons[i]->OnNeedOpenTrain.Add(this, &AllyUIController::OnTrainAlly);
        }
    }

    void AllyUIController::ShowMyAllies()
    {
        const int cells = Holding().Allies.Lines * FormCellController::Forms;
        AddButtons(cells);
        // What CountInWay gives counts as room too: 0 free places and 1 in the way still let him
        // add.
        const bool canAdd = FreePlaces() + AllyPlaces::CountInWay(Holding().Allies) > 0;
        for (int i = 0; i < cells; ++i)
        {
            auto& cell = *Buttons[static_cast<size_t>(i)];
            // Place goes first, because the SlotLine read on the next line must belong to this
            // index.
            cell.Place(i);
            cell.SetMyAllyState(AllyOfLine(cell.SlotLine), canAdd);
        }
        SwitchView(ViewE::MyAllies);
        ShowAllyStack();
    }

    void AllyUIController::OnSelectAlly(AddAllyButtonController& button)
    {
        // In the list a tap only shows the values of a kind, as training has its own button. Among
        // his own lines a filled cell opens the trade, and an empty one opens the list for that
        // line.
        if (CurrentView == ViewE::SelectAlly)
            ShowAbilities(*button.AllyType, nullptr);
        else if (button.AllyCount)
            ShowBuyAlly(button);
        else
            ShowSelectAlly(button.SlotLine);
    }

    // A picture for each place in battle.
    void AllyUIController::ShowAllyStack()
    {
        constexpr int mostShown = 20;

        std::vector<EMob> places;
        for (const auto& ally : Holding().Allies.Allies)
            places.insert(places.end(), static_cast<size_t>(ally->InBattle), ally->Id);
        // The fighting and the free places make the whole row. With 3 fighting and 2 free, resize
        // adds two EMob::No, which get the empty picture; beyond 20 it cuts the end off. The clamp
        // at 0 keeps a negative sum from turning into a huge size_t.
        const int all = Holding().Allies.CountInBattle() + FreePlaces();
        places.resize(static_cast<size_t>(std::clamp(all, 0, mostShown)), EMob::No);
        allyStackImages_.ShowAll(
            places, *AllyImagePrefab, *AllyStack, [](EMob kind, Image& image)
            { image.Sprite = kind == EMob::No ? ImageExt::AllyNoImage() : ImageExt::GetSprite(kind); });
    }

    void AllyUIController::ShowSelectAlly(int line)
    {
        // This is a copy, so the sorting leaves the common list in its order. Kinds of equal level
        // keep their order among themselves.
        auto kinds = MobTypeList::Get().Allies;
        std::ranges::stable_sort(kinds, {}, &MobType::Level);
        while (AllyOfLine(line))
            ++line;
        _trainForSlotNumber = line;

        AddButtons(static_cast<int>(kinds.size()));
        for (size_t i = 0; const auto& kind : kinds)
            Buttons[i++]->SetTrainAllyState(*kind, line < Holding().Allies.Lines);
        SwitchView(ViewE::SelectAlly);
        // Fills the rows of figures at once, which would otherwise still show whoever was looked
        // at before.
        if (!kinds.empty())
            ShowAbilities(*kinds.front(), nullptr);
    }

    void AllyUIController::OnTrainAlly(const MobType& kind)
    {
        constexpr int beats = 7;
        constexpr float swell = 1.1F, beat = 0.4F;

        Game().SendSelectAlly(kind.Id, _trainForSlotNumber);
        ShowMyAllies();
        // Searched after the redraw, since that is what gives the cells their new AllyType. If no
        // cell has the kind, nothing pulses.
        const auto trained = std::ranges::find(Buttons, &kind, [](const auto& button) { return button->AllyType; });
        if (trained != Buttons.end())
            Ui::DOScaleAnimation((*trained)->Picture->GetTransform(), beats, swell, beat);
    }

    void AllyUIController::ShowBuyAlly(const AddAllyButtonController& button)
    {
        // A Ref of its own keeps the ally for this call even if the cell is drawn anew meanwhile.
        const auto ally = button.AllyCount;
        // Only the id is kept, and ShowTrade looks the ally up by it at each update. It must be
        // set before that call.
        _traded = ally->Id;
        SwitchView(ViewE::BuyAlly);
        // The last argument tells whether the tapped cell is his present form. For another form
        // the panel may offer to activate it.
        UIObjects::CollectionsMelt()->Show(MeltRoot.Get(), *ally, button.SlotLevel == ally->Form);
        ShowAbilities(ally->GetMobType(), ally.get());
        ShowTrade(true);
    }

    void AllyUIController::ShowTrade(bool resetValue)
    {
        constexpr int limit = 999;

        const auto ally = Holding().Allies.GetAlly(_traded);
        if (!ally)
            return;
        const int league = PlayerModel::I->League();
        // The slider keeps this function after the method has returned, so the Ref is captured by
        // value. A deal also ends the view: the player is led back to his lines.
        const auto trade = [this, ally](int count)
        {
            Game().SendBuyAlly(ally, count);
            ShowMyAllies();
        };
        // The slider gets functions for the count and the limit, not numbers, so it sees losses in
        // battle the next time it asks.
        UIObjects::Slider()->Show(*TradeRoot, resetValue,
                                  {EOrderType::Ally, static_cast<float>(ally->GetSellPrice(league)),
                                   static_cast<float>(ally->GetBuyPrice(league)), trade, [kind = ally->Id]
                                   { return Holding().Allies.CountAll(kind); }, [] { return limit; }});
    }

    void AllyUIController::ShowAbilities(const MobType& kind, const PlayerAlly* ally)
    {
        constexpr int bodyValues = 6;

        const auto build = [&] { return ally ? ally->GetCombatProfile() : kind.CombatProfile(); };
        // Built twice, because AddForceToAlly changes untrained, and profile must keep its own
        // values. The changed one is then added as a further stage for the rows to draw.
        const auto profile = build(), untrained = build();
        untrained->AddForceToAlly(0, -1, 0);
        profile->GetStages().push_back(untrained);
        SwordRow->ShowSword(*profile);
        GunRow->ShowGun(*profile);
        StaffRow->ShowStuff(*profile);
        ArmorRow->ShowArmor(*profile);
        // The sum is shown as an average over six values: 300 reads as 50, without decimals.
        EnduranceRow->ShowEndurance(*profile, fmt::format("{0:.0f}", profile->Common.GetFisicksSum100() / bodyValues));
        ForesightRow->ShowForesight(*profile, fmt::format("{0:.0f}", profile->Common.GetStavkasSum()));
        AllyNameText->SetActive(!ally);
        AllyNameText->Content = TextLocalExt::Name(kind.Id);
    }
}
