/*
 * Fills one cell from a party member, or empties it when there is none. Show keeps the member, and
 * ShowInitCount later reads it back, so it has an effect only after a Show with a member.
 * ShowParamValue works on the member it is given, not on the kept one. ShowFree is the common way
 * to the empty state, and ShowCherep builds on it.
 */
#include "client/operations/party/OperationPartyMemberController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/operations/OperationPartyMember.h"
#include "common/player/Player.h"
#include "common/player/goods/AnyItem.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    RECORDS(OperationPartyMemberController)

    namespace
    {
        constexpr const char *DodgeSign = "\uE948", *DamageSign = "\uE937";

        // Of these units the player has so many.
        int CountHeld(const OperationPartyMember& member)
        {
            // Drones are held as a currency, other units as allies; an ally the player does not
            // have counts as 0.
            if (member.IsDron())
                return PlayerModel::I->GetMoney(EnumsExtensions::ToCurrency(member.Id));
            const auto ally = PlayerModel::I->TerraPlayer->Allies.GetAlly(member.Id);
            return ally ? ally->GetAll() : 0;
        }

        void ShowValue(Text& text, const std::string& value, bool isRaised)
        {
            text.Content = value;
            text.Color = isRaised ? Color::Green : Color::White;
        }
    }

    void OperationPartyMemberController::Show(const Ref<OperationPartyMember>& m)
    {
        member_ = m;
        if (!m)
            return ShowFree();
        Image->Sprite = IsTheirs ? ImageExt::GetSpriteWhite(m->Id) : ImageExt::GetSprite(m->Id);
        // White also takes away a tint left by whatever the cell showed before.
        Image->Color = IsTheirs ? Theme::Current().ColorOf("Worse") : Color::White;
        Item->SetActive(m->Item != nullptr);
        if (m->Item)
            Item->Show(*m->Item);
        Level->Content = std::to_string(m->Lvl);
        Count->Content = std::to_string(m->Count);
        // Copies the picture chosen above, so it must come after it; the damage then covers
        // exactly the same shape.
        DmdImage->Sprite = Image->Sprite;
        DmdImage->FillAmount = m->HpDmgCoef();
        DmdImage->Color = m->IsBuild() ? Color::Green : IsTheirs ? Theme::Current().ColorOf("Danger") : Color::Red;
    }

    void OperationPartyMemberController::ShowParamValue(const OperationPartyMember* m, bool showUklon, int uklonValue,
                                                        int damageValue)
    {
        constexpr int ofUse = 10, most = 100; // percent

        if (!m)
            return ShowFree();
        if (!Uklon)
            return;
        if (!showUklon)
        {
            Uklon->Content = "";
            return;
        }
        // Each step adds 10 points and the sum stops at 100: 35 with 2 steps shows 55, 85 with 2
        // steps shows 100. Green marks at least one step.
        ShowValue(*Uklon, fmt::format("{}{}", DodgeSign, std::min(most, m->GetUklon() + ofUse * uklonValue)),
                  uklonValue >= 1);
        // Rounded before it is multiplied: a damage of 12.4 with a damageValue of 2 shows 12 * 3 =
        // 36, not 37.
        if (Damage)
            ShowValue(*Damage, fmt::format("{}{}", DamageSign, ToIntHalfEven(m->GetDamage()) * (damageValue + 1)),
                      damageValue >= 1);
    }

    void OperationPartyMemberController::ShowFree()
    {
        member_ = nullptr;
        // Show does not switch these on again; that is left to the caller.
        for (const auto& part : {AddButton, MaxButton, DropButton})
            part->SetActive(false);
        Item->SetActive(false);
        DmdImage->FillAmount = 0;
        Image->Sprite = Sprites::Get(&Sprites::Invisible);
        // Uklon and Damage are optional links, hence the test for null.
        for (auto* text : {Level.Get(), Count.Get(), Uklon.Get(), Damage.Get()})
            if (text)
                text->Content = "";
    }

    void OperationPartyMemberController::ShowCherep()
    {
        // Must come first, as it makes the picture invisible. It also drops the member, so
        // ShowInitCount leaves this cell alone.
        ShowFree();
        Image->Sprite = Sprites::Get(&Sprites::EnemyHard);
        Image->Color = Color::White;
    }

    void OperationPartyMemberController::ShowInitCount()
    {
        if (member_)
            Count->Content = fmt::format("{}/{}", member_->Count, CountHeld(*member_));
    }
}
