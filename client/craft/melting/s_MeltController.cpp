/*
 * Runs a melting session on the chosen armour. A payment goes through Buy and Ask, and its effect
 * runs when the server agrees; for a melt that is StartMeltContinue, which spends a charge, rolls
 * the furnaces, lights them in turn and ends in EndMelt. Choosing a furnace previews its gains on
 * a copy, and MakeItem applies them to the armour itself. IsLockAllButtons is held through a
 * purchase and a melt, while IsExit is set once, when the player makes the item or leaves.
 */
#include "client/craft/melting/s_MeltController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/Base.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/melting/MeltResoultWindow.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/ScreenParts.h"
#include "common/craft/CraftInfo.h"
#include "common/equipment/BaseArmor.h"
#include "common/player/Times.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/Serialization.h"
#include "common/util/MathExtensions.h"
#include "platform/scenes/Templates.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    using MeltStatPanel = s_MeltController::StatPanel;

    RECORDS(s_MeltController, MeltStatPanel)

    using ArmorCraft::GoldInACrystal;

    namespace
    {
        constexpr float LockShare = 0.05f; // of the armour's price
        constexpr int KeyWorth = 500;      // in gold
        constexpr int ChargesWon = 30;

        // Needs a chosen armour: OnStart returns before its first use when there is none, and Exit
        // tests for one.
        BaseArmor& Armor()
        {
            return *PreCraftController::I->Armor;
        }

        std::string Marked(const std::string& text, bool isChanged)
        {
            return isChanged ? "<color=Main>" + text + "</color>" : text;
        }
    }

    void s_MeltController::OnWake()
    {
        I = this;
    }

    void s_MeltController::OnStart()
    {
        AudioTheme::Inner();
        auto& bar = *NavigationTopPanelController::I;
        bar.Init(NavigationE::Craft);
        // Set before the test for an armour below, so that the player can leave an empty screen
        // too. MakeItem later points both at the result window.
        bar.OnBack = bar.OnClose = Lifetime(this).Guard([this] { Exit(); });
        bar.OnLogo = Lifetime(this).Guard(
            [this]
            {
                // One number serves all the furnaces, so a developer gets three alike; for others
                // each rarity is assigned to itself.
                const auto rarity = static_cast<ERarety>(Dice.Next(ToNumber(ERarety::Legend) + 1));
                for (const auto& gorn : GornList)
                    gorn->State.RarType = Base::IsDeveloper() ? rarity : gorn->State.RarType;
            });
        if (!PreCraftController::I->Armor)
            return MainUI->SetActive(false);
        PlayerModel::I->OnUpdatePlayerProfile.Add(this,
                                                  [this]
                                                  {
                                                      // Emptied before asking, so that a later profile
                                                      // update does not send it again; Ask fills it anew
                                                      // if the connection is lost once more.
                                                      if (const auto again = std::exchange(unanswered_, std::nullopt))
                                                          Ask(*again);
                                                  });
        sesTime_ = Times::Now;
        bar.RecieptName->Content = Armor().GetName();
        ArmorImage->Sprite = DataLoader::LoadRaceArmor(Armor(), 2);
        CurrentPrice = ArmorCraft::MeltPrice(Armor());
        ShowCosts();
        ShowStats();
    }

    int s_MeltController::ShareOfPrice(float share) const
    {
        // For a price of 2000 a share of 0.05 is 100 gold, which is then turned into crystals and
        // rounded. A cheap armour can come out at 0.
        return MathExtensions::Round(static_cast<float>(Armor().Price) * share / GoldInACrystal);
    }

    void s_MeltController::ShowCosts()
    {
        // Shown as a loss: 300 reads "-300", and a free melt reads "0".
        Price->Content = std::to_string(-CurrentPrice);
        LockPrice->Content = LocalText::Get("MeltLockPrice", ShareOfPrice(LockShare));
        ChargesBar->FillAmount = static_cast<float>(Armor().Charges) / ArmorCraft::FullCharge;
        ChargesText->Content = LocalText::Get("MeltCharges", Armor().Charges);
        const bool canMelt = Armor().Charges > 0;
        MeltButton->SetInteractable(canMelt);
        KeyButton->SetInteractable(canMelt); // both help the next melt only
        NavigationTopPanelController::I->GoldPotracheno->Content = std::to_string(PotrachennoeGold);
        for (const auto& gorn : GornList)
            gorn->ShowLock(canMelt);
        // During a melt the button plays its loop, which ShowMeltFlame would kill.
        if (!IsLockAllButtons)
            ShowMeltFlame();
    }

    void s_MeltController::ShowMeltFlame()
    {
        const auto rarityOf = [](const auto& gorn) { return gorn->State.RarType; };
        // The result is dereferenced, so GornList must not be empty.
        const auto best = rarityOf(*std::ranges::max_element(GornList, {}, rarityOf));
        MeltFlame->Kill();
        // Depends on the state of the button, which ShowCosts therefore sets first.
        MeltFlame->Picture().Sprite = Resources::Load<Sprite>("Craft/Melt/MeltButton" + NameOf(best) +
                                                              (MeltButton->IsInteractable ? "On" : "Off"));
    }

    // Nothing can be pressed until the server has answered, whatever it says.
    void s_MeltController::Buy(int price, ECurrency currency, std::function<void()> then)
    {
        const auto send = [=, this]
        {
            // Made for its id alone, which stays with the purchase through every repeat.
            IEntity request;
            request.NewId();
            // Tested again here because the player may have left, or another purchase taken the
            // lock, by the time TryBuy calls this. IsExit comes first, so that a player who has
            // left does not take the lock.
            if (!IsExit && !std::exchange(IsLockAllButtons, true))
                Ask({price, currency, then, request._id});
        };
        if (!IsLockAllButtons)
            PlayerModel::I->TryBuy(price, currency, Lifetime(this).Guard(send));
    }

    // Nobody can tell whether it was paid when the connection is lost before the answer. So the same is asked again.
    void s_MeltController::Ask(const Purchase& purchase)
    {
        ServerController::Game->SendBuyForCraftMelt(purchase.Price, purchase.Currency, purchase.Id);
        ReplyWait::Begin(*this, OperationCode::BuyCraftMelt,
                         [=, this](bool isDone)
                         {
                             // A lost connection keeps the purchase and the lock until a profile
                             // update asks again. A refusal while still in the lobby goes on
                             // below: it releases the lock and redraws the costs without running
                             // Then.
                             if (!isDone && ServerController::I->CurrentState != Network::EClientState::JoinedLobby)
                             {
                                 unanswered_ = purchase;
                                 return;
                             }
                             // Released before Then, because a melt started there takes the lock
                             // for itself, and a release afterwards would open the buttons in the
                             // middle of it.
                             IsLockAllButtons = false;
                             if (isDone)
                                 purchase.Then();
                             ShowCosts();
                         });
    }

    void s_MeltController::StartMelt()
    {
        // A free melt goes through Buy as well, with a price of 0.
        if (Armor().Charges > 0)
            Buy(CurrentPrice, ECurrency::Gold, [this] { Run(StartMeltContinue()); });
    }

    void s_MeltController::OnClickKey()
    {
        // The visible key is also the flag that the next roll will use one, so a second cannot be
        // bought until CalculateChanceFillGorn has hidden it.
        if (!Key->IsActiveSelf())
            Buy(1, ECurrency::Keys,
                [this]
                {
                    PotrachennoeGold += KeyWorth;
                    Help += KeyWorth;
                    Key->SetActive(true);
                });
    }

    void s_MeltController::PutLocker(int numb)
    {
        auto& furnace = GornList.at(static_cast<size_t>(numb))->State;
        // Fixed before the purchase, so that the sums booked below match what was asked for. An
        // index outside the list has already thrown by here.
        const int price = ShareOfPrice(LockShare);
        if (!furnace.IsLocked)
            Buy(price, ECurrency::Crystal,
                [=, this, &furnace]
                {
                    AudioCollection::Cash();
                    PotrachennoeGold += price * GoldInACrystal;
                    Help += price * GoldInACrystal;
                    furnace.IsLocked = true;
                });
    }

    Routine s_MeltController::StartMeltContinue()
    {
        constexpr int NextFrom = 8; // the frame at which the next furnace begins
        // Ask has just released the lock for this purchase.
        IsLockAllButtons = true;
        Price->GetObject().Parent()->SetActive(false); // with its coin
        MeltButtonRepiater->Stop();
        MeltFlame->NewAnimationForAtlass("Craft/Animations/Melt/melt_button", {.IsLoop = true});
        FadeText();
        PrizeText->Content.clear();
        AudioCollection::PlayUIsound("Craft/MeltButton");
        ++countPushToButtonMelt;
        PotrachennoeGold += CurrentPrice;
        // Spent before the roll, which reads 0 charges as a sign that this melt is the last.
        --Armor().Charges;
        // Cleared before ShowStats, which then shows the armour unchanged and disables the make
        // button, as the chosen gains are about to be rolled over.
        ChooseGorn = nullptr;
        HideGorns();
        CalculateChanceFillGorn();
        ShowStats();

        for (const auto& gorn : GornList)
        {
            const auto fire = gorn->Ignite();
            fire->OnEnd = [gorn] { gorn->RevialGorn(); };
            // Staggers the fires: each furnace starts when the one before has reached frame 8, not
            // when it has burnt out.
            co_await Until{[&fire] { return fire->Index >= NextFrom; }};
        }
        // HideGorns has switched this off and RevialGorn switches it on, so it marks the end of
        // the last fire.
        co_await Until{[this] { return GornList.back()->Inside->IsActiveSelf(); }};
        // The check comes first, so that charges won by three alike are there when EndMelt sets
        // the price and redraws the costs.
        EndMelt(CheckThreeOn());
    }

    void s_MeltController::CalculateChanceFillGorn()
    {
        const bool isLegendDue = Armor().Charges == 0 && SavedRarity == ERarety::Legend;
        for (const auto& gorn : GornList)
            gorn->State.Roll(Dice, Key->IsActiveSelf(), isLegendDue);
        // One key serves the roll of all the furnaces and is used up by it.
        Key->SetActive(false);
    }

    void s_MeltController::HideGorns()
    {
        for (const auto& gorn : GornList)
        {
            gorn->Inside->SetActive(false);
            gorn->ThreeUp->Stop();
        }
    }

    bool s_MeltController::CheckThreeOn()
    {
        const auto rarity = GornList.front()->State.RarType;
        if (!std::ranges::all_of(GornList, [rarity](const auto& gorn) { return gorn->State.RarType == rarity; }))
            return false;
        for (const auto& gorn : GornList)
            gorn->ThreeUp->Play();
        // Three rare ones pay crystals back. They are taken off the spending, which can fall below
        // 0 that way.
        if (const int crystals = ShareOfPrice(ArmorCraft::CrystalShare); rarity == ERarety::Rare && crystals > 0)
        {
            ServerController::Game->SendChangeCurrency(crystals, ECurrency::Crystal);
            PotrachennoeGold -= crystals * GoldInACrystal;
        }
        // Epic and legendary threes both refill: 12 charges become 42, or FullCharge if that is
        // less.
        if (rarity >= ERarety::Epic)
            Armor().Charges = std::min(Armor().Charges + ChargesWon, ArmorCraft::FullCharge);
        if (rarity == ERarety::Legend)
            SavedRarity = rarity;
        // Kept so that FadeText can stop the cheer and EndMelt can tell that it is still running.
        cover_ = Run(PlayerCover(rarity));
        // Three regular ones win nothing else, but make the next melt free.
        return rarity == ERarety::Regular;
    }

    // A rarer three is cheered for longer.
    Routine s_MeltController::PlayerCover(ERarety rarity)
    {
        static constexpr const char* Sounds[] = {"base", "base2", "stamp"};
        // In the order in which they appear, one for each round of the cheer, and not matched to a
        // rarity by name.
        Object* const captions[] = {RegularPrize, EpicePrize, RarePrize};
        PrizeText->Content = LocalText::Get("MeltThree" + NameOf(rarity));
        // Regular is 0 and has no sound, hence the test and the step down by 1: Rare plays "base",
        // Legend "stamp".
        if (rarity != ERarety::Regular)
            AudioCollection::PlayUIsound(std::string("Craft/Melt/mega_prize_") + Sounds[ToNumber(rarity) - 1]);
        // Rare gets one round and Legend three, so with the closing second the cheer lasts 3 or 7
        // seconds; Regular has that second alone.
        for (int cheer = 0; cheer < ToNumber(rarity); ++cheer)
        {
            AnimatedCover->SetActive(true);
            AnimatedCover->NewAnimationForAtlass("Craft/Animations/Melt/MeltThreeLine");
            captions[cheer]->SetActive(true);
            Tweens::PunchScale(captions[cheer]->GetTransform(), {0.4f, 0.4f, 0}, 1, 1);
            co_await Seconds{2};
        }
        co_await Seconds{1};
        ShowWhatToDo();
        // Stops cover_, which is this very routine, so it has to come last.
        FadeText();
    }

    void s_MeltController::FadeText()
    {
        cover_.Stop();
        for (Object* part : {RegularPrize.Get(), EpicePrize.Get(), RarePrize.Get(), &AnimatedCover->GetObject()})
            part->SetActive(false);
    }

    // Nothing is taken from the furnaces before one of them is chosen.
    void s_MeltController::ShowWhatToDo()
    {
        PrizeText->Content = ChooseGorn ? "" : LocalText::Get("MeltChoose");
    }

    void s_MeltController::EndMelt(bool isFree)
    {
        CurrentPrice = isFree ? 0 : ArmorCraft::MeltPrice(Armor());
        for (const auto& gorn : GornList)
        {
            // Without a new complect the furnace drops the one from the last melt and offers none.
            if ((gorn->complect = Armor().TryGetNewComplect()))
                gorn->complect->Randomize();
            SetLocker(*gorn);
        }
        // Released before ShowCosts, which draws the flame picture only when the lock is off.
        IsLockAllButtons = false;
        Price->GetObject().Parent()->SetActive(true);
        // A running cheer has its own text up and calls this itself when it ends.
        if (!cover_.IsRunning())
            ShowWhatToDo();
        ShowCosts();
        if (MeltButton->IsInteractable)
            MeltButtonRepiater->Play();
    }

    // A furnace that gives one stat again and again has earned it.
    void s_MeltController::SetLocker(Gorn& gorn)
    {
        const auto stat = gorn.State.EarnedLock();
        if (!stat)
            return;
        AudioCollection::Cash();
        // An earned lock counts as a refund of its price, though no crystals move; Help stays as
        // it was.
        PotrachennoeGold -= ShareOfPrice(LockShare) * GoldInACrystal;
        gorn.State.IsLocked = true;
        gorn.PulseStat(*stat);
    }

    void s_MeltController::OpenGhornStats(int num)
    {
        // Before the first melt the furnaces hold no roll to choose from.
        if (countPushToButtonMelt == 0 || IsLockAllButtons || IsExit)
            return;
        FadeText(); // it would lie over the choice
        ChooseGorn = GornList.at(static_cast<size_t>(num));
        ShowWhatToDo();
        // The shield shared before may not be among the gains of this furnace. The choices for
        // weight and anomality carry over.
        choice_.SharedShield.reset();
        ShowStats();
        GlobalTime::CreateAnimationForAtlass(MakeButton->GetTransform().Position().XY(), MakeButton->GetObject(),
                                             "Craft/Animations/Melt/CreateItem");
    }

    void s_MeltController::ChangeDegradeWeight()
    {
        choice_.IsDegradeWeight = !choice_.IsDegradeWeight;
        ShowStats();
    }

    void s_MeltController::ChangeDegradeAnomality()
    {
        choice_.IsDegradeAnomality = !choice_.IsDegradeAnomality;
        ShowStats();
    }

    void s_MeltController::PereraspredilenieResista(EStat resist)
    {
        // A press while a shield is shared ends the sharing, whichever shield is passed; ShowStats
        // hides the buttons of the other two meanwhile.
        choice_.SharedShield = choice_.SharedShield ? std::nullopt : std::optional(resist);
        ShowStats();
    }

    // By the armour as it would be made, so that what is shown is what the player gets.
    void s_MeltController::ShowStats()
    {
        const auto gains = ChooseGorn ? ChooseGorn->State.GainStats : std::vector<EStat>();
        // A deep copy, because the recalculation writes into the parts as well and the real armour
        // must stay as it is until MakeItem.
        auto melted = Serialization::DeepClone(Armor());
        if (ChooseGorn)
            MeltStats(Armor(), gains, choice_).RecalculateStatsByParts(melted, ChooseGorn->complect.get());
        const auto textOf = [](const BaseArmor& armor, EStat stat)
        {
            if (stat == EStat::Lattice)
                return armor.Complects.empty() ? "" : armor.Complects.front()->GetComplectName();
            // With no gains MeltStats merely reads the armour, so both sides of the comparison go
            // through the same truncation.
            return std::to_string(stat == EStat::Price ? armor.Price
                                                       : ToIntTruncated(MeltStats(armor, {}, {}).PrimalValue(stat)));
        };
        for (const auto& panel : StatPanels)
        {
            const auto text = textOf(melted, panel.Type);
            // Compares the texts, so a change too small to show, such as 40.2 to 40.9, is not
            // marked.
            panel.StatLable->Content = Marked(text, text != textOf(Armor(), panel.Type));
            // Relies on the shields coming first in EStat. With Red shared, the buttons of Blue
            // and Yellow go and that of Red stays; with none shared each type is compared with
            // itself.
            const bool isOtherShield =
                panel.Type <= EStat::Yellow && choice_.SharedShield.value_or(panel.Type) != panel.Type;
            Show(panel.Choice, std::ranges::count(gains, panel.Type) > 0 && !isOtherShield);
        }
        NavigationTopPanelController::I->GoldRaznica->Content = std::to_string(melted.Price - Armor().Price);
        MakeButton->SetInteractable(ChooseGorn);
        PlayerCreateAnimButton(ChooseGorn);
        for (const auto& gorn : GornList)
            gorn->Choose->SetSelected(gorn == ChooseGorn);
    }

    void s_MeltController::PlayerCreateAnimButton(bool canMake)
    {
        auto& label = MakeItemLabel->GetTransform();
        // ShowStats comes here at each change, so the old pulse must go before a new one starts,
        // and the scale it stopped at is put back to 1.
        Tweens::Kill(label);
        label.SetScale(1);
        if (canMake)
            Tweens::Scale(label, 1.12f, 0.6f).SetLoops(-1, ELoop::BackAndForth);
    }

    void s_MeltController::MakeItem()
    {
        // IsExit is set last, so a press during a melt or without a chosen furnace does not end
        // the session.
        if (IsLockAllButtons || !ChooseGorn || std::exchange(IsExit, true))
            return;
        auto& armor = Armor();
        // Read before the armour is changed in place, or the difference below would be 0.
        const int price = armor.Price;
        MeltStats(armor, ChooseGorn->State.GainStats, choice_)
            .RecalculateStatsByParts(armor, ChooseGorn->complect.get());
        const int priceRaznica = armor.Price - price, experience = std::max(0, ArmorCraft::ExperienceFor(priceRaznica));
        armor.StarsForMelt = MeltStats::StarsFor(priceRaznica, price);
        armor.IsScheme = false;
        ServerController::Game->SendSetExperience(experience);
        ServerController::Game->SendEndMelting(armor); // the window may stay open for long; its name comes with the tap
        Utils::FadeAndHide(*MainUI, 1);
        auto& window = *Clone(Templates::Find<MeltResoultWindow>("UI/Craft/Melt/ResoultPref"), {.Parent = MainCanvas});
        window.Init(experience, PreCraftController::I->Armor, PotrachennoeGold, priceRaznica);
        // Exit would do nothing from now on, since IsExit is set, so leaving has to go through the
        // window.
        NavigationTopPanelController::I->OnBack = NavigationTopPanelController::I->OnClose =
            Lifetime(&window).Guard([&window] { window.On_ClickFinish(); });
        TellStatistics(armor.StarsForMelt, experience, priceRaznica);
    }

    void s_MeltController::TellStatistics(int stars, int experience, int priceRaznica) const
    {
        // Repeated gains count each time: Red, Red and Blue make 3 shields.
        const auto count = [this](EStat stat)
        { return static_cast<int>(std::ranges::count(ChooseGorn->State.GainStats, stat)); };
        CraftInfo info;
        info.count = countPushToButtonMelt;
        info.ItemId = Armor().GetName();
        info.PromotionID = Armor()._id;
        info.Saldo = priceRaznica;
        info.rarety = ChooseGorn->State.RarType;
        info.Stars = stars;
        info.exp = experience;
        info.SessionTime = Times::Now - sesTime_;
        info.Help = Help;
        info.Slots = count(EStat::Slot);
        info.Durab = count(EStat::Durability);
        info.Shields = count(EStat::Red) + count(EStat::Blue) + count(EStat::Yellow);
        info.Casing = count(EStat::Casin);
        info.Anomality = count(EStat::Anomality);
        info.ArmorName = NameOf(Armor().ArmorType) + "_" + NameOf(Armor().Race);
        info.zatraty = PotrachennoeGold;
        GameEvents::OnMelt(info);
    }

    void s_MeltController::Exit()
    {
        if (IsLockAllButtons || std::exchange(IsExit, true))
            return;
        // Sent unmade, with the charges that the melts have left it.
        if (PreCraftController::I->Armor)
            ServerController::Game->SendEndMelting(Armor());
        CraftCommon::LeaveTo(EScreen::InnerUI, ESubScreen::InnerCraftMelting);
    }
}
