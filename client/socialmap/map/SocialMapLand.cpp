/*
 * Builds the ground of the map out of triangles, once, when the component wakes. A Survey gathers
 * the ways, buildings and player places; HeightAt and SoilAt turn a point's distance from these,
 * mixed with noise, into a height and a colour. For each strip from west to east a Modeller makes
 * one mesh of ground, ways, discs and things, which OnWake hangs on a child object. Points are
 * handled as x and y on the leaning plane and lifted along Up at the end. Chance comes from hashed
 * whole numbers, so the land is the same on each run and neighbouring strips agree at their seam.
 */
#include "client/socialmap/map/SocialMapLand.h"

#include <array>
#include <cmath>

#include "base/Records.h"
#include "client/socialmap/map/SocialMapLayout.h"
#include "common/social/map/BiomInfo.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapLand)

    namespace
    {
        // Step is the width of a ground cell. The strips' bounds are rounded to multiples of it,
        // counted from West.
        constexpr float West = -3900, East = 3900, South = -1330, North = 640, Step = 22;
        constexpr int Strips = 12; // the eye sees two or three of them
        constexpr float HalfWay = 9;
        // At right angles to (0, 1, 1), the direction in which SocialMapLayout::PlaneDepth climbs.
        // If that slope changes, this vector has to change with it, and so do Face and Cone, which
        // count on the same 45 degrees.
        constexpr Vector3 Up{0, 0.70710678F, -0.70710678F}; // of the leaning plane
        // Must not be above the number of sites in SocialMapLayout.cpp, as Player throws for a
        // site it doesn't have.
        constexpr int Sites = 4;

        // ---- chance that is the same every time ----

        float Hash(int x, int y)
        {
            // Unsigned numbers wrap round when they overflow, so negative cells are fine here;
            // with signed ones the overflow would be undefined. The result runs from 0 to 1, both
            // included.
            auto h = static_cast<uint32_t>(x) * 374761393U + static_cast<uint32_t>(y) * 668265263U;
            h = (h ^ (h >> 13)) * 1274126177U;
            return static_cast<float>((h ^ (h >> 16)) & 0xFFFF) / 65535.0F;
        }

        // Blends the hashes of the four whole-numbered corners around the point. The curve 3t² -
        // 2t³ is level at both ends, so no crease shows where two cells meet.
        float Noise(float x, float y)
        {
            const float fx = std::floor(x), fy = std::floor(y);
            const int ix = static_cast<int>(fx), iy = static_cast<int>(fy);
            float u = x - fx, v = y - fy;
            u = u * u * (3 - 2 * u);
            v = v * v * (3 - 2 * v);
            return Lerp(Lerp(Hash(ix, iy), Hash(ix + 1, iy), u), Lerp(Hash(ix, iy + 1), Hash(ix + 1, iy + 1), u), v);
        }

        // Three layers, each about twice as fine as the one before. The weights add up to 1, so
        // the sum stays between 0 and 1 like Noise itself; HeightAt's ranges rest on that. The
        // shifts by 7 and 3 keep the layers' grids from lining up at the origin.
        float Rough(float x, float y)
        {
            return Noise(x, y) * 0.6F + Noise(x * 2.1F + 7, y * 2.1F) * 0.28F + Noise(x * 4.3F, y * 4.3F + 3) * 0.12F;
        }

        // Goes from 0 at from to 1 at to, and may run downwards: Smooth(-17, -20, -18.5) has t =
        // -1.5 / -3 = 0.5 and gives 0.5. The two bounds must differ, or it divides by zero.
        float Smooth(float from, float to, float x)
        {
            const float t = std::clamp((x - from) / (to - from), 0.0F, 1.0F);
            return t * t * (3 - 2 * t);
        }

        // ---- what stands on the land ----

        struct Segment
        {
            Vector2 From, To;
        };

        float DistanceTo(const Segment& way, Vector2 point)
        {
            // Here length is the squared length, which saves a root: the dot product divided by it
            // is already the share of the way covered. Clamping that share makes the ends count
            // for points beyond them, and a way without length is measured from its start.
            const auto along = way.To - way.From, off = point - way.From;
            const float length = along.X * along.X + along.Y * along.Y;
            const float part = length > 0 ? std::clamp((off.X * along.X + off.Y * along.Y) / length, 0.0F, 1.0F) : 0;
            return (point - (way.From + along * part)).Length();
        }

        class Survey
        {
        public:
            Survey()
            {
                for (const auto& path : BiomInfo::Paths())
                    for (size_t i = 1; i < path.Points.size(); ++i)
                    {
                        const Segment way{{path.Points[i - 1].x, path.Points[i - 1].y},
                                          {path.Points[i].x, path.Points[i].y}};
                        const int last = ColumnOf(std::max(way.From.X, way.To.X) + Far);
                        // A way is entered in each column that it could be within Far of, so that
                        // ToWay needs to look through one column only. A way from x 0 to 100 is
                        // widened to -130 and 230 and goes into columns 29 to 31. Ways of less
                        // reach would be missed just across a column's border.
                        for (int column = ColumnOf(std::min(way.From.X, way.To.X) - Far); column <= last; ++column)
                            columns_[static_cast<size_t>(column)].push_back(way);
                    }
                for (const auto& [id, biom] : BiomInfo::SocialMapBioms())
                    buildings_.push_back(SocialMapLayout::Building(id));
                for (int site = 0; site < Sites; ++site)
                    for (int place = 0; place < SocialMapLayout::PlacesInSite; ++place)
                        players_.push_back(SocialMapLayout::Player(site, place));
            }

            // Up to Far; what lies further off is far.
            float ToWay(Vector2 point) const
            {
                float nearest = Far;
                for (const auto& way : columns_[static_cast<size_t>(ColumnOf(point.X))])
                    nearest = std::min(nearest, DistanceTo(way, point));
                return nearest;
            }

            // Measured in x and y alone, as the depth follows from y. Like ToWay it gives Far at
            // most.
            float ToPlace(Vector2 point) const
            {
                float nearest = Far;
                for (const auto* places : {&buildings_, &players_})
                    for (const auto& place : *places)
                        nearest = std::min(nearest, (Vector2{place.X, place.Y} - point).Length());
                return nearest;
            }

            // Gives the position in buildings_, which follows the order of SocialMapBioms(), not
            // the number of an EBiom. Of two equally near the earlier one wins, and without
            // buildings it is 0.
            size_t BiomAt(Vector2 point) const
            {
                size_t nearest = 0;
                float best = std::numeric_limits<float>::max();
                for (size_t i = 0; i < buildings_.size(); ++i)
                    if (const float far = (Vector2{buildings_[i].X, buildings_[i].Y} - point).Length(); far < best)
                    {
                        best = far;
                        nearest = i;
                    }
                return nearest;
            }

            const std::vector<Vector3>& Buildings() const { return buildings_; }
            const std::vector<Vector3>& Players() const { return players_; }

        private:
            // Far has to be at least 120, where HeightAt's levelling ends; otherwise the capped
            // distances would hold the open land down.
            static constexpr float Far = 130, Width = 130;
            static constexpr int Columns = static_cast<int>((East - West) / Width) + 1;

            // Points outside the land fall into the first or last column. Ways are sorted in by
            // the same rule, so both still meet there.
            static int ColumnOf(float x) { return std::clamp(static_cast<int>((x - West) / Width), 0, Columns - 1); }

            std::array<std::vector<Segment>, Columns> columns_;
            std::vector<Vector3> buildings_, players_;
        };

        // ---- the shape ----

        float HeightAt(const Survey& survey, Vector2 point)
        {
            // 0 up to 18 from a way or place, 1 from 120 on, and 0.5 at 69. Both terms of the
            // height are multiplied by it, so the ground lies exactly on the plane along the ways
            // and around the places.
            const float free = Smooth(18, 120, std::min(survey.ToWay(point), survey.ToPlace(point)));
            // Between -38 and 57. What comes out under -20 becomes the flat water in Modeller::At.
            const float hills = Rough(point.X / 210, point.Y / 210) * 95 - 38;
            // The mountains begin north of 60 and south of -940, and are full at 420 and -1200.
            // FindPlaces in SocialMapLayout.cpp keeps the players between nearly the same bounds.
            const float rim = std::max(Smooth(60, 420, point.Y), Smooth(-940, -1200, point.Y));
            const float edge = Smooth(3350, 3750, std::abs(point.X));
            // The larger of rim and edge is taken, not the sum, so that the corners of the land
            // don't rise twice as high. The mountains add 120 to 310 to the hills.
            return hills * free + std::max(rim, edge) * free * (120 + 190 * Rough(point.X / 130 + 9, point.Y / 130));
        }

        // Dust, sand, moss, ash and ice: neighbours differ.
        constexpr Color Soils[]{{0.50F, 0.31F, 0.24F, 1}, {0.38F, 0.36F, 0.50F, 1}, {0.58F, 0.40F, 0.24F, 1},
                                {0.30F, 0.40F, 0.33F, 1}, {0.47F, 0.27F, 0.36F, 1}, {0.55F, 0.48F, 0.35F, 1},
                                {0.28F, 0.36F, 0.45F, 1}};

        Color SoilAt(const Survey& survey, Vector2 point, float height)
        {
            constexpr Color stone{0.36F, 0.30F, 0.36F, 1}, snow{0.78F, 0.80F, 0.90F, 1}, water{0.10F, 0.28F, 0.42F, 1};
            // Moves the point by up to 65 each way before asking for its biome, so that the
            // borders between soils wander instead of running straight halfway between two
            // buildings.
            const Vector2 blurred{point.X + (Noise(point.X / 60, point.Y / 60) - 0.5F) * 130,
                                  point.Y + (Noise(point.X / 60 + 31, point.Y / 60) - 0.5F) * 130};
            // 3 and 7, the number of soils, share no divisor, so seven biomes in a row get seven
            // different soils: 0, 3, 6, 2, 5, 1, 4. With another number of soils this has to be
            // checked again.
            auto soil = Soils[survey.BiomAt(blurred) * 3 % std::size(Soils)];
            // The order counts: snow is laid over stone, so that a peak above 235 is all snow,
            // while at 150 it is bare stone.
            soil = Color::Lerp(soil, stone, Smooth(45, 120, height));
            soil = Color::Lerp(soil, snow, Smooth(185, 235, height));
            if (height < -17)
                soil = Color::Lerp(soil, water, Smooth(-17, -20, height));
            const float grain = 0.92F + 0.16F * Hash(static_cast<int>(point.X), static_cast<int>(point.Y));
            return {soil.R * grain, soil.G * grain, soil.B * grain, 1};
        }

        class Modeller
        {
        public:
            explicit Modeller(const Survey& survey) : survey_(survey), mesh_(MakeRef<Mesh>())
            {
                // One part, as each strip is drawn with a single material.
                mesh_->Parts.resize(1);
            }

            // Lit from the upper left, once and for all.
            void Triangle(Vector3 a, Vector3 b, Vector3 c, Color color, bool isLit = true)
            {
                static const Vector3 toLight = Vector3{-0.45F, 0.85F, -0.35F}.Unit();
                // The winding of the corners gives the normal. If it points away from the eye,
                // towards greater z, both are turned round, so callers may name the corners in
                // either order.
                auto normal = Vector3::Cross(b - a, c - a).Unit();
                if (normal.Z > 0)
                {
                    normal = normal * -1;
                    std::swap(b, c);
                }
                const float light = isLit ? 0.42F + 0.75F * std::max(0.0F, Vector3::Dot(normal, toLight)) : 1;
                // Corners aren't shared between triangles: each triangle brings its own three
                // points, which keeps its colour flat up to the edge.
                for (const auto& corner : {a, b, c})
                {
                    mesh_->Parts[0].push_back(static_cast<uint32_t>(mesh_->Points.size()));
                    mesh_->Points.push_back(corner);
                    mesh_->Colors.push_back({color.R * light, color.G * light, color.B * light, 1});
                }
            }

            Vector3 At(float x, float y) const
            {
                float height = HeightAt(survey_, {x, y});
                // Lower ground is raised to -20, which makes the lakes level. SoilAt reaches the
                // full colour of water at the same height.
                return SocialMapLayout::OnPlane(x, y) + Up * std::max(height, -20.0F);
            }

            void Ground(float west, float east)
            {
                const int columns = static_cast<int>(std::ceil((east - west) / Step));
                const int rows = static_cast<int>(std::ceil((North - South) / Step));
                const auto corner = [&](int column, int row)
                {
                    // Corners off the grid look less like a net.
                    const int gx = static_cast<int>(std::lround((west - West) / Step)) + column;
                    // Up to 0.3 of a step each way, which is 6.6. Two neighbours stay at least 22
                    // - 13.2 = 8.8 apart along their row, so the cells can't turn over.
                    const float x = West + static_cast<float>(gx) * Step + (Hash(gx, row) - 0.5F) * Step * 0.6F;
                    const float y = South + static_cast<float>(row) * Step + (Hash(row, gx) - 0.5F) * Step * 0.6F;
                    return Vector2{x, y};
                };
                std::vector<Vector3> below, above;
                const auto fill = [&](std::vector<Vector3>& line, int row)
                {
                    line.clear();
                    for (int column = 0; column <= columns; ++column)
                    {
                        const auto at = corner(column, row);
                        line.push_back(At(at.X, at.Y));
                    }
                };
                fill(above, 0);
                for (int row = 1; row <= rows; ++row)
                {
                    // The upper row of the last round is the lower one of this round, so each
                    // corner's height is worked out once per strip.
                    std::swap(below, above);
                    fill(above, row);
                    for (size_t i = 0; i < static_cast<size_t>(columns); ++i)
                    {
                        Face(below[i], above[i], above[i + 1]);
                        Face(below[i], above[i + 1], below[i + 1]);
                    }
                }
            }

            void Ways(float west, float east)
            {
                constexpr Color edge{0.20F, 0.13F, 0.13F, 1}, sand{0.80F, 0.62F, 0.42F, 1};
                for (const auto& path : BiomInfo::Paths())
                    for (size_t i = 1; i < path.Points.size(); ++i)
                    {
                        const auto &from = path.Points[i - 1], &to = path.Points[i];
                        // A piece of way belongs to the strip where it starts and is drawn there
                        // whole, even if it ends in the next. West counts as inside and east as
                        // outside, so no piece is drawn twice.
                        if (from.x < west || from.x >= east)
                            continue;
                        // The dark band is 3 wider on each side and 1 lower than the sand, so it
                        // shows as a rim.
                        Band({from.x, from.y}, {to.x, to.y}, HalfWay + 3, 2, edge);
                        Band({from.x, from.y}, {to.x, to.y}, HalfWay, 3, sand);
                    }
            }

            void Places(float west, float east)
            {
                constexpr Color base{0.16F, 0.20F, 0.30F, 1}, plate{0.34F, 0.42F, 0.55F, 1},
                    camp{0.44F, 0.36F, 0.32F, 1};
                for (const auto& building : survey_.Buildings())
                    if (building.X >= west && building.X < east)
                    {
                        // At 4 and 5 the discs lie above the ways at 2 and 3 and cover their ends.
                        Disc(building, 52, 4, base);
                        Disc(building, 44, 5, plate);
                    }
                for (const auto& player : survey_.Players())
                    if (player.X >= west && player.X < east)
                        Disc(player, 26, 4, camp);
            }

            // Trees, rocks and crystals, where nothing else is.
            void Things(float west, float east)
            {
                constexpr float spacing = 46;
                // One try for each cell of 46 by 46. A cell's position depends on its numbers
                // alone, so two strips that both visit it find the same spot, and the test of x
                // below gives it to one of them.
                for (int column = static_cast<int>(west / spacing); static_cast<float>(column) * spacing < east;
                     ++column)
                    for (int row = static_cast<int>(South / spacing); static_cast<float>(row) * spacing < North; ++row)
                    {
                        const float x = (static_cast<float>(column) + Hash(column, row)) * spacing;
                        const float y = (static_cast<float>(row) + Hash(row, column)) * spacing;
                        // 26 clears the rim of a way, which reaches 12 from its middle, and 62
                        // clears the largest disc with its radius of 52.
                        if (x < west || x >= east || survey_.ToWay({x, y}) < 26 || survey_.ToPlace({x, y}) < 62)
                            continue;
                        const float height = HeightAt(survey_, {x, y});
                        const float woods = Noise(x / 240 + 50, y / 240);
                        // Keeps things out of the water and below the snow. Woods of 0.5 let 55 in
                        // 100 cells through, 0.8 lets all through, and under about 0.13 nothing
                        // grows, which leaves clearings.
                        if (height < -14 || height > 150 || Hash(column * 3, row * 5) > woods * 1.5F - 0.2F)
                            continue;
                        Thing(At(x, y), survey_.BiomAt({x, y}), Hash(column * 7, row * 11));
                    }
            }

            Ref<Mesh> Done()
            {
                // The light is already in the colours, so all normals are alike. They are counted
                // off here, so no triangle may be added after this.
                mesh_->Normals.assign(mesh_->Points.size(), Vector3::Up);
                mesh_->Change();
                return mesh_;
            }

        private:
            void Face(Vector3 a, Vector3 b, Vector3 c)
            {
                const auto middle = (a + b + c) / 3;
                // How far it lies over the plane, and the point of the plane below it.
                const float height = (SocialMapLayout::PlaneDepth(middle.Y) - middle.Z) * Up.Y;
                Triangle(a, b, c, SoilAt(survey_, {middle.X, middle.Y - height * Up.Y}, height));
            }

            void Band(Vector2 from, Vector2 to, float half, float above, Color color)
            {
                const auto along = to - from;
                // Keeps the divisions below from dividing by zero when both ends are the same
                // point.
                const float length = std::max(along.Length(), 0.01F);
                const Vector2 side{-along.Y / length * half, along.X / length * half};
                // Lengthens the band by a quarter of its width at each end, so that the pieces
                // overlap where a way bends.
                const Vector2 more = along * (half * 0.5F / length);
                const auto at = [&](Vector2 point) { return SocialMapLayout::OnPlane(point.X, point.Y) + Up * above; };
                const auto a = at(from - side - more), b = at(from + side - more), c = at(to + side + more),
                           d = at(to - side + more);
                Triangle(a, b, c, color, false);
                Triangle(a, c, d, color, false);
            }

            void Disc(Vector3 middle, float radius, float above, Color color)
            {
                constexpr int corners = 8;
                const auto at = [&](int i)
                {
                    // Half a corner's turn sets the first corner at 22.5 degrees, so the octagon
                    // has straight sides at the left, right, top and bottom. Corner 8 falls on
                    // corner 0 again and closes it.
                    const float angle = (static_cast<float>(i) + 0.5F) * 2 * std::numbers::pi_v<float> / corners;
                    return SocialMapLayout::OnPlane(middle.X + radius * std::cos(angle),
                                                    middle.Y + radius * 0.72F * std::sin(angle)) +
                           Up * above;
                };
                const auto centre = SocialMapLayout::OnPlane(middle.X, middle.Y) + Up * above;
                for (int i = 0; i < corners; ++i)
                    Triangle(centre, at(i), at(i + 1), color, false);
            }

            void Cone(Vector3 foot, float radius, float height, Color color)
            {
                constexpr int sides = 5;
                const auto at = [&](int i)
                {
                    const float angle = static_cast<float>(i) * 2 * std::numbers::pi_v<float> / sides;
                    // The foot circle lies in the leaning plane: going along (0, 0.707, 0.707)
                    // keeps it there at its full radius. It gets no floor, as the cone stands on
                    // the ground.
                    const float along = radius * std::sin(angle) * 0.70710678F;
                    return foot + Vector3{radius * std::cos(angle), along, along};
                };
                for (int i = 0; i < sides; ++i)
                    Triangle(foot + Up * height, at(i), at(i + 1), color);
            }

            void Thing(Vector3 foot, size_t biom, float chance)
            {
                constexpr Color needles[]{{0.20F, 0.42F, 0.36F, 1}, {0.42F, 0.30F, 0.50F, 1}, {0.56F, 0.36F, 0.20F, 1}};
                constexpr Color rock{0.42F, 0.36F, 0.42F, 1}, crystal{0.36F, 0.80F, 0.95F, 1};
                const float size = 0.7F + 0.6F * chance;
                // One number chooses both kind and size, so rocks are between 1.07 and 1.26 and
                // trees at most 1.07. At 0.5 the size is 1: a lower cone of 24 and an upper one
                // from 13 to 33.
                if (chance < 0.62F)
                {
                    const auto color = needles[biom % std::size(needles)];
                    Cone(foot, 11 * size, 24 * size, color);
                    Cone(foot + Up * (13 * size), 8 * size, 20 * size, color);
                }
                else if (chance < 0.94F)
                    Cone(foot, 14 * size, 13 * size, rock);
                else
                    for (const float lean : {-7.0F, 0.0F, 6.0F})
                        Cone(foot + Vector3{lean, 0, 0}, 4, 20 + lean * 1.2F, crystal);
            }

            // Only borrowed, so the Survey has to outlive the Modeller. OnWake makes it before the
            // loop.
            const Survey& survey_;
            Ref<Mesh> mesh_;
        };
    }

    void SocialMapLand::OnWake()
    {
        const Survey survey;
        constexpr float width = (East - West) / Strips;
        for (int i = 0; i < Strips; ++i)
        {
            // Rounded to whole steps, as Ground needs its edges on the common grid. The first
            // strip is 650 / 22 = 29.5, so 30 steps, and ends at -3240; the last one ends at 3910,
            // a little past East.
            const float west = West + std::round(static_cast<float>(i) * width / Step) * Step;
            const float east = West + std::round(static_cast<float>(i + 1) * width / Step) * Step;
            Modeller strip(survey);
            strip.Ground(west, east);
            strip.Ways(west, east);
            strip.Places(west, east);
            strip.Things(west, east);
            auto& object = Object::Create("Strip", &GetObject());
            object.Layer = GetObject().Layer;
            auto& shown = object.AddComponent<MeshRenderer>();
            shown.Mesh = strip.Done();
            shown.CastsShadow = false;
            shown.Materials = {Material};
        }
    }
}
