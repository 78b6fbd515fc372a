#pragma once

#include <string>
#include <vector>

#include "common/operations/PlayersCount.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct DeviceStatistic;
    struct SocialMapInfo;
}

namespace Trelvane::Client
{
    // The figures over the game: build, screen and frames for everybody who wants them, and a sheet on the state of
    // the game for developers.
    struct Fps : Component
    {
        static constexpr const char* BuildInfo = "Assets/StreamingAssets/build_info.txt"; // from the working folder

        static inline Common::PlayersCount PlayersCount;

        Required<Text> Label;
        std::string BuildDate = "15:00 09.10.2017";
        std::string SocialInfo; // the last news of the shared map

        FIELDS_AFTER(Component, Label)

        static void ShowStat(); // asks the server for the statistics of devices
        static void ShowStat(const std::vector<Ref<DeviceStatistic>>& statistics);

        void OnStart() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        void OnSocialMap(const Ref<SocialMapInfo>& map);
        std::string BuildText() const;
        std::string Sheet();
        void AskServer();

        int collections_ = 0; // as the overlay was switched on
        int64_t memPrev_ = 0; // as it was shown last
        FrameSkiper refresh_{0.5F}, ping_{5}, update_{15};
    };
}
