/*
 * Turns triangles and blocks into Detour navigation tiles, one for each square of a grid over the
 * box. The constructor copies the sources, Sort places them in the world and hands the triangles
 * to the squares they touch, and Build, which needs Sort before it, makes tiles. Each square has a
 * mark, a sum of hashes of what lies in it; only squares whose mark differs from the one the
 * caller holds are built again. Build and what it calls only read the ground.
 */
#include "platform/navigation/NavGround.h"

#include <cmath>

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include "platform/maths/Maths.h"
#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The cells along one side of a square, without its border; with a cell of 0.25 a square
        // is 16 long.
        constexpr int TileCells = 64;

        // A hash of the values' bits.
        template <class... Values>
        uint64_t MarkOf(const Values&... values)
        {
            // The values are laid end to end without gaps. They must have no padding inside, since
            // its bits would count as well.
            std::array<char, (sizeof(Values) + ...)> bytes;
            auto* next = bytes.data();
            ((next = std::copy_n(reinterpret_cast<const char*>(&values), sizeof(values), next)), ...);
            // std::hash promises the same result only within one run of the program, so marks must
            // not be stored for a later one.
            return std::hash<std::string_view>()({bytes.data(), bytes.size()});
        }

        // Recast's objects need their own free functions; held this way they are released at each
        // early return.
        template <class T, void (*Free)(T*)>
        using Held = std::unique_ptr<T, decltype([](T* object) { Free(object); })>;

        // Goes round the outline without crossing it, as Recast expects of a polygon. The corners
        // lie at the height of the centre.
        std::array<Vector3, 4> Corners(const NavBlock& block)
        {
            const auto turn = Quaternion::Euler(0, block.Turn, 0);
            const auto half = block.Size * 0.5f;
            return {block.Center + turn * Vector3{-half.X, 0, -half.Z},
                    block.Center + turn * Vector3{-half.X, 0, half.Z}, block.Center + turn * Vector3{half.X, 0, half.Z},
                    block.Center + turn * Vector3{half.X, 0, -half.Z}};
        }

        Bounds BoxOf(const NavBlock& block)
        {
            // Starts with the full height and no width, as the corners add only width. A block of
            // 2 by 2 turned by 45 degrees gets a box about 2.83 wide.
            Bounds box{block.Center, {0, block.Size.Y, 0}};
            for (const auto corner : Corners(block))
                box.Include(corner);
            return box;
        }
    }

    NavGround::NavGround(const std::vector<NavSource>& sources, const Bounds& box, const NavSettings& settings)
        : settings_(settings), box_(box)
    {
        // A started square counts as a whole one: 40 long with squares of 16 is 2.5, thus 3
        // columns. At least one is kept, even for a flat box.
        columns_ = std::max(static_cast<int>(std::ceil(box.Size.X / TileLength())), 1);
        rows_ = std::max(static_cast<int>(std::ceil(box.Size.Z / TileLength())), 1);
        std::unordered_map<const Mesh*, Ref<const Surface>> copies; // a mesh may change while it is worked with
        for (const auto& source : sources)
        {
            if (!source.Shape)
                continue;
            // Sources that share a mesh share one copy of it, which is made at the first of them.
            auto& copy = copies[source.Shape.get()];
            if (!copy)
                copy = MakeRef<Surface>(source.Shape->Points, source.Shape->Parts);
            taken_.push_back({copy, source.Place, source.Area});
        }
    }

    void NavGround::Place()
    {
        // The list is emptied as it is read, so a second call adds nothing twice, and the copies
        // can go.
        for (const auto& source : std::exchange(taken_, {}))
        {
            std::vector<Vector3> placed;
            for (const auto point : source.Shape->Points)
                placed.push_back(source.Place.Point(point));
            for (const auto& part : source.Shape->Parts)
                for (size_t i = 0; i + 2 < part.size(); i += 3)
                    if (std::max({part[i], part[i + 1], part[i + 2]}) < placed.size())
                    {
                        // Three points for each triangle and one area: triangle i has its area at
                        // i and its corners from 3 * i. All later steps rely on this.
                        points_.insert(points_.end(), {placed[part[i]], placed[part[i + 1]], placed[part[i + 2]]});
                        // The area later becomes one bit of a 16-bit flag, so 15 is the greatest
                        // that fits.
                        areas_.push_back(static_cast<uint8_t>(std::clamp(source.Area, 0, 15)));
                    }
        }
    }

    float NavGround::TileLength() const
    {
        return TileCells * settings_.Cell;
    }

    // In cells. A square has to see beyond its edge by the agent's radius, or walls next door
    // would not keep the agent away. A radius of 0.5 with a cell of 0.25 gives 2 + 3 = 5.
    int NavGround::Border() const
    {
        return static_cast<int>(std::ceil(settings_.Radius / settings_.Cell)) + 3;
    }

    Bounds NavGround::SquareBox(int index) const
    {
        // Squares are counted along x first: with 3 columns, number 5 is column 2 in row 1.
        const auto least = box_.Least() + Vector3{static_cast<float>(index % columns_) * TileLength(), 0,
                                                  static_cast<float>(index / columns_) * TileLength()};
        const float border = static_cast<float>(Border()) * settings_.Cell;
        // The border widens x and z only; the height is that of the whole box.
        return Bounds::Between(least - Vector3{border, 0, border},
                               least + Vector3{TileLength() + border, box_.Size.Y, TileLength() + border});
    }

    template <class Visit>
    void NavGround::ForSquares(Vector3 least, Vector3 greatest, Visit visit) const
    {
        // Widened by the border, so a thing near an edge reaches the neighbour too. With squares
        // of 16 and a border of 1.25, something from 15 to 15.5 belongs to squares 0 and 1.
        const float border = static_cast<float>(Border()) * settings_.Cell;
        const auto from = box_.Least();
        // Clamped while still a float, because a far place would not fit an int. Beyond the far
        // side the index is the count itself, so the loops below do not run.
        const auto cell = [&](float place, float start, int count)
        { return static_cast<int>(std::clamp((place - start) / TileLength(), -1.0f, static_cast<float>(count))); };
        for (int z = std::max(cell(least.Z - border, from.Z, rows_), 0);
             z <= std::min(cell(greatest.Z + border, from.Z, rows_), rows_ - 1); ++z)
            for (int x = std::max(cell(least.X - border, from.X, columns_), 0);
                 x <= std::min(cell(greatest.X + border, from.X, columns_), columns_ - 1); ++x)
                visit(static_cast<size_t>(z * columns_ + x));
    }

    // A square's mark is a sum, so that the order of what lies in it does not count.
    void NavGround::Sort()
    {
        Place();
        // All squares start empty, so sorting again does not add to the old marks.
        squares_.assign(static_cast<size_t>(columns_) * static_cast<size_t>(rows_), {});
        for (size_t i = 0; i < areas_.size(); ++i)
        {
            const auto* corners = &points_[3 * i];
            const auto [leastX, mostX] = std::minmax({corners[0].X, corners[1].X, corners[2].X});
            const auto [leastZ, mostZ] = std::minmax({corners[0].Z, corners[1].Z, corners[2].Z});
            // Worked out once and added to each square it touches. The area is part of it, so a
            // change of area alone leads to a new tile.
            const auto mark = MarkOf(corners[0], corners[1], corners[2], areas_[i]);
            ForSquares({leastX, 0, leastZ}, {mostX, 0, mostZ},
                       [&](size_t square)
                       {
                           squares_[square].Triangles.push_back(static_cast<int>(i));
                           // Unsigned, so an overflow just wraps round, and the sum still does not
                           // depend on the order.
                           squares_[square].Mark += mark;
                       });
        }
    }

    // The marks are those of the tiles the caller already has, by number of the square; with an
    // empty list all squares are built. Squares left out of the result are unchanged, so their old
    // tiles stay valid.
    std::vector<NavTile> NavGround::Build(const std::vector<NavBlock>& blocks, const std::vector<uint64_t>& marks) const
    {
        std::vector<std::vector<NavBlock>> near(squares_.size());
        for (const auto& block : blocks)
        {
            const auto box = BoxOf(block);
            ForSquares(box.Least(), box.Greatest(), [&](size_t square) { near[square].push_back(block); });
        }
        std::vector<NavTile> tiles;
        for (size_t i = 0; i < squares_.size(); ++i)
        {
            auto mark = squares_[i].Mark;
            // Added to a copy, so the ground keeps its own mark. When a block goes away, the sum
            // is what it was before it came.
            for (const auto& block : near[i])
                mark += MarkOf(block.Center, block.Size, block.Turn, block.IsRound);
            // A changed square with nothing left to walk on is returned too, with its new mark and
            // no data.
            if (i >= marks.size() || marks[i] != mark)
                tiles.push_back({static_cast<int>(i), mark, BuildTile(static_cast<int>(i), near[i])});
        }
        return tiles;
    }

    // The steps that Recast's makers recommend, from triangles over small columns of space to polygons.
    std::vector<uint8_t> NavGround::BuildTile(int index, const std::vector<NavBlock>& blocks) const
    {
        const auto& square = squares_[static_cast<size_t>(index)];
        // Blocks only take ground away, so without triangles there is nothing to build.
        if (square.Triangles.empty())
            return {};

        // Heights are measured four times as finely as widths: a cell of 0.25 has steps of 0.0625.
        const float cell = settings_.Cell, height = settings_.Cell / 4;
        // Room above is rounded up and the climb down, so that neither is more generous than the
        // settings: a height of 2 is 32 steps, a step of 0.4 is 6.4, thus 6.
        const int walkableHeight = static_cast<int>(std::ceil(settings_.Height / height));
        const int walkableClimb = static_cast<int>(std::floor(settings_.Step / height));
        // The small amount taken off keeps a rounding error from adding a cell: a quotient just
        // above 3 would otherwise become 4.
        const int walkableRadius = static_cast<int>(std::ceil(settings_.Radius / cell - 0.001f));
        const int size = TileCells + 2 * Border();
        const auto box = SquareBox(index);
        const auto least = box.Least(), greatest = box.Greatest();
        rcContext context(false);

        Held<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
        if (!rcCreateHeightfield(&context, *field, size, size, &least.X, &greatest.X, cell, height))
            return {};
        std::vector<Vector3> points;
        std::vector<uint8_t> areas;
        const float flattest = Cos(settings_.Slope);
        for (const int triangle : square.Triangles)
        {
            const auto* corners = &points_[3 * static_cast<size_t>(triangle)];
            // The y of the unit normal is the cosine of the slope: at a limit of 45 degrees it has
            // to be above about 0.707. A triangle facing down has a negative one and is not
            // walkable.
            const auto up = Vector3::Cross(corners[1] - corners[0], corners[2] - corners[0]).Unit().Y;
            points.insert(points.end(), corners, corners + 3);
            // Raised by one, because Recast uses 0 for ground that cannot be walked on. Steep
            // triangles go in as well, since they still stand in the way.
            areas.push_back(up > flattest ? static_cast<uint8_t>(areas_[static_cast<size_t>(triangle)] + 1)
                                          : RC_NULL_AREA);
        }
        rcRasterizeTriangles(&context, &points[0].X, areas.data(), static_cast<int>(areas.size()), *field,
                             walkableClimb);
        // Must come before the ledge filter, whose effect it would otherwise undo: it makes low
        // obstacles walkable that can be stepped onto. The other two then remove ledges and places
        // without headroom.
        rcFilterLowHangingWalkableObstacles(&context, walkableClimb, *field);
        rcFilterLedgeSpans(&context, walkableHeight, walkableClimb, *field);
        rcFilterWalkableLowHeightSpans(&context, walkableHeight, *field);

        Held<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
        if (!rcBuildCompactHeightfield(&context, walkableHeight, walkableClimb, *field, *open))
            return {};
        for (const auto& block : blocks)
        {
            // Recast wants the underside and a height, whereas a block is given by its centre.
            const float low = block.Center.Y - block.Size.Y / 2;
            const auto foot = Vector3{block.Center.X, low, block.Center.Z};
            const auto corners = Corners(block);
            if (block.IsRound)
                rcMarkCylinderArea(&context, &foot.X, block.Size.X / 2, block.Size.Y, RC_NULL_AREA, *open);
            else
                rcMarkConvexPolyArea(&context, &corners[0].X, 4, low, low + block.Size.Y, RC_NULL_AREA, *open);
        }
        // Erosion comes after the blocks, so the agent's radius is kept from them as well as from
        // walls. The regions are built from the distance field, so that has to be there first.
        if (!rcErodeWalkableArea(&context, walkableRadius, *open) || !rcBuildDistanceField(&context, *open) ||
            !rcBuildRegions(&context, *open, Border(), 8, 400))
            return {};

        Held<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
        Held<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
        Held<rcPolyMeshDetail, rcFreePolyMeshDetail> detail(rcAllocPolyMeshDetail());
        // The longest edge is 12 in the world, given in cells: 48 with a cell of 0.25. No contours
        // or no polygons is not an error but a square without walkable ground.
        if (!rcBuildContours(&context, *open, 1.3f, static_cast<int>(12 / cell), *contours) || contours->nconts == 0 ||
            !rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *mesh) || mesh->npolys == 0 ||
            !rcBuildPolyMeshDetail(&context, *mesh, *open, cell * 6, height, *detail))
            return {};
        for (int i = 0; i < mesh->npolys; ++i)
        {
            // Takes back the one added for Recast and gives each area its own bit: area 3 was kept
            // as 4, becomes 3 again and has the flag 8.
            mesh->areas[i] = static_cast<uint8_t>(mesh->areas[i] - 1);
            mesh->flags[i] = static_cast<uint16_t>(1u << mesh->areas[i]);
        }

        dtNavMeshCreateParams made{};
        made.verts = mesh->verts;
        made.vertCount = mesh->nverts;
        made.polys = mesh->polys;
        made.polyAreas = mesh->areas;
        made.polyFlags = mesh->flags;
        made.polyCount = mesh->npolys;
        made.nvp = mesh->nvp;
        made.detailMeshes = detail->meshes;
        made.detailVerts = detail->verts;
        made.detailVertsCount = detail->nverts;
        made.detailTris = detail->tris;
        made.detailTriCount = detail->ntris;
        // In the units of the world, unlike the counts of cells given to Recast above.
        made.walkableHeight = settings_.Height;
        made.walkableRadius = settings_.Radius;
        made.walkableClimb = settings_.Step;
        made.tileX = index % columns_;
        // Detour's second tile axis runs along z here, so it takes the row.
        made.tileY = index / columns_;
        // The mesh's own box, from which Recast has already taken the border, so that neighbouring
        // tiles meet at their edges.
        std::copy_n(mesh->bmin, 3, made.bmin);
        std::copy_n(mesh->bmax, 3, made.bmax);
        made.cs = cell;
        made.ch = height;
        // A tree of boxes inside the tile, which makes finding polygons near a point faster.
        made.buildBvTree = true;
        uint8_t* data = nullptr;
        int length = 0;
        if (!dtCreateNavMeshData(&made, &data, &length))
            return {};
        // Detour has allocated the data, so it is copied into memory the vector owns and given
        // back with dtFree, not with delete.
        std::vector<uint8_t> tile(data, data + length);
        dtFree(data);
        return tile;
    }
}
