/*
 * Teaches switching the camera mode, zooming and rotating, one lesson at a time on a shared panel.
 * Each lesson fills the panel through ShowHands and hangs a handler on a camera or input event;
 * the handler waits for enough of the gesture, takes itself off and calls Finish. When the screen
 * changes to anything but OuterNormal, PutOff drops the handlers and asks for the lesson again,
 * which it knows from the Help that ShowHands has stored.
 */
#include "client/tutorial/help/CameraHelperController.h"

#include "base/Records.h"
#include "client/core/InputManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/PlayerOptions.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/InfoTexts.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CameraHelperController)

    void CameraHelperController::OnEnable()
    {
        TutorialHelper::Opened(*this);
        Listen(GameEvents::OnScreenChange,
               [this](ESubScreen page, EScreen)
               {
                   if (page != ESubScreen::OuterNormal) // a window has opened over it
                       PutOff();
               });
    }

    void CameraHelperController::OnDisable()
    {
        TutorialHelper::Closed(*this);
    }

    // The handlers go first, so a gesture made while the panel is hidden cannot finish the lesson
    // or give its reward.
    void CameraHelperController::PutOff()
    {
        StopListening();
        SetActive(false);
        TutorialHelper::ComesAgain(Help);
    }

    // A gesture that was begun and put off counts no more.
    void CameraHelperController::StopListening()
    {
        if (CameraSystem::I)
            CameraSystem::I->OnCameraModeChanged.Remove(this, &CameraHelperController::Show1SwichEnd);
        if (!InputManager::I)
            return;
        InputManager::I->OnZoom.Remove(this, &CameraHelperController::Show2ZoomEnd);
        InputManager::I->OnDragHandler.Remove(this, &CameraHelperController::Show3RotateEnd);
    }

    void CameraHelperController::ShowHands(bool left, bool right, EHelp topic)
    {
        Help = topic;
        Plate->SetActive(left || right); // without hands a bubble says it
        Progress->FillAmount = 0;
        Info->Content = TextLocalExt::LoadInfo(topic).Description;
        SetActive(true);
        LeftHand->SetActive(left);
        RightHand->SetActive(right);
    }

    // Out in two seconds and back in one, again and again; counted in pixels from the screen's middle.
    void CameraHelperController::MoveHand(Image& hand, int from, int to)
    {
        // Halved as a whole number: a width of 1921 gives 960. From there the left hand of the
        // zoom lesson, with -100 and -300, sweeps between 860 and 660. The old tween is killed
        // first, or two would pull the same hand.
        const auto middle = static_cast<float>(static_cast<int>(Interface::Current().Size().X) / 2);
        auto& place = hand.GetTransform();
        Tweens::Kill(place);
        Sequence sweep;
        sweep.Append(Tweens::Move(place, EAxis::X, static_cast<float>(to) + middle, 2));
        sweep.Append(Tweens::Move(place, EAxis::X, static_cast<float>(from) + middle, 1));
        sweep.SetLoops(-1);
    }

    void CameraHelperController::Finish()
    {
        SetActive(false);
        AudioCollection::CraftReward();
    }

    // ---- the mode ----

    void CameraHelperController::Show1Swich()
    {
        ShowHands(false, false, EHelp::CameraSwicher);
        CameraSystem::I->OnCameraModeChanged.Add(this, &CameraHelperController::Show1SwichEnd);
    }

    void CameraHelperController::Show1SwichEnd(ECameraMode)
    {
        // Taken off before Finish, so one change of mode ends the lesson and later ones do not
        // play the reward again.
        CameraSystem::I->OnCameraModeChanged.Remove(this, &CameraHelperController::Show1SwichEnd);
        if (UIPlayController::I)
            Tweens::Kill(UIPlayController::I->CameraButton->GetTransform());
        Finish();
    }

    // ---- nearer and farther ----

    void CameraHelperController::Show2Zoom()
    {
        ShowHands(true, true, EHelp::CameraZoom);
        MoveHand(*LeftHand, -100, -300);
        MoveHand(*RightHand, 100, 300);
        _zoom = 0;
        InputManager::I->OnZoom.Add(this, &CameraHelperController::Show2ZoomEnd);
    }

    void CameraHelperController::Show2ZoomEnd(float amount)
    {
        constexpr float enough = 300, notch = 5; // a wheel moves the view by little, and three notches show it all

        const bool isWheel = Input::Axis("Mouse ScrollWheel") != 0;
        // Zooming in and out both add up, as only the size of the movement counts. The wheel is
        // weighted by 5, so amounts of 60 in all are enough with it, while another gesture needs
        // the full 300.
        _zoom += std::abs(amount) * (isWheel ? notch : 1);
        Progress->FillAmount = _zoom / enough;
        if (_zoom < enough)
            return;
        InputManager::I->OnZoom.Remove(this, &CameraHelperController::Show2ZoomEnd);
        Finish();
    }

    // ---- around the hero ----

    void CameraHelperController::Show3Rotate()
    {
        // The mode is changed before the handler is hung, so the drag is practised in the tactic
        // view, the one that Show3RotateEnd leaves again.
        if (UIPlayController::I)
            UIPlayController::I->SetCameraMode(ECameraMode::TacticMode);
        ShowHands(false, true, EHelp::CameraRotate);
        MoveHand(*RightHand, -300, 300);
        _rotate = 0;
        InputManager::I->OnDragHandler.Add(this, &CameraHelperController::Show3RotateEnd);
    }

    void CameraHelperController::Show3RotateEnd(Vector2 way)
    {
        constexpr float enough = 700;

        // Only the sideways part counts, in either direction: 400 to the right and 300 back to the
        // left make the 700, while a drag straight up adds nothing.
        _rotate += std::abs(way.X);
        Progress->FillAmount = _rotate / enough;
        if (_rotate < enough)
            return;
        InputManager::I->OnDragHandler.Remove(this, &CameraHelperController::Show3RotateEnd);
        PlayerModel::TrySetTutorialStep(ETutorialStep::T03CameraEnd);
        Finish();
        // The mode is checked because the player may have left the tactic view himself during the
        // lesson, and the click would then change a view he chose.
        if (UIPlayController::I && CameraSystem::I && CameraSystem::I->ViewMode() == ECameraMode::TacticMode)
            UIPlayController::I->OnChangerClick(); // back to the hero: the arrows of the other view cover the land
    }
}
