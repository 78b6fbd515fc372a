// The points of the grid in building mode, and the marks of its rewards.

#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/GridTerrainsController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int TerraRadius = 15;

        // Tells a pass over the terras that the mode has changed under it.
        int modeChanges = 0;

        bool isForTactic = false; // what is placed now: a land has room for one
    }

    RESETS(Map, modeChanges, isForTactic)

    void GlobalGridController::SetActive(bool show)
    {
        // Raised on every switch, on or off, so that a ShowGridPointsOnMyTerras pass waiting
        // between two terras finds another number and ends.
        ++modeChanges;
        if (SimulyantsSystem::I)
            SimulyantsSystem::I->PalatkinsOnBuild(show);
        _active = show;
        if (const auto& visuals = GridTerrainsController::I)
        {
            // The faults and the points take turns: one root is on exactly while the other is off.
            visuals->FaultsRoot->SetActive(!show);
            visuals->GridPointsRoot->SetActive(show);
        }
        if (PlayerLinks::PlayerTransform)
            PlayerLinks::PlayerTransform->SetActive(!show);
    }

    void GlobalGridController::ShowGridPoint(GridCell* cell)
    {
        if (!cell)
            return Log::Error("ShowGridPoint null");
        ShowRewardEffect(*cell);
        ShowHideBuildCube(*cell);
    }

    void GlobalGridController::ShowRewardEffect(GridCell& cell)
    {
        if (!cell.Reward)
            return;
        auto* terra = cell.Terra();
        // A Flag reward is marked while ITC is unset and the terra has no enemies, other rewards
        // while ITC is set. A cell without a terra gets no mark, and one it already had is taken
        // away below.
        const bool isShown = terra && (cell.Reward->R == ETerraReward::Flag ? !terra->Data->ITC && !terra->HasEnemies()
                                                                            : terra->Data->ITC);
        if (isShown && !cell.Effect && GridTerrainsController::I)
            GridTerrainsController::I->AddRewardEffect(cell);
        else if (!isShown && cell.Effect)
            std::exchange(cell.Effect, nullptr)->Destroy();
    }

    void GlobalGridController::ShowHideBuildCube(GridCell& cell)
    {
        // The terra matters only while a tactical building is being placed. Otherwise it stays
        // null and the ITCL test below falls away.
        const auto* terra = _active && isForTactic ? cell.Terra() : nullptr;
        if (_active && cell.CanBuild() && !(terra && terra->Data->ITCL()))
            ShowBuildCube(cell);
        else
            HiheBuildCube(cell);
    }

    void GlobalGridController::ShowBuildCube(GridCell& cell)
    {
        constexpr float side = 0.5F, energyInAMetre = 25;
        const auto plain = Color::Green.WithAlpha(0.55F); // the land shows through; cells that yield more stand out

        // The cube is made the first time the cell is shown and reused afterwards, since hiding
        // merely deactivates it. Without a controller there is none, and the method ends before
        // touching it.
        if (!cell.Cube && GridTerrainsController::I)
            cell.Cube = GridTerrainsController::I->InstantiateCube(cell.Center);
        if (!cell.Cube)
            return;
        cell.Cube->SetActive(true);
        // The height grows with the yield: effectivity 0 gives 0.5, effectivity 50 gives 50 / 25 +
        // 0.5 = 2.5. The cast keeps the division from dropping its fraction.
        cell.Cube->GetTransform().SetScale({side, static_cast<float>(cell.Effectivity) / energyInAMetre + side, side});
        if (auto* looks = cell.Cube->GetComponentBelow<Renderer>(true))
            looks->Tint = cell.Reward ? ServerComponentsExt::ToColor(*cell.Reward) : plain;
    }

    void GlobalGridController::HiheBuildCube(GridCell& cell)
    {
        if (cell.Cube)
            cell.Cube->SetActive(false);
    }

    void GlobalGridController::ShowGridPoints(bool show)
    {
        // This has to come first, because ShowHideBuildCube reads _active for each cell. When
        // hiding, the cells are not visited: switching off the root of the points is enough.
        SetActive(show);
        if (!show)
            return;
        for (const auto& cell : _cells)
            if (cell)
                ShowGridPoint(cell.get());
    }

    void GlobalGridController::ShowGridPoints(const Cells& cells)
    {
        for (auto* cell : cells)
            ShowGridPoint(cell);
    }

    void GlobalGridController::ResetGridPoints(bool show)
    {
        // Sets the flag directly instead of through SetActive, so modeChanges, the two roots and
        // the player's object stay as they were while the cells are gone through again.
        _active = show;
        for (const auto& cell : _cells)
            if (cell)
                SetShowGridPoint(cell->Center);
    }

    void GlobalGridController::ShowGridPoints(const RectInt& rect, std::optional<bool> active)
    {
        // Without a value the mode stays as it is and the cells are just refreshed.
        _active = active.value_or(_active);
        // Begins half a step inside the corner and stops before the far edge, to hit the centres
        // of cells. With a step of 2 and a half of 1, a side from 0 to 6 gives 1, 3 and 5.
        for (int x = rect.X + GridStepHalf; x < rect.Right(); x += GridStep)
            for (int z = rect.Y + GridStepHalf; z < rect.Top(); z += GridStep)
                SetShowGridPoint(static_cast<float>(x), static_cast<float>(z));
    }

    void GlobalGridController::ShowGridPoints(int radius, std::optional<bool> active)
    {
        ShowGridPoints(PlayerLinks::PlayerPosition, radius, active);
    }

    void GlobalGridController::ShowGridPoints(Vector3 position, int radius, std::optional<bool> active)
    {
        ShowGridPoints(ClientPositionExt::ToRectInt(position, radius), active);
    }

    void GlobalGridController::ShowGridPoints(const Transform& terra, std::optional<bool> active)
    {
        ShowGridPoints(terra.Position(), TerraRadius, active);
    }

    void GlobalGridController::ShowGridPoints(const TerraDataBehaviour& terra, std::optional<bool> active)
    {
        // A terra that cannot be built on is passed over whole, so its call leaves _active
        // unchanged too.
        if (terra.Data->IsCanBuild())
            ShowGridPoints(terra.GetTransform(), active);
    }

    Routine GlobalGridController::ShowGridPointsOnMyTerras(bool show, bool tacticBlock)
    {
        constexpr float pause = 0.1F;

        co_await NextFrame{};
        // Must be set before any cell is shown, since ShowHideBuildCube decides by it whether land
        // with ITCL is left out.
        isForTactic = tacticBlock;
        SetActive(show);
        if (!show || !GlobalMapGenerator2::I)
            co_return;

        // Read after SetActive, which raises the counter itself. Read before it, the number would
        // differ at the first terra and the pass would end there.
        const int mode = modeChanges;
        const auto found = GlobalMapGenerator2::I->GetPlayerTerras();
        // The list is copied because the pass sleeps between terras. Each link is tested again
        // after its pause, as the terra may be gone by then.
        const std::vector<Link<TerraDataBehaviour>> terras(found.begin(), found.end());
        for (const auto& terra : terras)
        {
            co_await Seconds{pause};
            if (mode != modeChanges)
                break;
            if (terra)
                ShowGridPoints(*terra, show);
        }
    }

    std::string GlobalGridController::CellsToStr()
    {
        std::string text;
        for (int column = 0; column < Width; ++column)
        {
            for (int row = 0; row < Height; ++row)
                text += _cells[static_cast<size_t>(column * (Height + addZ) + row)] ? "X\t" : "\t";
            text += '\n';
        }
        return text;
    }
}
