/*
 * Shows how far each side of the closed shield is filled, hands out the prize of a full side and
 * flies the reward of a won quest into its cell. Server updates are stored in the hero's
 * CurrentShieldProgress, and Redraw builds the cells from that copy. While taking_ is above zero a
 * prize is on show, so updates are stored but the cells wait until ReturnToCraft. Join has to run
 * first, because it subscribes to the server events. LastAddedPrize links an update to the flight
 * that InitFlyReward starts later.
 */
#include "client/ui/ShieldProgressController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/Base.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/precraft/PreCraftQuestReward.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/BaseArmor.h"
#include "common/player/Player.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/goods/EItemType.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/OperationCode.h"
#include "platform/interface/Button.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    using ShieldSide = ShieldProgressController::Side;

    RECORDS(ShieldProgressController, ShieldSide)

    namespace
    {
        constexpr float ShownFor = 5; // seconds, of a prize

        // InitFlyReward takes child 0 of a cell for its reward, so the old child must be gone
        // before the new one is created.
        void FillCell(Object& view, const ShieldProgress::CellSide::Cell& cell)
        {
            view.DestroyChildrenNow();
            auto& reward = PreCraftQuestReward::Create(view);
            reward.MaxSize = 130;
            const auto status = cell.CurStatus;
            // The sprite name is joined from two parts: a filled cell with IsKeys loads
            // "GlassKey", an unfilled one "FanKey". Any other status leaves resource null and
            // falls through to the item's picture, or to an empty cell.
            const char* resource = status == CellStatus::IsKeys       ? "Key"
                                   : status == CellStatus::IsGolds    ? "Coin"
                                   : status == CellStatus::IsCrystals ? "Crystal"
                                                                      : nullptr;
            if (resource)
                reward.SetImages(Resources::Load<Sprite>(fmt::format("Craft/ShieldProgress/{0}{1}",
                                                                     cell.Filled ? "Glass" : "Fan", resource)),
                                 nullptr, "");
            else if (cell.FilledItem)
                reward.SetImages(DataLoader::GetItemImage(cell.FilledItem->Name, EItemType::Perk),
                                 Sprites::Get(&Sprites::PerkBack), "");
            else
                reward.SetImages(nullptr, nullptr, "");
        }
    }

    // Does nothing until there is a game connection, a player and at least one side. isJoined_
    // stays false in that case, so a later call can still subscribe.
    void ShieldProgressController::Join(bool isForBoard)
    {
        if (!ServerController::Game || !PlayerModel::I || Sides.empty())
            return;
        // exchange returns the old value, so the handlers are added on the first successful call
        // only; a second subscription would count each prize twice.
        if (!std::exchange(isJoined_, true))
        {
            ServerController::Game->OnUpdateShieldProgress.Add(this, &ShieldProgressController::OnUpdateShieldProgress);
            ServerController::Game->OnGetShieldProgressPrize.Add(this, &ShieldProgressController::TakePrize);
        }
        if (!isForBoard) // its prize flies only on the way to the next one
        {
            LastAddedPrize = nullptr;
            if (QuestReward)
                QuestReward->Destroy();
        }
        // While LastAddedPrize is set, its reward may be hidden and waiting for the one in flight.
        // A redraw would put a new, visible one in its place.
        if (!LastAddedPrize) // the hero may be another one by now
            Redraw();
    }

    void ShieldProgressController::OnUpdateShieldProgress(const ShieldProgress& progress)
    {
        // Stored before anything else, because both Redraw and InitFlyReward read the progress
        // from the character and not from the argument.
        PlayerModel::I->Character->CurrentShieldProgress = progress;
        if (taking_ > 0) // the side stays full while its prize is shown
        {
            for (const auto& side : progress.SideList)
                if (!side.IsFull()) // one wing's prize empties the other one, too
                    Sides.at(ToNumber(side.Side)).Cover->SetActive(false);
            return;
        }
        Redraw();
        const auto& last = progress.Last;
        // A cell becomes the target of a flight only if its addition has not flown yet, so a
        // second update with the same Last starts no second flight. IsMember comes before the
        // index, as operator[] checks no bounds.
        LastAddedPrize = last && CraftController::I && last->Id != flown_ && IsMember(last->Side)
                             ? Sides[ToNumber(last->Side)].Cells->Child(last->Number)
                             : nullptr;
    }

    void ShieldProgressController::Redraw()
    {
        ChangeBackSprite();
        // Starts from false and is or-ed for each side below, so one full side is enough to set
        // it.
        IsPrizeAwaits = false;
        if (!PlayerModel::I->Character)
            return;
        for (const auto& side : PlayerModel::I->Character->CurrentShieldProgress.SideList)
        {
            const auto& view = Sides.at(ToNumber(side.Side));
            // The smaller count wins: with 5 cells in the data and 4 children in the view, 4 are
            // filled and neither list is overrun.
            for (int number = 0; number < std::min<int>(std::ssize(side.CellList), view.Cells->ChildCount()); ++number)
                FillCell(*view.Cells->Child(number), side.CellList[number]);
            view.Prize->SetActive(false);
            view.Back->SetActive(true);
            view.Cover->SetActive(side.IsFull());
            auto& words = view.Cover->Child(0)->GetTransform();
            // The pulse loops without end. Without the kill, the one from an earlier redraw would
            // run on beside the new one, and SetScale would not hold on a side that is no longer
            // full.
            Tweens::Kill(words);
            words.SetScale(1);
            if (side.IsFull())
                Tweens::Scale(words, 0.7f, 0.5f).SetLoops(-1, ELoop::BackAndForth);
            IsPrizeAwaits |= side.IsFull();
        }
    }

    // Both sides get the same shadow, chosen by the background of the last quest. "Sword" and
    // "Stuff" are used as they are; any other name, a missing background or no quest at all gives
    // "Rifle".
    void ShieldProgressController::ChangeBackSprite()
    {
        const auto& craft = PlayerModel::I->Player->Craft;
        const auto quest =
            std::dynamic_pointer_cast<BaseQuestReciept>(Base::FindReciept(craft ? craft->LastQuest : ""));
        const auto name = quest && quest->Background ? quest->Background->Name : "";
        const auto shadow = Resources::Load<Sprite>(DataLoader::BaseNoneEquipments +
                                                    (name == "Sword" || name == "Stuff" ? name : "Rifle"));
        for (const auto side : {SideE::Left, SideE::Right})
            Sides[ToNumber(side)].Back->Sprite = shadow;
    }

    void ShieldProgressController::ShowHide(bool show, float speed)
    {
        if (!MainWindow)
            return;
        // An earlier fade-out would otherwise reach its OnDone and switch off a window that has
        // been shown again since.
        fade_.Kill();
        if (show || speed == 0)
            MainWindow->SetActive(show);
        // Runs even at speed 0, since an earlier fade-out may have left the window transparent,
        // and activating it does not undo that.
        if (show)
            fade_ = Tweens::FadeAll(*MainWindow, 1, speed, 0);
        else if (speed > 0)
            fade_ = Tweens::FadeAll(*MainWindow, 0, speed).OnDone(this, [this] { MainWindow->SetActive(false); });
    }

    void ShieldProgressController::OnClickTakeItem(SideE side)
    {
        // Counted before the request goes out, so an update that comes with the reply already
        // finds the prize pending and leaves the side full.
        ++taking_;
        ServerController::Game->SendGetShieldPrize(side);
        ReplyWait::Begin(*Sides[ToNumber(side)].Cover->GetComponent<Button>(), OperationCode::TakeShieldPrize,
                         [this](bool isDone)
                         {
                             // Only a failure is counted down here; a success is counted down by
                             // ReturnToCraft. With two prizes asked for and one refused, the count
                             // goes from 2 to 1 and the screen waits on.
                             if (!isDone && --taking_ == 0)
                                 Release();
                         });
    }

    // Plays the prize in stages: the golden box starts, its frame 4 removes the cover and starts
    // the second animation, and frame 14 of that one shows the prize. The timer for ReturnToCraft
    // starts now too, so its 5 seconds include the opening.
    void ShieldProgressController::TakePrize(SideE side, const Ref<BaseEquipment>& item)
    {
        constexpr int OpenFrame = 4, PrizeFrame = 14;
        AudioCollection::CraftPrize();
        // A copy, because the callbacks capture it and run long after this method has returned.
        const auto view = Sides.at(ToNumber(side));
        // The cast gives null for a null item as well as for one that is no armor; both take the
        // small box.
        const auto* armor = dynamic_cast<const BaseArmor*>(item.get());
        view.Prize->Sprite = armor ? DataLoader::LoadRaceArmor(*armor, 3) : ImageExt::GetSprite(item.get());
        if (auto* name = view.Prize->GetObject().GetComponentBelow<Text>(true))
            name->Content = item ? item->GetName() : "";
        const auto place = view.Prize->GetTransform().Position().XY();
        const auto reveal = [=, this, isArmor = armor != nullptr]
        {
            view.Cover->SetActive(false);
            GlobalTime::PrizeAnimation(place, *EffectUI, isArmor,
                                       [view](int frame)
                                       {
                                           if (frame != PrizeFrame)
                                               return;
                                           view.Prize->SetActive(true);
                                           view.Back->SetActive(false); // the outline of another thing
                                       });
        };
        GlobalTime::CreateAnimationForAtlass(
            place, *EffectUI,
            std::string("Craft/Animations/Shield/PrizeGoldenCover/golden_box_") + (armor ? "big" : "small"),
            {.IsDestroyOnEnd = true, .Triggers = {CustomAnimation::AtFrameDelegate(OpenFrame, reveal)}});
        Dock::SetDelay(this, ShownFor, [this] { ReturnToCraft(); });
    }

    void ShieldProgressController::ReturnToCraft()
    {
        // Redraw hides the Prize image of each side, so it has to wait until the last prize has
        // had its time.
        if (--taking_ > 0) // he has taken another one meanwhile
            return;
        Redraw();
        if (!IsPrizeAwaits) // else another side is full too
            Release();
    }

    // Reached after the last prize and also after a refused request, so the waiting screen goes on
    // even if a side is still full. IsPrizeAwaits is cleared before ForceActivateUI runs.
    void ShieldProgressController::Release()
    {
        taking_ = 0;
        IsPrizeAwaits = false;
        ShowHide(false, 0);
        UIController::I->ForceActivateUI();
    }

    void ShieldProgressController::LiftReward(float seconds)
    {
        constexpr float height = 440; // units above the middle: over the upper bar

        const auto* area = GetComponent<Rectangle>();
        const auto* canvas = area ? area->Canvas() : nullptr;
        if (!QuestReward || !canvas)
            return;
        // Corners 0 and 2 lie opposite each other, so their mean is the middle. With corners (0,
        // 0) and (1920, 1080) and one pixel in a unit, the reward goes to (960, 980).
        const auto corners = canvas->Outer().Area().Corners();
        const auto middle = (corners[0] + corners[2]) / 2;
        Tweens::Move(QuestReward->GetTransform(), {middle.X, middle.Y + height * canvas->PixelsInUnit(), 0}, seconds);
    }

    // When the doors have closed and the cells can be seen.
    void ShieldProgressController::InitFlyReward()
    {
        constexpr float Seconds = 0.4f, Rest = 0.6f;
        const Link<Object> reward = QuestReward, shown = LastAddedPrize ? LastAddedPrize->Child(0) : nullptr;
        if (!reward || !shown)
            return;
        shown->SetActive(false);
        // Noted at the start of the flight, so that an update arriving during it does not choose
        // the same addition again.
        flown_ = PlayerModel::I->Character->CurrentShieldProgress.Last->Id;
        GlobalTime::CreateAnimationForAtlass(reward->GetTransform().Position().XY(), *reward,
                                             "Craft/Animations/PreBlink", {.IsLoop = true})
            .GetObject()
            .SetSiblingIndex(0);
        // Runs even if the reward has vanished on the way, because the hidden cell must be shown
        // again in any case.
        const auto arrive = [=, this]
        {
            LastAddedPrize = nullptr;
            Show(shown, true);
            if (reward)
                reward->Destroy();
        };
        const auto fly = [=, this]
        {
            if (reward && shown)
            {
                reward->SetParent(EffectUI);
                Tweens::Move(reward->GetTransform(), shown->GetTransform().Position(), Seconds).SetDelay(Rest);
            }
            // The move waits 0.6 seconds and takes 0.4, so arrival is due 1 second after the
            // start.
            Dock::SetDelay(this, Rest + Seconds, arrive);
        };
        // A vanished reward also ends the wait; otherwise fly would never run and the cell would
        // stay hidden.
        Dock::DoWhen(this, [this, reward] { return !reward || MainWindow->IsActive(); }, fly);
    }
}
