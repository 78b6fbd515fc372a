/*
 * Holds the table behind the switches of the settings page. A row pairs a section and a name with
 * two plain functions, IsOn to read the present state and Set to change it. The page picks out the
 * rows of a section in table order, calls Set on a tap, saves the options itself and then asks
 * IsOn of the rows again. Set may therefore ignore or correct the value it is given, and the
 * switch follows whatever IsOn says afterwards.
 */
#include "client/ui/windows/SettingsRows.h"

#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/player/PlayerOptions.h"
#include "common/texts/TextLocalExt.h"
#include "platform/files/EngineLog.h"
#include "platform/interface/LogViewer.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/Quality.h"

namespace Trelvane::Client
{
    namespace
    {
        using Ext = PlayerOptionsExt;
        using O = PlayerOptions;
        using H = EHelp;

        // The option is a template argument, so each one yields a function of its own without any
        // captured state. That is what lets it fit the bare function pointer in SettingsRow.
        template <bool O::* Option>
        bool Is()
        {
            return O::I().*Option;
        }

        // For options that need no more than the new value in PlayerOptions. It neither applies
        // nor saves anything; saving is left to the caller of Set.
        template <bool O::* Option>
        void Store(bool isOn)
        {
            O::I().*Option = isOn;
        }

        // The language is read from the path of the loaded texts, not from an option. The search
        // respects case and accepts a match at any place, so a path with "Ru" in it ticks the
        // Russian row, and a folder name that happened to contain "En" would tick the English one.
        bool Speaks(const char* language)
        {
            return TextLocalExt::TextPath.find(language) != std::string::npos;
        }

        void SetDayColorsWhite(bool isOn)
        {
            auto& options = O::I();
            // White day colours need the colour correction. With isOn true and
            // ColorCorrectionCurves false, false is stored, and the switch falls back at the next
            // refresh. The row's IsOn tests both options again, because the correction can be
            // turned off later while DayColorsWhite is still true.
            options.DayColorsWhite = isOn && options.ColorCorrectionCurves;
            EngineLog::Info(fmt::format("ColorCorrectionCurves{0} DayColorsWhite{1}", options.ColorCorrectionCurves,
                                        options.DayColorsWhite));
        }

        // A button in the shape of a switch. Its IsOn is constantly true, so a tap arrives as
        // false, is ignored here, and the refresh afterwards sets the tick again. Without a
        // LogViewer in the scenes nothing happens.
        void OpenLog(bool)
        {
            if (auto* log = Scenes::FindComponent<LogViewer>(true))
                log->Open();
        }

        // A row needs either a Help or a Key: with a null Key its name is looked up by Help, and
        // with H::None its help button is hidden. The shadow row turns its value round, so
        // switching it on calls SetNoshadows(false). AutoLogin shows as on for StartGame alone,
        // and switching it off writes Login. The two language rows ignore the bool: a tap selects
        // that language even if its switch was already on, and the refresh ticks whichever one the
        // text path names.
        constexpr auto Look = ESettingsTitle::Graphic, Play = ESettingsTitle::GamePlay,
                       Words = ESettingsTitle::Localisation;

