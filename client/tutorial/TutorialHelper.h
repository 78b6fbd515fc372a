#pragma once

#include <map>
#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    enum class EHelp : int;
}

namespace Trelvane::Client
{
    struct CameraHelperController;
    struct CircleHelperController;
    struct CommonHelperController;
    struct HelpOverlay;

    // The contextual help. A topic is shown once in each visit to the world, at once or when the screen is quiet.
    // What it does is told by its case (help/HelpCases.h).
    struct TutorialHelper
    {
        static inline std::vector<EHelp> NextHelps;    // they wait, the first one for the next quiet moment
        static inline std::map<EHelp, int> ShownHelps; // in this visit

        // The hints on the screen and the captain's banner, for which others wait. They tell it themselves.
        static inline std::vector<Link<Component>> OpenedHelps;

        static void ShowHelp(EHelp help, bool force); // now; with force, even again
        static void ShowHelpDelay(EHelp help);
        static void ShowHelpNext(EHelp help); // before all that wait
        static void TryShowHelp();            // once a second
        static void Clear();                  // a new visit begins
        // A battle or a defeat takes the screen: what was open is shown again from its beginning when that is over.
        static void PutOff();
        static void ComesAgain(EHelp help);
        // What he has just been told to tap in the world cannot wait, and the shade of a ring would take the tap.
        static void HoldBack(float seconds);
        static bool IsHeldBack();

        static bool InProcess() { return !OpenedHelps.empty(); }
        static bool InProcessOrWait() { return InProcess() || !NextHelps.empty(); }

        // On the screen, all or of one kind.
        template <class Kind = HelpOverlay>
        static std::vector<Link<Kind>> Hints()
        {
            std::vector<Link<Kind>> hints;
            for (const auto& opened : OpenedHelps)
                if (auto* hint = dynamic_cast<Kind*>(opened.Get()))
                    hints.push_back(hint);
            return hints;
        }

        // For those in OpenedHelps.
        static void Opened(Component& overlay) { OpenedHelps.emplace_back(&overlay); }
        static void Closed(const Component& overlay) { std::erase(OpenedHelps, &overlay); }

        static Link<CommonHelperController> CommonHelper();
        static Link<CameraHelperController> CameraHelper();
        static Link<CircleHelperController> CircleHelper(); // a new one

        static void Walk(Routine walkthrough); // one at a time: a topic that is shown again begins it anew

        static void HealCapitan();                                    // the rescue capsule comes for the captain
        static void ShowBuildHelp(EBuilding b, EHelp help = {});      // leads through the menu to a building
        static void ShowBuildHelpInner(EBuilding b, EHelp help = {}); // the same from the open list on
    };
}
