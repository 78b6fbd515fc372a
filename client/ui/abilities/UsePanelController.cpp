/*
 * Drives the hero's console through three states: open or folded into a bracelet, raised or
 * lowered, and which face of the cylinder is in front. Opening shows Root after the bracelet has
 * played, while closing hides it before; an opened console may start a count of quiet time that
 * ends in FoldItself. Turns go through OnCylinderDrag, which lets one finish before the next. The
 * switches for running and targeting write to PlayerOptions and ShowToggles reads them back, so
 * the options and not the buttons hold the truth.
 */
#include "client/ui/abilities/UsePanelController.h"

#include "base/Records.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/chat/ChatController.h"
#include "client/core/Dock.h"
#include "client/heroes/world/ArtBonusesController.h"
#include "client/toolkit/Explained.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/abilities/ActionsPanelBonusController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/ESubScreen.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(UsePanelController, CylinderDragHelper)

    namespace
    {
        constexpr float Raised = 75, Lowered = -150, Gone = -300;
        constexpr float AtLeft = -565;
        constexpr float LeastSwipe = 5;
        constexpr float TurnTime = 1, ShortFade = 0.25f;
        constexpr float FaceWay = 500, AbilitiesWay = 350;
        constexpr float IdleSeconds = 60, IdleStep = 5;

        void SlideIn(Rectangle& part, float from, float delay)
        {
            part.SetActive(true);
            part.SetPosition({from, part.Position().Y});
            Tweens::Move(part, EAxis::X, 0, TurnTime);
            Utils::Fade(part.GetObject(), 0, 1, TurnTime, delay);
        }

        void SlideOut(Rectangle& part, float to, float fadeTime)
        {
            // The part is switched off only when the move is done, even where the fade is shorter:
            // ExtraFunc has faded after 0.25 seconds but leaves after 1.
            Tweens::Move(part, EAxis::X, to, TurnTime).OnDone(&part, [&part] { part.SetActive(false); });
            // The delayed fade-in of ExtraFunc ends 1.25 seconds after its turn began, later than
            // the 1.05 after which the next turn is allowed, so it may still have to be stopped
            // here.
            Utils::FadeKill(part.GetObject());
            Utils::Fade(part.GetObject(), Utils::FromNow, 0, fadeTime);
        }
    }

    void UsePanelController::OnWake()
    {
        I = this;
        Bubber->SetPosition({Bubber->Position().X, -45});
        Tweens::Move(*Bubber, EAxis::Y, -35, 1).SetEase(EEase::Linear).SetLoops(-1, ELoop::BackAndForth);
        ExtraFunc->SetActive(false);
        SetXPosition();
        // Casting cannot be switched here: the player is told so, and a delayed call sets the
        // switch back from the unchanged option.
        Toggle->OnChange.Add(this,
                             [this](bool)
                             {
                                 PlayerLinks::ShowReplicaSystem(LocalText::Get("HudNoAutoCast"));
                                 Dock::SetDelay(this, 0, [this] { ShowToggles(); }); // as it was
                             });
        AutoRun->OnChange.Add(this, &UsePanelController::SetAutoRun);
        AutoTarget->OnChange.Add(this, &UsePanelController::SetAutoTarget);
        OpenerButton->OnClick.Add(this,
                                  [this]
                                  {
                                      if (const auto& screen = UIPlayController::I; screen && screen->ArtBonuses)
                                          screen->ArtBonuses->Hide();
                                      OpenAnimate();
                                  });
        CloserButton->OnClick.Add(this, &UsePanelController::CloseAnimate);
        AutoBonus->OnClick.Add(this, [this] { ExtraFuncBonus->IsActive() ? ClosePanelBonus() : OpenPanelBonus(); });
        ShowToggles();
    }

    // The abilities are for the fight. What the player has folded himself stays so.
    void UsePanelController::OnEnable()
    {
        Listen(GameEvents::OnBattleStart,
               [this]
               {
                   if (hasFoldedItself_)
                       OpenAnimate();
               });
    }

    void UsePanelController::ShowEnergies()
    {
        const auto* hero = PlayerLinks::PlayerPerson.Get();
        if (!hero || !hero->CombatProfile)
            return;
        BlueEnergy->FillAmount = BlueEnergyMini->FillAmount = hero->Morale->GetProcentToView();
        RedEnergy->FillAmount = RedEnergyMini->FillAmount = hero->Fury->GetProcentToView();
    }

    void UsePanelController::SetXPosition()
    {
        // In a battle with the chat open the console goes to 0, even on a wide screen with
        // UseInCentr off; without the chat that same layout gives -565.
        const bool isBesideChat = PlayerLinks::IsBattle && UIObjects::IsActive<ChatController>();
        const bool isAtLeft = UIPlayController::IsHorisontal && !PlayerOptions::I().UseInCentr && !isBesideChat;
        shift_.Kill();
        shift_ = Tweens::Move(*SelfRt, EAxis::X, isAtLeft ? AtLeft : 0, 1);
    }

    // ---- the switches ----

    // Silently: what the hidden interface sets for a while is not to be stored.
    void UsePanelController::ShowToggles()
    {
        const auto& options = PlayerOptions::I();
        Toggle->SetSilently(options.AutoCast);
        AutoRun->SetSilently(options.AutoRun);
        AutoTarget->SetSilently(options.AutoTarget);
        AutoCastMini->SetActive(options.AutoCast);
        AutoRunMini->SetActive(options.AutoRun);
        AutoTargetMini->SetActive(options.AutoTarget);
    }

    void UsePanelController::SetAutoRun(bool isOn)
    {
        PlayerOptions::I().AutoRun = isOn;
        PlayerOptions::I().Save();
        if (isOn && PlayerLinks::Detector && !PlayerLinks::Detector->GetRunTarget()) // he would just stand there
            PlayerLinks::ShowReplicaSystem(LocalText::Get("HudNobodyNear"));
        // Only a run in the state AutoRun is ended; a movement of another kind goes on.
        if (const auto& hero = PlayerLinks::PlayerOriginal; !isOn && hero && hero->MoveState == EMoveState::AutoRun)
            hero->SetMovementTarget(Vector3::Zero, EMoveState::No);
    }

    void UsePanelController::SetAutoTarget(bool isOn)
    {
        PlayerOptions::I().AutoTarget = isOn;
        PlayerOptions::I().Save();
    }

    void UsePanelController::OpenPanelBonus()
    {
        ExtraFuncBonus->SetActive(true);
        ExtraFuncBonus->ShowBonus();
        AutoBonus->SetSelected(true);
    }

    void UsePanelController::ClosePanelBonus()
    {
        ExtraFuncBonus->SetActive(false);
        AutoBonus->SetSelected(false);
    }

    // ---- open and folded ----

    void UsePanelController::PlayBracelet(bool isClosing, std::function<void()> then)
    {
        auto& place = OpenEffect->GetTransform();
        // Stays off after opening too; the end of CloseAnimate makes the opener usable again.
        OpenerButton->SetInteractable(false);
        OpenEffect->SetActive(true);
        OpenEffect->IsReverse = isClosing;
        OpenEffect->Play();
        // After folding, the bracelet bobs in an endless loop that would fight the new move. As
        // the target sets Y to 0, the bob's offset is lost as well.
        Tweens::Kill(place);
        Tweens::MoveLocal(place, {isClosing ? -300.0f : 0.0f, 0, 0}, OpenTime).OnDone(this, std::move(then));
        AudioCollection::UiBrasletHoop();
    }

    void UsePanelController::OpenAnimate()
    {
        // Cleared at once, so an opening by the player or by a battle ends the state in which the
        // next battle would open it.
        hasFoldedItself_ = false;
        PlayBracelet(false,
                     [this]
                     {
                         Root->SetActive(true);
                         OpenEffect->SetActive(false);
                         OpenButtons();
                         // A count from an earlier opening is ended first, or two would run. The
                         // panel may have been switched off during the 0.6 seconds of the
                         // bracelet, and then no new count starts.
                         autoHide_.Stop();
                         if (PlayerOptions::I().UseAutoHide && IsActive())
                             autoHide_ = Run(AutoHide());
                     });
    }

    void UsePanelController::CloseAnimate()
    {
        autoHide_.Stop();
        ClosePanelBonus();
        Root->SetActive(false);
        ShowToggles();
        PlayBracelet(
            true,
            [this]
            {
                OpenerButton->SetInteractable(true);
                Tweens::MoveLocal(OpenEffect->GetTransform(), EAxis::Y, -10, 2).SetLoops(-1, ELoop::BackAndForth);
            });
    }

    // One that the player has folded before stays so.
    void UsePanelController::FoldItself()
    {
        // Must come before CloseAnimate, which switches Root off. If the player has folded it,
        // Root is off already and the flag stays false, so no battle opens it.
        hasFoldedItself_ = hasFoldedItself_ || Root->IsActiveSelf(); // a page may hide what is above it
        CloseAnimate();
    }

    // Only quiet time in the plain world counts, and a battle begins the count anew.
    Routine UsePanelController::AutoHide()
    {
        // Twelve quiet steps of 5 seconds make up the 60. Other pages only halt the count: after 8
        // quiet steps 20 seconds are left and stay left, while OuterBattle puts them back to 60.
        for (float left = IdleSeconds; left > 0;)
        {
            co_await Seconds{IdleStep};
            if (UIController::I->IsNormalGame())
                left -= IdleStep;
            else if (UIController::I->PageBelowHints() == ESubScreen::OuterBattle)
                left = IdleSeconds;
        }
        FoldItself();
        constexpr auto words = "HudAbilitiesFolded";
        if (Explained::Is(words))
            co_return;
        Explained::Note(words);
        PlayerLinks::ShowReplicaSystem(LocalText::Get(words));
    }

    // ---- raised and lowered ----

    void UsePanelController::Lift(float to, float seconds)
    {
        // Lowered and Gone both count as not shown, so a click on the cylinder raises the console
        // from either.
        isShow_ = to == Raised;
        lift_.Kill();
        lift_ = Tweens::Move(*SelfRt, EAxis::Y, to, seconds);
    }

    void UsePanelController::Show()
    {
        Lift(Raised, ShortFade);
    }

    void UsePanelController::Hide()
    {
        ClosePanelBonus(); // the spare abilities would stay, without the buttons they are for
        Lift(Lowered, ShortFade);
    }

    void UsePanelController::FullHide()
    {
        Lift(Gone, 1);
    }

    void UsePanelController::OnCylinderClick()
    {
        isShow_ ? Hide() : Show();
    }

    // ---- the cylinder ----

    void UsePanelController::OpenButtons()
    {
        // Turns only from the levers to the abilities, never back. Twice LeastSwipe is 10, which
        // passes the threshold of OnCylinderDrag; 5 itself would be ignored.
        if (!PlayerOptions::I().NotHideUse && showsLevers_)
            OnCylinderDrag(2 * LeastSwipe);
    }

    void UsePanelController::CloseButtons()
    {
        Hide();
        if (PlayerOptions::I().NotHideUse && showsLevers_)
            OnCylinderDrag(2 * LeastSwipe);
    }

    // With two faces, a turn either way brings the other one.
    void UsePanelController::OnCylinderDrag(float dx)
    {
        if (isMoved_ || std::abs(dx) <= LeastSwipe)
            return;
        isMoved_ = true;
        // The 0.05 seconds over TurnTime let SlideOut switch its part off before the next turn can
        // bring it back; otherwise that late switch could hide a part that is sliding in.
        Sequence().Wait(TurnTime + 0.05f).Call(this, [this] { isMoved_ = false; });
        Effect->IsReverse = dx < 0;
        Effect->Play();
        Turn(dx < 0 ? -1 : 1);
        AudioCollection::Holahoop();
    }

    void UsePanelController::Turn(float direction)
    {
        // Flipped first, so the branches tell of the new face. A swipe to the right gives 1: the
        // old face leaves to 500 and the new one comes from -500 to 0, both moving the same way.
        showsLevers_ = !showsLevers_;
        if (showsLevers_)
        {
            SlideOut(*AutoFunc, direction * FaceWay, TurnTime);
            SlideOut(*ExtraFunc, direction * AbilitiesWay, ShortFade);
            SlideIn(*DoubleButtons, -direction * FaceWay, 0);
        }
        else
        {
            SlideOut(*DoubleButtons, direction * FaceWay, TurnTime);
            SlideIn(*AutoFunc, -direction * FaceWay, 0);
            SlideIn(*ExtraFunc, -direction * AbilitiesWay, ShortFade);
        }
    }

    void UsePanelController::LeverEffect(Transform& lever, Image& progress)
    {
        // A tap during the last press would start from a shrunken lever, and the back and forth
        // would end there, so the scale is put back to 1 first.
        Tweens::Kill(lever);
        lever.SetScale(1);
        Tweens::Scale(lever, 0.95f, 0.05f).SetEase(EEase::Linear).SetLoops(2, ELoop::BackAndForth);
        Tweens::Kill(progress);
        progress.FillAmount = 0;
        Tweens::Fill(progress, 1, 3);
    }
}
