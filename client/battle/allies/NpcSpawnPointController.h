#pragma once

#include <functional>
#include <vector>

#include "common/terra/EMob.h"
#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct QuestPersonProfile;

    // A place of a scene where a quest person stands. It brings him back when he is gone or has fallen through.
    struct NpcSpawnPointController : Component
    {
        static inline std::vector<Link<NpcSpawnPointController>> NpcSpawnPoints;

        EMob Id = EMob::Capitan;
        int RescueTimer = 15; // seconds without him; below 0 he comes at once
        bool IsOverTerra = true;

        Link<QuestPersonProfile> Pers;
        std::function<QuestPersonProfile*()> Spawn;
        int RescueTime = 0;

        FIELDS_AFTER(Component, Id, RescueTimer, IsOverTerra)

        // With force he is made when he is not there.
        QuestPersonProfile* GetNpc(bool force);
        static QuestPersonProfile* GetNpc(EMob id, bool force);
        QuestPersonProfile* InitCap(); // the captain, beside the hero
        void CapitanDoing();           // he walks ahead of the hero
        void GotoHero();
        void GotoBase();

        void OnWake() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        FrameSkiper second_;
    };
}
