#include "client/terrain/map/EdgePieces.h"

#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/ClientPositionExt.h"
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

        struct Side
        {
            int X, Y;
            int Turn; // of the plug that faces it
        };

        constexpr std::array<Side, 4> Sides{{{0, -1, 90}, {1, 0, 180}, {0, 1, 270}, {-1, 0, 0}}}; // from the north on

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

            std::string Code(size_t side) const { return std::to_string(Numbers[side % 4]) + SubConns[side % 4]; }
        };

        // Of the two sides that meet at a corner piece with this turn, the first one clockwise.
        size_t FirstSideAt(int turn)
        {
            return turn <= 90 ? 1 : turn <= 180 ? 2 : turn == 225 ? 3 : 0;
        }

        Vector3 CentreOf(std::pair<int, int> cell)
        {
            return ClientPositionExt::GetCentrPos(MapPos(cell.first, cell.second));
        }

        Vector3 PointOf(std::pair<int, int> corner)
        {
            return CentreOf(corner) + Vector3{-HalfCell, 0, HalfCell};
        }

        void DestroyGameObjectIfThenNotNull(const Link<Object>& piece)
        {
            if (piece)
                piece->Destroy();
        }
    }

    EdgePieces::EdgePieces(const BaseMap& map, Object& root) : root_(&root)
    {
        CreateHollowMapsList();
        CreateHollowMap(map);
    }

    void EdgePieces::CreateHollowMap(const BaseMap& map)
    {
        const int ring = MainConstants::HollowDepth;
        for (int x = -ring; x < map.Width + ring; ++x)
            for (int y = -ring; y < map.Height + ring; ++y)
                TrySetHollow(map, x, y);
    }

    void EdgePieces::DestoroyHollowPlugAroundTerra(const MapPos& cell)
    {
        for (size_t side = 0; side < Sides.size(); ++side)
            if (const auto near = plugMap_.find({cell.X + Sides[side].X, cell.Y + Sides[side].Y});
                near != plugMap_.end())
                DestroyGameObjectIfThenNotNull(near->second[Opposite(side)]);
    }

    void EdgePieces::Open(const BaseMap& map, const MapPos& cell)
    {
        DestoroyHollowPlugAroundTerra(cell);
        for (const int x : {cell.X, cell.X + 1})
            for (const int y : {cell.Y, cell.Y + 1})
                if (const auto corner = angleMountMap_.extract({x, y}))
                    std::ranges::for_each(corner.mapped(), &DestroyGameObjectIfThenNotNull);
        TrySetHollow(map, cell.X, cell.Y);
    }

    void EdgePieces::CreateHollowMapsList()
    {
        for (const auto* original : Templates::FindAll(Folder))
        {
            HollowDataDescription description(original->Name);
            const auto kind = description.GetHollowType();
            hollowsCache_[kind].push_back({std::move(description), original});
        }
    }

    EdgePieces::Pieces EdgePieces::OfKind(ETerraType kind,
                                          const std::function<bool(const HollowDataDescription&)>& fits) const
    {
        Pieces found;
        if (const auto all = hollowsCache_.find(kind); all != hollowsCache_.end())
            for (const auto& piece : all->second)
                if (!fits || fits(piece.Description))
                    found.push_back(&piece);
        return found;
    }

    void EdgePieces::TrySetHollow(const BaseMap& map, int x, int y)
    {
        if (map.GetTerraOrNull(x, y))
            return;
        for (size_t side = 0; side < Sides.size(); ++side)
            if (const auto terra = map.GetTerraOrNull(x + Sides[side].X, y + Sides[side].Y))
                SetPlug(*terra, side, {x, y});
        TrySetCrosshairs(map, {x, y});
    }

    void EdgePieces::TrySetCrosshairs(const BaseMap& map, Place cell)
    {
        static constexpr Corner corners[]{{-1, -1, 0, 90, 315, 135, 45},
                                          {1, -1, 180, 90, 225, 45, 135},
                                          {-1, 1, 0, 270, 45, 225, 315},
                                          {1, 1, 180, 270, 135, 315, 225}};

        for (const auto& corner : corners)
            TrySetCrosshair(map, cell, corner);
    }

    void EdgePieces::SetPlug(const TerrainDataDescription& terra, size_t side, Place cell)
    {
        const Connectors connectors(terra);
        const int number = connectors.Numbers[Opposite(side)];
        const auto& subConn = connectors.SubConns[Opposite(side)];
        auto fitting = OfKind(ETerraType::Plug, [&](const auto& plug)
                              { return number == -1 || (plug.C == number && plug.SubC == subConn); });
        if (fitting.empty())
            return;
        auto& plug = InstantiateHollowPlug(*Chance::Source().Pick(fitting), CentreOf(cell), Sides[side].Turn, cell);
        GlobalMapGenerator2::AddToNavmesh(plug);
        plugMap_[cell][side] = &plug;
    }

    void EdgePieces::TrySetCrosshair(const BaseMap& map, Place cell, const Corner& corner)
    {
        const auto [x, y] = cell;
        const Place point{x + (corner.X > 0), y + (corner.Y > 0)};
        const Terra horizontal = map.GetTerraOrNull(x + corner.X, y).get(),
                    vertical = map.GetTerraOrNull(x, y + corner.Y).get(),
                    diagonal = map.GetTerraOrNull(x + corner.X, y + corner.Y).get();
        if (horizontal && vertical)
            return;
        if (horizontal)
            SetCornerPiece(point, diagonal, diagonal ? corner.VerticalRotate : corner.MiddleRotate, diagonal,
                           horizontal);
        else if (vertical)
            SetCornerPiece(point, diagonal, diagonal ? corner.HorizontalRotate : corner.VertexRotate, diagonal,
                           vertical);
        else if (diagonal)
            SetCornerPiece(point, false, corner.AngleRotate, diagonal, nullptr);
        else
            SetMount(map, point);
    }

    void EdgePieces::SetCornerPiece(Place point, bool isStraight, int turn, Terra angleTerra, Terra middleTerra)
    {
        auto* foot =
            SetRandomAngleMountHollow(isStraight ? ETerraType::AnglePlug90 : ETerraType::AnglePlug180, turn, point);
        if (!foot)
            return;
        GlobalMapGenerator2::AddToNavmesh(*foot);
        TrySetRandomAngleLevel(isStraight ? ETerraType::LevelPlug90 : ETerraType::LevelPlug180, turn, point, angleTerra,
                               middleTerra);
    }

    void EdgePieces::TrySetRandomAngleLevel(ETerraType kind, int turn, Place point, Terra angleTerra, Terra middleTerra)
    {
        const bool isAngleFirst =
            angleTerra && (!middleTerra || (angleTerra->X <= middleTerra->X && angleTerra->Y <= middleTerra->Y));
        const Connectors connectors(isAngleFirst ? *angleTerra : *middleTerra);
        SetRandomAngleLevel(kind, turn, point,
                            AngleLevel(connectors.Code(FirstSideAt(turn)), connectors.Code(FirstSideAt(turn) + 1)));
    }

    void EdgePieces::SetRandomAngleLevel(ETerraType kind, int turn, Place point, int top)
    {
        for (int level = 0; level <= top; ++level)
        {
            auto tiers = OfKind(kind, [level](const auto& tier) { return tier.LevelC == level; });
            if (tiers.empty())
                continue;
            auto& tier = InstantiateHollowPlug(*Chance::Source().Pick(tiers), PointOf(point), turn, point);
            GlobalMapGenerator2::AddToNavmesh(tier);
            angleMountMap_[point].emplace_back(&tier);
        }
    }

    void EdgePieces::SetMount(const BaseMap& map, Place point)
    {
        constexpr int draws = 10, leastInside = 5, leastOutside = 9;
        constexpr float footDepth = 14;

        auto& chance = Chance::Source();
        const auto [x, y] = point;
        const bool isInside = x > 0 && x < map.Width && y > 0 && y < map.Height;
        if (chance.Next(draws) < (isInside ? leastInside : leastOutside))
            return;
        auto* mount = SetRandomAngleMountHollow(ETerraType::Mount, 0, point);
        if (!mount)
            return;
        // It stands alone in the depth, so no path needs to know of it.
        const float width = chance.Between(0.4F, 0.8F), height = chance.Between(0.4F, 1.2F);
        auto& place = mount->GetTransform();
        place.SetRotation(Chance::Turn());
        place.SetScale({width, height, -width});
        place.Move(Vector3::Up * (footDepth * (height - 1)));
    }

    Object* EdgePieces::SetRandomAngleMountHollow(ETerraType kind, int turn, Place point)
    {
        const auto [claim, isNew] = angleMountMap_.try_emplace(point);
        if (!isNew)
            return nullptr;
        auto angleMountHollows = OfKind(kind);
        if (angleMountHollows.empty())
        {
            Log::Error("SetRandomAngleMountHollow: no hollows");
            return nullptr;
        }
        return claim->second.emplace_back(
            &InstantiateHollowPlug(*Chance::Source().Pick(angleMountHollows), PointOf(point), turn, point));
    }

    Object& EdgePieces::InstantiateHollowPlug(const Piece& piece, Vector3 position, int turn, Place place)
    {
        auto& object = *Clone(
            piece.Template,
            {.Parent = root_, .Position = position, .Rotation = Quaternion::Euler(0, static_cast<float>(turn), 0)});
        object.Name = fmt::format("{0}_{1}_ x= {2}_ y = {3}", piece.Description.Id,
                                  NameOf(static_cast<ETerraConnectorRotate>(turn)),
                                  place.first + MainConstants::HollowDepth, place.second + MainConstants::HollowDepth);
        return object;
    }
}
