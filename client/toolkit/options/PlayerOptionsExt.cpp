/*
 * Carries the player's options over to the running game: quality, camera effects, map, units,
 * sound and language. A setter stores a value and then has the matching `Apply` method, a panel or
 * an event act on it; the `Apply` methods read the stored options again, so they can be repeated
 * at any time. `Apply` runs many of them in one go for a loaded world, `ApplyWithoutWorld` a few.
 * Much of what they act on exists only in some scenes, hence the many tests for null, after which
 * the option simply stays stored. Shadows are spread over two options and the quality level, and
 * their methods depend on one another.
 */
#include "client/toolkit/options/PlayerOptionsExt.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/dev/Fps.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationController.h"
#include "client/socialmap/TerraWarInfosMover.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/CullingExt.h"
#include "client/terrain/view/FogOfWar.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/looks/ImageEffects.h"
#include "client/toolkit/options/ResolutionSwitcher.h"
#include "client/ui/LocalText.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/abilities/UsePanelController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EUseAbility.h"
#include "common/player/heroes/Character.h"
#include "common/terra/Location.h"
#include "common/texts/TextTables.h"
#include "common/util/Saver.h"
#include "common/util/StringExtensions.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/Camera.h"
#include "platform/world/Quality.h"
#include "platform/world/Surroundings.h"
#include "platform/world/passes/CameraEffects.h"

namespace Trelvane::Client
{
    namespace
    {
        // That of the world, which rests while a page covers it. The lobby has none; the world's takes the options over
        // when it comes.
        Camera* WorldCamera()
        {
            return CameraSystem::MainCamera ? CameraSystem::MainCamera.Get() : Camera::Main();
        }

        template <class Effect>
        void ShowEffect(bool show)
        {
            // Without a camera there is nothing to show the effect on; the option waits for a
            // later call.
            if (WorldCamera())
                CameraSystem::EnableEffect<Effect>(show);
        }

        constexpr int UsualShadows = 2; // an EShadows, as all pictures but the lowest have it
        constexpr float HealAtShare = 0.5F;
        constexpr float HealAtHealth = 30;

        // A stored number may be any.
        template <class E>
        E MemberOr(int number, E otherwise)
        {
            // The number is tested as a member of the enum before it is used, so callers get
            // either a real member or their own fallback.
            return IsMember(static_cast<E>(number)) ? static_cast<E>(number) : otherwise;
        }

        void ForEachPerson(void (Person::*refresh)())
        {
            // Entries of the list may be empty, so they are tested before the method is called
            // through its pointer.
            for (const auto& person : PersonList::I().All)
                if (person)
                    (*person.*refresh)();
        }

        // The hidden ones too, or they would never come back.
        std::vector<Link<Object>> FindTrees()
        {
            // Links and not bare pointers: `ApplyTrees` keeps this list between calls and has to
            // notice when a tree is gone.
            std::vector<Link<Object>> trees;
            for (const auto& scene : Scenes::All())
                scene->Walk(true,
                            [&](Object& object)
                            {
                                if (object.Tag == Tags::Tree)
                                    trees.emplace_back(&object);
                            });
            return trees;
        }

        void RefreshBorders()
        {
            if (GlobalMapGenerator2::I)
                GlobalMapGenerator2::I->RefreshBordres();
        }

        void AutoHeal()
        {
            // Runs as a listener of the hero's health, so a failure is logged here and does not
            // reach the code that reported the change.
            try
            {
                const auto& hero = PlayerLinks::PlayerPerson;
                if (hero && ActionsPanelController::I &&
                    PlayerOptionsExt::NeedsHealing(hero->IsDead(), hero->GetHealthCoef(), hero->GetCurrentHealth()))
                    ActionsPanelController::I->CastAbility(EUseAbility::Capsule);
            }
            catch (const std::exception& exception)
            {
                CLog::Error(std::string("AutoHeal: ") + exception.what());
            }
        }

        // May wait long for the hero, and several times: so it goes by the option as it is then.
        void ConnectAutoHeal()
        {
            const auto& hero = PlayerLinks::PlayerPerson;
            if (!hero)
                return;
            // Removed before it is added, so that several calls still leave a single listener and
            // one capsule per change of health. With the option off, the removal is all that
            // happens.
            hero->OnChangeHealth.Remove(&AutoHeal);
            if (PlayerOptions::I().Autoheal)
                hero->OnChangeHealth.Add(&AutoHeal);
        }

