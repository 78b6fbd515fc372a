/*
 * Digs tunnels from the edges of a new map by replacing its pieces one cell at a time. The first
 * GenerateTunnels starts them from each edge in turn; the second walks one tunnel, and for each
 * cell chooses the direction, then writes the piece. That order matters, because the sides of a
 * piece depend on the cell the tunnel goes to next. The position, the directions and the id of the
 * current tunnel are members shared by the helper steps, and TunnelCount adds up pieces over all
 * tunnels.
 */
#include "common/terra/generation/TunnelGenerator.h"

#include <fmt/format.h>

#include "common/player/MainConstants.h"
#include "common/util/CLog.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    bool TunnelGenerator::IsTunnel(int x, int y) const
    {
        const auto* piece = GenMap.GetTerraOrNull(x, y);
        return piece && piece->IsTunnel();
    }

    // The three by three cells around the middle, as given by the map size in MainConstants.
    bool TunnelGenerator::IsPlayerTerra(int x, int y)
    {
        return std::abs(x - MainConstants::MapWidth / 2) <= 1 && std::abs(y - MainConstants::MapHeight / 2) <= 1;
    }

    void TunnelGenerator::GenerateTunnels(int limit)
    {
        constexpr int margin = 3; // from the corners
        TunnelLimit = limit;
        // With a limit of 20 this is 18: no new tunnel starts once 19 pieces are counted. A limit
        // of 2 or less digs nothing.
        const int enough = limit - 2;
        const int width = GenMap.Width, height = GenMap.Height;
        for (int i = 0; i < enough; ++i)
        {
            GenerateTunnels(0, Util::Rand(margin, height - margin), 1, 0);
            if (TunnelCount > enough)
                return;
            GenerateTunnels(Util::Rand(margin, width - margin), 0, 0, 1);
            if (TunnelCount > enough)
                return;
            GenerateTunnels(width - 1, Util::Rand(margin, height - margin), -1, 0);
            if (TunnelCount > enough)
                return;
            GenerateTunnels(Util::Rand(margin, width - margin), height - 1, 0, -1);
            if (TunnelCount > enough)
                return;
        }
    }

    void TunnelGenerator::GenerateTunnels(int startx, int starty, int vectorx, int vectory)
    {
        constexpr int longest = 100;
        constexpr int shortest = 4; // a tunnel does not come out again before

        ++TunnelId;
        CLOG(Info, fmt::format("GenerateTunnel {0}: start=[{1}, {2}] => vector=[{3}, {4}], count={5}/{6}", TunnelId,
                               startx, starty, vectorx, vectory, TunnelCount, TunnelLimit));
        id_ = MainConstants::Tunnel + std::to_string(TunnelId);
        x_ = startx;
        y_ = starty;
        // vectorx_ and vectory_ keep the first heading for the whole tunnel, while dx_ and dy_
        // change with each turn.
        dx_ = vectorx_ = vectorx;
        dy_ = vectory_ = vectory;
        // A start in line with another tunnel, one or two cells off, is given up. It has used a
        // number but no piece of the limit.
        if (IsNearTunnel())
            return;

        for (int step = 0; step <= longest && !GenMap.IsOutOfMap(x_, y_); ++step)
        {
            CLOG(Info, fmt::format("Tunnel: {0},{1}", x_, y_));
            // Has to be read before PutPiece overwrites the cell.
            const bool wasTunnel = IsTunnel(x_, y_);
            ChooseDirection(step);
            ++TunnelCount;
            // The limit closes the tunnel at the first piece beyond it; on an older tunnel it ends
            // there about half the time.
            const bool isEnd = TunnelCount > TunnelLimit || (wasTunnel && Util::Rand() > 0.5);
            if (isEnd)
                dx_ = dy_ = 0;
            PutPiece();
            if (isEnd || (step >= shortest && GenMap.IsOnBorderOfMap(x_, y_)))
                return;
            x_ += dx_;
            y_ += dy_;
        }
    }

    bool TunnelGenerator::IsNearTunnel() const
    {
        for (int distance = 1; distance <= 2; ++distance)
            if (IsTunnel(x_ + distance, y_) || IsTunnel(x_, y_ + distance) || IsTunnel(x_ - distance, y_) ||
                IsTunnel(x_, y_ - distance))
                return true;
        return false;
    }

    void TunnelGenerator::ChooseDirection(int step)
    {
        NextIsPlayerTerra = IsPlayerTerra(x_ + dx_, y_ + dy_);
        const bool joinsTunnel = IsTunnel(x_ + dx_, y_ + dy_) || IsTunnel(x_ + 2 * dx_, y_ + 2 * dy_);
        // The first two steps run straight in from the edge unless the middle is ahead. Later the
        // tunnel looks for a turn at each step, except when another tunnel lies one or two cells
        // ahead.
        if (NextIsPlayerTerra || (step >= 2 && !joinsTunnel))
            Turn();
    }

    void TunnelGenerator::Turn()
    {
        constexpr int directions[][2]{{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
        // East, west, south and north are tried in this order and the first that passes wins; if
        // none does, the direction stays.
        for (const auto& [dx, dy] : directions)
            if (TunnelTest(dx, dy))
            {
                dx_ = dx;
                dy_ = dy;
                return;
            }
        CLOG(Info, fmt::format("No side to move tunnel: [{0}, {1}]", x_, y_));
    }

    bool TunnelGenerator::TunnelTest(int dx, int dy) const
    {
        const int x = x_ + dx, y = y_ + dy;
        // Going against the first heading is barred, so a tunnel that entered from the west does
        // not turn west.
        if ((dx == -vectorx_ && dy == -vectory_) || GenMap.IsOutOfMap(x, y) || IsPlayerTerra(x, y))
            return false;
        const auto* piece = GenMap.GetTerraOrNull(x, y);
        // Empty cells are welcome, and when the middle has to be avoided any remaining cell will
        // do.
        if (!piece || NextIsPlayerTerra)
            return true;
        // A search within the id is enough because TunnelId rises with each tunnel: while number 1
        // is dug, there is no number 12 to be mistaken for it.
        const bool isOwn = piece->Id.find(id_) != std::string::npos;
        return !isOwn && (piece->IsTunnel() || piece->IsDummy());
    }

    void TunnelGenerator::PutPiece()
    {
        const auto sides = GenMap.GetSides(x_, y_, x_ + dx_, y_ + dy_);
        // The sides are already given as they lie on the map, hence no rotation. The id must carry
        // the tunnel's name, as IsTunnel and the search for its own pieces rely on it.
        MapTerraInfoForGeneration piece(fmt::format("{0}-{1}-{2}-{3}_{4}", sides[0], sides[1], sides[2], sides[3], id_),
                                        ETerraConnectorRotate::None);
        piece.X = x_;
        piece.Y = y_;
        GenMap.At(x_, y_) = std::move(piece);
    }
}
