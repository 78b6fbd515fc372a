#pragma once

#include <string>
#include <vector>

#include "client/battle/units/Fraction.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/ChapterController.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/protocol/requests/DebugData.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/timers/FrameSkiper.h"

namespace Trelvane::Common
{
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    // The live state of the game in one place, for a developer to look at. It switches itself off when it starts;
    // switched on again, it is up to date every second.
    struct DebugController : Component
    {
        static inline Link<DebugController> I;

        bool GetFromServerInUpdate = false; // asks for the map every five seconds

        FIELDS_AFTER(Component, GetFromServerInUpdate)
        OPERATIONS(&DebugController::GetFromServer)

        // As the server has them.
        Ref<BaseTerra> Terra;
        std::vector<PlayerBuildingsDebug> Buildings;

        ETutorialStep TutorialStep{};
        ETutorialStep TutorialStepServer{};
        std::string TutorialExpress;
        std::vector<Link<Person>> Persons;
        std::vector<Fraction> Fractions;
        Link<Person> PlayerPerson;
        EHeroPlace PlayerPlace = EHeroPlace::Normal;
        Link<TerraDataBehaviour> TerraUnderPlayer;
        Ref<TerrainDataDescription> TerraData;
        Link<Transform> TargetDebug;                // of the daily task
        ChapterController::TargetList TargetsDebug; // of the chapter
        std::string Unlocks;                        // one a line

        void GetFromServer();
        void Show(const DebugData& debug);

        void OnStart() override;
        void OnFrame() override;

    private:
        void ReadWorld();
        void ReadProfile();

        FrameSkiper second_{1};
        FrameSkiper fiveSeconds_{5};
    };
}
