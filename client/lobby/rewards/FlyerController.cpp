/*
 * Moves a reward icon to its target by a small simulation. Fly() sets target, speed and pull;
 * OnFrame() cuts the elapsed time into steps, and Step() slows the icon, pulls it on and notices
 * its arrival or loss. On arrival blinksFor_ takes over from the movement until the object is
 * destroyed. FlyVertical() goes round all this and leaves a straight rise to tweens.
 */
#include "client/lobby/rewards/FlyerController.h"

#include "base/Records.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "platform/interface/Interface.h"
#include "platform/maths/Chance.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(FlyerController)

    namespace
    {
        // Also the unit in which Zamedlenie is measured, so changing it alters the braking as
        // well.
        constexpr float StepSeconds = 1.0f / 60;
        constexpr float LostAbove = 2000;
    }

    void FlyerController::Fly(const std::string& path, Vector3 to, float direction, float power, float uskorenie)
    {
        To = to;
        Uskorenie = uskorenie;
        // The throw varies by up to 30 percent: a power of 100 gives a speed between 100 and 130.
        Speed = ToDirection(direction) * Chance::Source().Between(power, power * 1.3f);
        SetActive(true);
        Animator->SetPath(path);
        Text->SetActive(false);
    }

    void FlyerController::Fly(const Ref<Sprite>& img, int count, Vector3 to)
    {
        auto& chance = Chance::Source();
        To = to;
        const auto direction = ToDirection(static_cast<float>(chance.Next(360))) + Vector3::Up;
        Speed = direction * static_cast<float>(chance.Next(100, 300));
        Uskorenie2 = static_cast<float>(chance.Next(800, 1000));
        ToSize = 50;
        SetCount(img, count);
    }

    void FlyerController::FlyVertical(const Ref<Sprite>& img, int count, float y)
    {
        // Switches off OnFrame(), whose steps would fight the tween over the position. The tweens
        // and the object's life all last one second.
        SetEnabled(false);
        SetCount(img, count);
        Tweens::Move(GetTransform(), EAxis::Y, GetTransform().Position().Y + y, 1);
        Tweens::Fade(*Animator->Target, 0, 1);
        Tweens::Fade(*Text, 0, 1);
        GetObject().Destroy(1);
    }

    void FlyerController::SetCount(const Ref<Sprite>& img, int count)
    {
        SetActive(true);
        Text->SetActive(true);
        Text->Content = std::to_string(count);
        Animator->Target->Sprite = img;
        // Without a sprite the image is hidden and the count flies alone.
        Animator->Target->SetEnabled(img != nullptr);
    }

    // In short steps: with long ones a flyer would jump over its target and circle it for ever.
    void FlyerController::OnFrame()
    {
        // The world may stand still by then, as behind a loading screen.
        if (blinksFor_ > 0 && (blinksFor_ -= Clock::UnscaledFrameSeconds()) <= 0)
            return DestroyObject();
        // A frame of 0.04 seconds makes two full steps and one of about 0.007. Arrival or loss
        // ends the loop early, through blinksFor_ or IsEnabled().
        for (float left = Clock::UnscaledFrameSeconds(); left > 0 && IsEnabled() && blinksFor_ <= 0;
             left -= StepSeconds)
            Step(std::min(left, StepSeconds));
        Animator->Target->Color.A = Text->Color.A = IsBehindTalk() ? 0 : 1;
    }

    // Whose words are to be read.
    bool FlyerController::IsBehindTalk() const
    {
        const auto place = GetTransform().Position();
        return TaskMapQuestControllerSingle::IsDialogShown() &&
               TaskMapQuestControllerSingle::I->GetComponent<Rectangle>()->Contains({place.X, place.Y});
    }

    void FlyerController::Step(float seconds)
    {
        const auto from = GetTransform().Position();
        // The power fits the braking to the length of the step: with 0.96, half a step keeps about
        // 0.98 of the speed, so two halves brake like a whole one.
        Speed = Speed * std::pow(Zamedlenie, seconds / StepSeconds) + (To - from).Unit() * (seconds * Uskorenie);
        GetTransform().SetPosition(from + Speed * seconds);
        Uskorenie += seconds * Uskorenie2;
        if (from.Y > std::max(LostAbove, Interface::Current().Size().Y))
        {
            // Ends the loop in OnFrame(), which tests IsEnabled() before the next step.
            SetEnabled(false);
            DestroyObject();
        }
        else if (Vector3::Distance(from, To) <= std::max(ToSize, Speed.Length() * seconds))
        {
            // A fast icon arrives from further off: at 1200 pixels a second a full step covers 20,
            // more than the default ToSize of 10. The object goes when the blink animation ends or
            // BlinkTime is over, whichever comes first.
            blinksFor_ = BlinkTime;
            Text->SetActive(false);
            Animator->OnTotalFinished.Add(this, &FlyerController::DestroyObject);
            Animator->SetPath("Craft/Animations/Preblink");
            AudioCollection::RewardSmall();
        }
    }
}
