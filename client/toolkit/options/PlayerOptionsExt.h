#pragma once

#include <string>
#include <vector>

#include "base/Event.h"
#include "client/core/Statics.h"
#include "common/player/PlayerOptions.h"
#include "platform/objects/Link.h"

namespace Trelvane::Platform
{
    class Object;
}

namespace Trelvane::Client
{
    struct TerraDataBehaviour;

    // Changes the player's options: a setter stores the value, saves the record and makes the running game follow.
    // What is not in the scene at that moment is left out; the world's screen catches up by Apply.
    struct PlayerOptionsExt
    {
        using Options = PlayerOptions;

        static constexpr const char* VideoPath = "Vid"; // of the camera's preset, in the save store
        static constexpr int FirstVideoLocation = 500;  // from this id on the locations are sets for films

        // clang-format off
        static void SetDephMode(int dm)          { Set(&Options::DephMotions,    dm,        &ApplyDephMode); }
        static void SetMediumpoly(bool medium)   { Set(&Options::Mediumpoly,     medium,    &ApplyMediumpoly); }
        static void SetRender(int rendering)     { Set(&Options::Render,         rendering, &ApplyRender); }
        static void SetQuality(int quality)      { Set(&Options::Quality,        quality,   &ApplyQuality); }
        static void SetFPS60(bool show)          { Set(&Options::FPS60,          show,      &ApplyFPS); }
        static void SetFogOfWar(bool show)       { Set(&Options::FogOfWar,       show,      &ApplyFogOfWar); }
        static void ShowFog(bool show)           { Set(&Options::Fog,            show,      &ApplyFog); }
        static void SetDepthOfField(bool show)   { Set(&Options::DepthOfField,   show,      &ApplyDepthOfField); }
        static void SetTiltShift(bool show)      { Set(&Options::TiltShift,      show,      &ApplyTiltShift); }
        static void SetHBAO(bool show)           { Set(&Options::HBAO,           show,      &ApplyHBAO); }
        static void SetSunShafts(bool show)      { Set(&Options::SunShafts,      show,      &ApplySunShafts); }
        static void SetImageFiltr(bool show)     { Set(&Options::ImageFiltr,     show,      &ApplyImageFiltr); }
        static void SetContrast(bool show)       { Set(&Options::Contrast,       show,      &ApplyContrast); }
        static void SetBloom(bool show)          { Set(&Options::Bloom,          show,      &ApplyBloom); }
        static void SetDarkBorders(bool show)    { Set(&Options::DarkBorders,    show,      &ApplyDarkBorders); }
        static void SetBorders2(bool show)       { Set(&Options::Borders2,       show,      &ApplyShowBorders2); }
        static void SetAutoheal(bool show)       { Set(&Options::Autoheal,       show,      &ApplyAutoheal); }
        static void SetCulling(bool show)        { Set(&Options::Culling,        show,      &ApplyCulling); }
        static void SetOutline(bool show)        { Set(&Options::Outline,        show,      &ApplyOutline); }
        static void SetOutlineBlack(bool show)   { Set(&Options::OutlineBlack,   show,      &ApplyOutline); }
        static void SetFps(bool show)            { Set(&Options::FPS,            show,      &ApplyFps); }
        static void SetSound(bool show)          { Set(&Options::Sound,          show,      &ApplySound); }
        static void SetMusic(bool show)          { Set(&Options::Music,          show,      &ApplyMusic); }
        static void SetSimTaskInfo(bool show)    { Set(&Options::SimTaskInfo,    show,      &ApplySimTaskInfo); }
        static void ShowTrees(bool show)         { Set(&Options::Trees,          show,      &ApplyTrees); }
        static void ShowHealth(bool show)        { Set(&Options::ShowHealth,     show,      &ApplyHealth); }
        static void ShowHeroHealth(bool show)    { Set(&Options::ShowHeroHealth, show,      &ApplyHeroHealth); }
        static void SetRndTextures(bool rnd)     { Set(&Options::RndTex,         rnd,       &ApplyRndTextures); }
        static void SetNoshadows(bool b)         { Set(&Options::NoShadows,      b,         &ApplyNoShadows); }
        static void SetTerraBorders(bool x)      { Set(&Options::TerraBorders,   x,         &ApplyTerraBorders); }

