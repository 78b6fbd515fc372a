// The codes by which players invite each other. Why one is not taken stands in the answer, not in the return code.

#include "common/social/Referrals.h"

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/Referall.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // A device id is kept in the register of codes once a code has been used with it, so its
        // length is bounded before anything is looked up.
        constexpr size_t LongestDevice = 128; // bytes
        constexpr ptrdiff_t MostKnown = 200;  // the last friends who came by a player's code

        // The newcomer's device stays out of it: the list goes to the inviter.
        void NoteFriend(Request& request, Profile& inviter)
        {
            const auto entry = MakeRef<Referall>();
            entry->Id = request.Me().Id();
            entry->State = EFriendState::Friend;
            entry->AddDate = Times::Now;
            // A newcomer without a row still gives a change that can be sent: an empty result
            // takes the row's place.
            const auto row = request.In().Profiles.Row(entry->Id).value_or(ChatUserResult());
            const FriendChangeResult change{entry, MakeRef<ChatUserResult>(row), EFriendGroup::Referral};
            auto& known = inviter.Friends->Referrals;
            // Room is made before the new entry comes in. With 200 known, one goes from the front
            // and 199 stay, so the newcomer makes 200 again; a list of 205 would lose six.
            if (known.size() >= MostKnown)
                known.erase(known.begin(), known.end() - (MostKnown - 1));
            inviter.Friends->Change(change);
            request.Tell(inviter.Id(), EventCode::Friend, change);
        }

        Outcome UseCode(Request& request, const ReferalCodeRequest& said)
        {
            // These bounds are the only case that ends without a ReferalCodeResult; every later
            // refusal travels in the answer.
            if (said.DeviceId.empty() || said.DeviceId.size() > LongestDevice ||
                said.Code.size() > Request::LongestText)
                return Invalid("this is no device, or no code");
            auto& codes = request.In().ReferralCodes;
            const auto owner = codes.FindPlayer(said.Code);
            // An unknown code and an owner whose profile is not to be had look the same from here
            // on: Check gets a null inviter.
            const auto inviter = owner ? request.Other(*owner) : nullptr;
            ReferalCodeRequest answer(said.Code, said.DeviceId, said.isOnDinamikLink);
            // The device has to be asked about before AddDevice below, or each newcomer's own
            // device would already count as known. Success must also imply that there is an
            // inviter, for the branch below uses him without another test.
            answer.requestResult = Referrals::Check(request.Player(), inviter ? inviter->Player.Peek().get() : nullptr,
                                                    codes.IsDeviceKnown(said.DeviceId));
            if (answer.requestResult == EReferralRequestResult::Success)
            {
                answer.Bonuses = Referrals::Welcome(request.Player(), inviter->Player.Read());
                codes.AddDevice(said.DeviceId);
                NoteFriend(request, *inviter);
                // The thanks are first written down as owed and then paid as far as the day
                // allows. What PayThanks leaves stays in the ledger for a later call.
                ++inviter->Ledger->Thanks;
                PayThanks(*inviter);
                request.Tell(inviter->Id(), EventCode::Currency, inviter->Player->Currencies);
                request.Send(EventCode::Account, request.Player().Account);
                request.Send(EventCode::Bonuses, request.Player().Bonuses);
                SendCurrencies(request);
            }
            request.Send(EventCode::ReferalCodeResult, answer);
            return Done;
        }

        Outcome ChangeCode(Request& request, const ChengeReferalCodeRequest& said)
        {
            if (!Referrals::IsCode(said.newCode))
                return Invalid("this can be nobody's code");
            auto& codes = request.In().ReferralCodes;
            const auto owner = codes.FindPlayer(said.newCode);
            ChengeReferalCodeRequest answer(said.newCode);
            // A code that the player holds himself does not count as taken by another; only a
            // different owner does.
            answer.result = Referrals::CheckChange(request.Player(), owner && *owner != request.Me().Id());
            if (answer.result == EChengeReferalCodeResult::Success)
            {
                Referrals::Change(request.Player(), said.newCode);
                // The account shows the code and the register finds its owner by it, so both
                // change together. With the account alone changed, friends would use a code that
                // leads to nobody.
                codes.Set(request.Me().Id(), said.newCode);
                request.Send(EventCode::Account, request.Player().Account);
            }
            request.Send(EventCode::ChengeReferalCode, answer);
            return Done;
        }
    }

    void GiveReferralCode(Request& request)
    {
        auto& own = request.Player().Account.ReferalCode;
        // A code once given is kept, so this may be called again at no cost.
        if (!own.empty())
            return;
        do
            own = Accounts::NewCode();
        while (request.In().ReferralCodes.FindPlayer(own));
        // The code is registered only after the loop, which would otherwise find it taken by this
        // very player and draw on.
        request.In().ReferralCodes.Set(request.Me().Id(), own);
    }

    void PayThanks(Profile& inviter)
    {
        // The debt is tested first, so that no share of the day's allowance is taken when nothing
        // is owed. With three thanks owed and two left for today, two are paid and one remains.
        while (inviter.Ledger.Read().Thanks > 0 && inviter.Ledger->PaidThanks.Take(1, Ledger::GiftsOfADay) > 0)
        {
            --inviter.Ledger->Thanks;
            // Nothing is sent from here. The caller has to tell the inviter of his currencies, as
            // UseCode does.
            inviter.Player->AddMoney(ECurrency::Like, MainConstants::RewardToSharer, ECurrencySource::Universal);
        }
    }

    void AddReferralRequests(RequestTable& table)
    {
        table.Payload(OperationCode::ReferalCode, EAsker::Player, &UseCode);
        table.Payload(OperationCode::ChengeReferalCode, EAsker::Player, &ChangeCode);
    }
}
