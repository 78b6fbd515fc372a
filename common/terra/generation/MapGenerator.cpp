/*
 * Generates a random map and fills it with bosses. CreateMap runs up to ten tries; each lays
 * pieces in a spiral around a random start, adds tunnels and cliffs, drops what is cut off and may
 * add a pit. The tries work on map_ and bossPositions_, and the last grid alone is converted into
 * model_, after which bosses go onto its castles. Chapter1 stands apart: it loads a finished map
 * from a resource.
 */
#include "common/terra/generation/MapGenerator.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/protocol/Serialization.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/generation/ObryvGenerator.h"
#include "common/terra/generation/TunnelGenerator.h"
#include "common/terra/positions/PositionExt.h"
#include "common/texts/FileResource.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int LeastForTunnels = 6; // a map of this width has neither tunnels nor cliffs

        ETerraConnectorRotate RandomRotation()
        {
            return static_cast<ETerraConnectorRotate>(Util::Rand(3) * 90);
        }

        // Start maps named by the location take precedence. Without them the choice is among all
        // the templates marked as a start.
        TerraInfoList::Template ChooseStart(const Location& location)
        {
            if (!location.StartMaps.empty())
                return TerraInfoList::Get(MathExtensions::RandomS(location.StartMaps));
            std::vector<TerraInfoList::Template> starts;
            for (const auto& [id, terra] : TerraInfoList::Terras())
                if (terra->Start)
                    starts.push_back(terra);
            return MathExtensions::RandomS(starts);
        }

        std::string NowText()
        {
            const auto now = DateTime::UtcNow().Split();
            return fmt::format("{0:04}-{1:02}-{2:02} {3:02}:{4:02}:{5:02}Z", now.Year, now.Month, now.Day, now.Hour,
                               now.Minute, now.Second);
        }
    }

    // Fills a Location from the arguments and hands it to the other overload. The bosses and the
    // pit are not set here, so they keep the defaults of Location.
    Ref<BaseTerra> MapGenerator::CreateMap(int mapWidth, int mapHeight, int league, ELocation location, bool tunnels,
                                           bool obryvs, const std::string& start)
    {
        Location plan;
        plan.Id = location;
        plan.League = league;
        plan.Width = mapWidth;
        plan.Height = mapHeight;
        plan.Tunnels = tunnels;
        plan.Obryvs = obryvs;
        if (!start.empty())
            plan.StartMaps = {start};
        return CreateMap(plan);
    }

    Ref<BaseTerra> MapGenerator::CreateMap(const Location& location)
    {
        constexpr int maxTries = 10;
        ++GenerationCount;
        model_ = MakeRef<BaseTerra>();
        model_->_id = Util::GetGuid();
        model_->Name = NowText();
        model_->Map = BaseMap(location.Width, location.Height);
        model_->State = EMapState::Init;
        model_->League = location.League;
        model_->Location = location.Id;
        CLOG(Local, "CreateGlobalMap", EColor::Terra);

        bossCount_ = location.BossCount;
        CollectTemplates();
        // One castle fewer than the bosses asked for will do, but at least one is wanted: 3 bosses
        // need 2 castles, while 0 or 1 need 1. If ten tries don't get there, the last one is used
        // as it is.
        const auto enoughCastles = static_cast<size_t>(std::max(bossCount_ - 1, 1));
        for (TryCount = 0; TryCount < maxTries; ++TryCount)
        {
            TryCreate(location);
            CLOG(Info, fmt::format("GenerateStandartMap #{0}: bosses={1}", TryCount, bossPositions_.size()),
                 EColor::Terra);
            if (bossPositions_.size() >= enoughCastles)
                break;
        }
        // Runs once, after the tries, so pieces of a rejected grid never get into the model.
        ConvertGrid();
        PlaceBosses(location);
        return std::move(model_);
    }

    void MapGenerator::TryCreate(const Location& location)
    {
        const int width = location.Width, height = location.Height;
        // Both are started afresh, or castles of the previous try would count towards this one.
        bossPositions_.clear();
        map_ = GeneratedMapData(width, height);
        CLOG(Local, "InitGenMap: " + model_->Map.ToString(), EColor::Terra);
        LayOut(location);
        // The amounts grow with the area. A 7 by 7 map passes 12 to the tunnels, then 9 and 1 to
        // the cliffs.
        if (location.Tunnels && width > LeastForTunnels)
            TunnelGenerator(map_).GenerateTunnels(width * height / 4);
        if (location.Obryvs && width > LeastForTunnels)
            ObryvGenerator(map_).GenerateObryvs(width * height / 5, std::min(width, height) / 2 - 2);
        // Comes before the pit, which may be put into a gap beside land: by then all the land left
        // hangs together with the start.
        RemoveIslands();
        if (location.PitBoss != EMob::No)
            AddPit();
        // Fill noted the castles as it laid them, but the later steps can replace or remove
        // pieces. CreateMap judges the try by what remains here.
        std::erase_if(bossPositions_,
                      [this](const MapPos& pos)
                      {
                          const auto* piece = map_.GetTerraOrNull(pos.X, pos.Y);
                          return !piece || piece->SpecialTerraType != ESpecialTerra::Castle;
                      });
    }

    void MapGenerator::LayOut(const Location& location)
    {
        const int width = location.Width, height = location.Height;
        // A tenth of the places, rounded up: 49 places give 5.
        maxSilverCount_ = (width * height + 9) / 10;
        CLOG(Local, fmt::format("Максимальное число сильверов на карте {0}", maxSilverCount_), EColor::Terra);

        int x = width / 2, y = height / 2;
        auto start = ChooseStart(location)->GetCopy(RandomRotation()).GetCopy(x, y);
        start.LoadCount = 1;
        // The start goes in directly and not through Fill, so it is not entered in bossPositions_.
        map_.At(x, y) = std::move(start);

        // Around the start in a square spiral: up and right, then down and left, with longer and longer legs.
        int left = width * height - 1;
        // Steps outside the map move the position but don't lower `left`, so the spiral can leave
        // the map and come back on the other side. A place that Fill leaves empty does count,
        // otherwise the walk would never end.
        const auto walk = [&](int dx, int dy, int steps)
        {
            for (; steps > 0 && left > 0; --steps)
            {
                x += dx;
                y += dy;
                if (map_.IsOutOfMap(x, y))
                    continue;
                Fill(x, y);
                --left;
            }
        };
        int leg = 0;
        // On a 3 by 3 map from (1, 1): leg 1 fills (1, 0) and (2, 0), leg 2 goes down to (2, 2)
        // and left to (0, 2), and leg 3 goes up to (0, 0), where `left` reaches 0.
        while (left > 0)
        {
            ++leg;
            const int direction = leg % 2 == 1 ? 1 : -1;
            walk(0, -direction, leg);
            walk(direction, 0, leg);
        }
    }

    void MapGenerator::Fill(int x, int y)
    {
        // When no piece is chosen the place stays a gap, which AddPit may use later.
        auto piece = Choose(x, y);
        if (!piece)
            return;
        if (piece->SpecialTerraType == ESpecialTerra::Castle)
            bossPositions_.emplace_back(x, y);
        ++piece->LoadCount;
        piece->X = x;
        piece->Y = y;
        map_.At(x, y) = std::move(piece);
    }

    // Gaps and cliffs may cut pieces off. What cannot be reached from the start falls away.
    void MapGenerator::RemoveIslands()
    {
        // This list is both the queue and the record of visited places. It grows during the loop,
        // hence the index instead of iterators. Any neighbouring piece counts as reachable,
        // whatever its edges.
        std::vector<MapPos> reached{MapPos(map_.Width / 2, map_.Height / 2)};
        const auto isReached = [&](const MapPos& pos) { return std::ranges::find(reached, pos) != reached.end(); };
        for (size_t i = 0; i < reached.size(); ++i)
            for (const auto& pos : PositionExt::MakeNearCoordsSetBorders(reached[i]))
                if (map_.GetTerraOrNull(pos.X, pos.Y) && !isReached(pos))
                    reached.push_back(pos);
        for (int x = 0; x < map_.Width; ++x)
            for (int y = 0; y < map_.Height; ++y)
                if (!isReached(MapPos(x, y)))
                    map_.At(x, y).reset();
    }

    // Makes sure of one pit: an existing one is enough. Otherwise it tries suitable pieces first
    // and gaps last, and with no gap beside land either, the map stays without.
    void MapGenerator::AddPit()
    {
        // With a width of 9 the first search takes columns 0 and 8, then 1 and 7, then 2 and 6,
        // from the edge inwards.
        const int width = map_.Width, height = map_.Height, third = width / 3;
        for (const auto& column : map_.Map)
            for (const auto& piece : column)
                if (piece && piece->SpecialTerraType == ESpecialTerra::Pit)
                    return;

        // Near the west and east edges first, then near the north and south ones.
        for (int x = 0; x < third; ++x)
            for (int y = 0; y < height; ++y)
                if (TryAddPit(x, y) || TryAddPit(width - 1 - x, y))
                    return;
        for (int y = 0; y < height / 3; ++y)
            for (int x = third; x <= width - 2 - third; ++x)
                if (TryAddPit(x, y) || TryAddPit(x, height - 1 - y))
                    return;

        // A gap beside the land takes it whatever the edges around look like.
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < height; ++y)
                if (const auto near = PositionExt::MakeNearCoordsSetBorders(x, y);
                    !map_.At(x, y) &&
                    std::ranges::any_of(near, [this](const MapPos& pos) { return map_.GetTerraOrNull(pos.X, pos.Y); }))
                {
                    PutPit(x, y);
                    return;
                }
    }

    bool MapGenerator::TryAddPit(int x, int y)
    {
        const auto* piece = map_.GetTerraOrNull(x, y);
        // Castles are spared because bosses will stand on them.
        if (!piece || piece->SpecialTerraType == ESpecialTerra::Castle)
            return false;
        const auto isPlain = [](const std::string& side)
        { return side == "0" || side == GeneratedMapData::NothingSide; };
        // The next place (-1, -1) matches no neighbour of a place on the map, so tunnel sides come
        // from real tunnels alone, and these rule the place out. The border of the map counts as
        // nothing and is allowed.
        if (!std::ranges::all_of(map_.GetSides(x, y, -1, -1), isPlain))
            return false;
        PutPit(x, y);
        return true;
    }

    // Overwrites whatever piece stands there; the checks are up to the callers.
    void MapGenerator::PutPit(int x, int y)
    {
        map_.At(x, y) = TerraInfoList::Get("0-0-0-0_LR1_Silver")->GetCopy(x, y);
    }

    void MapGenerator::ConvertGrid()
    {
        for (int x = 0; x < map_.Width; ++x)
            for (int y = 0; y < map_.Height; ++y)
                if (const auto& piece = map_.At(x, y))
                    model_->Map.Maps[static_cast<size_t>(x)][static_cast<size_t>(y)] = piece->CreateTerra();
    }

    void MapGenerator::PlaceBosses(const Location& location)
    {
        if (location.BossCount == 0)
            return;
        auto kinds = location.Bosses;
        // The smaller number decides: 3 kinds and 2 castles give 2 bosses. Castles are used in the
        // order of the spiral, those nearest the start first.
        bossCount_ = static_cast<int>(std::min(kinds.size(), bossPositions_.size()));
        for (int i = 0; i < bossCount_; ++i)
            model_->SetBoss(MathExtensions::PeekRandom(kinds), bossPositions_[static_cast<size_t>(i)]);
    }

    Ref<BaseTerra> ChapterMaps::Chapter1()
    {
        const auto text = FileResource::MapChapter1();
        // A missing resource is turned into the same kind of failure as unreadable text, so one
        // check below throws for both.
        auto map = text ? Serialization::FromJson<BaseMap>(*text) : Result<BaseMap>(Failure{"no such resource"});
        if (!map)
            throw std::runtime_error("MapChapter1: " + map.Error());
        auto terra = MakeRef<BaseTerra>();
        terra->Map = std::move(*map);
        terra->NewId();
        return terra;
    }
}