        // Who needs these reads them.
        static void RotateCameraByZ(bool rotate) { Set(&Options::RotateCameraByZ,       rotate); }
        static void SetAberration(bool show)     { Set(&Options::Aberration,            show); }
        static void SetCCC(bool show)            { Set(&Options::ColorCorrectionCurves, show); }
        static void SetObscurance(bool show)     { Set(&Options::Obscurance,            show); }
        static void SetIsDestroy(bool show)      { Set(&Options::IsDestroy,             show); }
        static void SetRotation(bool show)       { Set(&Options::Rotation,              show); }
        static void SetAutoRes(bool show)        { Set(&Options::AutoChangeResolution,  show); }
        static void ShowTreesRoots(bool show)    { Set(&Options::TreesRoots,            show); }
        // clang-format on

        static void CameraNearClip(bool far);
        static void SetGrass(bool x);
        static void SetUseInCentr(bool show);
        static void SetUseAutoHide(bool show);
        static void SetShadows(int q); // an EShadows
        static void SetTerraBordersEffect(bool x);
        static void SetLanguage(const std::string& lang); // its caller saves

        static void SetDefault();
        static bool IsDefault();

        // All that the picture of the world depends on, but for bloom, tilt shift, culling, outlines and armour.
        static void Apply();
        static void ApplyWithoutWorld(); // what the lobby shows and its settings tell

        static void ApplyQuality(); // leaves the shadows to their own options
        static void ApplyShadows();
        static void ApplyNoShadows();
        static void ApplyResolution();
        static void ApplyFPS(); // the frames in a second
        static void ApplyFps(); // the display of them

        static void ApplyRender();
        static void ApplyDephMode();
        static void ApplyDepthOfField();
        static void ApplyTiltShift();
        static void ApplyHBAO();
        static void ApplySunShafts();
        static void ApplyImageFiltr();
        static void ApplyContrast();
        static void ApplyBloom();
        static void ApplyDarkBorders();
        static void ApplyShowBorders2();

        static void ApplyFog();
        static void ApplyFogOfWar();
        static void ApplyCulling();
        static void ApplyTrees();
        static void ApplyTreesOf(const TerraDataBehaviour& terra);
        static void ApplyRndTextures();
        static void ApplyTerraBorders();

        static void ApplyMediumpoly();
        static void ApplyOutline();
        static void ApplyHealth();
        static void ApplyHeroHealth();
        static void ApplySimTaskInfo();
        static void ApplyAutoheal();
        static bool NeedsHealing(bool isDead, float share, float health); // and there is a box to heal with

        static void ApplySound();
        static void ApplyMusic();
        static void ApplyLanguage(bool force = false);

        // Another language has been chosen: words that are no LocalText are written anew.
        [[clang::no_destroy]] static inline Event<> OnLanguage;

        // Which components of the main camera are on.
        static void SaveForVideo();
        static void LoadForVideo();

        // Effects that the camera no longer has.
        static void SetBorders(bool, bool) {}
        static void ApplyShowBorders(bool) {}
        static void ApplyObscurance() {}

        static void ForgetTrees() { allTrees_.clear(); } // there are more of them now

    private:
        template <class T>
        static void Set(T Options::* option, T value, void (*apply)() = nullptr)
        {
            Options::I().*option = value;
            Options::I().Save();
            if (apply)
                apply();
        }

        static inline std::vector<Link<Object>> allTrees_; // until one of them is gone
        static inline const Statics resets_{Statics::EScope::Map, allTrees_};
    };
}
