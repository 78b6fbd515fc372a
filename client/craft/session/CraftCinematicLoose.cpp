#include "client/craft/session/CraftCinematicLoose.h"

#include "base/Records.h"
#include "client/craft/animation/GlobalTime.h"

namespace Trelvane::Client
{
    RECORDS(CraftCinematicLoose)

    namespace
    {
        const std::string Sheets = "Craft/Animations/WinLoose/";

        float SideOf(const Image& actor)
        {
            const float x = actor.Area().Position().X;
            return static_cast<float>((x > 0) - (x < 0));
        }
    }

    Tween CraftCinematicLoose::Enter(Image& actor, float seconds)
    {
        const auto stage = actor.Area().Position();
        actor.Area().SetPosition(stage + Vector2{SideOf(actor) * OffStage, 0});
        actor.SetAlpha(0);
        actor.SetActive(true);
        Tweens::Fade(actor, 1, seconds);
        return Tweens::Move(actor.Area(), stage, seconds);
    }

    Tween CraftCinematicLoose::Exit(Image& actor, float seconds)
    {
        Tweens::Fade(actor, 0, seconds);
        return Tweens::Move(actor.Area(), EAxis::X, SideOf(actor) * OffStage, seconds).ByAmount();
    }

    void CraftCinematicLoose::Wave(const Component& at, const char* sheet, float scale)
    {
        GlobalTime::CreateAnimationForAtlass(at.GetTransform().Position().XY(), GetObject(), Sheets + sheet)
            .GetTransform()
            .SetScale(scale);
    }

    Routine CraftCinematicLoose::Play(bool isWin)
    {
        SetActive(true);
        for (const auto& cloud : Clouds)
        {
            Wave(*cloud, "wave_blue", cloud.Get() == Clouds.back().Get() ? 3 : 1);
            Enter(*cloud, CloudSpeed);
        }
        for (const auto& prop : {LooseTopKey, LooseBottomKey})
            Enter(*prop, CloudSpeed);
        co_await Enter(*Platform, CloudSpeed);
        Enter(*GoodHero, HeroesMoveSpeed);
        co_await Enter(*BadHero, HeroesMoveSpeed);

        co_await OnStartKeyHit(isWin);
        co_await Seconds{1};

        for (const auto& cloud : Clouds)
            Exit(*cloud, CloudSpeed);
        for (const auto& prop : {Platform, SepateLine, LooseTopKey, LooseBottomKey})
            Exit(*prop, 0.2f);
        Exit(*GoodHero, HeroesMoveSpeed);
        co_await Exit(*BadHero, HeroesMoveSpeed);
        SetActive(false);
    }

    Routine CraftCinematicLoose::OnStartKeyHit(bool isWin)
    {
        constexpr int BreaksAt = 12; // picture of the evil hero's charge
        KeyEnergy->SetActive(true);
        const auto charge = KeyEnergy->NewAnimationForAtlass(Sheets + (isWin ? "Win/key_energy" : "Loose/evil_energy"));
        while (charge->CurState != CustomAnimation::AnimationState::IsEnd && (isWin || charge->Index < BreaksAt))
            co_await NextFrame();

        Tweens::Fade(KeyEnergy->Picture(), 0, 1);
        KeyExplosive->SetActive(true);
        KeyExplosive->NewAnimationForAtlass(Sheets + (isWin ? "Win/key_burst" : "Loose/key_burst"));
        Wave(*KeyExplosive, isWin ? "Win/wave_blue" : "Loose/wave_Red", 2);
        if (isWin)
            Enter(*SepateLine, 0.2f);
        else
        {
            Tweens::Move(LooseTopKey->Area(), LooseBrokenKeyFlyPositionTo, 1);
            Tweens::RotateLocal(LooseTopKey->GetTransform(), {0, 0, 180}, 2);
        }
    }
}
