/*
 * Keeps one set of player settings in memory for the run and moves it to and from the save store
 * under a fixed key. The first call of I() runs Load, which falls back to the defaults when there
 * is no store or nothing in it. Changes stay in memory until Save. DefaultOptions fills the
 * general settings and then calls DefaultGraphic, which derives much of the graphics from
 * QualityPreset.
 */
#include "common/player/PlayerOptions.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/util/CLog.h"
#include "common/util/Saver.h"

namespace Trelvane::Common
{
    RECORDS(PlayerOptions)

    PlayerOptions& PlayerOptions::I()
    {
        static PlayerOptions options = Load();
        return options;
    }

    PlayerOptions PlayerOptions::Load()
    {
        auto stored = Saver::I ? Saver::I->Load<PlayerOptions>(Path) : std::nullopt;
        if (!stored)
        {
            CLog::Error("PlayerOptions == NULL");
            return Default();
        }
        // The limit itself passes: 20 stays 20, while 12, or the 0 of an unfilled record, becomes
        // 25. The repaired value is not written back here.
        if (stored->CameraClipDistance < CameraClipDistanceMin)
            stored->CameraClipDistance = CameraClipDistanceDefault;
        return *stored;
    }

    PlayerOptions PlayerOptions::Default()
    {
        PlayerOptions options;
        options.DefaultOptions();
        return options;
    }

    // A failure goes to the log and not to the caller, so SetGraphic and SetDefault keep their
    // changes in memory even when nothing was written.
    void PlayerOptions::Save() const
    {
        if (!Saver::I)
            return CLog::Error("PlayerOptions: there is no place to save to");
        try
        {
            Saver::I->Save(Path, *this);
        }
        catch (const std::exception& failure) // the disk is full: one can play all the same
        {
            CLog::Error(fmt::format("PlayerOptions: {0}", failure.what()));
        }
    }

    void PlayerOptions::DefaultOptions()
    {
        ShowMap = false;
        Vibrate = true;
        Rotation = true;
        Autoheal = false;
        IsDestroy = true;
        UseAutoHide = true;
        Trees = true;
        TreesRoots = false;
        RndTex = true;
        CameraMode = ECameraMode::FollowMode;
        Quality = 0;
        Mediumpoly = true;
        FPS60 = false;
        AutoChangeResolution = true;
        Borders2 = true;
        Render = 1;
        Shadow = 0;
        AutoLogin = EAutoLogin::StartGame;
        InfoCloseTime = 6;
        QualityPreset = 0;
        RotateCameraByZ = false;
        BattleCam = false;
        FPS = false;
        Culling = false;
        SimTaskInfo = false;
        NotHideUse = false;
        NotHideRes = false;
        UseInCentr = false;
        Fog = false;
        DarkNight = false;
        FogOfWar = false;
        ShowPath = false;
        ShowTarget = false;
        ShowTargetAutoOn = false;
        AutoTarget = false;
        AutoRun = false;
        TerraBorders = false;
        Trails = true;
        ShowMobEnter = true;
        MasterVolume = 0.9f;
        CombatVolume = 0.8f;
        EnvVolume = 1;
        UIVolume = 0.9f;
        MusicVolume = 0.7f;
        SpeechVolume = 1;
        Sound = true;
        Music = true;
        // Comes last because it reads the QualityPreset set above; the 0 there picks the low
        // branch.
        DefaultGraphic();
    }

    void PlayerOptions::DefaultGraphic()
    {
        CameraClipDistance = CameraClipDistanceGood;
        Obscurance = false;
        Borders = true;
        ShowHealth = true;
        ShowHeroHealth = true;
        Bloom = false;
        DephMotions = 1;
        GlobalFog = true;
        DayColorsWhite = false;
        InnerUskor = false;
        OutlineBlack = false;
        ImageFiltr = false;
        // With a preset outside 0 to 2, say 3, the settings above are still reset, but those below
        // keep their values.
        if (QualityPreset < 0 || QualityPreset > 2)
            return;

        // Medium is neither of the two: preset 1 gets Render 2 and Shadow 2 like high, but FPS60
        // and HBAO off like low.
        const bool isLow = QualityPreset == 0;
        const bool isHigh = QualityPreset == 2;
        FPS60 = isHigh;
        HBAO = isHigh;
        NoTerraBorders = !isHigh;
        NoShadows = isLow;
        AutoChangeResolution = isLow;
        Render = isLow ? 1 : 2;
        Shadow = isLow ? 0 : 2;
        Contrast = Aberration = DarkBorders = Culling = DepthOfField = TiltShift = false;
        ColorCorrectionCurves = Trees = GrassOnTerraGrass = Borders2 = SunShafts = true;
    }

    // Set QualityPreset first. ShowHealth and ShowHeroHealth go back to true here as well.
    void PlayerOptions::SetGraphic()
    {
        DefaultGraphic();
        Save();
    }

    void PlayerOptions::SetDefault()
    {
        DefaultOptions();
        Save();
    }

    std::string PlayerOptions::ToString() const
    {
        return fmt::format("Clip={0}, Render={1}, ...", CameraClipDistance, Render);
    }
}
