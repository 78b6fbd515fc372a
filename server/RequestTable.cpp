/*
 * Builds the one table of what the server answers: each group of requests puts its own entries
 * into it, and from then on everybody reads the same constant table.
 */
#include "server/RequestTable.h"

namespace Trelvane::Server
{
    const RequestTable& RequestTable::Whole()
    {
        // A local static is built once, at the first call, while other threads that call meanwhile
        // wait for it. If a group throws, it stays unbuilt and the next call starts over.
        static const RequestTable whole = []
        {
            RequestTable table;
            // The order matters where two groups name the same code or command: the row is
            // assigned, so the later call replaces the earlier one. Chores are appended instead
            // and keep this order in their lists.
            AddAccountRequests(table);
            AddEnteringRequests(table);
            AddLeavingRequests(table);
            AddWarRequests(table);
            AddOperationRequests(table);
            AddOperationCommands(table);
            AddLandRequests(table);
            AddStoryRequests(table);
            AddDayRequests(table);
            AddDialogRequests(table);
            AddDaylikRequests(table);
            AddProgressRequests(table);
            AddQuestDeveloperCommands(table);
            AddBuildingRequests(table);
            AddOrderRequests(table);
            AddResearchRequests(table);
            AddCampRequests(table);
            AddKillRequests(table);
            AddBorderRequests(table);
            AddBossRequests(table);
            AddHeroRequests(table);
            AddEquipmentRequests(table);
            AddShopRequests(table);
            AddArtefactRequests(table);
            AddBoxRequests(table);
            AddOutcomeRequests(table);
            AddCommandRequests(table);
            AddSocialRequests(table);
            AddSocialMapRequests(table);
            AddSocialRounds(table);
            AddChatRequests(table);
            AddWorkshopRequests(table);
            AddElementRequests(table);
            AddAuctionRequests(table);
            AddRecipeRequests(table);
            AddForgingRequests(table);
            AddCraftQuestRequests(table);
            AddGrowthRequests(table);
            AddRatingRequests(table);
            AddRewardRequests(table);
            AddReferralRequests(table);
            AddDeveloperRequests(table);
            AddCraftDeveloperRequests(table);
            AddLayoutRequests(table);
            return table;
        }();
        // Nothing is added after the building, so the rows that Find points to stay where they are
        // until the program ends.
        return whole;
    }
}
