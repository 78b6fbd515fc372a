/*
 * Builds the labelled shelves of a developer's gallery and sorts what is missing to the front.
 * Palette gathers colours from three sources: the current theme, the constants of Colors, and the
 * lookups that give a colour to an enum value. The remaining functions help to list things: one
 * tells markers from real enum members, one gives the last form of a building, and one rearranges
 * finished shelves.
 */
#include "client/dev/Exhibits.h"

#include <algorithm>
#include <functional>

#include "client/toolkit/looks/Colors.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/player/heroes/EHeroState.h"
#include "common/protocol/EFraction.h"
#include "common/protocol/people/EFriend.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/BuildingType.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    namespace
    {
        Shelf ThemeColors()
        {
            // The names are looked up in the current theme when the shelf is built, so a later
            // change of theme does not reach colours already copied.
            Shelf shelf{.Name = "Theme"};
            for (const auto* name :
                 {"Night",     "Panel", "Button", "ButtonLive", "ButtonOff",  "Field",   "Card",     "Line", "LineOff",
                  "FieldLine", "Live",  "Main",   "MainTop",    "MainBottom", "MainOff", "OnMain",   "Text", "Quiet",
                  "Off",       "Ours",  "Theirs", "Danger",     "Rare",       "Epic",    "Legendary"})
                shelf.Exhibits.push_back({.Name = name, .Color = Theme::Current().ColorOf(name)});
            return shelf;
        }

        Shelf NamedColors()
        {
// One word gives both the label and the constant, so they cannot drift apart: NAMED(Plus) becomes
// the name "Plus" with Colors::Plus. A constant that is removed from Colors stops the build here.
#define NAMED(name) {.Name = #name, .Color = Colors::name}
            Shelf shelf{"By their use",
                        {NAMED(ReplicaText),
                         NAMED(ReplicaInfo),
                         NAMED(ReplicaAttention),
                         NAMED(ReplicaDebug),
                         NAMED(Transparent),
                         NAMED(HalfTransparent),
                         NAMED(HalfTransparent150),
                         NAMED(NearTransparent),
                         NAMED(NearBlack),
                         NAMED(InactiveGray),
                         NAMED(ActiveGeen),
                         NAMED(OutlinePlayer),
                         NAMED(OutlineAlly),
                         NAMED(OutlineEnemy),
                         NAMED(OutlineAllyBuild),
                         NAMED(OutlineEnemyBuild),
                         NAMED(AchiverHalfTransparent200),
                         NAMED(AchiverSelected200),
                         NAMED(Plus),
                         NAMED(Minus),
                         NAMED(EnemyHealth),
                         NAMED(TRYellow),
                         NAMED(UiBlue),
                         NAMED(XpGreen),
                         NAMED(Purple),
                         NAMED(PinkColor),
                         NAMED(FriendColor),
                         NAMED(SosedColor),
                         NAMED(SystemColor),
                         NAMED(RegularColorArt),
                         NAMED(RareColorArt),
                         NAMED(EpicColorArt),
                         NAMED(LegendColorArt),
                         NAMED(RareColor),
                         NAMED(EpicColor),
                         NAMED(LegendColor),
                         NAMED(Orange),
                         NAMED(PetrolRed)}};
#undef NAMED
            // These lights have no names of their own, so they share one label and differ by their
            // order.
            for (const auto& light : Colors::CristallLightColors)
                shelf.Exhibits.push_back({.Name = "CristallLight", .Color = light});
            return shelf;
        }

        // Callers have to write out the enum type, since it selects the right overload of
        // GetColor. Unless a list is passed, all that Things gives for that type is shown.
        template <class E>
        void Add(Shelf& shelf, Color (*find)(E), const std::vector<E>& values = Exhibits::Things<E>())
        {
            for (const auto value : values)
                shelf.Exhibits.push_back({.Name = Exhibits::Label(value), .Color = find(value)});
        }

        Shelf ColorsOfValues()
        {
            Shelf shelf{.Name = "Of values"};
            Add<ERarety>(shelf, &Colors::GetColor);
            // Rarities appear twice with the same labels, first in their usual colours and then in
            // those for art.
            Add<ERarety>(shelf, &Colors::GetColorArt);
            Add<EHeroClass>(shelf, &Colors::GetClassColor);
            auto bosses = Exhibits::Things<EMob>();
            // Mobs for which the lookup gives white are left out, and the rest are passed on as an
            // explicit list.
            std::erase_if(bosses, [](EMob mob) { return Colors::GetColor(mob) == Color::White; });
            Add<EMob>(shelf, &Colors::GetColor, bosses);
            Add<EEnergy>(shelf, &Colors::GetColor);
            Add<ELocationGroup>(shelf, &Colors::GetColor);
            Add<EFraction>(shelf, &Colors::GetColor);
            Add<EHeroState>(shelf, &Colors::GetColor);
            Add<EFriendState>(shelf, &Colors::GetColor);
            return shelf;
        }
    }

    std::vector<Shelf> Exhibits::Palette()
    {
        return {ThemeColors(), NamedColors(), ColorsOfValues()};
    }

    bool Exhibits::IsMark(std::string_view member)
    {
        // Compares whole names and endings, with case: "HeroEnd" is a mark but "Endless" is not.
        // "EndHero" ends in neither word, so it is listed by itself.
        return member == "None" || member == "No" || member == "EndHero" || member.ends_with("Begin") ||
               member.ends_with("End");
    }

    int Exhibits::LastFormOf(EBuilding building)
    {
        constexpr int LastForm = 3;
        // Buildings of these four groups have forms up to 3; any other group stays at form 0.
        switch (BuildingTypeData::Type(building)->Group)
        {
        case EBuildingGroup::LandingCapsules:
        case EBuildingGroup::Capsules:
        case EBuildingGroup::Defence:
        case EBuildingGroup::Upgrades: return LastForm;
        default: return 0;
        }
    }

    std::vector<Shelf> Exhibits::WithMissingOnTop(std::vector<Shelf> shelves)
    {
        Shelf missing{.Name = MissingShelf};
        for (auto& shelf : shelves)
        {
            // Copying has to come before the erasing below, or the missing ones would be lost.
            // Both keep the order, so the new shelf follows that of the old ones.
            std::ranges::copy_if(shelf.Exhibits, std::back_inserter(missing.Exhibits), &Exhibit::IsMissing);
            std::erase_if(shelf.Exhibits, std::mem_fn(&Exhibit::IsMissing));
        }
        shelves.insert(shelves.begin(), std::move(missing));
        // Runs after the insertion so that the shelf of missing things goes too when nothing is
        // missing. Shelves A with a and a missing b, and B with a missing c, become the missing
        // shelf with b and c, then A with a; B is gone.
        std::erase_if(shelves, [](const Shelf& shelf) { return shelf.Exhibits.empty(); });
        return shelves;
    }
}
