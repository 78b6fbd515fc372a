#include "client/base/stock/AllyUIController.h"

#include "client/base/stock/BuySellSliderUIController.h"
#include "client/base/stock/CollectionsMeltUIController.h"
#include "client/base/stock/LeftMenuSlotsUIController.h"
#include "client/base/stock/Stock.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/heroes/overview/OverviewStatRow.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraForce.h"
#include "platform/interface/Icons.h"

namespace Trelvane::Client
{
    RECORDS(AddAllyButtonController, AllyUIController)
    RESETS(Run, AddAllyButtonController::IsAllySwitherOpened)

    using namespace Stock;

    namespace
    {
        Ref<PlayerAlly> AllyOfLine(int line)
        {
            const auto& allies = Holding().Allies.Allies;
            const auto found = std::ranges::find(allies, line, &PlayerAlly::Slot);
            return found == allies.end() ? nullptr : *found;
        }
    }

    // ---- a cell ----

    void AddAllyButtonController::SetMyAllyState(const PlayerAlly* ally, bool canAdd)
    {
        static const PlayerProgress<EMob> nothingUnlocked;

        if (const auto* unlocked = ally ? Owner().Unlock.Allies.Get(ally->Id) : nullptr; ally)
            Show({EMeltType::Ally, ToNumber(ally->Id), ally->Form, ally->Lvl, ally->GetAll(),
                  ImageExt::GetSprite(ally->Id), unlocked ? unlocked : &nothingUnlocked, EBonus::UskorXpAlly});
        else
            ShowEmptyLine();

        const bool isSwitched = State == ButtonTypeE::ProgressSelected && IsAllySwitherOpened;
        ButtonTrainAlly->SetActive(false);
        ImageForm->SetActive(ally && !isSwitched && State != ButtonTypeE::None && State != ButtonTypeE::Blocked);
        if (ally)
            ImageForm->Sprite = ImageExt::GetSprite(static_cast<ERarety>(ally->Form));
        ButtonAddAlly->SetActive(isSwitched);
        ButtonRemoveAlly->SetActive(isSwitched);
        if (!isSwitched)
            return;
        ButtonUskor->SetActive(false);
        Level->Content = fmt::format("{0} {1} {2}", ally->InStack, Icons::Right, ally->InBattle);
        ButtonAddAlly->IsInteractable = canAdd && ally->InStack > 0;
        ButtonRemoveAlly->IsInteractable = ally->InBattle > 0;
        Ui::SetOnClick(*ButtonAddAlly, [kind = ally->Id] { Game().SendChangeAllyCount(kind, 1); });
        Ui::SetOnClick(*ButtonRemoveAlly, [kind = ally->Id] { Game().SendChangeAllyCount(kind, -1); });
    }

