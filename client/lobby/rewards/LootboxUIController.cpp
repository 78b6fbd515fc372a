/*
 * Runs the window in which a player spends a box's award points on prizes. Init fills the texts
 * and the cards and starts two delays, one for the close button and one that opens the cards
 * unasked; SetNewGold then recounts the cards after each change and runs the counters. The fate of
 * the box hangs on prize_: OnDisable sends the choice only if a box is still there, while PutOff
 * and the delay button take it out first. Init has to come before the other calls, since they read
 * the cards that it makes.
 */
#include "client/lobby/rewards/LootboxUIController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxInfoController.h"
#include "client/lobby/rewards/LootboxItemController.h"
#include "client/lobby/rewards/WaitingPrizes.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/GreedFinderLoot.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/widgets/TextButtonController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/tasks/ETask.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LootboxUIController)

    namespace
    {
        constexpr int Columns = 4, TopBorder = 290, RowStep = 217;
        constexpr float CloseAfter = 1, ExpandAfter = 3;

        int Held(EBonus bonus)
        {
            return PlayerModel::I->Player->Bonuses.Count(bonus);
        }

        // Stops the count that may still run on this text first, since two at once would write
        // over each other. The starting number is set by hand, so that the text does not wait for
        // the first step.
        void CountUp(Text& text, int from, int to, float seconds)
        {
            Tweens::Kill(text);
            text.Content = std::to_string(from);
            SceneComponentsExt::DoChangeNumber(text, from, to, seconds);
        }
    }

    // Can be called again for a later box on the same window, so it puts back whatever the last
    // one has changed: counters, flags, buttons and cards.
    void LootboxUIController::Init(const Ref<Lootbox>& prize)
    {
        prize_ = prize;
        prevGold_ = prevBlack_ = 0;
        hasExpanded_ = isTaken_ = false;
        // Comes before the two Delay calls at the end, so that only what an earlier Init has left
        // running is stopped.
        StopRoutines();
        ResetHead();
        InitCoin(*CenterMan);
        // Asks whether it is the very box that WaitingPrizes remembers, not whether it holds the
        // same prizes.
        const bool isWon = prize == WaitingPrizes::OfVictory;
        const bool isStored = UIObjects::IsActive<LootBoxesUIController>(); // he opens it long after its battle
        // The name of a task goes before all else. A won box that is opened from the stored ones
        // is titled as stored, because isStored is asked before isWon.
        Title->Content = prize->Task != ETask::None ? TextLocalExt::GetName(prize->Task)
                                                    : LocalText::Get(isStored ? "LootBox"
                                                                     : isWon  ? "LootVictory"
                                                                              : "LootOver");
        MasteryValue->Content = TextLocalExt::LoadInfoMastery(prize->Mastery);
        LuckValue->Content = TextLocalExt::LoadInfoLuck(prize->Luck);
        MutualValue->Content = TextLocalExt::LoadInfoMultykill(prize->Multykill);
        BlackCoinValue->Content = BlackCoinValue2->Content = prize->GetBlackCoinsBonusText();
        GoldCoinValue->Content = GoldCoinValue2->Content = prize->GetGoldCoinsBonusText();
        HelpText->Content = TextResource::ПотратьтеНаградныеОчкиНаПредметыИлиЗаберитеЗолотом;
        GetItText->Content = LocalText::Get("LootTake");
        ButtonsRoot->SetActive(false);
        ExpandButton->SetActive(!prize->Items.empty());
        CloseButton->SetActive(false);
        DelayButton->SetActive(false);
        // The cards have to be there before ShowTakeArtefact, which hangs its buttons on them.
        LayOutCards();
        // Passes the box its own number, so the difference is 0 and only the texts are set. The
        // counters do not run yet, as hasExpanded_ is false.
        SetNewAwardPoints(prize->AdditionAwardPoints);
        ShowTakeArtefact();

        Delay(CloseAfter,
              [this]
              {
                  CloseButton->SetActive(true);
                  ShowLootDelay();
              });
        // Opens the cards for a player who has not done so himself. A box without items stays
        // folded.
        Delay(ExpandAfter,
              [this]
              {
                  if (!hasExpanded_ && !Items.empty())
                      OnExpandButtonClick();
              });
        GameEvents::OnLootboxShow();
    }

    // Makes the prize cards anew for each box and sets the height of the area that holds them.
    void LootboxUIController::LayOutCards()
    {
        SceneComponentsExt::DestroyAndClearGO(Items);
        for (const auto& item : prize_->Items)
            AddItem(item, ToIntTruncated(item.GetCost(prize_->GetBlackCoinsDiscount())));
        // The gold card is not among Items, so it outlives the clearing above and is used again
        // for the next box. Count does not see it for the same reason.
        if (!GoldItem)
            GoldItem = Clone(LootItemPrefab, {.Parent = &LootRoot->GetObject()});
        // The gold for a player who has spent nothing yet. SetNewGold writes the real number over
        // it later.
        const int gold = prize_->GetPrizeMoney(0);
        GoldItem->Init(VictoryPrize(ECurrency::Gold, gold), gold, true);
        GoldItem->BuyButton->SetActive(false);

        auto grid = GreedFinderLoot::CreateGreed(Items, Columns, TopBorder);
        // Gold is placed last, in the grid that the prizes have already filled, and the larger of
        // the two row numbers counts. Three rows give a height of 3 * 217 + 290 = 941.
        const int rows = std::max(GreedFinderLoot::ToGrid(grid, *GoldItem, TopBorder), grid.Max);
        LootRoot->SetHeight(static_cast<float>(rows * RowStep + TopBorder));
    }

    // Ties the card to the window: OnSelect leads to a recount, and the other event frees the
    // earlier single choice.
    void LootboxUIController::AddItem(const VictoryPrize& item, int cost)
    {
        auto& card = *Items.emplace_back(Clone(LootItemPrefab, {.Parent = &LootRoot->GetObject()}));
        card.Init(item, cost, true);
        card.OnSelect.Add(this, &LootboxUIController::SetNewGold);
        card.OnNeedUnselectSelectOnes.Add(this, &LootboxUIController::OnNeedUnselectSelectOnes);
    }

    void LootboxUIController::Show()
    {
        LeftBlink->Play();
        AudioCollection::UiLootOpen();
    }

    void LootboxUIController::OnBlinkFinihed()
    {
        BattleResultWindow::OnBlinkFinihed();
        BringIn(*LeftMan, -261);
        BringIn(*CenterMan, 37);
        BringIn(*RightMan, 306);
        OnCoinsEffectTotalFinished();
        // Without prizes there is nothing to choose, and the buttons stay hidden as Init has left
        // them.
        if (Items.empty())
            return;
        ButtonsRoot->SetActive(true);
        Utils::Fade(*ButtonsRoot, 0, 1, CoinAlphaTime);
    }

    void LootboxUIController::OnExpandButtonClick()
    {
        // Set before anything else: the delay of Init then does nothing, and new award points
        // recount the gold from now on.
        hasExpanded_ = true;
        BattleResultWindow::OnExpandButtonClick();
        // TakeArtefact sends the bonus on the first click without asking again, so a click that
        // was meant for something else must not reach it.
        for (auto* take : LootRoot->GetComponentsBelow<TextButtonController>())
            take->Button->RestFor(Attention::Surprise); // the cards may have come by themselves
        LootRoot->SetPosition({});
        SetNewGold();
    }

    // ---- the choice ----

    LootboxUIController::Choice LootboxUIController::Count() const
    {
        // Reads the cards and not prize_, so that it still works in OnDisable, where prize_ is
        // already empty. Blocked prizes are left out by IsChosen: they add neither an id nor a
        // cost.
        Choice choice;
        for (const auto& card : Items)
            if (card->IsChosen())
            {
                choice.Ids.push_back(card->Prize.PrizeId);
                choice.Spent += card->BlackPrice;
            }
        return choice;
    }

    // Works everything out from the cards instead of adding up changes, so an extra call does no
    // harm to the sums.
    void LootboxUIController::SetNewGold()
    {
        if (!prize_)
            return;
        const int spent = Count().Spent;
        // With 10 award points and chosen cards at 4 and 3, spent is 7 and left is 3; the gold is
        // what the box gives for 7 spent.
        const int left = prize_->GetAwardPoints() - spent, gold = prize_->GetPrizeMoney(spent);
        // A chosen card stays clickable however little is left, or it could not be given back.
        // With 3 points left, an unchosen card at 3 can be clicked and one at 4 cannot.
        for (const auto& card : Items)
            card->BuyButton->SetInteractable(card->IsChosen() || card->BlackPrice <= left);
        // Has to come before the next line, which replaces prevGold_: both gold texts are to count
        // from the same old number.
        CountUp(*GoldItem->ItemCount, prevGold_, gold, MoneyChangeTime);
        CountUp(*PrizeMoney, std::exchange(prevGold_, gold), gold, MoneyChangeTime);
        // This text gets the points that are left, not those that are spent.
        CountUp(*SpentBlack, std::exchange(prevBlack_, left), left, MoneyChangeTime);
    }

    // Turns the single choice back into a free one. It runs before the new card is marked, so that
    // card is not undone with it. The counters are not touched here and are right again after the
    // next SetNewGold.
    void LootboxUIController::OnNeedUnselectSelectOnes()
    {
        for (const auto& card : Items)
            if (card->Prize.Selected == EPrizeSelection::SelectedOne)
            {
                card->Prize.Selected = EPrizeSelection::One;
                card->SelectShow();
            }
    }

    // Takes the new total of additional points, not an increase.
    void LootboxUIController::SetNewAwardPoints(int ap)
    {
        if (!prize_)
            return;
        // Only the difference is bought, so this has to read the old number before the next line
        // replaces it. Going from 5 to 8 adds 3, and a second call with 8 adds 0.
        prize_->BoughtPoints += ap - prize_->AdditionAwardPoints;
        prize_->AdditionAwardPoints = ap;
        // Only puts a mark behind the number; nothing is doubled here.
        const bool isDoubled = PlayerModel::I->Player->Bonuses.GetActiveBonus(EBonus::ProgressAP);
        XPCoinValue->Content = XPCoinValue2->Content =
            std::to_string(prize_->GetAwardPoints()) +
            (isDoubled ? SceneComponentsExt::InColor("X2", Color::Yellow) : "");
        BuyAPCost->Content = std::to_string(MainConstants::AwardPointsCost);
        BuyAPCount->Content = std::to_string(MainConstants::AwardPointsCount);
        // Before the cards are opened the counters stay as they are, since opening them recounts
        // with the new points anyway.
        if (hasExpanded_)
            SetNewGold();
    }

    void LootboxUIController::BuyAP()
    {
        // The purchase may be sent later than the click, so the button is held by a link and
        // checked again. The points are not raised here; that is the work of SetNewAwardPoints.
        PlayerModel::I->TryBuy(MainConstants::AwardPointsCost, ECurrency::Crystal,
                               [button = Link(BuyAPCost->GetComponentAbove<Button>())]
                               {
                                   ServerController::Game->SendShop(EShopItem::AwardPoints);
                                   if (button)
                                       ReplyWait::Begin(*button, OperationCode::UseShop);
                               });
    }

    // ---- what bonuses allow ----

    void LootboxUIController::ShowLootDelay()
    {
        // Init calls this after a delay, when the box may be gone already, hence the checks of
        // prize_. A box that was put aside before keeps its button even with no bonus in hand;
        // another needs at least one.
        const bool isDelayed = prize_ && prize_->State == ELootboxState::Delay;
        const int held = Held(EBonus::PLootDelay);
        DelayButton->SetActive(prize_ && (isDelayed || held > 0));
        DelayText->Content = std::to_string(held);
        DelayTitle->Content = TextResource::Резерв;
        // The box is taken out of prize_ before the window hides, so OnDisable finds none and
        // sends no choice. A second click finds none either and sends no second bonus.
        SceneComponentsExt::SetOnClick(*DelayButton,
                                       [this]
                                       {
                                           // Also for a box that was put aside before: the server then takes no bonus,
                                           // but learns that it is closed.
                                           if (std::exchange(prize_, nullptr))
                                               ServerController::Game->SendUseBonus(EBonus::PLootDelay, 0);
                                           UIPlayController::I->CloseCurrentUI();
                                           Hide();
                                           AskForOtherBoxes();
                                       });
    }

    // Puts a button on each card that holds an item and is not blocked, if the player has the
    // bonus. It adds buttons without looking for earlier ones, so it belongs once after each
    // LayOutCards.
    void LootboxUIController::ShowTakeArtefact()
    {
        const int held = Held(EBonus::PArtefact);
        for (const auto& card : Items)
            if (held > 0 && card->Prize.Item && card->Prize.Selected != EPrizeSelection::Blocked)
            {
                auto& take = *Clone(LootTakeArtefactButtonPrefab, {.Parent = &card->GetObject()});
                take.Text->Content = fmt::format("X{0}", held);
                take.GetObject().SetSiblingIndex(card->InfoButton->GetObject().SiblingIndex()); // its words lie over it
                take.Button->OnClick.Add(this, [this, card] { TakeArtefact(*card); });
            }
        // From here on TakeArtefact counts this down itself, without waiting for the server.
        artefacts_ = held;
    }

    void LootboxUIController::TakeArtefact(LootboxItemController& card)
    {
        ServerController::Game->SendUseBonus(EBonus::PArtefact, card.Prize.PrizeId);
        UIImages::ShowUIFloatUpTakeAnimation(card);
        // A prize taken this way must not cost points or be sent among the chosen ids. If it was
        // chosen before, its points are free again after the recount below.
        card.Prize.Selected = EPrizeSelection::No;
        // Hidden, but still in Items: PutOff knows by this which prizes are gone.
        card.SetActive(false);
        --artefacts_;
        // With 2 held, the other buttons show X1 after the first prize and vanish after the
        // second.
        for (auto* take : LootRoot->GetComponentsBelow<TextButtonController>())
        {
            take->SetActive(artefacts_ > 0);
            take->Text->Content = fmt::format("X{0}", artefacts_);
        }
        SetNewGold();
    }

    // ---- closing ----

    void LootboxUIController::Hide()
    {
        GetComponent<WindowShowHideHelper>()->Hide(nullptr);
    }

    void LootboxUIController::PutOff()
    {
        // Stays empty if the player has already closed the window. The box is then left in prize_,
        // and switching the window off sends his choice; otherwise it is moved out here and comes
        // back later.
        Ref<Lootbox> box;
        if (!isTaken_)
            std::swap(box, prize_);
        if (box) // as he has left it
        {
            // The cards carry what he has chosen so far, so the box is filled again from them. One
            // that is hidden was taken with an artefact and is left out.
            box->Items.clear();
            for (const auto& card : Items)
                if (card->GetObject().IsActiveSelf())
                    box->Items.push_back(card->Prize);
        }
        Tweens::Kill(GetTransform());
        // This may lead to OnDisable, so the box has to be out of prize_ by now.
        SetActive(false);
        // The box travels in the capture, as the window no longer holds it, and the delay does not
        // belong to the window that has just been switched off.
        if (box)
            Dock::SetDelay(Ownerless, 0,
                           [box]
                           {
                               if (UIPlayController::I)
                                   UIPlayController::I->ShowVictory(box);
                           });
    }

    void LootboxUIController::OnCloseClick()
    {
        // Set first, so that a PutOff during the hiding sends the choice instead of bringing the
        // box back.
        isTaken_ = true;
        UIPlayController::I->CloseVictoryUI();
        Hide();
    }

    // Has to run while prize_ still holds the box and the cards still have their places on the
    // screen. Blocked prizes fly too, since they come without being chosen.
    void LootboxUIController::StartCollectAnim()
    {
        if (!prize_)
            return;
        std::vector<UIPlayController::CollectedPrize> prizes;
        for (const auto& card : Items)
            if (card->IsChosen() || card->Prize.Selected == EPrizeSelection::Blocked)
                prizes.emplace_back(card->Prize, card->ItemImage->GetTransform().Position());
        UIPlayController::I->AnimatePrizeCollect(prizes);
    }

    void LootboxUIController::OnDisable()
    {
        // Emptied at once, so that a box is sent no more than once, however often the window is
        // switched off.
        const auto box = std::exchange(prize_, nullptr);
        if (!box || !ServerController::Game)
            return;
        const auto choice = Count();
        // The gold comes from the same sum that SetNewGold has shown, for the points spent on
        // exactly these ids.
        ServerController::Game->SendSelectVictoryPrizes(choice.Ids, box->GetPrizeMoney(choice.Spent));
        AskForOtherBoxes();
        GameEvents::OnLootSelect(*box);
    }

    // Unless the player has gone on to something else by then.
    void LootboxUIController::AskForOtherBoxes()
    {
        Dock::SetDelay(this, 0.5f,
                       [this]
                       {
                           // The open list counts only if this window is closed by then; if the
                           // next box has come up in it, the list can still be asked for through
                           // Attention.
                           const bool isListOpen =
                               !IsActive() && UIController::I->PageBelowHints() == ESubScreen::OuterLootboxes;
                           if (isListOpen || Attention::MayCome(EGuest::Boxes))
                               LootBoxesUIController::AskForList();
                       });
    }
}
