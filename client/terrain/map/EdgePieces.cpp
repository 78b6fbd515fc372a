/*
 * Plans and builds the pieces that close the open edges of a map's terras. The constructor caches
 * the prefabs, fills two grids with chosen pieces, one by cells and one by corner points, and then
 * clones an object for each piece. Planning goes from open cell to open cell: each looks for
 * terras at its four sides and around its four corners. The grids stay in use afterwards, and a
 * flag in each piece tells that its object is made, so Open can drop the pieces around one lost
 * terra, plan that cell again and build just what is new.
 */
#include "client/terrain/map/EdgePieces.h"

#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/ClientPositionExt.h"
#include "common/player/MainConstants.h"
#include "common/terra/generation/MapTerraInfoForGeneration.h"

namespace Trelvane::Client
{
    // A corner of an open cell, and how its piece is turned for each way in which terras may lie around it.
    struct EdgePieces::Corner
    {
        int X, Y; // towards the diagonal neighbour
        int VerticalRotate, HorizontalRotate, MiddleRotate, VertexRotate, AngleRotate;
    };

    namespace
    {
        constexpr const char* Folder = "Prefabs/Terras/Hollow";
        constexpr float HalfCell = 15;
        constexpr int Ring = MainConstants::HollowDepth; // of cells around the map

        struct Side
        {
            int X, Y;
            Ref<HollowDataDescription> HollowMapElement::* Hollow;
            int Turn; // of the plug that faces it
        };

        // Opposite, FirstSideAt and the arrays of Connectors count on this order: 0 is up, 1
        // right, 2 down, 3 left. Y grows downwards, so up is -1.
        constexpr std::array<Side, 4> Sides{{{0, -1, &HollowMapElement::upHollow, 90},
                                             {1, 0, &HollowMapElement::rightHollow, 180},
                                             {0, 1, &HollowMapElement::downHollow, 270},
                                             {-1, 0, &HollowMapElement::leftHollow, 0}}}; // clockwise

        size_t Opposite(size_t side)
        {
            return (side + 2) % Sides.size();
        }

        struct Connectors
        {
            std::array<int, 4> Numbers{};
            std::array<std::string, 4> SubConns;

            explicit Connectors(const TerrainDataDescription& terra)
            {
                terra.Type().GetSides(terra.R, Numbers, SubConns);
            }

            // The remainder lets a caller ask for the side after the last one: 3 + 1 gives 4 % 4 =
            // 0, so up follows left.
            std::string Code(size_t side) const { return std::to_string(Numbers[side % 4]) + SubConns[side % 4]; }
        };

        // Of the two sides that meet at a corner piece with this turn, the first one clockwise.
        size_t FirstSideAt(int turn)
        {
            // A turn of 135 gives 2, so the piece sits between down and left, at the lower left
            // corner of its terra; 315 falls through to 0, between up and right.
            return turn <= 90 ? 1 : turn <= 180 ? 2 : turn == 225 ? 3 : 0;
        }

        Vector3 CentreOf(std::pair<int, int> cell)
        {
            return ClientPositionExt::GetCentrPos(MapPos(cell.first, cell.second));
        }

        Vector3 PointOf(std::pair<int, int> corner)
        {
            // The point is the upper left corner of its cell: half a cell to the left of the
            // centre and half a cell up, which is towards larger z.
            return CentreOf(corner) + Vector3{-HalfCell, 0, HalfCell};
        }

        std::array<std::pair<int, int>, 4> CornersOf(std::pair<int, int> cell)
        {
            const auto [x, y] = cell;
            return {{{x, y}, {x, y + 1}, {x + 1, y}, {x + 1, y + 1}}};
        }

        // Where the plan keeps the pieces of a place.
        Ref<HollowMapElement>& At(GeneratedHollowMapData& plan, std::pair<int, int> place)
        {
            return plan.Map.at(static_cast<size_t>(place.first + Ring)).at(static_cast<size_t>(place.second + Ring));
        }

        HollowMapElement& Claim(Ref<HollowMapElement>& element, std::pair<int, int> place)
        {
            if (!element)
            {
                element = MakeRef<HollowMapElement>();
                std::tie(element->X, element->Y) = std::pair(place.first + Ring, place.second + Ring);
            }
            return *element;
        }

