/*
 * Carries out the console's commands on the view, the interface and the base, and adds a few
 * checks that write to the log. Most commands act at once on shared objects such as the Dock's
 * canvases, the debug flags or the loaded map; capturing a terra and saving a template send a
 * request to the server instead. Hiding the whole interface also starts a routine that waits to
 * bring it back. The commands that read the buildings of the map go through ShownMap, which throws
 * when no map is loaded.
 */
#include "client/dev/actions/WorldActions.h"

#include <chrono>

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/heroes/tuning/ChangeProfileController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/SoundSettingsController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECollection.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/generation/EPicType.h"
#include "common/util/Util.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/interface/LogViewer.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/Camera.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        constexpr int ThreeHours = 10'800;

        // With ownCopies each renderer gets a material of its own, so a later change to one leaves
        // the others alone. OwnMaterial has to come after SetMaterial, which would otherwise put
        // the shared material back.
        void Colour(Object& root, const Ref<Material>& material, bool ownCopies)
        {
            for (auto* renderer : root.GetComponentsBelow<Renderer>(true))
            {
                MaterialsExt::SetMaterial(*renderer, material);
                if (ownCopies)
                    renderer->OwnMaterial();
            }
        }

        // No button is left for it.
        Routine ShowAgain()
        {
            // Wakes on Escape, or when something else has shown the canvas again. In that second
            // case the test below keeps HideAllUIClick from hiding everything once more.
            co_await Until{[] { return Dock::I->AdminCanvas->IsActive() || Input::WentUp(EKey::Escape); }};
            if (!Dock::I->AdminCanvas->IsActive())
                HideAllUIClick();
        }

        template <class Load>
        void Time(const char* what, Load load)
        {
            // A steady clock, so that a change of the system time cannot distort the result. Only
            // the call itself is measured: 1.5 ms is logged as "1.500 ms".
            const auto start = std::chrono::steady_clock::now();
            load();
            const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
            Log::Info(fmt::format("{0}: {1:.3f} ms", what, taken.count()));
        }
    }

    // ---- the view ----

    void GoodLook()
    {
        PlayerOptionsExt::SetBorders(true, false);
        PlayerOptionsExt::ShowHealth(true);
        PlayerOptionsExt::SetFogOfWar(false);
        PlayerOptionsExt::SetFps(true);
        // Without a main camera the options above still apply and only the rendering settings are
        // left out.
        if (auto* camera = Camera::Main())
        {
            camera->DepthTexture = EDepthTexture::MotionVectors;
            camera->RenderPath = ERenderPath::DeferredShading;
        }
    }

    void SwichShow(Object& root)
    {
        const auto renderers = root.GetComponentsBelow<Renderer>(true);
        // The first renderer decides for all of them: if it is on and the second is off, both end
        // up off, and the next call turns both on. With no renderers nothing happens.
        const bool isShown = !renderers.empty() && renderers.front()->IsEnabled();
        for (auto* renderer : renderers)
            renderer->SetEnabled(!isShown);
    }

    void ToGray(Object& root)
    {
        Colour(root, Materials::I->TerraGreen, true);
    }

    void ToGrayShared(Object& root)
    {
        Colour(root, Materials::I->TerraBrown, false);
    }

    Rows AddHitInfoButtons()
    {
        Rows rows;
        for (const auto flag : ValuesOf<EHitInfoFlags>())
            rows.push_back(Switch(
                NameOf(flag), Blue, [flag] { return HasAll(ShowInfoExt::DebugFlags, flag); },
                [flag]
                {
                    auto& flags = ShowInfoExt::DebugFlags;
                    // The exclusive or turns over this flag alone: 0101 with flag 0100 becomes
                    // 0001, and a second press gives 0101 again.
                    flags = static_cast<EHitInfoFlags>(ToNumber(flags) ^ ToNumber(flag));
                }));
        return rows;
    }

    Vector3 GetRandonPosition()
    {
        // Only z is negated: draws of 12, 3 and 7 give (12, 3, -7).
        return {static_cast<float>(Util::Rand(50)), static_cast<float>(Util::Rand(6)),
                -static_cast<float>(Util::Rand(50))};
    }

    // ---- the interface ----

    void HideUIClick()
    {
        SceneComponentsExt::SwichActive(UIPlayController::I->OuterRoot->GetObject()); // displays and windows
    }

    void HideAllUIClick()
    {
        // This is the state to come, not the present one. The admin canvas decides it and the
        // others follow, so parts that had drifted apart agree again after one call.
        const bool isShown = !Dock::I->AdminCanvas->IsActive();
        if (UIPlayController::I)
            UIPlayController::I->OuterRoot->SetActive(isShown);
        for (const auto& canvas : {Dock::I->Canvas, Dock::I->AdminCanvas, Dock::I->CoverCanvas})
            if (canvas)
                canvas->SetActive(isShown);
        if (OuterCanvases::I)
            OuterCanvases::I->SetActive(isShown);
        // Started only when hiding; ShowAgain calls this function back, and that call shows
        // everything and starts no further routine.
        if (!isShown)
            FrameLoop::Hub().Run(ShowAgain());
    }

    void ButtonsOn()
    {
        for (auto* button : Scenes::FindComponents<Button>(true))
        {
            // Both are set, because either one alone can keep a button from working.
            button->SetInteractable(true);
            button->SetEnabled(true);
        }
    }

    void ShowReporter()
    {
        if (auto* log = Scenes::FindComponent<LogViewer>(true))
            log->Open();
    }

    void ChangeProfile()
    {
        UIObjects::ChangeProfile()->Show(*PlayerLinks::PlayerPerson);
    }

    void SetSound()
    {
        // Must be asked before SoundSettings() is called: a window made by that call would already
        // count as shown and be hidden at once.
        const bool wasShown = UIObjects::IsActive<SoundSettingsController>(); // a new one comes shown
        UIObjects::SoundSettings()->SetActive(!wasShown);
    }

    void Set2K()
    {
        Screen::SetSize({2048, 1080});
    }

    void SetHDTV()
    {
        Screen::SetSize({2048, 1536});
    }

    void SetFullHD()
    {
        Screen::SetSize({1920, 1080});
    }

    // ---- the base ----

    void CaptureTerra()
    {
        ServerController::Game->SendCaptureTerra(PlayerModel::Id(), PlayerLinks::PlayerMapPos());
    }

    std::vector<Ref<Building>> GetTitans()
    {
        return PlayerModel::I->GetBuildings()->GetAllBuildingsOfType(EBuilding::TransportShip);
    }

    void SpeedShip()
    {
        // Only the first ship is hurried. Its T drops by 10,800, from 50,000 to 39,200 for
        // example, and OnEnable is then run by hand so that the view goes through its start again
        // with the new value. Nothing is sent to the server here.
        const auto ships = GetTitans();
        if (ships.empty())
            return;
        ships.front()->T -= ThreeHours;
        if (auto* view = BuildingExt::GetView(*ships.front()))
            view->OnEnable();
    }

    BaseTerra& ShownMap()
    {
        // Callers get a reference and need no null test, but they must expect the exception.
        if (!GlobalMapGenerator2::Model)
            throw std::runtime_error("no map is loaded");
        return *GlobalMapGenerator2::Model;
    }

    void SaveBuildingTemplate(bool all)
    {
        const auto* terra = PlayerLinks::GetTerraUnderPlayer();
        if (!terra)
            return;
        BuildingTemplate saved;
        saved.TerraId = terra->Data->Id;
        // Either all buildings at the hero's map position or those picked in the developer window;
        // only the first choice needs a loaded map.
        const auto chosen = all ? ShownMap().Buildings.GetBuildings(PlayerLinks::PlayerMapPos())
                                : DeveloperUIController::I->AddingBuildings;
        for (const auto& building : chosen)
        {
            // Landing places and flags are left out only when everything is taken; a building
            // picked by hand is kept whatever it is.
            if (all && (building->IsLanding() || building->IsFlag()))
                continue;
            // The clone is moved to template coordinates, not the original, which would otherwise
            // shift on the map being played.
            saved.Buildings.push_back(Serialization::DeepClone(building));
            saved.Buildings.back()->SetPositionToTemplate(*terra->Data);
        }
        ServerController::Game->SendBuildings(saved);
    }

    // ---- checks ----

    void InitTests()
    {
        for (const auto& building : ShownMap().Buildings.Buildings)
        {
            const auto* view = BuildingExt::GetView(*building);
            // The view is tested before its Person, which cannot be read without one, so a
            // building gets at most one message.
            if (!view)
                Log::Error("Build View==null: " + building->ToString());
            else if (!view->Person)
                Log::Error("Build Person==null: " + building->ToString());
        }
    }

    void LoadTest()
    {
        // What is loaded is dropped, since only the time matters. Each group gives one line in the
        // log, the sum for all its entries.
        Time("Races",
             []
             {
                 for (const auto race : {EHeroRace::Animit, EHeroRace::Orthoprax})
                     TextLocalExt::LoadInfo(race);
             });
        Time("Stats",
             []
             {
                 for (const auto stat : {EParamType::ArmorProk, EParamType::Prok})
                     TextLocalExt::LoadInfo(stat);
             });
        Time("Pictures",
             []
             {
                 ImageExt::GetSprite(EPicType::Destroy);
                 ImageExt::GetSprite(ECollection::T3Graviorum);
                 ImageExt::GetSprite(EBonus::B06Jetpack);
             });
    }
}
