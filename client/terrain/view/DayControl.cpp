/*
 * Runs the clock of day and night and turns it into the colours of sun, ambient light, fog, sky
 * and camera filter. Setting an hour starts the clock; from then on OnFrame advances it, derives a
 * day coefficient and recolours when the clamped coefficient or a colour option has changed. After
 * that it looks where the hero is: openSky_ slides towards 0 deep in a basement and towards 1
 * outside, and blends the daylight with the basement's dark. Both paths meet in ShowLight, which
 * reads shown_ and openSky_.
 */
#include "client/terrain/view/DayControl.h"

#include "base/Records.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/HiderObject.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/terra/Location.h"
#include "platform/drawing/Material.h"
#include "platform/world/Light.h"
#include "platform/world/Surroundings.h"

namespace Trelvane::Client
{
    RECORDS(DayColorSet, DayControl)
    RESETS(Map, DayControl::IsNight, DayControl::IsDay)

    namespace
    {
        constexpr float Morning = 6, BunkerHour = 22, HoursInDay = 24;
        constexpr float DarkestNight = 0, LightNight = 0.3F; // coefficients
        constexpr Color FogPodvalColor{5.0F / 256, 5.0F / 256, 50.0F / 256};

        // The night's shapes of the colour curves: red and green bend into an S, blue stays straight.
        constexpr CurveKey Key0{0, 0, 0, 0}, Key1{1, 1, 0, 0}, Key1Lin{0, 0, 1, 1}, Key2Lin{1, 1, 1, 1};

        Color Dimmed(Color color, float light)
        {
            // The factor scales alpha along with the rest, so alpha is put back to 1.
            return (color * light).WithAlpha(1);
        }

        // The map's own, also while a menu has switched the map off.
        Material* Sky()
        {
            const auto* around = DayControl::I ? DayControl::I->GetComponent<Surroundings>() : nullptr;
            return around ? around->Sky.get() : nullptr;
        }

        // Its roof makes no basement.
        bool IsHeroInCapsule()
        {
            constexpr float radius = 3;

            const auto capsule = PlayerModel::I->Landing();
            return capsule && PlayerLinks::IsNear(ServerComponentsExt::GetPosition(*capsule), radius);
        }

        void ScaleHider(float width)
        {
            if (PlayerLinks::Hider)
                Tweens::Scale(PlayerLinks::Hider->GetTransform(), {width, 1, width}, 1);
        }
    }

    void DayControl::OnWake()
    {
        I = this;
        // ColorIndex must lie within DayColors, or at() throws. The set, the coefficient and its
        // lower bound have to be there before ChangeColors in OnEnable reads them.
        DayColor = DayColors.at(static_cast<size_t>(ColorIndex));
        DayCoefficient = 1;
        SetNightFromOptins();
    }

    void DayControl::OnEnable()
    {
        InitComponents();
        ChangeColors();
    }

    void DayControl::OnDisable()
    {
        // What was written to the sky's material stays there when this component is off, so it is
        // put back by hand.
        SetSkyColor(1);
        SetSkyColor(CameraSystem::NormalColor);
    }

    void DayControl::OnFrame()
    {
        if (!isRunning_)
            return;
        SetDayTime();
        SetNightFromOptins();
        const auto& options = PlayerOptions::I();
        // shown_ comes from the same clamp, so an exact comparison will do. With bounds of 0.3 and
        // 0.98 and a day of 600 seconds, the morning's colours move only from second 45 to second
        // 147.
        if (std::clamp(DayCoefficient, MinDayCoefficient, MaxDayCoefficient) != shown_ ||
            shownOptions_ != std::pair(options.ColorCorrectionCurves, options.DayColorsWhite))
            ChangeColors();
        // Comes after the recolouring, as MoveLight takes its speed from Daylight(), which reads
        // shown_.
        SetIntensityPodval();
    }

