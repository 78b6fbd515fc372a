/*
 * Compares the peaks of the mixed sound for a near blast, a distant one and thirty at once.
 */
#include "client/toolkit/looks/Blast.h"

#include "client/toolkit/audio/AudioFixture.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "platform/sound/SoundOutput.h"

namespace Trelvane::Client
{
    namespace
    {
        struct BlastTest : AudioFixture
        {
            SoundOutput Output{22050};

            // The greatest sample of so many blasts in one frame.
            float Peak(int count, float distance)
            {
                for (int i = 0; i < count; ++i)
                    Blast::Show(EVisualEffect::ExplosionBossWall, {0, 0, distance}, 9);
                float peak = 0;
                // Fifteen steps of 0.1 s listen for 1.5 s, and the greatest sample of them all
                // counts.
                for (int i = 0; i < 15; ++i)
                {
                    Pass(0.1F);
                    for (const float sample : Output.Take(0.1F))
                        peak = std::max(peak, sample);
                }
                return peak;
            }
        };
    }

    TEST_F(BlastTest, AGunnerHearsWhatHeBlowsUpAndAFortressIsNoLouder)
    {
        float near = 0;
        for (int i = 0; i < 200 && near == 0; ++i) // a worker reads the clip
            near = Peak(1, 1);
        // The loop may have stopped at a peak taken while the clip was just arriving, so the level
        // is measured afresh.
        near = Peak(1, 1);
        EXPECT_GT(Peak(1, 12.5F), near / 3);
        EXPECT_LT(Peak(30, 1), near * 1.5F);
    }
}
