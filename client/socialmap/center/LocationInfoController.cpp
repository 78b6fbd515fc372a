/*
 * Fills the description of one location: lines of facts, the prizes coloured by their chance, the
 * medals, and a text that can stand in for the prizes. Show is the way in and sets everything from
 * one Location, while the SwichInfo overloads later swap text and prizes without touching the
 * rest. The lists go through pools, each given its prefab, its root and a small function that
 * fills one view.
 */
#include "client/socialmap/center/LocationInfoController.h"

#include <numeric>

#include "base/Records.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/terra/Location.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(LocationInfoController)

    void LocationInfoController::Show(const Location* location, bool showText, bool showTarget)
    {
        // A null location hides the whole view and leaves its old contents in place.
        if (!location)
            return SetActive(false);
        // The line on chances explains the colours of the prizes, so it is asked for only when the
        // prizes are what is seen.
        ShowParams(*location, !showText);
        SwichInfo(showText);
        if (showText)
            TutorText->Content = location->Group == ELocationGroup::Chapter
                                     ? TextLocalExt::LoadInfoTutor(location->Id).Description
                                     : TextLocalExt::LoadInfo(location->Id).Description;
        // The prizes are filled even while the text covers them, so that SwichInfo(false) can
        // uncover them without needing the location again.
        ShowRewards(*location);
        LocationGroup->SetActive(!showTarget);
        // The medals are refilled only when their group is visible; otherwise the old ones stay
        // hidden with it.
        if (!showTarget)
            ShowMedals(*location);
    }

    void LocationInfoController::SwichInfo(bool info)
    {
        TutorFon->SetActive(info);
        RewardsGroup->SetActive(!info);
    }

    // The text is written even when info is false, so it is already there when the panel is next
    // turned on.
    void LocationInfoController::SwichInfo(bool info, const std::string& txt)
    {
        TutorText->Content = txt;
        SwichInfo(info);
    }

    void LocationInfoController::SwichInfo(bool info, ETask task)
    {
        SwichInfo(info, TextLocalExt::LoadInfo(task).Description);
    }

    void LocationInfoController::ShowParams(const Location& location, bool hasRewards)
    {
        const auto line = [](const char* key, const auto& value) { return LocalText::Get(key, value); };
        const auto bosses = location.GetAllBossesString();
        // A map gets its holders, most captured lands and zone bonus; other locations get flock,
        // champions and currencies. That makes three lines, or four with the one on chances. On a
        // map an empty list of bosses becomes a dash.
        auto lines = location.IsMap()
                         ? std::vector{line("PlanetHolders", bosses.empty() ? "—" : bosses),
                                       line("PlanetMostTerras", location.MaxCapturedTerra),
                                       line("PlanetZoneBonus", TextLocalExt::Name(location.CaptureBonus))}
                         : std::vector{line("PlanetFlock", location.Flock == EPersonTarget::Transmorph
                                                               ? LocalText::Get("PlanetMixedFlock")
                                                               : TextLocalExt::GetText(location.Flock)),
                                       line("PlanetChampions", location.GetAllBossesString()),
                                       line("PlanetCurrencies", TextLocalExt::Name(location.RewardCP) + ", " +
                                                                    TextLocalExt::Name(location.RewardDays))};
        if (hasRewards)
            lines.push_back(LocalText::Get("PlanetChances")); // the colours of the prizes
        Params.ShowAll(lines, *ParamsPrefab, *ParamsRoot,
                       [](const std::string& text, InfoImageController& view) { view.Text->Content = text; });
    }

    void LocationInfoController::ShowRewards(const Location& location)
    {
        const auto& prizes = location.Prises;
        // The sum of all N is the whole against which each prize is measured. With N of 1, 3 and 4
        // the total is 8 and the shares are 0.125, 0.375 and 0.5.
        const int total =
            std::accumulate(prizes.begin(), prizes.end(), 0, [](int sum, const auto& prize) { return sum + prize.N; });
        Rewards.ShowAll(prizes, *RewardsPrefab, *RewardsRoot,
                        [total](const Count<EBonus>& prize, InfoImageController& view)
                        {
                            view.Show(ImageExt::GetSprite(prize.Id), TextLocalExt::Name(prize.Id));
                            // Both sides are cast first, because dividing the integers would turn
                            // each share below one into zero.
                            view.Text->Color =
                                Colors::GetChanceTextColor(static_cast<float>(prize.N) / static_cast<float>(total));
                        });
    }

    void LocationInfoController::ShowMedals(const Location& location)
    {
        using enum EMainTargetGroup;
        // Three medals are the same for every location; the last two follow its own RewardCP and
        // RewardDays.
        Medals.ShowAll({ImageExt::GetSpriteMedal(Main), ImageExt::GetSpriteMedal(Save),
                        ImageExt::GetSpriteMedal(Explore), ImageExt::GetSpriteMedal(location.RewardCP),
                        ImageExt::GetSpriteMedal(location.RewardDays)},
                       *MedalPrefab, *MedalsRoot, [](const auto& sprite, Image& view) { view.Sprite = sprite; });
    }
}