    void DayControl::Init()
    {
        SetDayTime(Morning);
        SetSkyColor(1);
        GameEvents::DoOnPlayerEnter(this, [this] { PlayerLinks::ShowLight(DayCoefficient); });
        SetColors(ColorIndex);
    }

    void DayControl::InitComponents()
    {
        // The camera may still be missing in OnEnable, so SetNightColorcorrection calls this again
        // until the filter is found.
        if (filtr_ || !CameraSystem::MainCamera)
            return;
        filtr_ = CameraSystem::MainCamera->GetComponent<ColorCurves>();
        globalFog_ = CameraSystem::MainCamera->GetComponent<HeightFog>();
    }

    // ---- the clock ----

    void DayControl::SetDayTime(float houers)
    {
        isRunning_ = true;
        // Six o'clock in a day of 600 seconds gives 600 + 150 = 750, which ReadClock folds back to
        // 150, a DayTime of 0.25.
        TimeFromStart = DaySeconds + Platform::Repeat(DaySeconds * houers / HoursInDay, DaySeconds);
        ReadClock();
    }

    // It begins anew each day: a sum of many days would be too coarse for a frame, and at last stand still.
    void DayControl::SetDayTime()
    {
        TimeFromStart = Platform::Repeat(TimeFromStart + Clock::FrameSeconds(), DaySeconds);
        ReadClock();
    }

    void DayControl::ReadClock()
    {
        constexpr float dawn = 0.1F, dusk = 0.9F;

        DayTime = Platform::Repeat(TimeFromStart, DaySeconds) / DaySeconds;
        // A tent over the day: 0.25 gives 2 - 4 * 0.25 = 1, and 22 o'clock, about 0.917, gives
        // about 0.33.
        DayCoefficient = 2 - 4 * std::abs(0.5F - DayTime);
        IsDay = DayCoefficient > 1;
        // Night lasts from 21:36 to 2:24, which is shorter than the time in which IsDay is false.
        const bool isNight = DayTime > dusk || DayTime < dawn;
        // The rest runs only when night begins or ends, so the report and the event come once for
        // each change and not in each frame.
        if (std::exchange(IsNight, isNight) == isNight)
            return;
        DayPart = isNight ? EDay::Night : EDay::Day;
        if (!isNight && PlayerModel::I->Terra && !PlayerModel::Location().NoReports)
            ServerController::Game->SendGetReport();
        GameEvents::RiseOnDayNightChange(DayPart);
    }

    // ---- colours ----

    void DayControl::SetColors(int index)
    {
        // A wrong index is logged and leaves the present set in use.
        if (index < 0 || index >= std::ssize(DayColors))
            return Log::Error(fmt::format("There is no set of day colours {0}", index));
        ColorIndex = index;
        DayColor = DayColors[static_cast<size_t>(index)];
        ChangeColors();
    }

    void DayControl::SetNightFromOptins()
    {
        MinDayCoefficient = PlayerOptions::I().DarkNight ? DarkestNight : LightNight;
    }

    void DayControl::ChangeColors()
    {
        constexpr float zenith = 90, roll = 160;

        // Has to come first: Warmth, Daylight and ShowLight below read shown_ and would otherwise
        // paint the colours of the step before.
        shown_ = std::clamp(DayCoefficient, MinDayCoefficient, MaxDayCoefficient);
        // The angle follows the coefficient, not the hour: 0.3 gives 27, 0.98 gives 88.2. The sun
        // thus climbs until about six, stands still by day and sinks the same way in the evening.
        Sun->GetTransform().SetLocalAngles({zenith * shown_, 0, roll});
        Sun->Color = Color::Lerp(DayColor.Night, DayColor.Day, Warmth());
        SetSkyColor(shown_);
        ShowLight();
        PlayerLinks::ShowLight(shown_);
        SetNightColorcorrection(shown_);
    }

    // 0 in the dead of a light night, 1 by day.
    float DayControl::Warmth() const
    {
        // A coefficient of 0.64 lies halfway between 0.3 and 0.98 and gives 0.5.
        return InverseLerp(LightNight, MaxDayCoefficient, shown_);
    }