        Ref<HollowDataDescription> PickOne(std::vector<Ref<HollowDataDescription>> fitting, int turn)
        {
            // A copy, because each piece gets its own turn and its own Instantiate flag, while
            // those in hollowsCache_ are there to be picked again. The list must not be empty.
            auto hollow = HollowDataDescription::CopyFrom(Chance::Source().Pick(fitting));
            hollow->R = static_cast<ETerraConnectorRotate>(turn);
            return hollow;
        }

        // A mount rises out of the depth, each with a shape of its own.
        void ShapeMount(Transform& mount)
        {
            constexpr float footDepth = 14;

            auto& chance = Chance::Source();
            const float width = chance.Between(0.4F, 0.8F), height = chance.Between(0.4F, 1.2F);
            mount.SetRotation(Chance::Turn());
            mount.SetScale({width, height, -width});
            // Scaling puts a foot that was 14 below the origin at 14 * height below it, and this
            // shift brings it back: a height of 0.4 lowers the mount by 8.4, one of 1.2 raises it
            // by 2.8.
            mount.Move(Vector3::Up * (footDepth * (height - 1)));
        }
    }

    EdgePieces::EdgePieces(const BaseMap& map, Object& root)
        : root_(&root),
          genHollowMap_{.PlugMap = {map.Width + 2 * Ring, map.Height + 2 * Ring},
                        .AngleMountMap = {map.Width + 2 * Ring + 1, map.Height + 2 * Ring + 1}}
    {
        // Each step needs the one before: the plan picks from the cached pieces, and the objects
        // are made from the plan. The corner grid is one larger each way, since n cells in a row
        // have n + 1 corners.
        CreateHollowMapsList();
        CreateHollowMap(map);
        InstantiateHollowMap();
    }

    void EdgePieces::Open(const BaseMap& map, const MapPos& cell)
    {
        const Place place{cell.X, cell.Y};
        DestoroyHollowPlugAroundTerra(place);
        // The corner points are emptied before the new planning, because SetRandomAngleMountHollow
        // leaves a point alone that already has an element.
        for (const auto& point : CornersOf(place))
            if (const auto corner = std::exchange(At(genHollowMap_.AngleMountMap, point), nullptr))
                for (auto& hollow : corner->centerHollow)
                    DestroyGameObjectIfThenNotNull(hollow);
        TrySetHollow(map, place);
        InstantiateToHollowMap(place);
    }

    void EdgePieces::CreateHollowMapsList()
    {
        for (const auto* original : Templates::FindAll(Folder))
        {
            auto hollow = MakeRef<HollowDataDescription>(original->Name);
            hollowsPrefabsCache_[hollow->Id] = original;
            hollowsCache_[hollow->GetHollowType()].push_back(std::move(hollow));
        }
    }

    EdgePieces::Hollows EdgePieces::OfKind(ETerraType kind,
                                           const std::function<bool(const HollowDataDescription&)>& fits) const
    {
        Hollows found;
        if (const auto all = hollowsCache_.find(kind); all != hollowsCache_.end())
            std::ranges::copy_if(all->second, std::back_inserter(found),
                                 [&](const auto& hollow) { return !fits || fits(*hollow); });
        return found;
    }

    void EdgePieces::CreateHollowMap(const BaseMap& map)
    {
        for (int x = -Ring; x < map.Width + Ring; ++x)
            for (int y = -Ring; y < map.Height + Ring; ++y)
                TrySetHollow(map, {x, y});
    }

    void EdgePieces::TrySetHollow(const BaseMap& map, Place cell)
    {
        const auto [x, y] = cell;
        if (map.GetTerraOrNull(x, y))
            return;
        for (size_t side = 0; side < Sides.size(); ++side)
        {
            const auto terra = map.GetTerraOrNull(x + Sides[side].X, y + Sides[side].Y);
            if (!terra)
                continue;
            const Connectors connectors(*terra);
            // What counts is the side of the terra that faces this cell: for a terra above (side
            // 0) it is its down side, 2. A number of -1 there takes any plug.
            const int number = connectors.Numbers[Opposite(side)];
            const auto& subConn = connectors.SubConns[Opposite(side)];
            auto fitting = OfKind(ETerraType::Plug, [&](const auto& plug)
                                  { return number == -1 || (plug.C == number && plug.SubC == subConn); });
            // The element is made only when a plug is found, so cells that touch no terra stay
            // null in the plan.
            if (!fitting.empty())
                Claim(At(genHollowMap_.PlugMap, cell), cell).*Sides[side].Hollow =
                    PickOne(std::move(fitting), Sides[side].Turn);
        }
        TrySetCrosshairs(map, cell);
    }

