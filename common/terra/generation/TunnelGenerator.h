#pragma once

#include <string>

#include "common/terra/generation/GeneratedMapData.h"

namespace Trelvane::Common
{
    // Cuts tunnels from the edges of a new map through its landscape, around the land of the first player.
    class TunnelGenerator
    {
    public:
        explicit TunnelGenerator(GeneratedMapData& map) : GenMap(map) {}

        // Digs until the map has this many tunnel pieces.
        void GenerateTunnels(int limit);
        void GenerateTunnels(int startx, int starty, int vectorx, int vectory);

        bool IsTunnel(int x, int y) const;
        static bool IsPlayerTerra(int x, int y);

        // Whether the tunnel may turn this way.
        bool TunnelTest(int dx, int dy) const;

        GeneratedMapData& GenMap;
        int TunnelId = 0;
        int TunnelCount = 0;
        int TunnelLimit = 0;
        bool NextIsPlayerTerra = false;

    private:
        bool IsNearTunnel() const;
        void ChooseDirection(int step);
        void Turn();
        void PutPiece();

        std::string id_;
        int x_ = 0;
        int y_ = 0;
        int dx_ = 0;
        int dy_ = 0;
        int vectorx_ = 0;
        int vectory_ = 0;
    };
}
