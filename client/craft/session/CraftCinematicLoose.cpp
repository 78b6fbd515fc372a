/*
 * Plays the closing scene of a craft, won or lost, as a chain of routines that await one another.
 * OnWake notes where the actors stand, and StartAnimation runs Play: clouds and key come in, then
 * the heroes, then one of the two key hits, and at last all leave. ResetAnimation then stops the
 * tweens, hides the actors and puts them back, ready for the next run.
 */
#include "client/craft/session/CraftCinematicLoose.h"

#include "base/Records.h"
#include "client/craft/Base.h"
#include "client/craft/animation/GlobalTime.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(CraftCinematicLoose)

    namespace
    {
        const std::string Sheets = "Craft/Animations/WinLoose/";
        constexpr float GrowSeconds = 1;

        float SideOf(const Image& actor)
        {
            // Gives -1, 0 or 1. An actor in the very middle has no side, so it only fades and does
            // not travel.
            const float x = actor.Area().Position().X;
            return static_cast<float>((x > 0) - (x < 0));
        }
    }

    std::vector<Link<Image>> CraftCinematicLoose::Actors() const
    {
        // OnWake and ResetAnimation pair these with places_ by position, so the order and the
        // number must stay the same between the two calls.
        std::vector<Link<Image>> all{Platform, LooseTopKey, LooseBottomKey, GoodHero,
                                     BadHero,  SepateLine,  GoodHeroL,      BadHeroL};
        all.insert(all.end(), Clouds.begin(), Clouds.end());
        return all;
    }

    void CraftCinematicLoose::OnWake()
    {
        for (const auto& actor : Actors())
            places_.push_back(actor->Area().Position());
    }

    void CraftCinematicLoose::OnFrame()
    {
        if (Input::WentUp(EKey::Q) && Base::IsDeveloper())
            ResetAnimation();
    }

    void CraftCinematicLoose::ResetAnimation()
    {
        // The routine goes first, or it could start new tweens on actors that have just been
        // reset.
        play_.Stop();
        auto place = places_.begin();
        for (const auto& actor : Actors())
        {
            actor->SetActive(false);
            // Moves run on the area and fades on the image, so both are killed. A move left alive
            // would carry the actor away from the place set below.
            Tweens::Kill(actor->Area());
            Tweens::Kill(*actor);
            actor->Area().SetPosition(*place++);
        }
        // Undoes the half turn that a lost game gives the key.
        LooseTopKey->GetTransform().SetLocalAngles({});
        for (const auto& fire : {KeyEnergy, KeyExplosive, BadHeroEnergy, LooseExplosive})
        {
            fire->SetActive(false);
            Tweens::Kill(fire->Picture());
            // Burst has faded the charge to 0, and the next run would not show it otherwise.
            fire->Picture().SetAlpha(1);
        }
    }

    Tween CraftCinematicLoose::Enter(Image& actor, float moveSeconds, float fadeSeconds)
    {
        // The place on stage is read before the actor is shifted, as it is also the goal of the
        // move. With an OffStage of 2000, an actor at -300 would start at -2300.
        const auto stage = actor.Area().Position();
        actor.Area().SetPosition(stage + Vector2{SideOf(actor) * OffStage, 0});
        actor.SetAlpha(0);
        actor.SetActive(true);
        Tweens::Fade(actor, 1, fadeSeconds);
        // Who awaits this waits for the move, not for the fade.
        return Tweens::Move(actor.Area(), stage, moveSeconds);
    }

    Tween CraftCinematicLoose::Exit(Image& actor, float moveSeconds, float fadeSeconds)
    {
        Tweens::Fade(actor, 0, fadeSeconds);
        // The distance is relative, so the actor leaves by the side on which it stands.
        return Tweens::Move(actor.Area(), EAxis::X, SideOf(actor) * OffStage, moveSeconds).ByAmount();
    }

    CustomAnimation& CraftCinematicLoose::Wave(const Component& at, const char* sheet, float scale)
    {
        auto& wave =
            GlobalTime::CreateAnimationForAtlass(at.GetTransform().Position().XY(), GetObject(), Sheets + sheet);
        wave.GetTransform().SetScale(scale);
        return wave;
    }

    Routine CraftCinematicLoose::StartAnimation(bool isWin)
    {
        SetActive(true);
        // Kept in a member so that ResetAnimation can stop the scene halfway.
        play_ = Run(Play(isWin));
        co_await play_;
        ResetAnimation();
        SetActive(false);
    }

    Routine CraftCinematicLoose::Play(bool isWin)
    {
        // Each outcome has its own pair of heroes, and the same pair must be passed to the
        // entrance and to the exit.
        auto& good = isWin ? *GoodHero : *GoodHeroL;
        auto& evil = isWin ? *BadHero : *BadHeroL;
        co_await OnStartMoveClouds();
        co_await OnCloudsFinishMove(good, evil);
        co_await (isWin ? OnStartKeyHit() : Loose_OnStartKeyHit());
        // Both key hits return while their tweens still run. This second covers the fade of the
        // charge and the flight of the broken key; its turn takes two and goes on into the exit.
        co_await Seconds{1};
        co_await OnStartMoveCloudBack(good, evil);
    }

    // Each cloud comes out of a wave of light.
    Routine CraftCinematicLoose::OnStartMoveClouds()
    {
        constexpr int ComesAt = 2; // picture of the wave
        Ref<CustomAnimation::Animate> light;
        // Each pass overwrites light, so the wait below follows the wave of the last cloud, the
        // one at scale 3. Clouds must hold at least one, or there is no light to read.
        for (const auto& cloud : Clouds)
            light = Wave(*cloud, "wave_blue", cloud.Get() == Clouds.back().Get() ? 3 : 1).ActiveAnimation;
        co_await Until{[&] { return light->Index >= ComesAt; }};
        for (const auto& cloud : Clouds)
        {
            cloud->GetTransform().SetScale(CloudStartSize);
            Tweens::Scale(cloud->GetTransform(), 1, GrowSeconds);
            Enter(*cloud, CloudSpeed, CloudFadeSpeed);
        }
        for (const auto& prop : {LooseTopKey, LooseBottomKey})
            Enter(*prop, CloudSpeed, CloudFadeSpeed);
        Platform->GetTransform().SetScale(0);
        Tweens::Scale(Platform->GetTransform(), 1, GrowSeconds);
        // The clouds and keys move for the same time, so waiting for the platform covers them too.
        co_await Enter(*Platform, CloudSpeed, CloudFadeSpeed);
    }

    Routine CraftCinematicLoose::OnCloudsFinishMove(Image& good, Image& evil)
    {
        Enter(good, HeroesMoveSpeed, HeroesFadeSpeed);
        co_await Enter(evil, HeroesMoveSpeed, HeroesFadeSpeed);
    }

    Routine CraftCinematicLoose::OnStartKeyHit()
    {
        KeyEnergy->SetActive(true);
        const auto charge = KeyEnergy->NewAnimationForAtlass(Sheets + "Win/key_energy");
        // A won game lets the charge play to its end before the burst.
        co_await Until{[&] { return charge->CurState == CustomAnimation::AnimationState::IsEnd; }};
        Burst(*KeyEnergy, *KeyExplosive, "Win/");
        Wave(*KeyExplosive, "Win/wave_blue", 2);
        Enter(*SepateLine, 0.2f, 0.2f);
    }

    Routine CraftCinematicLoose::Loose_OnStartKeyHit()
    {
        constexpr int BreaksAt = 12; // picture of his charge
        BadHeroEnergy->SetActive(true);
        const auto charge = BadHeroEnergy->NewAnimationForAtlass(Sheets + "Loose/evil_energy");
        // The burst cuts into the charge at picture 12. The test for the end keeps a shorter sheet
        // from holding up the scene for good, and the comparison allows for pictures skipped
        // between two checks.
        co_await Until{
            [&] { return charge->CurState == CustomAnimation::AnimationState::IsEnd || charge->Index >= BreaksAt; }};
        Burst(*BadHeroEnergy, *LooseExplosive, "Loose/");
        Wave(*LooseExplosive, "Loose/wave_Red", 2);
        Tweens::Move(LooseTopKey->Area(), LooseBrokenKeyFlyPositionTo, 1);
        Tweens::RotateLocal(LooseTopKey->GetTransform(), {0, 0, 180}, 2);
    }

    void CraftCinematicLoose::Burst(CustomAnimation& charge, CustomAnimation& explosive, const std::string& sheets)
    {
        // The charge fades for a second while the burst already plays over it.
        Tweens::Fade(charge.Picture(), 0, 1);
        explosive.SetActive(true);
        explosive.NewAnimationForAtlass(Sheets + sheets + "key_burst");
    }

    Routine CraftCinematicLoose::OnStartMoveCloudBack(Image& good, Image& evil)
    {
        for (const auto& cloud : Clouds)
        {
            Tweens::Scale(cloud->GetTransform(), 0, GrowSeconds);
            Exit(*cloud, CloudSpeed, CloudFadeSpeedBack);
        }
        // The line enters only in a won game; Exit never activates an actor, so it doesn't bring
        // the line up in a lost one.
        for (const auto& prop : {Platform, SepateLine, LooseTopKey, LooseBottomKey})
            Exit(*prop, 0.2f, 0.2f);
        Exit(good, HeroesMoveSpeed, 0.2f);
        // The scene ends with this move. StartAnimation then resets the actors, including those
        // still on their way.
        co_await Exit(evil, HeroesMoveSpeed, 0.2f);
    }
}