        // clang-format off
        constexpr SettingsRow Rows[]{
            {Look,  H::SDepthOfField,      nullptr,           Is<&O::DepthOfField>,          Ext::SetDepthOfField},
            {Look,  H::SBorders,           nullptr,           Is<&O::Borders2>,              Ext::SetBorders2},
            {Look,  H::SettingsHBAO,       nullptr,           Is<&O::HBAO>,                  Ext::SetHBAO},
            {Look,  H::SColorCorrection,   nullptr,           Is<&O::ColorCorrectionCurves>, Ext::SetCCC},
            {Look,  H::SDarkBorders,       nullptr,           Is<&O::DarkBorders>,           Ext::SetDarkBorders},
            {Look,  H::SContrast,          nullptr,           Is<&O::Contrast>,              Ext::SetContrast},
            {Look,  H::STiltShift,         nullptr,           Is<&O::TiltShift>,             Ext::SetTiltShift},
            {Look,  H::SImageFiltr,        nullptr,           Is<&O::ImageFiltr>,            Ext::SetImageFiltr},
            {Look,  H::SAberration,        nullptr,           Is<&O::Aberration>,            Ext::SetAberration},
            {Look,  H::STrees,             nullptr,           Is<&O::Trees>,                 Ext::ShowTrees},
            {Look,  H::None,               "SettingsRoots",   Is<&O::TreesRoots>,            Ext::ShowTreesRoots},
            {Look,  H::SDayColorsWhite,    nullptr,           [] { return O::I().DayColorsWhite && O::I().ColorCorrectionCurves; },
                                                              &SetDayColorsWhite},
            {Look,  H::SFPS60,             nullptr,           Is<&O::FPS60>,                 Ext::SetFPS60},
            {Look,  H::SNoShadows,         nullptr,           [] { return Quality::Current().Shadows != EShadows::None; },
                                                              [](bool on) { Ext::SetNoshadows(!on); }},
            {Look,  H::Grass,              nullptr,           Is<&O::GrassOnTerraGrass>,     Ext::SetGrass},
            {Look,  H::Borders,            nullptr,           Is<&O::TerraBorders>,          Ext::SetTerraBorders},
            {Look,  H::None,               "SettingsGlow",    [] { return !O::I().NoTerraBorders; }, Ext::SetTerraBordersEffect},
            {Look,  H::OutlineBlack,       nullptr,           Is<&O::OutlineBlack>,          Ext::SetOutlineBlack},
            {Look,  H::SAutoRes,           nullptr,           Is<&O::AutoChangeResolution>,  Ext::SetAutoRes},
            {Look,  H::Culling,            nullptr,           Is<&O::Culling>,               Ext::SetCulling},

            {Play,  H::SFogOfWar,          nullptr,           Is<&O::FogOfWar>,              Ext::SetFogOfWar},
            {Play,  H::SDarkNight,         nullptr,           Is<&O::DarkNight>,             Store<&O::DarkNight>},
            {Play,  H::SRotateCameraByZ,   nullptr,           Is<&O::RotateCameraByZ>,       Ext::RotateCameraByZ},
            {Play,  H::SBattleCam,         nullptr,           Is<&O::BattleCam>,             Store<&O::BattleCam>},
            {Play,  H::SShowHealth,        nullptr,           Is<&O::ShowHealth>,            Ext::ShowHealth},
            {Play,  H::SShowHeroHealth,    nullptr,           Is<&O::ShowHeroHealth>,        Ext::ShowHeroHealth},
            {Play,  H::SMobEnter,          nullptr,           Is<&O::ShowMobEnter>,          Store<&O::ShowMobEnter>},
            {Play,  H::SShowTargetAutoOn,  nullptr,           Is<&O::ShowTargetAutoOn>,      Store<&O::ShowTargetAutoOn>},
            {Play,  H::SUseInCentr,        nullptr,           Is<&O::UseInCentr>,            Ext::SetUseInCentr},
            {Play,  H::SUseAutoHide,       nullptr,           Is<&O::UseAutoHide>,           Ext::SetUseAutoHide},
            {Play,  H::SettingsShowFPS,    nullptr,           Is<&O::FPS>,                   Ext::SetFps},
            {Play,  H::ShowPath,           nullptr,           Is<&O::ShowPath>,              Store<&O::ShowPath>},
            {Play,  H::AutoLogin,          nullptr,           [] { return O::I().AutoLogin == EAutoLogin::StartGame; },
                                                              [](bool on) { O::I().AutoLogin = on ? EAutoLogin::StartGame : EAutoLogin::Login; }},
            {Play,  H::Vibro,              nullptr,           Is<&O::Vibrate>,               Store<&O::Vibrate>},
            {Play,  H::TimeUskor,          nullptr,           Is<&O::InnerUskor>,            Store<&O::InnerUskor>},
            {Play,  H::Rotation,           nullptr,           Is<&O::Rotation>,              Ext::SetRotation},
            {Play,  H::AutoHealing,        nullptr,           Is<&O::Autoheal>,              Ext::SetAutoheal},
            {Play,  H::DestroyEnvironment, nullptr,           Is<&O::IsDestroy>,             Ext::SetIsDestroy},
            {Play,  H::None,               "Дебаг",           [] { return true; },           OpenLog},

            {Words, H::None,               "SettingsEnglish", [] { return Speaks("En"); },   [](bool) { Ext::SetLanguage("En"); }},
            {Words, H::None,               "Русский",         [] { return Speaks("Ru"); },   [](bool) { Ext::SetLanguage("Ru"); }},
        };
        // clang-format on
    }

    // The span points into the static table, so the addresses of its rows stay valid for the whole
    // run. The settings page relies on this when it keeps them in its handlers.
    std::span<const SettingsRow> SettingsRow::All()
    {
        return Rows;
    }
}