    void EdgePieces::TrySetCrosshairs(const BaseMap& map, Place cell)
    {
        // The open cells around a point must all arrive at the same turn, since the first of them
        // to be planned sets the piece. A single terra to the upper left of a point gives 45 as
        // the diagonal one in the first row, as the vertical one in the second and as the
        // horizontal one in the third.
        static constexpr Corner corners[]{{-1, -1, 0, 90, 315, 135, 45},
                                          {1, -1, 180, 90, 225, 45, 135},
                                          {-1, 1, 0, 270, 45, 225, 315},
                                          {1, 1, 180, 270, 135, 315, 225}};

        for (const auto& corner : corners)
            TrySetCrosshair(map, cell, corner);
    }

    void EdgePieces::TrySetCrosshair(const BaseMap& map, Place cell, const Corner& corner)
    {
        constexpr int draws = 10, leastInside = 5, leastOutside = 9; // for a mount

        const auto [x, y] = cell;
        const Place point{x + (corner.X > 0), y + (corner.Y > 0)};
        const Terra horizontal = map.GetTerraOrNull(x + corner.X, y).get(),
                    vertical = map.GetTerraOrNull(x, y + corner.Y).get(),
                    diagonal = map.GetTerraOrNull(x + corner.X, y + corner.Y).get();
        if (horizontal && vertical)
            return;
        // For cell (3, 3) and its upper left corner, terras at (2, 3) and (2, 2) form a straight
        // edge through point (3, 3) and give turn 0. With (2, 3) alone the edge bends there, and
        // the turn is 315.
        if (horizontal)
            return SetCornerPiece(point, diagonal, diagonal ? corner.VerticalRotate : corner.MiddleRotate, diagonal,
                                  horizontal);
        if (vertical)
            return SetCornerPiece(point, diagonal, diagonal ? corner.HorizontalRotate : corner.VertexRotate, diagonal,
                                  vertical);
        if (diagonal)
            return SetCornerPiece(point, false, corner.AngleRotate, diagonal, nullptr);
        const bool isInside =
            point.first > 0 && point.first < map.Width && point.second > 0 && point.second < map.Height;
        // With draws from 0 to 9 a mount comes in 5 of 10 cases inside the map and in 1 of 10 on
        // its rim or beyond. In the first plan each open cell around the point draws for itself
        // until one has set a mount, so four cells inside leave it bare in 1 of 16 cases.
        if (Chance::Source().Next(draws) >= (isInside ? leastInside : leastOutside))
            SetRandomAngleMountHollow(ETerraType::Mount, 0, point);
    }

    void EdgePieces::SetCornerPiece(Place point, bool isStraight, int turn, Terra angleTerra, Terra middleTerra)
    {
        // Several open cells share a point. Only the one that sets its piece goes on to the
        // levels, or they would be stacked there more than once.
        if (SetRandomAngleMountHollow(isStraight ? ETerraType::AnglePlug90 : ETerraType::AnglePlug180, turn, point))
            TrySetRandomAngleLevel(isStraight ? ETerraType::LevelPlug90 : ETerraType::LevelPlug180, turn, point,
                                   angleTerra, middleTerra);
    }

    bool EdgePieces::SetRandomAngleMountHollow(ETerraType kind, int turn, Place point)
    {
        auto& element = At(genHollowMap_.AngleMountMap, point);
        if (element)
            return false;
        // The point is claimed even if the kind has no pieces, so the other cells around it stop
        // above and don't log the error again.
        auto& corner = Claim(element, point);
        auto angleMountHollows = OfKind(kind);
        if (angleMountHollows.empty())
        {
            Log::Error("SetRandomAngleMountHollow: no hollows");
            return false;
        }
        corner.centerHollow.push_back(PickOne(std::move(angleMountHollows), turn));
        return true;
    }

