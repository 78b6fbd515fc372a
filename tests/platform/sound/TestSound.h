#pragma once

#include <gtest/gtest.h>

#include <cmath>

#include "platform/sound/SoundOutput.h"
#include "platform/sound/SoundSource.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    // Frames of a tenth of a second, and an output that can be listened to.
    class TestSound : public testing::Test
    {
    protected:
        static constexpr int Rate = 8000;

        // A tone that stays as loud as it is.
        static Ref<SoundClip> Tone(float seconds, const std::string& name = "Tone")
        {
            std::vector<int16_t> samples(static_cast<size_t>(seconds * Rate));
            for (size_t i = 0; i < samples.size(); ++i)
                samples[i] = i % 20 < 10 ? 16000 : -16000;
            return MakeRef<SoundClip>(name, Rate, std::move(samples));
        }

        struct Ears
        {
            float Left = 0;
            float Right = 0;
        };

        // How loud the next tenth of a second is, 0 to 1.
        Ears Listen()
        {
            Ears ears;
            const auto heard = Output.Take(0.1f);
            for (size_t i = 0; i < heard.size(); i += 2)
            {
                ears.Left += heard[i] * heard[i];
                ears.Right += heard[i + 1] * heard[i + 1];
            }
            const float count = static_cast<float>(heard.size()) / 2;
            return {std::sqrt(ears.Left / count), std::sqrt(ears.Right / count)};
        }

        FrameLoop Loop{0.1f};
        SoundOutput Output{Rate};
        SoundSource& Source = Object::Create("Bell").AddComponent<SoundSource>();
    };
}
