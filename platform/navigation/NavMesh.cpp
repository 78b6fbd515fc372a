/*
 * Keeps a Detour mesh of tiles in step with surfaces and blocks, and answers questions about
 * walking on it. Tiles come from a NavGround, either at once in Build or from a worker that
 * BuildNext starts for BuildBeside and SetBlocks. Both ways end in Take, which swaps single tiles
 * and notes their marks, so that the next building can leave out what has not changed. The
 * questions share FindPart, which gives 0 until something has been built.
 */
#include "platform/navigation/NavMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/navigation/NavGround.h"
#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    RECORDS(NavSettings)

    namespace
    {
        constexpr int LongestPath = 2048;  // in parts of the mesh
        constexpr float WidestSearch = 12; // metres around a goal: more than half of the largest building
    }

    class NavMesh::Filter : public dtQueryFilter
    {
    public:
        Filter(const NavMesh& mesh, AreaMask areas)
        {
            // A part passes if its flags share a bit with the mask, so an empty mask lets nothing
            // through.
            setIncludeFlags(areas);
            for (size_t i = 0; i < mesh.costs_.size(); ++i)
                setAreaCost(static_cast<int>(i), mesh.costs_[i]);
        }
    };

    float NavPath::Length() const
    {
        float length = 0;
        for (size_t i = 1; i < Corners.size(); ++i)
            length += Vector3::Distance(Corners[i - 1], Corners[i]);
        return length;
    }

    NavMesh::NavMesh(const NavSettings& settings)
        : settings_(settings), mesh_(nullptr, dtFreeNavMesh), query_(nullptr, dtFreeNavMeshQuery)
    {
        costs_.fill(1);
    }

    NavMesh::~NavMesh() = default;

    void NavMesh::Build(const std::vector<NavSource>& sources, const Bounds& box)
    {
        // A worker may still be busy with older surfaces. The higher count makes its tiles be
        // dropped on arrival; a ground still waiting for its turn is dropped right here.
        ++atOnce_;
        wanted_ = nullptr;
        auto ground = MakeRef<NavGround>(sources, box, settings_);
        ground->Sort();
        auto tiles = ground->Build(blocks_, MarksFor(box));
        Take(std::move(ground), std::move(tiles));
    }

    NavBuilding NavMesh::BuildBeside(const std::vector<NavSource>& sources, const Bounds& box)
    {
        // Replaces a ground that has not been started yet: of two requests made during a running
        // building only the second is built, and both handles end with it.
        wanted_ = MakeRef<NavGround>(sources, box, settings_);
        // A copy, not a reference, because BuildNext may empty the list at once. It shares its
        // state with the entry.
        const auto building = awaited_.emplace_back();
        BuildNext();
        return building;
    }

    void NavMesh::SetBlocks(std::vector<NavBlock> blocks)
    {
        if (blocks == blocks_)
            return;
        blocks_ = std::move(blocks);
        areBlocksNew_ = true;
        BuildNext();
    }

    void NavMesh::BuildNext()
    {
        // Without new surfaces the present ground is built again with the new blocks. That also
        // ends handles whose own ground was dropped by Build.
        const Ref<const NavGround> ground = wanted_ ? wanted_ : ground_;
        if (isBuilding_ || !ground || (awaited_.empty() && !areBlocksNew_))
            return;
        isBuilding_ = true;
        areBlocksNew_ = false;
        const auto work = [ground, unsorted = std::exchange(wanted_, nullptr), blocks = blocks_,
                           marks = MarksFor(ground->Box())]() -> std::optional<std::vector<NavTile>>
        {
            try
            {
                if (unsorted)
                    unsorted->Sort();
                return ground->Build(blocks, marks);
            }
            catch (...) // whoever waits for it goes on, with the old tiles
            {
                EngineLog::Exception("a navigation mesh");
                return std::nullopt;
            }
        };
        const auto take = [ground, awaited = std::exchange(awaited_, {}), atOnce = atOnce_,
                           life = std::weak_ptr(life_)](const std::optional<std::vector<NavTile>>& tiles)
        {
            // The handles end even if the mesh is gone or the tiles are dropped below; being
            // overtaken by Build does not count as a failure.
            for (const auto& building : awaited)
                *building.state_ = {.IsDone = true, .HasFailed = !tiles};
            const auto self = life.lock();
            if (!self)
                return;
            auto& mesh = **self;
            // The worker left out tiles whose marks matched those at its start. After a Build in
            // between, its list no longer fits what the mesh holds.
            if (tiles && mesh.atOnce_ == atOnce)
                mesh.Take(ground, *tiles);
            mesh.isBuilding_ = false;
            mesh.BuildNext();
        };
        Workers::Run(work).Then(take);
    }

    // What the present tiles were made from, if they lie in the same box.
    std::vector<uint64_t> NavMesh::MarksFor(const Bounds& box) const
    {
        // An index means the same place only within the same box. An empty answer says that no old
        // tile can be kept, and makes Take begin a new mesh.
        const bool isSame = ground_ && ground_->Box().Center == box.Center && ground_->Box().Size == box.Size;
        return isSame ? marks_ : std::vector<uint64_t>();
    }

    void NavMesh::Begin(const NavGround& ground)
    {
        const int tiles = ground.Columns() * ground.Rows();
        // For 100 tiles this becomes 7, which gives 128 tiles and 1 << 15 = 32768 parts in each.
        // Detour keeps at least 10 of the 32 bits for itself, hence the 22 below. Above 2097152
        // tiles both numbers together need 23 bits, and init fails.
        int bits = 1; // of a part's number, which Detour shares between tiles and parts
        while ((1 << bits) < tiles)
            ++bits;
        dtNavMeshParams params{};
        const auto least = ground.Box().Least();
        params.orig[0] = least.X;
        params.orig[1] = least.Y;
        params.orig[2] = least.Z;
        params.tileWidth = params.tileHeight = ground.TileLength();
        params.maxTiles = 1 << bits;
        params.maxPolys = 1 << std::max(22 - bits, 1);
        mesh_.reset(dtAllocNavMesh());
        query_.reset(dtAllocNavMeshQuery());
        if (dtStatusFailed(mesh_->init(&params)) || dtStatusFailed(query_->init(mesh_.get(), 8192)))
            EngineLog::Error("the navigation mesh has too many tiles: its box is too large for its cells");
        marks_.assign(static_cast<size_t>(tiles), 0);
    }

    void NavMesh::Take(Ref<const NavGround> ground, std::vector<NavTile> tiles)
    {
        if (MarksFor(ground->Box()).empty())
            Begin(*ground);
        ground_ = std::move(ground);
        for (const auto& tile : tiles)
        {
            // Index 13 with 5 columns is column 3, row 2. The old tile must go first, as addTile
            // refuses an occupied square; where there was none, the reference is 0 and nothing
            // happens.
            const int column = tile.Index % ground_->Columns(), row = tile.Index / ground_->Columns();
            mesh_->removeTile(mesh_->getTileRefAt(column, row, 0), nullptr, nullptr);
            marks_[static_cast<size_t>(tile.Index)] = tile.Mark;
            if (tile.Data.empty())
                continue;
            // DT_TILE_FREE_DATA hands the memory to Detour, which releases it with dtFree, so it
            // must come from dtAlloc. A refused tile still belongs to us.
            auto* data = static_cast<uint8_t*>(dtAlloc(tile.Data.size(), DT_ALLOC_PERM));
            std::ranges::copy(tile.Data, data);
            if (dtStatusFailed(mesh_->addTile(data, static_cast<int>(tile.Data.size()), DT_TILE_FREE_DATA, 0, nullptr)))
            {
                dtFree(data);
                EngineLog::Error("a tile of the navigation mesh was refused");
            }
        }
        version_ += !tiles.empty();
    }

    void NavMesh::SetAreaCost(int area, float cost)
    {
        // An area outside 0 to 15 throws. Detour estimates the rest of a way at about 1 for each
        // metre, so a lower cost could make it miss the cheapest path.
        costs_.at(static_cast<size_t>(area)) = std::max(cost, 1.0f);
    }

    // ---- questions ----

    uint32_t NavMesh::FindPart(Vector3 point, Vector3 reach, const Filter& filter, Vector3& found) const
    {
        dtPolyRef part = 0;
        if (query_)
            query_->findNearestPoly(&point.X, &reach.X, &filter, &part, &found.X);
        return part;
    }

    std::optional<Vector3> NavMesh::Nearest(Vector3 point, float radius, AreaMask areas) const
    {
        Vector3 found;
        // The search box reaches further than the radius at its corners: with radius 2, a point
        // 1.5 away on each axis lies inside it but is 2.6 away, and is refused.
        if (!FindPart(point, {radius, radius, radius}, Filter(*this, areas), found) ||
            Vector3::Distance(point, found) > radius)
            return std::nullopt;
        return found;
    }

    NavPath NavMesh::FindPath(Vector3 from, Vector3 to, AreaMask areas) const
    {
        const Filter filter(*this, areas);
        const Vector3 reach{1, settings_.Height, 1};
        Vector3 start, end;
        const auto first = FindPart(from, reach, filter, start);
        auto last = FindPart(to, reach, filter, end);
        const bool isOnMesh = last != 0;
        // Tries 3, 6 and 12 metres around a goal off the mesh. isOnMesh is settled before, so such
        // a path is not complete even if it reaches the part found here. The start is not widened.
        for (float wider = 3; first && !last && wider <= WidestSearch; wider *= 2)
            last = FindPart(to, {wider, wider, wider}, filter, end);
        if (!first || !last)
            return {};

        std::array<dtPolyRef, LongestPath> parts;
        int count = 0;
        query_->findPath(first, last, &start.X, &end.X, &filter, parts.data(), &count, LongestPath);
        if (count == 0)
            return {};
        // If the goal cannot be reached or the buffer is full, the list ends with another part,
        // and the path then ends at the point of it nearest to the goal.
        const bool isReached = parts[static_cast<size_t>(count - 1)] == last;
        if (!isReached)
        {
            const auto wanted = end;
            query_->closestPointOnPoly(parts[static_cast<size_t>(count - 1)], &wanted.X, &end.X, nullptr);
        }
        std::vector<Vector3> corners(static_cast<size_t>(count) + 2); // a corner lies between two parts
        int length = 0;
        // Detour writes plain floats, so Vector3 must be X, Y and Z without gaps. For 3 parts
        // there is room for 5 corners.
        query_->findStraightPath(&start.X, &end.X, parts.data(), count, &corners[0].X, nullptr, nullptr, &length,
                                 count + 2);
        corners.resize(static_cast<size_t>(length));
        return {std::move(corners), isReached && isOnMesh};
    }

    Vector3 NavMesh::Slide(Vector3 from, Vector3 to, AreaMask areas) const
    {
        const Filter filter(*this, areas);
        Vector3 start, end;
        const auto first = FindPart(from, {0.5f, settings_.Height, 0.5f}, filter, start);
        dtPolyRef passed[16];
        int count = 0;
        if (!first || dtStatusFailed(query_->moveAlongSurface(first, &start.X, &to.X, &filter, &end.X, passed, &count,
                                                              static_cast<int>(std::size(passed)))))
            return from;
        // moveAlongSurface works in the plane and does not put its result on the surface, so the
        // height comes from the last part passed.
        if (count > 0 && dtStatusFailed(query_->getPolyHeight(passed[count - 1], &end.X, &end.Y)))
            query_->closestPointOnPoly(passed[count - 1], &end.X, &end.X, nullptr); // it lies on the very edge
        return end;
    }

    bool NavMesh::IsOpen(Vector3 from, Vector3 to, AreaMask areas) const
    {
        const Filter filter(*this, areas);
        Vector3 start, normal;
        const auto first = FindPart(from, {0.2f, settings_.Height, 0.2f}, filter, start);
        if (!first)
            return false;
        float share = 0; // of the path; beyond all numbers when nothing stops it
        dtPolyRef passed[256];
        int count = 0;
        const auto status = query_->raycast(first, &start.X, &to.X, &filter, &share, &normal.X, passed, &count,
                                            static_cast<int>(std::size(passed)));
        // A wall 4 metres along a path of 10 gives a share of 0.4. If more parts are crossed than
        // passed can hold, the answer is no.
        return dtStatusSucceed(status) && !dtStatusDetail(status, DT_BUFFER_TOO_SMALL) && share >= 1;
    }

    std::vector<Vector3> NavMesh::Triangles() const
    {
        std::vector<Vector3> corners;
        const dtNavMesh* mesh = mesh_.get();
        for (int t = 0; mesh && t < mesh->getMaxTiles(); ++t)
        {
            const auto* tile = mesh->getTile(t);
            if (!tile->header)
                continue;
            for (int p = 0; p < tile->header->polyCount; ++p)
            {
                const auto& part = tile->polys[p];
                const auto& detail = tile->detailMeshes[p];
                for (unsigned i = 0; i < detail.triCount; ++i)
                {
                    const auto* triangle = &tile->detailTris[(detail.triBase + i) * 4];
                    for (int c = 0; c < 3; ++c)
                    {
                        // Numbers below vertCount are corners of the part itself, the others are
                        // extra points that follow the surface more closely. In a part with 5
                        // corners, number 6 is the second extra point, at vertBase + 1.
                        const auto* point =
                            triangle[c] < part.vertCount
                                ? &tile->verts[part.verts[triangle[c]] * 3]
                                : &tile->detailVerts[(detail.vertBase + triangle[c] - part.vertCount) * 3];
                        corners.push_back({point[0], point[1], point[2]});
                    }
                }
            }
        }
        return corners;
    }
}
