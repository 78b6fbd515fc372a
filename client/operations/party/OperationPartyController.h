#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct OperationParty;
    struct OperationPartyMember;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct OperationBonusController;
    struct OperationPartyMemberController;
    struct TwoTextImageController;

    // A party with its leader and stacks. Before the start it is put together here; later it is helped with bonuses.
    struct OperationPartyController : Component
    {
        Required<Text> CpText;
        Required<Button> StartButton, RandomButton;
        Required<Text> RandomText, RandomCostText;
        Required<Image> RandomCostImage;
        Required<Image> ReplicaFon;
        Required<Text> ReplicaText;
        Required<TwoTextImageController> InfoBonus1, InfoBonus2;
        Required<Object> MembersRoot;
        Required<OperationPartyMemberController> Lider;
        Required<OperationBonusController> Bonus1, Bonus2;
        Link<Object> Nothing; // what to do while there is no party
        PoolInstancer<Ref<OperationPartyMember>, OperationPartyMemberController> Members;

        FIELDS_AFTER(Component, CpText, StartButton, RandomButton, RandomText, RandomCostText, RandomCostImage,
                     ReplicaFon, ReplicaText, InfoBonus1, InfoBonus2, MembersRoot, Lider, Bonus1, Bonus2, Nothing)

        void SetOperation(const Ref<PlayerOperation>& operation);
        bool Show(const Ref<OperationParty>& party, bool showUklon); // whether it is still being put together
        void ShowInit();
        void ShowPartyMember(const Ref<OperationParty>& party, const Ref<OperationPartyMember>& m,
                             OperationPartyMemberController& v, bool showUklon);
        void ActiveBonusButton(OperationBonusController& but, int numbBonus, const OperationParty& party, bool OnShow);
        void ShowReplica(const std::optional<std::string>& replica);
        void ShowMovers(bool show);
        void HideBonuses();
        OperationPartyMemberController& GetMember(int pos);

    private:
        void ShowBonuses(const Ref<OperationParty>& party);
        void AskForParty();

        Ref<PlayerOperation> operation_;
        int price_ = 0; // of a new party, in power or gold
        bool byPower_ = false;
    };
}
