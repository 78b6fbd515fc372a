// The panel's states and categories.

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/panel/CraftQuestBuyHero.h"
#include "client/craft/quests/panel/CraftQuestSmallTarget.h"
#include "client/craft/quests/panel/CraftQuestTimerController.h"
#include "client/craft/quests/tips/CraftQuestTypsCloudController.h"
#include "client/toolkit/Utils.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseReciept.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(CraftRightPanelController, CraftQuestBuyHero, CraftQuestSmallTarget)

    using namespace QuestScene;

    namespace
    {
        // Above its place; a screen of 16:10 or 4:3 is higher.
        float Away(Rectangle& half)
        {
            // A half of 800 goes to 940, since 800 + 80 is less; one of 1000 goes to 1080. Refresh
            // comes first so that the height read is the current one.
            constexpr float least = 940, edge = 80;

            half.Refresh();
            return std::max(least, half.Height() + edge);
        }
        // Counted in the X of the grid; Init uses it to tell whether a usable cell lies below the
        // panel.
        constexpr int FirstCoveredColumn = 10;
        constexpr const char* MoveSound = "Craft/InCraft/CraftRightPanelMove";

        void ShowShield(bool isShown)
        {
            if (const auto& shield = UIController::I->Shield)
                shield->ShieldProgress->ShowHide(isShown, 1);
        }
    }

    // Both halves start out of sight, so that the first SwitchPanelState has something to slide
    // in.
    void CraftRightPanelController::OnWake()
    {
        I = this;
        for (const auto& half : {Cover, Back})
            half->SetPosition({0, Away(*half)});
    }

    void CraftRightPanelController::Init()
    {
        EffectOn = UILinks::I->EffectOnRightPanel;
        // Pointers lie on cells, and are zoomed with them.
        for (const auto& pointers : {TypsUI, DeathResounsPointersUI})
            pointers->SetParent(UILinks::I->OnHideUI, EPose::Zero);
        const auto isBelowPanel = [](const BaseGrid& cell)
        { return cell.X >= FirstCoveredColumn && !std::ranges::count(cell.Status, GridStatusTypes::UnUse); };
        // Only the first stage is looked at, and the recipe must have at least one.
        IsFieldBig = std::ranges::any_of(Field().Recept->StageList.front()->GridList, isBelowPanel);

        HeroesText->Content = TextResource::БроняДелаетПомощникаБолееЭффективным;
        QuestProgress->SetActive(Field().Recept->ReceptType == ReceptTypes::Quest);
        // Moves made during a pick change its targets, so the pointers are laid again with each
        // recalculation.
        Field().OnRecalculate.Add(this, &CraftRightPanelController::RefreshPick);
        ServerController::Game->OnUpdateBonuses.Add(this,
                                                    [] // a magic's price is taken with the server's answer
                                                    {
                                                        if (!IsFinished())
                                                            Field().CheckAction();
                                                    });
        CraftQuestTimerController::I->Init();
        FillArmorParts();
        if (Field().Custom())
            FillTargets();
        // Comes last, when the lists are filled. CurState is still None, so this counts as a
        // change: the halves slide, and the good hero is brought.
        SwitchPanelState(LeftPanelState::FullOpenCoverdown);
    }

    // All moves of the panel go through here. A refused call changes nothing and drops onEnd, and
    // so do Lock and None, which set the state but slide nothing. A caller that depends on the
    // move has to look at CurState afterwards, as HideField does.
    void CraftRightPanelController::SwitchPanelState(LeftPanelState state, Action onEnd, bool skipLock)
    {
        // A shown tip holds the panel, except with the cover up: from there it may still be
        // brought down.
        const bool isBarred =
            CurState == LeftPanelState::Lock || (IsTypShown() && CurState != LeftPanelState::FullOpenCoverUp);
        if (!skipLock && isBarred)
            return;
        // Asking for the present state again makes both equal, which is how the lines below
        // recognise that nothing has changed.
        PrevState = std::exchange(CurState, state);
        RefreshEvilPosition();
        ShowPickCloud();
        CraftQuestTypsCloudController::I->MakeRoom(state == LeftPanelState::FullOpenCoverUp);
        // Must precede the label below, since it writes a category's name there, which is right
        // only with the cover up.
        ChangePanelCategory(EPanelCategory::Heroes);
        const bool isLock = state == LeftPanelState::Lock, isClosed = state == LeftPanelState::FullClose;
        // A lock leaves the halves where they are, so the state before it tells whether the cover
        // is up.
        const bool isUp = (isLock ? PrevState : state) == LeftPanelState::FullOpenCoverUp;
        if (!isUp)
            ButtomCategoryLabel->Content = TextResource::Options;
        if (isLock || state == LeftPanelState::None)
            return;

        FinishReceptButton->SetActive(IsActiveFinishButton && !isUp);
        TargetPanel->SetActive(isClosed);
        LabelPanel->SetActive(isUp);
        ArmorPartsButton->SetActive(Field().Custom());
        if (IsFieldHided && !isClosed)
            ShowField();
        if (state != PrevState)
            Hear(isUp || isClosed ? MoveSound : "Craft/craft_start_panel_down");

        // A repeated state is put in place at once, without a slide, but closing takes its second
        // even then. From cover down to cover up, the back stays at 0 while the cover travels to
        // Away.
        const float seconds = state != PrevState || isClosed ? 1 : 0;
        slides_[0].Kill();
        slides_[0] = Tweens::Move(*Back, EAxis::Y, isClosed ? Away(*Back) : 0, seconds);
        slides_[1].Kill();
        slides_[1] = Tweens::Move(*Cover, EAxis::Y, isUp || isClosed ? Away(*Cover) : 0, seconds);
        // Tied to the cover's slide, not to the back's.
        if (onEnd)
            slides_[1].OnDone(this, std::move(onEnd));
        // The flag is tested last, so opening with the cover up or closing the panel does not use
        // up the first appearance.
        if (!isUp && !isClosed && !std::exchange(IsFirstAppear, true))
            BringGoodHero();
    }

    void CraftRightPanelController::BringGoodHero()
    {
        // Changes the cover's slide that SwitchPanelState has just made, so it may only be called
        // after it. Both wait 1, so the hero starts to appear as the cover starts to drop.
        slides_[1].SetEase(EEase::OutBounce).SetDelay(1);
        Delay(1,
              [this]
              {
                  Hear("Craft/craft_start_panel_downAfter");
                  GoodHero().PlayAnimation(EGoodAnimState::Appear, nullptr, [this] { GoodHeroFirstAppear(); });
              });
    }

    void CraftRightPanelController::GoodHeroFirstAppear()
    {
        IsShowTypsAvalible = true;
        // With a custom recipe, neither the input nor the status is touched here.
        if (!Field().Custom())
        {
            UIController::I->UnLockInput();
            SetStatus(GameStatus::InProgress);
        }
        CheckTyps();
        if (State().CraftHero)
            BuyHeroDelay(0);
    }

    // Closes from either open state. While locked it asks for FullClose, which SwitchPanelState
    // refuses.
    void CraftRightPanelController::OnClickBigButtonSwitchPanelState()
    {
        SwitchPanelState(CurState == LeftPanelState::FullClose ? LeftPanelState::FullOpenCoverdown
                                                               : LeftPanelState::FullClose);
    }

    void CraftRightPanelController::OnClickSmallButtonSwitchPanelState()
    {
        // From a closed panel this opens it with the cover down, not up.
        SwitchPanelState(CurState == LeftPanelState::FullOpenCoverdown ? LeftPanelState::FullOpenCoverUp
                                                                       : LeftPanelState::FullOpenCoverdown);
    }

    void CraftRightPanelController::ChangePanelCategory(EPanelCategory type)
    {
        ButtomCategoryLabel->Content = type == EPanelCategory::Perks   ? TextResource::Rules
                                       : type == EPanelCategory::Timer ? TextResource::Turns
                                                                       : TextResource::Armor;
        // In the order of EPanelCategory, because the loop compares its counter with the enum's
        // number. A new category needs its pair at the same place.
        const std::pair<Object*, Object*> categories[] = {{PerkButton, PerkPanel},
                                                          {HeroesButton, HeroPanel},
                                                          {TimerButton, TimerPanel},
                                                          {ArmorPartsButton, ArmorPartsPanel}};
        for (int number = 0; const auto& [button, panel] : categories)
        {
            const bool isShown = number++ == ToNumber(type);
            panel->SetActive(isShown);
            button->GetComponent<Button>()->SetSelected(isShown);
        }
        // SwitchPanelState comes through here with Heroes, so any accepted move of the panel also
        // ends a preview of an earlier board.
        if (type == EPanelCategory::Timer)
            CraftQuestTimerController::I->OpenTimerDialog();
        else
            CraftQuestTimerController::I->Clear();
    }

    void CraftRightPanelController::OnClickChangePanelCategory(EPanelCategory type)
    {
        if (CurState != LeftPanelState::Lock)
            ChangePanelCategory(type);
    }

    // He stands on the cover while it is down and under it otherwise. None and Lock move nothing,
    // so he stays where he was.
    void CraftRightPanelController::RefreshEvilPosition()
    {
        if (CurState == LeftPanelState::None || CurState == LeftPanelState::Lock)
            return;
        const auto& place = CurState == LeftPanelState::FullOpenCoverdown ? EvilPositionOn : EvilPositionUnder;
        EvilOne().GetObject().SetParent(place, EPose::Zero);
        EvilOne().GetComponent<Rectangle>()->SetPosition({});
    }

    // There is no direct call of ShowField: SwitchPanelState makes it when it opens the panel, so
    // a refused move leaves the field hidden.
    void CraftRightPanelController::OnClickShowShieldProgress()
    {
        if (IsFieldHided)
            SwitchPanelState(LeftPanelState::FullOpenCoverdown);
        else
            HideField();
    }

    void CraftRightPanelController::HideField()
    {
        SwitchPanelState(LeftPanelState::FullClose);
        // The move may have been refused by a lock or a tip; then the field must not fade while
        // the panel stands open.
        if (CurState != LeftPanelState::FullClose)
            return;
        // The image takes the touches too, so that the board under it cannot be played unseen.
        IsFieldHided = FadeImageUnder->TakesTouches = true;
        Tray->SetActive(false);
        Tweens::Fade(*FadeImageUnder, 1, 1);
        ShowShield(true);
    }

    void CraftRightPanelController::ShowField()
    {
        IsFieldHided = FadeImageUnder->TakesTouches = false;
        Tray->SetActive(true);
        Tweens::Fade(*FadeImageUnder, 0, 1);
        ShowShield(false);
    }

    // Closes first and locks second, because a lock alone slides nothing. Both skip the lock, as
    // the result cannot wait for a tip or an earlier lock.
    void CraftRightPanelController::Withdraw()
    {
        SwitchPanelState(LeftPanelState::FullClose, nullptr, true);
        SwitchPanelState(LeftPanelState::Lock, nullptr, true);
        // Closing has just switched it on.
        TargetPanel->SetActive(false);
        Tray->SetActive(false);
        Header->SetActive(false);

        // The lesson of hiring would lie over the result: one that waits for the heroes, or one that is open.
        HeroPanel->SetActive(false);
        for (const auto& ring : TutorialHelper::Hints<CircleHelperController>())
            ring->DestroyObject();
    }

    void CraftRightPanelController::OnSliderMoveUp(bool isUp)
    {
        // Up means a smaller value: from 3, up gives 2 and down gives 4.
        TimeSlider->SetValue(TimeSlider->Value() + (isUp ? -1.0f : 1.0f));
    }

    void CraftRightPanelController::CompleteCraftArmor()
    {
        // Once the board is over, a further tap does nothing.
        if (!IsFinished())
            Field().OnClickNextEndReciept();
    }
}
