/*
 * Holds the settings record with its limits, and the calls that load, reset and save it. The
 * member initializers make only a blank record; starting values come from DefaultOptions and
 * DefaultGraphic, stored ones through Load. I() hands out a reference, so a change made through it
 * is seen by the other users of that record at once, but lasts beyond the run only after Save. A
 * new setting that is to be stored goes into FIELDS as well as among the members.
 */
#pragma once

#include <optional>
#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    ENUM(ECameraMode, int, None, FollowMode, BattleMode, TacticMode, ExtraMode, AutoRunMode)
    ENUM(EAutoLogin, int, No, Login, StartGame, OpenLobby)

    // The settings of the game on this device. A record as it is made here waits for the stored values; a new
    // player's settings come from DefaultOptions.
    struct PlayerOptions
    {
        // Load and Save share this key; under a changed one, settings already stored would not be
        // found.
        static constexpr const char* Path = "Opt"; // in the save store
        // Inclusive: Load replaces a smaller distance with CameraClipDistanceDefault.
        // DefaultGraphic uses CameraClipDistanceGood instead, so a repaired record gets 25 and a
        // new one 35.
        static constexpr float CameraClipDistanceMin = 20;
        static constexpr float CameraClipDistanceDefault = 25;
        static constexpr float CameraClipDistanceGood = 35;

        // The 0 lies below CameraClipDistanceMin, so Load replaces it if no stored distance took
        // its place.
        float CameraClipDistance = 0;
        bool RotateCameraByZ = false;
        bool BattleCam = false;
        ECameraMode CameraMode = ECameraMode::None;
        int Quality = 0;
        int Render = 0;
        int Shadow = 0;
        bool NoShadows = true;
        bool Obscurance = false;
        bool Borders = false;
        bool BordersThin = false;
        bool ImageFiltr = true;
        bool DarkNight = false;
        bool FogOfWar = false;
        bool Fog = false;
        bool Aberration = false;
        bool DarkBorders = false;
        bool Bloom = false;
        bool Contrast = false;
        bool SunShafts = false;
        bool ColorCorrectionCurves = false;
        bool DayColorsWhite = false;
        bool HBAO = true;
        bool DepthOfField = false;
        bool Borders2 = false;
        bool TiltShift = false;
        int DephMotions = 0;
        bool RndTex = false;
        bool Trees = false;
        bool TreesRoots = false;
        bool FPS = false;
        bool Mediumpoly = false;
        bool FPS60 = true;
        // DefaultGraphic reads this but does not change it, so it has to be set before SetGraphic
        // is called.
        int QualityPreset = 0; // 0 low, 1 medium, 2 high
        bool IsDestroy = false;
        EAutoLogin AutoLogin = EAutoLogin::No;
        float InfoCloseTime = 0; // seconds
        bool Trails = false;
        bool ShowMobEnter = false;
        bool ShowHealth = false;
        bool ShowHeroHealth = true;
        bool AutoTarget = false;
        bool AutoRun = false;
        bool ShowPath = false;
        bool ShowTarget = false;
        bool ShowTargetAutoOn = false;
        bool SimTaskInfo = false;
        bool NotHideUse = false;
        bool NotHideRes = false;
        bool UseInCentr = false;
        bool UseAutoHide = false;
        // Neither DefaultOptions nor DefaultGraphic touches it, so the chosen language outlives
        // SetDefault.
        std::string Language; // a code such as "Ru"; empty until the player picks one
        bool AutoCast = false;
        bool ShowMap = false;
        bool Vibrate = true;
        bool Sound = false;
        bool Music = false;
        float MasterVolume = 0;
        float CombatVolume = 0;
        float EnvVolume = 0;
        float UIVolume = 0;
        float MusicVolume = 0;
        float SpeechVolume = 0;
        // Not kept as the reverse of TerraBorders: DefaultGraphic sets this one by preset, true
        // for low and medium, and leaves the other as it was.
        bool NoTerraBorders = true;
        bool TerraBorders = false;
        bool GrassOnTerraGrass = true;
        bool InnerUskor = true;
        // Neither of the default methods sets the two resolutions, so a reset leaves them as they
        // are, empty or not.
        std::optional<MapPos> ResolutionDefault; // width and height
        std::optional<MapPos> ResolutionSaved;
        bool NoSpeechDialog = false;
        bool AutoChangeResolution = true;
        bool ReferallCodeIsChanged = false;
        bool OutlineBlack = true;
        bool Rotation = false;
        bool Autoheal = false;
        // The one data member left out of FIELDS.
        bool Outline = false; // never saved
        bool GlobalFog = true;
        bool NoSpeech = false;
        bool BlockAutoChangeResolution = false;
        bool Culling = false;

        FIELDS(CameraClipDistance, RotateCameraByZ, BattleCam, CameraMode, Quality, Render, Shadow, NoShadows,
               Obscurance, Borders, BordersThin, ImageFiltr, DarkNight, FogOfWar, Fog, Aberration, DarkBorders, Bloom,
               Contrast, SunShafts, ColorCorrectionCurves, DayColorsWhite, HBAO, DepthOfField, Borders2, TiltShift,
               DephMotions, RndTex, Trees, TreesRoots, FPS, Mediumpoly, FPS60, QualityPreset, IsDestroy, AutoLogin,
               InfoCloseTime, Trails, ShowMobEnter, ShowHealth, ShowHeroHealth, AutoTarget, AutoRun, ShowPath,
               ShowTarget, ShowTargetAutoOn, SimTaskInfo, NotHideUse, NotHideRes, UseInCentr, UseAutoHide, Language,
               AutoCast, ShowMap, Vibrate, Sound, Music, MasterVolume, CombatVolume, EnvVolume, UIVolume, MusicVolume,
               SpeechVolume, NoTerraBorders, TerraBorders, GrassOnTerraGrass, InnerUskor, ResolutionDefault,
               ResolutionSaved, NoSpeechDialog, AutoChangeResolution, ReferallCodeIsChanged, OutlineBlack, Rotation,
               Autoheal, GlobalFog, NoSpeech, BlockAutoChangeResolution, Culling)

        // The one record of this run, loaded on first use.
        static PlayerOptions& I();
        // Returns a record of its own; calling it again does not refresh the one that I() holds.
        static PlayerOptions Load();
        static PlayerOptions Default();
        // Logs a failed write and returns nothing, so the caller cannot tell whether the settings
        // were stored.
        void Save() const;

        // Puts QualityPreset to 0 on the way, so a player who was on high ends up with low
        // graphics.
        void DefaultOptions(); // everything but what the player has told about himself
        void DefaultGraphic(); // by QualityPreset
        void SetGraphic();     // the same, and saves
        void SetDefault();

        std::string ToString() const;
    };
}