    float DayControl::Daylight() const
    {
        constexpr float perCoefficient = 0.4F, least = 0.1F;
        // 0.3 gives 0.22 and 0.98 gives 0.492, so the default cap of 0.5 is not reached.
        return std::min(perCoefficient * shown_ + least, IntensityDay);
    }

    void DayControl::ShowLight()
    {
        constexpr float ambientInPodval = 0.45F;

        // By day, with the default fields, halfway into the dark gives (0.05 + 0.492) / 2 = 0.271.
        Sun->Intensity = Brightness * Lerp(IntensityPodval, Daylight(), openSky_);
        const float light = Lerp(ambientInPodval, 1, openSky_), warmth = Warmth();
        auto& around = Surroundings::Current();
        around.AmbientSky = Dimmed(Color::Lerp(DayColor.AmbNight, DayColor.AmbDay, warmth), light);
        around.AmbientEquator = Dimmed(Color::Lerp(DayColor.AmbNightEquator, DayColor.AmbDayEquator, warmth), light);
        around.AmbientGround = Dimmed(Color::Lerp(DayColor.AmbNightGround, DayColor.AmbDayGround, warmth), light);
        MoveFog(openSky_, FogPodvalColor);
    }

    void DayControl::MoveFog(float light, Color fogColor)
    {
        // A light of 0 gives the plain fogColor, 1 the weather's own fog. The surroundings get the
        // colour even if the camera has no height fog.
        const auto color = Color::Lerp(fogColor, Color::Lerp(DayColor.FogNight, DayColor.Fog, Warmth()), light);
        Surroundings::Current().FogColor = color;
        if (!globalFog_)
            return;
        globalFog_->Color = color;
        globalFog_->Height = Lerp(FogPodvalHeight, FogHeight, light);
    }

    void DayControl::SetSkyColor(float dayTime)
    {
        if (auto* sky = Sky())
            sky->Set("_Exposure", dayTime);
    }

    void DayControl::SetSkyColor(Color color)
    {
        constexpr float neutral = 0.5F; // the tint that changes nothing

        if (auto* sky = Sky())
            sky->Set("_Tint", Dimmed(color, 1 / neutral));
    }

    void DayControl::SetNightColorcorrection(float coefficient)
    {
        constexpr float atMidnight = 1.6F, perCoefficient = 1.7F;
        constexpr float whiteDay = 0.7F; // saturation

        InitComponents();
        if (!filtr_)
            return;
        const auto& options = PlayerOptions::I();
        // Noted only once there is a filter; until then OnFrame still sees changed options as not
        // shown and tries again.
        shownOptions_ = {options.ColorCorrectionCurves, options.DayColorsWhite};
        const bool isFullDay = coefficient >= MaxDayCoefficient;
        // By full day the curves are straight, so the filter is needed then only for the paler
        // colours of DayColorsWhite.
        filtr_->SetEnabled(options.ColorCorrectionCurves && (!isFullDay || options.DayColorsWhite));
        if (!filtr_->IsEnabled())
            return;
        // 0.3 gives 1.09, cut to a full 1; 0.6 gives 0.58; from about 0.94 on nothing is left of
        // the night.
        const float night = Clamp01(atMidnight - perCoefficient * coefficient) * NightCorrection;
        LerpCurve(filtr_->Red, Key0, Key1, night);
        LerpCurve(filtr_->Green, Key0, Key1, night);
        LerpCurve(filtr_->Blue, Key1Lin, Key2Lin, night);
        filtr_->Saturation = options.DayColorsWhite ? Lerp(1, whiteDay, Warmth()) : 1;
        filtr_->Refresh();
    }