        // All but its transform.
        std::vector<Component*> BehavioursOfCamera()
        {
            const auto* camera = WorldCamera();
            if (!camera)
                return {};
            auto all = camera->GetObject().GetComponents<Component>();
            std::erase(all, &camera->GetTransform());
            return all;
        }
    }

    // ---- setters that do more than the usual ----

    void PlayerOptionsExt::CameraNearClip(bool far)
    {
        // The option holds a distance and not the switch itself, so `far` picks one of two
        // constants.
        Set(&Options::CameraClipDistance, far ? Options::CameraClipDistanceGood : Options::CameraClipDistanceDefault);
    }

    void PlayerOptionsExt::SetGrass(bool x)
    {
        Set(&Options::GrassOnTerraGrass, x);
        // The event gets `x` unchanged, true when the option is on, whatever its name suggests.
        // `Apply` raises it the same way, so listeners can treat both alike.
        GameEvents::RiseDisableGrass(x);
    }

    void PlayerOptionsExt::SetUseInCentr(bool show)
    {
        Set(&Options::UseInCentr, show);
        if (UsePanelController::I)
            UsePanelController::I->SetXPosition();
    }

    void PlayerOptionsExt::SetUseAutoHide(bool show)
    {
        Set(&Options::UseAutoHide, show);
        if (UsePanelController::I)
            UsePanelController::I->FoldItself();
    }

    void PlayerOptionsExt::SetShadows(int q)
    {
        // Both options must agree. With `NoShadows` left on, the next `Apply` would switch the
        // chosen shadows off again; with it left off, `ApplyNoShadows` would replace a chosen
        // `None` by `UsualShadows`.
        Options::I().NoShadows = q == ToNumber(EShadows::None);
        Set(&Options::Shadow, q, &ApplyShadows);
    }

    void PlayerOptionsExt::SetTerraBordersEffect(bool x)
    {
        // The option is stored the other way round: true for `x` stores false. It is not
        // `TerraBorders`, which `ApplyTerraBorders` reads.
        Set(&Options::NoTerraBorders, !x, &RefreshBorders);
    }

    void PlayerOptionsExt::SetLanguage(const std::string& lang)
    {
        Options::I().Language = lang;
        ApplyLanguage();
    }

    // ---- all together ----

    void PlayerOptionsExt::SetDefault()
    {
        Options::I().SetDefault();
        Apply();
    }

    bool PlayerOptionsExt::IsDefault()
    {
        // Compared as JSON text, so whatever the serialization writes takes part, and a newly
        // serialized option is included without a change here.
        return Serialization::ToJsonMin(Options::I()) == Serialization::ToJsonMin(Options::Default());
    }

    void PlayerOptionsExt::Apply()
    {
        // The order matters in two places. `ApplyNoShadows` comes after `ApplyShadows` and
        // `ApplyQuality`, because it takes the shadows then in force, remembers them and switches
        // them off. `LoadForVideo` comes after the camera effects, because it sets the same
        // components on or off and its saved states are to win.
        ApplyFog();
        ApplyFogOfWar();
        ApplyHealth();
        ApplyHeroHealth();
        ApplyShadows();
        ApplyTrees();
        ApplyRndTextures();
        ApplyRender();
        ApplyQuality();
        ApplyFps();
        ApplyDarkBorders();
        ApplyContrast();
        ApplyImageFiltr();
        ApplyDepthOfField();
        ApplyHBAO();
        ApplySunShafts();
        ApplyShowBorders2();
        ApplyNoShadows();
        ApplyFPS();
        ApplyDephMode();
        ApplyResolution();
        ApplyAutoheal();
        ApplyTerraBorders();
        // `Terra` is tested first, so that the location is not asked for while the player is in no
        // land.
        if (PlayerModel::I->Terra && ToNumber(PlayerModel::Location().Id) >= FirstVideoLocation)
            LoadForVideo();
        GameEvents::RiseDisableGrass(Options::I().GrassOnTerraGrass);
    }

    void PlayerOptionsExt::ApplyWithoutWorld()
    {
        // The shadows may follow the quality here and precede it in `Apply`, since `ApplyQuality`
        // leaves them as they are. `ApplyNoShadows` has to be the last of the three in both.
        ApplyFPS();
        ApplyQuality();
        ApplyShadows();
        ApplyNoShadows();
    }

