/*
 * Fills a view with one player's result: who it is, which way the party walks and, when there is a
 * party, its damage, enemy, loot, rounds and bonuses. Show is the way in and goes on to ShowInfo
 * only if user.Party is set, because ShowInfo reads it without a check. ShowInfo takes the fight
 * figures from the party that GetToShow returns, but the loot, the owner and the bonuses from
 * user.Party itself.
 */
#include "client/operations/encounter/PartyUserController.h"

#include "base/Records.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/operations/encounter/EcoTimerController.h"
#include "client/operations/party/OperationBonusController.h"
#include "client/operations/party/OperationItemsController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/operations/OperationParty.h"
#include "common/player/Player.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(PartyUserController)

    void PartyUserController::Show(const Ref<PartyUserResult>& user)
    {
        auto& party = *user;
        // Written into the shared result, so whoever else holds it sees the name too; it must be
        // there before Party shows the user.
        if (party.HeroName.empty())
            party.HeroName = TextLocalExt::Name(party.Hero);
        UpImage->SetActive(party.Spec != ESpecInfo::None);
        // One picture serves both ways: unturned it stands for Down, and turned by 180 degrees
        // about X for the other.
        UpImage->GetTransform().SetLocalAngles({party.Spec == ESpecInfo::Down ? 0.0F : 180.0F, 0, 0});
        Party->Show(user, false, ERatingOrder::None);
        Party->Button->Image->Color =
            party.Spec == ESpecInfo::Down ? ChatUserItemController::ColorBack : ChatUserItemController::ColorNormal;

        const bool hasParty = party.Party != nullptr;
        Party->Button->SetEnabled(hasParty);
        PartyInfoRoot->SetActive(hasParty);
        PvpButton->SetActive(!hasParty);
        // Reset here because a reused view would keep the fill of an earlier party when this user
        // has none.
        PartyDamageImage->FillAmount = 0;
        if (hasParty)
            ShowInfo(party);
    }

    void PartyUserController::ShowInfo(const PartyUserResult& user)
    {
        const auto party = ServerComponentsExt::GetToShow(user.Party);
        const auto& enemy = party->Enemy;
        // The fill is the share that is lost: a coefficient of 0.75 fills 0.25.
        PartyDamageImage->FillAmount = 1 - party->GetHpCoef();
        Enemy->SetActive(enemy != nullptr);
        EnemyDamageImage->SetActive(enemy != nullptr);
        Trofeys->SetActive(!enemy && party->State == EOperationPartyState::CaptureEn);
        if (enemy)
        {
            Enemy->Show(MakeRef<ChatUserResult>(*enemy), false, ERatingOrder::None);
            EnemyDamageImage->FillAmount = 1 - enemy->GetHpCoef();
            Enemy->Button->SetEnabled(false);
        }
        // This is a local list, so adding the hero's items leaves the party as it was.
        auto loot = user.Party->GetMembersItems();
        loot.insert(loot.end(), user.Party->HeroItems.begin(), user.Party->HeroItems.end());
        Trofeys->Show(AnyItem::GroupItems(loot));
        RoundsText->Content =
            fmt::format("{}: {}  {}: {}", TextResource::Побед, party->WinSeria, TextResource::Раунд, party->Time);
        // The comparison is strict: at an equal Zvanie the button appears only on the player's own
        // party.
        OpenCommandsButton->SetActive(user.Zvanie < PlayerModel::I->Player->GetZvanie() ||
                                      user.Party->PlayerId == PlayerModel::Id());
        StateImage->Sprite = ImageExt::GetSpriteState(*party);
        ActiveBonus(*Bonus1, *user.Party, 0);
        ActiveBonus(*Bonus2, *user.Party, 1);
    }

    void PartyUserController::ActiveBonus(OperationBonusController& bonus, const OperationParty& party, int numberBonus)
    {
        // A number past the end counts as zero uses, which hides the slot and keeps the indexed
        // read below within the list.
        const bool isThere = static_cast<size_t>(numberBonus) < party.Bonuses.size();
        const int uses = isThere ? party.GetCountUseBonus(numberBonus) : 0;
        bonus.SetActive(uses != 0);
        if (uses != 0)
            bonus.Show(ImageExt::GetSprite(party.Bonuses[static_cast<size_t>(numberBonus)]), std::to_string(uses));
    }
}