    void AddAllyButtonController::SetTrainAllyState(const MobType& kind, bool canTrain)
    {
        const bool isOpen = !MainConstants::IsLockEnabled ||
                            (PlayerModel::I->Character->Level >= kind.Level && Owner().Unlock.Allies.Contains(kind.Id));
        const auto own = Holding().Allies.GetAlly(kind.Id);
        SetState(ButtonTypeE::SelectNew, isOpen ? 0 : kind.Level);
        Picture->Sprite = ImageExt::GetSprite(kind.Id);
        SetGrey(*Picture, !isOpen);
        Count->SetActive(own != nullptr);
        Count->Content = std::to_string(own ? own->GetAll() : 0);
        ImageForm->SetActive(false);
        ButtonAddAlly->SetActive(false);
        ButtonRemoveAlly->SetActive(false);
        ButtonTrainAlly->SetActive(isOpen);
        ButtonTrainAlly->IsInteractable = canTrain && (!own || own->Slot == PlayerAllies::NotInSlot);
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
        BlockedLine1->SetActive(isMine && Holding().Allies.Lines < 2);
        BlockedLine2->SetActive(isMine && Holding().Allies.Lines < 3);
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

    void AllyUIController::OnSwitcherClick()
    {
        AddAllyButtonController::IsAllySwitherOpened = !AddAllyButtonController::IsAllySwitherOpened;
        ShowMyAllies();
    }

    void AllyUIController::ExpandStatsClick()
    {
        const auto rows = StatView->GetComponentsBelow<OverviewStatRow>();
        const bool isAnyOpen = std::ranges::any_of(rows, [](const auto* row) { return row->Data->IsActiveSelf(); });
        for (auto* row : rows)
            row->Show(!isAnyOpen);
    }

    void AllyUIController::ShowMyAllies()
    {
        const int cells = Holding().Allies.Lines * FormCellController::Forms;
        AddButtons(Buttons, AllyButtonPrefab, *AllyGrid, cells);
        for (int i = 0; i < cells; ++i)
        {
            auto& cell = *Buttons[static_cast<size_t>(i)];
            cell.Place(i);
            const auto ally = AllyOfLine(cell.SlotLine);
            cell.SetMyAllyState(ally.get(), Holding().GetFreeAllyBattlePlaces() > 0);
            Ui::SetOnClick(*cell.Button, [this, ally, line = cell.SlotLine, form = cell.SlotLevel]
                           { ally ? ShowBuyAlly(ally, form == ally->Form) : ShowSelectAlly(line); });
        }
        SwitchView(ViewE::MyAllies);
        ShowAllyStack();
    }

    // A picture for each place in battle.
    void AllyUIController::ShowAllyStack()
    {
        constexpr int mostShown = 20;

        std::vector<EMob> places;
        for (const auto& ally : Holding().Allies.Allies)
            places.insert(places.end(), static_cast<size_t>(ally->InBattle), ally->Id);
        places.resize(static_cast<size_t>(std::clamp(Holding().GetTerraForce().Force, 0, mostShown)), EMob::No);
        allyStackImages_.ShowAll(places, *AllyImagePrefab, *AllyStack,
                                 [](EMob kind, Image& image) {
                                     image.Sprite =
                                         kind == EMob::No ? ImageExt::AllyNoImage() : ImageExt::GetSprite(kind);
                                 });
    }

    void AllyUIController::ShowSelectAlly(int line)
    {
        constexpr int beats = 7;
        constexpr float swell = 1.1F, beat = 0.4F;

        auto kinds = MobTypeList::Get().Allies;
        std::ranges::stable_sort(kinds, {}, &MobType::Level);
        while (AllyOfLine(line))
            ++line;

        AddButtons(Buttons, AllyButtonPrefab, *AllyGrid, static_cast<int>(kinds.size()));
        for (size_t i = 0; const auto& kind : kinds)
        {
            auto& cell = *Buttons[i++];
            cell.SetTrainAllyState(*kind, line < Holding().Allies.Lines);
            Ui::SetOnClick(*cell.Button, [this, kind] { ShowAbilities(*kind, nullptr); });
            Ui::SetOnClick(*cell.ButtonTrainAlly,
                           [this, id = kind->Id, line]
                           {
                               Game().SendSelectAlly(id, line);
                               ShowMyAllies();
                               const auto first = static_cast<size_t>(line * FormCellController::Forms);
                               Ui::DOScaleAnimation(Buttons[first]->Picture->GetTransform(), beats, swell, beat);
                           });
        }
        SwitchView(ViewE::SelectAlly);
        if (!kinds.empty())
            ShowAbilities(*kinds.front(), nullptr);
    }

    void AllyUIController::ShowBuyAlly(const Ref<PlayerAlly>& ally, bool isCurrentForm)
    {
        constexpr int limit = 999;

        SwitchView(ViewE::BuyAlly);
        UIObjects::CollectionsMelt()->Show(MeltRoot.Get(), *ally, isCurrentForm);
        ShowAbilities(ally->GetMobType(), ally.get());
        const int league = PlayerModel::I->League();
        const auto trade = [this, ally](int count)
        {
            Game().SendBuyAlly(ally, count);
            ShowMyAllies();
        };
        UIObjects::Slider()->Show(*TradeRoot, true,
                                  {EOrderType::Ally, static_cast<float>(ally->GetSellPrice(league)),
                                   static_cast<float>(ally->GetBuyPrice(league)), trade,
                                   [kind = ally->Id] { return Holding().Allies.CountAll(kind); },
                                   [] { return limit; }});
    }

    void AllyUIController::ShowAbilities(const MobType& kind, const PlayerAlly* ally)
    {
        constexpr int bodyValues = 6;

        const auto build = [&] { return ally ? ally->GetCombatProfile() : kind.CombatProfile(); };
        const auto profile = build(), untrained = build();
        untrained->AddForceToAlly(0, -1, 0);
        profile->GetStages().push_back(untrained);
        SwordRow->ShowSword(*profile);
        GunRow->ShowGun(*profile);
        StaffRow->ShowStuff(*profile);
        ArmorRow->ShowArmor(*profile);
        EnduranceRow->ShowEndurance(*profile, fmt::format("{0:.0f}", profile->Common.GetFisicksSum100() / bodyValues));
        ForesightRow->ShowForesight(*profile, fmt::format("{0:.0f}", profile->Common.GetStavkasSum()));
        AllyNameText->SetActive(!ally);
        AllyNameText->Content = TextLocalExt::Name(kind.Id);
    }
}