    // ---- the work of a picture ----

    void PlayerOptionsExt::ApplyQuality()
    {
        auto& quality = Quality::Current();
        // A level may bring shadows of its own. They are put back after it, so the player's choice
        // of shadows outlasts a change of quality.
        const auto shadows = quality.Shadows;
        quality.SetLevel(Options::I().Quality);
        quality.Shadows = shadows;
    }

    void PlayerOptionsExt::ApplyShadows()
    {
        Quality::Current().Shadows = MemberOr(Options::I().Shadow, EShadows::None);
    }

    void PlayerOptionsExt::ApplyNoShadows()
    {
        auto& options = Options::I();
        if (!options.NoShadows)
        {
            // Shadows were just allowed again, but none are remembered, for example after
            // `SetShadows` with `None`. Without a replacement the switch would have no visible
            // effect.
            if (options.Shadow == ToNumber(EShadows::None))
                options.Shadow = UsualShadows;
            return ApplyShadows();
        }
        // `std::exchange` switches the shadows off and returns what was there. With 2 in force,
        // `Shadow` becomes 2 and the quality `None`; a second call gets `None` back and leaves the
        // 2 alone, so `ApplyShadows` can restore it later.
        if (const auto shadows = std::exchange(Quality::Current().Shadows, EShadows::None); shadows != EShadows::None)
            options.Shadow = ToNumber(shadows); // for when they come back
        // `Shadow` and `NoShadows` are plain fields here, not written through `Set`, so the
        // options are saved explicitly.
        options.Save();
    }

    void PlayerOptionsExt::ApplyResolution()
    {
        // The switcher is set up before it is asked about the window. In a window the resolution
        // is left alone, even with the automatic change on.
        ResolutionSwitcher::FirstInit();
        if (Options::I().AutoChangeResolution && !ResolutionSwitcher::IsInWindow())
            ResolutionSwitcher::SetResolutionMinimal();
    }

    void PlayerOptionsExt::ApplyFPS()
    {
        CameraSystem::SetFPSNorm();
    }

    void PlayerOptionsExt::ApplyFps()
    {
        // Not to be confused with `ApplyFPS`, which differs by case alone: this one shows or hides
        // the `Fps` component below the dock, and does nothing if either is absent.
        if (auto* fps = Dock::I ? Dock::I->GetComponentBelow<Fps>(true) : nullptr)
            fps->SetActive(Options::I().FPS);
    }

    // ---- the camera ----

    void PlayerOptionsExt::ApplyRender()
    {
        // A stored number that is no member of `ERenderPath` counts as `Forward`.
        if (auto* camera = WorldCamera())
            camera->RenderPath = MemberOr(Options::I().Render, ERenderPath::Forward);
    }

    void PlayerOptionsExt::ApplyDephMode()
    {
        if (auto* camera = WorldCamera())
            camera->DepthTexture = MemberOr(Options::I().DephMotions, EDepthTexture::Depth);
    }

    void PlayerOptionsExt::ApplyDepthOfField()
    {
        ShowEffect<DepthOfField>(Options::I().DepthOfField);
    }

    void PlayerOptionsExt::ApplyTiltShift()
    {
        ShowEffect<TiltShift>(Options::I().TiltShift);
    }

    void PlayerOptionsExt::ApplyHBAO()
    {
        ShowEffect<AmbientOcclusion>(Options::I().HBAO);
    }

    void PlayerOptionsExt::ApplySunShafts()
    {
        ShowEffect<SunShafts>(Options::I().SunShafts);
    }

    void PlayerOptionsExt::ApplyImageFiltr()
    {
        ShowEffect<ImageFilter>(Options::I().ImageFiltr);
    }

    void PlayerOptionsExt::ApplyContrast()
    {
        ShowEffect<Contrast>(Options::I().Contrast);
    }

    void PlayerOptionsExt::ApplyBloom()
    {
        ShowEffect<Bloom>(Options::I().Bloom);
    }

    void PlayerOptionsExt::ApplyDarkBorders()
    {
        // The dark borders are a component of the camera system itself, so they do not go through
        // `ShowEffect`.
        if (CameraSystem::I && CameraSystem::I->DarkBorders)
            CameraSystem::I->DarkBorders->SetEnabled(Options::I().DarkBorders);
    }

