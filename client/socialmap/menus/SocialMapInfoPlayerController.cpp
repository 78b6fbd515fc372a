/*
 * Runs one information panel in two forms: a help text, or a player with medals and a button that
 * moves the map to him. Both forms fill the shared widgets and then call Become, which opens the
 * panel and sets its size and name colour. Each form must undo the other's parts, since the same
 * objects are reused.
 */
#include "client/socialmap/menus/SocialMapInfoPlayerController.h"

#include "base/Records.h"
#include "client/socialmap/GivenNames.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/social/SocialMapPlayer.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapInfoPlayerController)

    namespace
    {
        constexpr Vector2 HelpSize{700, 420}, PlayerSize{640, 230};

        std::string HelpOf(ESocMapBuilding kind)
        {
            switch (kind)
            {
            case ESocMapBuilding::Spaceport: return LocalText::Get("SocialHelpSpaceport");
            case ESocMapBuilding::Tower1:
            case ESocMapBuilding::Tower2:
            case ESocMapBuilding::Tower3: return LocalText::Get("SocialHelpTower");
            case ESocMapBuilding::Mine: return LocalText::Get("SocialHelpMine");
            case ESocMapBuilding::Lair: return LocalText::Get("SocialHelpLair");
            // Empty means there is no help for this kind; Show tests for it.
            default: return {};
            }
        }
    }

    void SocialMapInfoPlayerController::Open()
    {
        SetActive(true);
        SceneComponentsExt::SetOnClick(*Close, [this] { SetActive(false); });
    }

    // Less room for a player than for an explanation: what he does stands behind it.
    void SocialMapInfoPlayerController::Become(Vector2 size, const char* nameColor)
    {
        Open();
        GetComponent<Rectangle>()->SetSize(size);
        Name->Color = Theme::Current().ColorOf(nameColor);
    }

    void SocialMapInfoPlayerController::ShowHelp(const std::string& text)
    {
        // Medals and the move button may remain from a player shown before. The help text then
        // takes the place of the name.
        Medals.Hide();
        Target->SetActive(false);
        Name->Content = text;
        Become(HelpSize, "Text");
    }

    void SocialMapInfoPlayerController::Show(ESocMapBuilding kind)
    {
        const auto help = HelpOf(kind);
        // Without a help text the panel only opens, with its content and size unchanged.
        help.empty() ? Open() : ShowHelp(help);
    }

    void SocialMapInfoPlayerController::ShowBiom()
    {
        ShowHelp(LocalText::Get("SocialHelpBiom"));
    }

    void SocialMapInfoPlayerController::ShowQueue()
    {
        ShowHelp(LocalText::Get("SocialHelpQueue"));
    }

    void SocialMapInfoPlayerController::Show(const Ref<SocialMapPlayer>& player, SocialMapUIController& map)
    {
        // The function fills one view per medal with its picture and count.
        Medals.ShowAll(player->Medals, *MedalPrefab, *MedalRoot, [](const Medal& medal, InfoImageController& view)
                       { view.Show(ImageExt::GetSprite(medal.Id), std::to_string(medal.Count)); });
        Name->Content = NameOfPlayer(player->Id, player->Name);
        // ShowHelp hides this button, so it has to be brought back for a player.
        Target->SetActive(true);
        // The click comes after this call has ended, so the handler keeps its own Link to the map
        // and its own copy of player instead of references to the parameters.
        SceneComponentsExt::SetOnClick(*Target, [map = Link(&map), player] { MoveTarget(*map, player); });
        Become(PlayerSize, "Main");
    }

    void SocialMapInfoPlayerController::MoveTarget(SocialMapUIController& map, const Ref<SocialMapPlayer>& player)
    {
        map.MovePlayer(player);
    }
}
