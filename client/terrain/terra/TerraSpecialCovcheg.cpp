/*
 * Moves groups of columns up and down at intervals. OnStart records each column's starting height
 * and reach, and OnFrame picks columns at random and lets each choose its own target.
 */
#include "client/terrain/terra/TerraSpecialCovcheg.h"

#include "base/Records.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(TerraSpecialCovcheg)

    void TerraSpecialCovcheg::OnStart()
    {
        constexpr float leftInGround = 0.3F;

        for (const auto& group : GetObject().Children())
        {
            auto& columns = ColonnasGroups.emplace_back();
            // The reach is the mesh height less the part kept in the ground: a column 4 high rises
            // by at most 3.7.
            for (const auto& column : group->Children())
                columns.push_back({&column->GetTransform(), column->GetTransform().Position().Y,
                                   column->GetComponentBelow<MeshRenderer>(true)->Box().Size.Y - leftInGround});
        }
    }

    void TerraSpecialCovcheg::OnFrame()
    {
        constexpr float pause = 5;

        if (Times::TimeFromStartup < nextMove_)
            return;
        nextMove_ = Times::TimeFromStartup + pause;
        if (const auto* terra = GetComponentAbove<TerraDataBehaviour>())
            Level = terra->Data->Special;
        // The level itself is included, so at level 0 the first group already moves.
        for (int group = 0; group <= Level && group < std::ssize(ColonnasGroups); ++group)
            for (const auto& column : ColonnasGroups[static_cast<size_t>(group)])
                if (Chance::Source().NextDouble() < Intensity)
                    column.Move();
    }

    // Most draws lie below the ground, and so most columns go down.
    void TerraSpecialCovcheg::Colonna::Move() const
    {
        constexpr float deepestDraw = 15, sunk = 0.1F, fastest = 3, slowest = 5;

        auto& chance = Chance::Source();
        // With Height 4 the draw spans 20 units, 15 of them below StartY; the clamp turns those
        // into a depth of at most 0.1.
        const float target =
            std::clamp(chance.Between(StartY - deepestDraw, StartY + Height + 1), StartY - sunk, StartY + Height);
        // A column already below its start stays put when the new target is below as well.
        if (target >= StartY || Transform->Position().Y >= StartY)
            Tweens::Move(*Transform, EAxis::Y, target, chance.Between(fastest, slowest));
    }
}