    void EdgePieces::TrySetRandomAngleLevel(ETerraType kind, int turn, Place point, Terra angleTerra, Terra middleTerra)
    {
        // Along a straight edge the upper or left one of the two terras is read, whichever open
        // cell asks, so the levels don't depend on the order of planning. At least one of the two
        // must be given; a terra that stands alone is read itself.
        const bool isAngleFirst =
            angleTerra && (!middleTerra || (angleTerra->X <= middleTerra->X && angleTerra->Y <= middleTerra->Y));
        const Connectors connectors(isAngleFirst ? *angleTerra : *middleTerra);
        SetRandomAngleLevel(kind, turn, point,
                            AngleLevel(connectors.Code(FirstSideAt(turn)), connectors.Code(FirstSideAt(turn) + 1)));
    }

    void EdgePieces::SetRandomAngleLevel(ETerraType kind, int turn, Place point, int top)
    {
        // A top of 2 stacks levels 0, 1 and 2 with the same turn, and -1 adds nothing. A level
        // without a fitting piece is left out.
        for (int level = 0; level <= top; ++level)
            if (auto tiers = OfKind(kind, [level](const auto& tier) { return tier.LevelC == level; }); !tiers.empty())
                At(genHollowMap_.AngleMountMap, point)->centerHollow.push_back(PickOne(std::move(tiers), turn));
    }

    void EdgePieces::InstantiateHollowMap()
    {
        for (int x = -Ring; x < genHollowMap_.PlugMap.Width - Ring; ++x)
            for (int y = -Ring; y < genHollowMap_.PlugMap.Height - Ring; ++y)
                InstantiateToHollowMap({x, y});
    }

    void EdgePieces::InstantiateToHollowMap(Place cell)
    {
        if (const auto& plugs = At(genHollowMap_.PlugMap, cell))
            for (const auto& side : Sides)
                InstantiateHollowPlug((*plugs).*side.Hollow, CentreOf(cell), cell);
        for (const auto& point : CornersOf(cell))
            if (const auto& corner = At(genHollowMap_.AngleMountMap, point))
                for (const auto& hollow : corner->centerHollow)
                    InstantiateHollowPlug(hollow, PointOf(point), point);
    }

    void EdgePieces::InstantiateHollowPlug(const Hollow& hollow, Vector3 position, Place place)
    {
        // A side without a plug is null here. The flag keeps a corner piece from being cloned
        // again when the next cell that shares its point comes by.
        if (!hollow || std::exchange(hollow->Instantiate, true))
            return;
        auto& object = *Clone(hollowsPrefabsCache_.at(hollow->Id),
                              {.Parent = root_,
                               .Position = position,
                               .Rotation = Quaternion::Euler(0, static_cast<float>(ToNumber(hollow->R)), 0)});
        object.Name = fmt::format("{0}_{1}_ x= {2}_ y = {3}", hollow->Id, NameOf(hollow->R), place.first + Ring,
                                  place.second + Ring);
        hollowMaps_[hollow] = &object;
        if (hollow->GetHollowType() == ETerraType::Mount)
            ShapeMount(object.GetTransform()); // it stands alone, so no path needs to know of it
        else
            GlobalMapGenerator2::AddToNavmesh(object);
    }

    void EdgePieces::DestoroyHollowPlugAroundTerra(Place cell)
    {
        // The upper neighbour (side 0) faced the lost terra with its down plug, so Opposite(0) = 2
        // picks downHollow there. Its other plugs stay.
        for (size_t side = 0; side < Sides.size(); ++side)
            if (const auto& near = At(genHollowMap_.PlugMap, {cell.first + Sides[side].X, cell.second + Sides[side].Y}))
                DestroyGameObjectIfThenNotNull((*near).*Sides[Opposite(side)].Hollow);
    }

    void EdgePieces::DestroyGameObjectIfThenNotNull(Hollow& hollow)
    {
        // Clears the place in the plan and the entry in hollowMaps_ together. A null piece has no
        // entry, so nothing happens, and an object that is already gone is passed over.
        if (const auto made = hollowMaps_.extract(std::exchange(hollow, nullptr)); made && made.mapped())
            made.mapped()->Destroy();
    }
}
