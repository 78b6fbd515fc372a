/*
 * Declares a view built from three pooled lists, for prizes, facts and medals, and a text that
 * takes turns with the prizes. One call of Show fills it for a location, and the SwichInfo
 * overloads then change which of the two sides is seen.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/util/Count.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class ETask : int;
    struct Location;
}

namespace Trelvane::Client
{
    struct InfoImageController;

    // What there is to know of a location, with the prizes or a text.
    struct LocationInfoController : Component
    {
        PoolInstancer<Count<EBonus>, InfoImageController> Rewards;
        Required<InfoImageController> RewardsPrefab;
        Required<Object> RewardsRoot;
        PoolInstancer<std::string, InfoImageController> Params;
        Required<InfoImageController> ParamsPrefab;
        Required<Object> ParamsRoot;
        PoolInstancer<Ref<Sprite>, Image> Medals;
        Required<Image> MedalPrefab;
        Required<Object> MedalsRoot;
        Required<Text> TutorText;
        Required<Image> TutorFon;
        Required<Object> LocationGroup; // of the medals
        Required<Object> RewardsGroup;

        // The pools are not listed here: ShowAll fills them at run time from the prefabs and roots
        // that are.
        FIELDS_AFTER(Component, RewardsPrefab, RewardsRoot, ParamsPrefab, ParamsRoot, MedalPrefab, MedalsRoot,
                     TutorText, TutorFon, LocationGroup, RewardsGroup)

        void Show(const Location* location, bool showText, bool showTarget);
        void SwichInfo(bool info); // the text, else the prizes
        // Replaces the text as well, also when info is false and the prizes are shown.
        void SwichInfo(bool info, const std::string& txt);
        void SwichInfo(bool info, ETask task);

    private:
        // hasRewards only adds the line that explains the prize colours; it does not show or hide
        // the prizes.
        void ShowParams(const Location& location, bool hasRewards);
        void ShowRewards(const Location& location);
        void ShowMedals(const Location& location);
    };
}
