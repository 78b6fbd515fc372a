/*
 * Manages the drons a player owns by kind: their level and form, what they cost, and the effects
 * shown for them. The amounts themselves are not kept here but in the player's currencies, so both
 * AddByTime and TryDoNotDestroy pay out through AddMoney. GetDronType leads from a currency to its
 * entry, which SetNextForm then changes. Lines limits how many kinds can be open.
 */
#include "common/terra/holding/PlayerDrons.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/progress/LeagueData.h"
#include "common/texts/TextResource.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    // ---- one kind ----

    int PlayerDron::GetLevelForOpenNextForm() const
    {
        return MainConstants::LevelForOpenNextForm(Form);
    }

    bool PlayerDron::CanSetNextForm() const
    {
        return Lvl >= GetLevelForOpenNextForm() && Form < MainConstants::MaxForm;
    }

    bool PlayerDron::AddXp(int add, int limit)
    {
        return DomainConfiguration::AddAllyDronExperience(add, limit, Expa, Lvl, MainConstants::DronExperienceCoef);
    }

    int PlayerDron::GetBuyPrice(int league) const
    {
        // Each level adds 5 percent of the base gold cost, so level 10 costs one and a half times
        // as much as level 0. League and form multiply this further, and the fraction is dropped
        // only at the end.
        const float price = (static_cast<float>(Lvl) * 0.05F + 1) *
                            static_cast<float>(MainConstants::GetGoldCost(Id, LeagueData::GetLeague(league)));
        return ToIntTruncated(MathExtensions::CompoundInterest(0.35, league) * price *
                              MainConstants::GetCostFormCoefficients(Form));
    }

    int PlayerDron::GetSellPrice(int league) const
    {
        return ToIntTruncated(static_cast<float>(GetBuyPrice(league)) * MainConstants::SellCostCoefficient);
    }

    int PlayerDron::GetCollectionChance() const
    {
        // The factor brings level 12 to 100.08, cut to 100; level 5 gives 41. In form 0 the chance
        // is 0 at each level.
        return Form == 0 ? 0 : ToIntTruncated(Lvl * 8.34);
    }

    std::string PlayerDron::GetEffectTimeString() const
    {
        return fmt::format("{0} {1}", GetEffectTime() / Times::Minute, TextResource::Мин);
    }

    int PlayerDron::TryDoNotDestroy(int cost, Player& player) const
    {
        const int chance = GetDoNotDestroyChance();
        if (chance < 1)
            return 0;
        int saved = 0;
        // Every dron spent gets its own roll, so anything from none to the whole cost may come
        // back. A true comparison counts as 1.
        for (int i = 0; i < cost; ++i)
            saved += Util::Rand100() < chance;
        if (saved > 0)
            player.AddMoney(Id, saved, ECurrencySource::None);
        return saved;
    }

    std::string PlayerDron::ToStringMelt(int meltCount) const
    {
        std::string text;
        if (Id == ECurrency::DronBlue)
            text = fmt::format("{0} {1}", Font::DronEffect, GetEffectTimeString());
        else if (Id == ECurrency::DronRed)
            text = fmt::format("{0} {1}", Font::DronInvulnerability, GetEffectTimeString());
        else if (Id == ECurrency::DronYellow)
            text = fmt::format("{0} {1}%", Font::DronSpeedUp, GetCollectionChance());
        // Lines for the higher forms are appended to the effect line, so form 2 shows both of
        // them.
        if (Form >= 1)
            text += fmt::format("\n{0} +{1} {2}%", Font::DronCollection, meltCount + Melt, GetCollectionChance());
        if (Form >= 2)
            text += fmt::format("\n{0} {1}%", Font::DronDoNotDestroy, GetDoNotDestroyChance());
        return text;
    }

    std::string PlayerDron::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    // ---- all kinds ----

    PlayerDron& PlayerDrons::GetDronType(ECurrency currency)
    {
        // The entries must stand in the order in which the currencies are numbered, with
        // DronYellow at index 0. A currency numbered below it would turn into a huge index through
        // the cast.
        return Drons.at(static_cast<size_t>(ToNumber(currency) - ToNumber(ECurrency::DronYellow)));
    }

    const PlayerDron& PlayerDrons::GetDronType(ECurrency currency) const
    {
        // Casting const away lets both versions share one lookup, which itself only reads.
        return const_cast<PlayerDrons*>(this)->GetDronType(currency);
    }

    int PlayerDrons::AddByTime(Player& player, bool add)
    {
        const auto& money = player.Currencies;
        // The three kinds share a single limit, so a stock of one kind holds back the others as
        // well.
        const int current = money.GetMoney(ECurrency::DronYellow) + money.GetMoney(ECurrency::DronRed) +
                            money.GetMoney(ECurrency::DronBlue);
        const int come = Times::AddByTime(current, Limit, AddIterval, NextAdd);
        // Below the limit a call without add only asks. At the limit it runs on and restarts the
        // timer, add or not.
        if (!add && current < Limit)
            return come;
        if (come > 0)
        {
            std::vector<ECurrency> open;
            for (const auto& dron : Drons)
                if (dron.Open)
                    open.push_back(dron.Id);
            // One kind is drawn for the whole batch: if 3 have come, all 3 are of the same kind.
            // While no kind is open, they are credited as the general Drons currency.
            player.AddMoney(open.empty() ? ECurrency::Drons : MathExtensions::RandomS(open), come,
                            ECurrencySource::None);
        }
        NextAdd = Times::After(AddIterval);
        return come;
    }

    bool PlayerDrons::CanAddLine(ECurrency type) const
    {
        const auto isSame = [type](const PlayerDron& dron) { return dron.Open && dron.Id == type; };
        // A kind that is open already is refused even with a line to spare. With Lines at 2 and
        // one kind open, another kind may still be added; with two open, none.
        return std::ranges::none_of(Drons, isSame) && std::ranges::count_if(Drons, &PlayerDron::Open) < Lines;
    }

    std::optional<Failure> PlayerDrons::SetNextForm(ECurrency dronId)
    {
        auto& dron = GetDronType(dronId);
        // The level has to be tested before it is set to 0 below; on failure the entry stays as it
        // was.
        if (!dron.CanSetNextForm())
            return Failure{"SetNextForm filed: ally=" + dron.ToString()};
        ++dron.Form;
        dron.Melt = 0;
        dron.Lvl = 0;
        dron.Expa = 0;
        return std::nullopt;
    }
}
