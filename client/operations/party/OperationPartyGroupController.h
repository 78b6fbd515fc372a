/*
 * Ties the views of two parties, their health bars, the message panel and the widgets of a fight
 * into one component. The public methods are handed an operation, a party or a fight history from
 * outside, while the replay of a fight is split into private routines and drawing helpers. The
 * operation, the two flags, the refresh counter, the link to the replay and the fading are private
 * state that outlasts a single call.
 */
#pragma once

#include <functional>

#include "common/timers/FrameSkiper.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/time/Routine.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    struct OperationFightHistory;
    struct OperationFightHistoryMember;
    struct OperationParty;
    struct OperationPartyMember;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct OperationPartyController;
    struct OperationPartyHealthController;
    struct OperationPartyMessageController;

    // A party, and whom it has met. The last fight is played once, strike by strike.
    struct OperationPartyGroupController : Component
    {
        using Attack = std::function<void(const OperationFightHistoryMember& hit, const OperationPartyMember& attacker,
                                          const OperationPartyMember& defender)>;

        Required<OperationPartyController> Party, Enemy;
        Required<OperationPartyHealthController> PartyHp, EnemyHp;
        Required<Object> FightGroup;
        Required<Text> RoundCount;
        Required<Image> AttackPointPrefab; // a dot of the line from who strikes to who is struck
        Required<Object> HitRoot;
        Required<OperationPartyMessageController> Message;
        Required<Text> SocialText, FlagsText;
        bool IsShowEnemy = false, IsShowMessage = false;
        Vector3 EnemyPos{0, 500, 0};
        // Empty until somebody assigns it, and calling an empty std::function throws, so test it
        // before each call.
        Attack OnAttack;

        // OnAttack and the private members are not in this list; a new field that belongs with the
        // listed ones must be added here as well as declared.
        FIELDS_AFTER(Component, Party, Enemy, PartyHp, EnemyHp, FightGroup, RoundCount, AttackPointPrefab, HitRoot,
                     Message, SocialText, FlagsText, IsShowEnemy, IsShowMessage, EnemyPos)

        void Show(const Ref<PlayerOperation>& operation, bool near);
        void ShowOther(const Ref<OperationParty>& party);
        void ShowCurrency();
        void ShowFightGroup(const Ref<OperationParty>& party, bool showUklon);
        void ShowFightGroupFinish();
        void MakeRoomForReport();
        Routine ShowAttack(Ref<OperationFightHistory> history, Ref<OperationParty> now);

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        void StopReplay();
        Routine Replay();
        // Both arguments are references, so the caller has to keep them alive until the routine
        // has finished.
        Routine ShowHit(const OperationFightHistoryMember& hit, const Ref<OperationParty>& old);
        void ShowRetreat();
        Object* DrawAttack(Image& attacker, Image& defender, bool byEnemy);
        void ShowDamage(const OperationFightHistoryMember& hit, const OperationPartyMember& defender, Vector2 place);

        Ref<PlayerOperation> operation_;
        bool isNear_ = false, isReplayDue_ = false;
        FrameSkiper refresh_{10};
        RoutineLink replay_;
        Tween fading_; // of enemies who retreat
    };
}
