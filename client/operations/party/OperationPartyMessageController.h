/*
 * Declares the report panel of a party: one public call takes the operation and the party, and a
 * private step fills in the results.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/util/Count.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    // The fixed underlying type makes the enum complete, so Count<EMob> can be used below without
    // its list of values.
    enum class EMob : int;
    struct OperationParty;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct InfoImageController;
    struct OperationItemsController;

    // What a party has to report: how its fight went, its loot and its experience.
    struct OperationPartyMessageController : Component
    {
        Required<Text> MessageText, EnCpText;
        Required<Image> EnCp; // the strength of the encounter
        Required<Image> EnCpDmgProgress, EnCpProgress;
        Required<OperationItemsController> RecievedItems;
        Required<Object> XpRoot;
        Required<InfoImageController> XpPrefab;
        PoolInstancer<Count<EMob>, InfoImageController> Xps;

        FIELDS_AFTER(Component, MessageText, EnCpText, EnCp, EnCpDmgProgress, EnCpProgress, RecievedItems, XpRoot,
                     XpPrefab)

        void Show(const PlayerOperation& operation, const OperationParty* party);

    private:
        // Reads party.Results without a test, so the caller must check it.
        void ShowResults(const OperationParty& party);
    };
}