    void DayControl::LerpCurve(Curve& curve, const CurveKey& from, const CurveKey& to, float lerp)
    {
        // At a lerp of 0 both keys lie on the straight line that changes no colour, at 1 they are
        // the given ones. Halfway the slopes of red and green are 0.5. The first key stays at time
        // 0 whatever from.Time says.
        curve.Keys.resize(2);
        curve.Keys[0] = {0, Lerp(0, from.Value, lerp), Lerp(1, from.In, lerp), Lerp(1, from.Out, lerp)};
        curve.Keys[1] = {Lerp(1, to.Time, lerp), Lerp(1, to.Value, lerp), Lerp(1, to.In, lerp), Lerp(1, to.Out, lerp)};
    }

    // ---- basements and bunkers ----

    void DayControl::SetIntensityPodval()
    {
        constexpr float wellInside = 3; // metres

        // In the capsule the whole step is left out, so the light and the interface stay as they
        // are.
        if (!PlayerLinks::PlayerPerson || IsHeroInCapsule())
            return;
        // The old place is read first, so that it stays the old one even if GetPlace stores a new
        // one.
        const auto before = PlayerLinks::Place, place = PlayerLinks::GetPlace();
        if (place != before)
            PlayerLinks::ShowLight(DayCoefficient);
        if (place == EHeroPlace::Normal)
        {
            if (place != before && !PlayerLinks::IsBattle) // its end brings them back, too
                UIImages::OpenAll();
            return MoveLight(1);
        }
        // Between the entrance and 3 metres inside the light stays as it is, which keeps it from
        // flickering at the door. Demons are tried only once the dark is complete.
        if (place == EHeroPlace::Podval && PlayerLinks::PlayerPerson->IsInPodval(wellInside))
            openSky_ > 0 ? MoveLight(0) : DemonSpawn();
        if (place == before)
            return;
        UIImages::CloseAll(true);
        if (UIPlayController::I)
            UIPlayController::I->SetCameraMode(ECameraMode::FollowMode);
        // Comes after the change of camera mode, because CullingExt answers this event by reading
        // the camera's view mode. A return to the normal place has left above and raises nothing
        // here.
        GameEvents::OnPodval(place);
    }

    void DayControl::MoveLight(float to)
    {
        constexpr float hiderInPodval = 1.7F;

        if (openSky_ == to)
            return;
        // True only in the first step from one full end to the other, so the tween is not started
        // anew in each frame. The exact comparison holds as MoveTowards ends on its target.
        if (openSky_ == 1 - to)
            ScaleHider(Lerp(hiderInPodval, 1, to));
        // Dividing by the span makes the sun's intensity, not openSky_, change at an even speed:
        // by day 0.492 - 0.05 = 0.442 seconds for the whole way. IntensityPodval must stay below
        // Daylight(), or the step is infinite or turns round.
        openSky_ = MoveTowards(openSky_, to, Clock::FrameSeconds() / IntensityTime / (Daylight() - IntensityPodval));
        ShowLight();
        PlayerLinks::ShowLight(DayCoefficient);
    }

    void DayControl::DemonSpawn()
    {
        constexpr float pause = 10;

        if (Times::TimeFromStartup < NextDemonSpawn)
            return;
        // Set before the spawn point is looked up, so a try that finds no loaded terrain waits out
        // the 10 seconds, too.
        NextDemonSpawn = Times::TimeFromStartup + pause;
        auto* terra = PlayerLinks::GetTerraUnderPlayer();
        if (auto* spawn = terra && terra->IsLoaded ? terra->SpawnPoint() : nullptr)
            spawn->TryInstantiateDemon(PlayerLinks::PlayerPosition);
    }

    void DayControl::SetBunker(bool bunker)
    {
        // Switched off before the colours are set, because OnDisable writes an exposure of 1 to
        // the sky and would wipe out the night shown below. With OnFrame at rest the clock stays
        // at 22.
        SetEnabled(!bunker);
        if (!bunker)
            return;
        SetDayTime(BunkerHour);
        PlayerLinks::Place = EHeroPlace::Bunker;
        ChangeColors();
    }
}