    void PlayerOptionsExt::ApplyShowBorders2()
    {
        if (WorldCamera() && CameraSystem::I && CameraSystem::I->EdgeDetection2)
            CameraSystem::I->EdgeDetection2->SetEnabled(Options::I().Borders2);
    }

    void PlayerOptionsExt::SaveForVideo()
    {
        std::vector<std::string> rows;
        // One row for a component: its text, a tab, then True or False. `LoadForVideo` finds the
        // component by that same text, so `ToText` must give the same result in both.
        for (const auto* behaviour : BehavioursOfCamera())
            rows.push_back(behaviour->ToText() + (behaviour->IsEnabled() ? "\tTrue" : "\tFalse"));
        // Without a camera there are no rows, and the states saved earlier are kept rather than
        // overwritten by nothing.
        if (!rows.empty())
            Saver::I->SaveString(VideoPath, fmt::format("{}", fmt::join(rows, "\n")));
    }

    void PlayerOptionsExt::LoadForVideo()
    {
        const auto text = Saver::I->LoadString(VideoPath);
        // With nothing saved the components keep the states they have.
        if (!text)
            return Log::Error("No video camera settings");
        const auto behaviours = BehavioursOfCamera();
        // A row without a second column, or for a component this camera does not have, is skipped,
        // and components without a row stay as they are. The state is told by its length alone:
        // four characters, as in "True", switch on, while the five of "False" switch off. Another
        // word for either would have to keep to that.
        for (const auto& row : StringExtensions::SplitTable(*text))
            if (const auto found = std::ranges::find(behaviours, row.front(), &Component::ToText);
                found != behaviours.end() && row.size() > 1)
                (*found)->SetEnabled(row[1].size() == std::string_view("True").size());
    }

    // ---- the map ----

    void PlayerOptionsExt::ApplyFog()
    {
        Surroundings::Current().HasFog = Options::I().Fog;
    }

    void PlayerOptionsExt::ApplyFogOfWar()
    {
        if (FogOfWar::I)
            FogOfWar::I->SetFogEnabled(Options::I().FogOfWar);
    }

    void PlayerOptionsExt::ApplyCulling()
    {
        if (CullingExt::I)
            CullingExt::I->SwitchCulling(Options::I().Culling);
    }

    // A taken land shows another model, with plants of its own.
    void PlayerOptionsExt::ApplyTreesOf(const TerraDataBehaviour& terra)
    {
        // Either place may be absent: the land may have no plants of its own, no `ColorTerra`, or
        // a `ColorTerra` without a child of that name. Those give null and are passed over.
        for (auto* plants :
             {terra.Plants ? &*terra.Plants : nullptr, terra.ColorTerra ? terra.ColorTerra->Child("Plants") : nullptr})
            if (plants)
                plants->SetActive(Options::I().Trees);
    }

    void PlayerOptionsExt::ApplyTrees()
    {
        const bool areShown = Options::I().Trees;
        // The lands are looked up anew on each call, unlike the single trees below, whose list is
        // kept.
        for (const auto* terra : Scenes::FindComponents<TerraDataBehaviour>())
            ApplyTreesOf(*terra);

        // Walking through all scenes is costly, so it is done only while the list is empty: at
        // first, after it was thrown away, or when no tree was found.
        if (allTrees_.empty())
            allTrees_ = FindTrees();
        for (size_t i = 0; i < allTrees_.size(); ++i)
        {
            // An empty link means that the world has changed since the list was made. The whole
            // list is dropped and everything runs again 0.2 seconds later with a fresh search,
            // reading the option as it is then. The trees before this one are already set, and
            // setting them twice does no harm.
            if (!allTrees_[i])
            {
                // Logged before the list is cleared, or the total would read 0.
                Log::Error(fmt::format("ApplyTrees No tree {0}/{1}", i, allTrees_.size()));
                allTrees_.clear();
                return Dock::SetDelay(Ownerless, 0.2F, &ApplyTrees);
            }
            allTrees_[i]->SetActive(areShown);
        }
    }

    void PlayerOptionsExt::ApplyRndTextures()
    {
        if (GlobalMapGenerator2::I)
            GlobalMapGenerator2::I->SetRandomMaterials(Options::I().RndTex);
    }

    void PlayerOptionsExt::ApplyTerraBorders()
    {
        // The borders are refreshed whatever `TerraBorders` says; that option only shows or hides
        // the `TerraWarInfosMover`.
        RefreshBorders();
        if (TerraWarInfosMover::I)
            TerraWarInfosMover::I->SetActive(Options::I().TerraBorders);
    }

