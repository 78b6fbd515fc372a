/*
 * Declares a window with separate roots for the offer and for the progress, so that Show can
 * switch between the two by turning whole objects on and off.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EMob : int;
    struct ChatUserResult;
    struct OperationInfo;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct InfoImageController;
    struct LocationWarPlayerController;

    // What an operation offers, or once it is open how all parties in it are doing.
    struct OperationInfoController : Component
    {
        Required<Object> StatsRoot;
        Required<Text> CapturedPercent, Captured, Players, Drons, Mobs;
        Required<Button> CloseButton;
        Required<Object> BonusesRoot;
        Required<InfoImageController> BonusesPrefab;
        Required<Object> UsersRoot; // with the rows of the best players
        // Null until the first Show, and kept afterwards so that later answers can be matched to
        // it.
        Ref<PlayerOperation> Operation;
        // Slot and build bonuses need a pool each, because their keys are different enums, though
        // both take their views from BonusesPrefab and put them under BonusesRoot.
        PoolInstancer<EMob, InfoImageController> SlotBonuses;
        PoolInstancer<EBonus, InfoImageController> BuildBonuses;
        PoolInstancer<Ref<ChatUserResult>, LocationWarPlayerController> Users;

        FIELDS_AFTER(Component, StatsRoot, CapturedPercent, Captured, Players, Drons, Mobs, CloseButton, BonusesRoot,
                     BonusesPrefab, UsersRoot)

        void Show(const Ref<PlayerOperation>& operation);
        // Ignores an answer whose Id is not that of Operation.
        void OnOperationInfo(const OperationInfo& info);

        void OnWake() override;
        void OnEnable() override;

    private:
        void ShowStats();
        void ShowOffer();
    };
}
