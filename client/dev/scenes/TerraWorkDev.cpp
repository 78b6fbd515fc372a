/*
 * Makes a map of the size typed into two fields and, on its own, sets out storages by kind. A
 * click puts a new model into the static state of GlobalMapGenerator2, empties what its instance
 * held and has it load; OnFrame then keeps the button in step with TerrainLoader2. The map's roots
 * are shown and hidden together with the component. TestMap shares nothing with this and starts
 * from the event of the player's entry.
 */
#include "client/dev/scenes/TerraWorkDev.h"

#include "base/Records.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/GameEvents.h"
#include "common/terra/ELocation.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/generation/MapGenerator.h"
#include "common/util/MathExtensions.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RECORDS(TerraWorkDev, TestMap)

    void TerraWorkDev::OnWake()
    {
        constexpr int fast = 200;
        FrameLoop::SetMostFramesASecond(fast);
    }

    // The map stands beside the benches: it would be in the way of the next one.
    static void ShowMap(bool isShown)
    {
        // The generator may not be there yet, and a root may be unset: either is passed over.
        if (const auto& map = GlobalMapGenerator2::I)
            for (const auto* root : {&map->TerraRoot, &map->HollowRoot, &map->TriggerRoot})
                if (*root)
                    (*root)->SetActive(isShown);
    }

    void TerraWorkDev::OnEnable()
    {
        ShowMap(true);
    }

    void TerraWorkDev::OnDisable()
    {
        ShowMap(false);
    }

    void TerraWorkDev::OnFrame()
    {
        // Asked anew in each frame, so the button comes back by itself after a load; without a
        // loader it stays off.
        GenButton->SetInteractable(TerrainLoader2::I && TerrainLoader2::I->IsLoadingComplete());
    }

    void TerraWorkDev::OnGenClick()
    {
        const int width = MathExtensions::TryParseToInt(W->Content(), 0);
        const int height = MathExtensions::TryParseToInt(H->Content(), 0);
        // A refusal here comes before the model or the pieces are touched, so the former map stays
        // whole.
        if (width < 1 || height < 1)
            return Log::Error("A map has at least one terra");
        GenButton->SetInteractable(false);
        GlobalMapGenerator2::_isTest = true; // nobody lands on it
        GlobalMapGenerator2::Model = MapGenerator().CreateMap(width, height, 1, ELocation::L5Edem, false, false, "");
        auto& map = *GlobalMapGenerator2::I;
        map.Maps.clear(); // another bench may have put its own pieces there
        map.TerraRoot->DestroyChildren();
        // The model must be new, and Maps and TerraRoot empty, before this call, or the former
        // map's pieces would stay among the new ones.
        map.OnLoad();
    }

    void TestMap::OnWake()
    {
        GameEvents::DoOnPlayerEnter(this, [this] { Init(); });
    }

    void TestMap::Init() const
    {
        const auto& kinds = TerraTrigger::TerraStorages;
        // The shorter list sets the end: with 5 kinds and 3 places, kinds 0 to 2 are looked at. A
        // kind that already has a trigger in the scene is passed over, so no second one is made.
        for (size_t i = 0; i < std::min(kinds.size(), transf.size()); ++i)
            if (std::ranges::none_of(Scenes::FindComponents<TerraTriggerController>(),
                                     [&](const auto* trigger) { return trigger->Trigger->Type == kinds[i]; }))
                TerraTriggerController::Create(kinds[i], transf[i]->GetTransform().Position(), 1);
    }
}
