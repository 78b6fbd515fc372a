/*
 * Defines the TunnelGenerator members, each with a body that is a single macro from
 * base/NotBuilt.h: NOT_BUILT where nothing is returned, NOT_BUILT_VALUE where a bool is. What a
 * call does is decided by those macros, not by its arguments.
 */
#include "common/terra/TunnelGenerator.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void TunnelGenerator::GenerateTunnels(int limit)
    {
        NOT_BUILT;
    }

    void TunnelGenerator::GenerateTunnels(int startx, int starty, int vectorx, int vectory)
    {
        NOT_BUILT;
    }

    bool TunnelGenerator::IsTunnel(int x, int y) const
    {
        NOT_BUILT_VALUE;
    }

    bool TunnelGenerator::IsPlayerTerra(int x, int y)
    {
        NOT_BUILT_VALUE;
    }

    bool TunnelGenerator::TunnelTest(int dx, int dy) const
    {
        NOT_BUILT_VALUE;
    }

    bool TunnelGenerator::IsNearTunnel() const
    {
        NOT_BUILT_VALUE;
    }

    void TunnelGenerator::ChooseDirection(int step)
    {
        NOT_BUILT;
    }

    void TunnelGenerator::Turn()
    {
        NOT_BUILT;
    }

    void TunnelGenerator::PutPiece()
    {
        NOT_BUILT;
    }
}