    // ---- those who live there ----

    void PlayerOptionsExt::ApplyMediumpoly()
    {
        // Puts the armour the hero already wears on him once more; the option itself is not read
        // here.
        if (PlayerLinks::PlayerPerson)
            PlayerLinks::PlayerPerson->EquipArmor(PlayerModel::I->Character->Equipment->Armor);
    }

    void PlayerOptionsExt::ApplyOutline()
    {
        ForEachPerson(&Person::Outline);
    }

    void PlayerOptionsExt::ApplyHealth()
    {
        ForEachPerson(&Person::ShowHealth);
    }

    void PlayerOptionsExt::ApplyHeroHealth()
    {
        if (PlayerLinks::PlayerOriginal)
            PlayerLinks::PlayerOriginal->ShowHealth();
    }

    void PlayerOptionsExt::ApplySimTaskInfo()
    {
        try
        {
            if (SimulyantsSystem::I)
                for (const auto& citizen : SimulyantsSystem::I->Simulyants)
                    if (citizen && citizen->Daylik)
                        citizen->ShowDaylik(citizen->Daylik);
            if (DaylikTaskInformer::I)
                DaylikTaskInformer::I->ShowSimTaskInfoButton();
        }
        catch (const std::exception& exception)
        {
            Log::Error(std::string("ApplySimTaskInfo: ") + exception.what());
        }
    }

    void PlayerOptionsExt::ApplyAutoheal()
    {
        // Switching on may have to wait for the hero, switching off need not: without a hero there
        // is no listener to remove. A wait begun earlier does no harm after switching off, as
        // `ConnectAutoHeal` reads the option when it runs.
        if (Options::I().Autoheal)
            GameEvents::DoOnPlayerEnter(Ownerless, &ConnectAutoHeal);
        else
            ConnectAutoHeal();
    }

    bool PlayerOptionsExt::NeedsHealing(bool isDead, float share, float health)
    {
        // Both limits must be met, and both include their own value. At 30 of 60 health the share
        // is 0.5 and a capsule is due; at 200 of 1000 the share is 0.2 but 200 is above 30, and at
        // 25 of 40 the share is 0.625, so neither counts. The stock of healing boxes is looked up
        // only when the rest holds.
        return !isDead && share <= HealAtShare && health <= HealAtHealth &&
               PlayerModel::I->Player->Bonuses.Count(EBonus::HealBox) > 0;
    }

    // ---- sound and language ----

    void PlayerOptionsExt::ApplySound()
    {
        const auto& options = Options::I();
        // Without an audio manager this is null and equals no source found, so all of them follow
        // `Sound` alone.
        const auto* theme = AudioManager::I ? AudioManager::I->ThemePlayer.Get() : nullptr;
        // The theme needs both options, the others only `Sound`: with sound on and music off,
        // everything but the theme can be heard.
        for (auto* source : Scenes::FindComponents<SoundSource>(true))
            source->SetEnabled(options.Sound && (source != theme || options.Music));
    }

    void PlayerOptionsExt::ApplyMusic()
    {
        if (!AudioManager::I)
            return;
        // The player is switched on before a theme is chosen for it.
        AudioManager::I->ThemePlayer->SetEnabled(Options::I().Music);
        if (Options::I().Music)
            AudioTheme::Shop(); // the settings are one of its pages
    }

    void PlayerOptionsExt::ApplyLanguage(bool)
    {
        // No language has been chosen, so the current one stays.
        if (Options::I().Language.empty())
            return;
        // Kept for the comparison at the end, since `SetCurrentLanguage` may change the path.
        const auto before = TextLocalExt::TextPath;
        TextLocalExt::SetCurrentLanguage(Options::I().Language);
        // `OnEnable` is called by hand, as these texts are already enabled and would otherwise
        // keep their old words.
        for (auto* text : Scenes::FindComponents<LocalText>()) // hidden ones read it when they come
            text->OnEnable();
        if (UIPlayController::I)
            UIPlayController::I->Notification->Translate();
        // Raised last, when the new texts are in place, and only if the path really changed.
        // Listeners such as `OptionsController::ShowWords` then set the captions that are written
        // by code.
        if (TextLocalExt::TextPath != before)
            OnLanguage();
    }
}
