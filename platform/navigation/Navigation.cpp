/*
 * Holds the mesh in use, moves the agents on it once a frame and turns the enabled obstacles into
 * blocks for it. All state lives in the one component that Current gives; the static questions go
 * through it to the mesh, or answer as on an open plain if there is none. Obstacles enter and
 * leave the list themselves, and Step passes them on before the agents move.
 */
#include "platform/navigation/Navigation.h"

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    RECORDS(NavAgent, NavObstacle)

    Navigation& Navigation::Current()
    {
        return FrameLoop::Hub().GetObject().GetOrAddComponent<Navigation>();
    }

    void Navigation::OnWake()
    {
        FrameLoop::At(EFrameStep::Animation).Add(this, &Navigation::Step);
    }

    void Navigation::Use(Ref<NavMesh> mesh)
    {
        auto& current = Current();
        current.mesh_ = std::move(mesh);
        // A new mesh knows no blocks yet; this hands them over in the next step instead of after
        // the pause.
        current.isChanged_ = true;
        ++current.used_;
    }

    Ref<NavMesh> Navigation::Mesh()
    {
        return Current().mesh_;
    }

    int Navigation::Version()
    {
        const auto& current = Current();
        // Keeps a change of mesh apart from a change within it: the first mesh at version 5 gives
        // 1000008, a second one at version 0 gives 2000006.
        return current.used_ * 1000003 + (current.mesh_ ? current.mesh_->Version() : 0);
    }

    std::optional<Vector3> Navigation::Nearest(Vector3 point, float radius, AreaMask areas)
    {
        const auto mesh = Mesh();
        return mesh ? mesh->Nearest(point, radius, areas) : point;
    }

    NavPath Navigation::FindPath(Vector3 from, Vector3 to, AreaMask areas)
    {
        const auto mesh = Mesh();
        return mesh ? mesh->FindPath(from, to, areas) : NavPath{{from, to}, true};
    }

    Vector3 Navigation::Slide(Vector3 from, Vector3 to, AreaMask areas)
    {
        const auto mesh = Mesh();
        return mesh ? mesh->Slide(from, to, areas) : to;
    }

    void Navigation::SetObstacles(Object& top, bool areOn)
    {
        for (auto* obstacle : top.GetComponentsBelow<NavObstacle>(true))
            obstacle->SetEnabled(areOn);
    }

    void Navigation::Step()
    {
        TakeObstacles();
        rechecks_ = 0;
        // A copy, since an agent's step may switch agents on or off and so change the list. One
        // that has gone meanwhile is an empty link and is passed over.
        const auto agents = agents_;
        for (const auto& agent : agents)
        {
            if (!agent)
                continue;
            try
            {
                agent->Step(Clock::FrameSeconds());
            }
            catch (...)
            {
                EngineLog::Exception(agent ? agent->ToText() : "an agent");
            }
        }
    }

    bool Navigation::MayRecheckPath()
    {
        constexpr int mostRechecks = 8;
        // True for the first 8 calls after Step has set the count to 0, false from the ninth on.
        return rechecks_++ < mostRechecks;
    }

    // Everything went at once with something above it, and will come back: the mesh stays as it is.
    bool Navigation::IsWorldOff() const
    {
        // The last obstacle to go is still enabled and its own object active, so it was something
        // above that was switched off. An obstacle disabled by itself fails this test, and its
        // block is removed.
        return obstacles_.empty() && agents_.empty() && lastGone_ && lastGone_->IsEnabled() &&
               lastGone_->GetObject().IsActiveSelf();
    }

    void Navigation::TakeObstacles()
    {
        constexpr float Pause = 0.25f; // what moves all the time would cost too much
        if (!isChanged_ && Clock::Seconds() < nextLook_)
            return;
        isChanged_ = false;
        nextLook_ = Clock::Seconds() + Pause;
        if (!mesh_ || IsWorldOff())
            return;
        std::vector<NavBlock> blocks;
        for (const auto& obstacle : obstacles_)
            if (obstacle)
                blocks.push_back(obstacle->Block());
        // Looking often costs little while nothing moves, because SetBlocks returns at once for
        // equal blocks.
        mesh_->SetBlocks(std::move(blocks));
    }

    void NavObstacle::OnEnable()
    {
        auto& navigation = Navigation::Current();
        navigation_ = &navigation;
        navigation.obstacles_.push_back(this);
        navigation.isChanged_ = true;
    }

    void NavObstacle::OnDisable()
    {
        if (!navigation_)
            return;
        std::erase(navigation_->obstacles_, Link<NavObstacle>(this));
        navigation_->lastGone_ = this;
        navigation_->isChanged_ = true;
    }

    NavBlock NavObstacle::Block() const
    {
        const auto& place = GetTransform();
        // A mirrored scale is negative: size 2 at scale -1.5 must still give a width of 3. Of the
        // angles only the turn about Y is kept, as blocks stand upright.
        const auto size = Size * place.WorldScale();
        return {
            place.ToWorld(Center), {std::abs(size.X), std::abs(size.Y), std::abs(size.Z)}, place.Angles().Y, IsRound};
    }
}
