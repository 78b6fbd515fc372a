#pragma once

#include "base/Ref.h"
#include "common/protocol/requests/BossComand.h"
#include "common/timers/FrameSkiperList.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    struct BaseTerra;
    struct TerraBoss;
}

namespace Trelvane::Client
{
    // What the bosses of a map do on the player's screen: their clocks run here, and so do their two finales.
    class BossEventController
    {
    public:
        static constexpr float DamageRadius = 5;
        static constexpr float BombTimer = 5;  // seconds from the warning to the hit
        static constexpr float BulletSize = 2; // times its usual size

        static BossEventController& I();

        bool IsBossTimerStop = false; // the tutorial holds the clocks

        static void Discover(const Ref<TerraBoss>& boss); // the player sees his land for the first time

        // The server announces a finale.
        void OnEvent(const BossComand& command);

        // Both tell the server whenever a boss's time is over: the first counts the seconds of each boss down, the
        // second visits one boss after the other, all of them in four minutes.
        void BossTimer2(BaseTerra& terra, int delta);
        void BossTimer(BaseTerra& terra);

        static Routine StartEvent(BossComand command);
        static Routine FinalBombardirovka(Ref<TerraBoss> boss);
        static Routine FinalChuma(Ref<TerraBoss> boss);

    private:
        FrameSkiperList _fs{240};
    };
}
