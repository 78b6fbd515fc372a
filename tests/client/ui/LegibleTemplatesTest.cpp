/*
 * Checks that the words in the theme and in the interface templates can be read: large enough,
 * distinct from their ground and not cut off. Frames reads the colour in the middle of each frame
 * picture once and then works out what lies behind a text by going up through its parents. The
 * tests mix that ground with the words' own colour and hand both to ContrastOf. The first looks at
 * the plates of the theme, the second at the texts of the templates in two folders, and the last
 * measures a long name in narrow places.
 */
#include <regex>

#include <fmt/ranges.h>

#include "Contrast.h"
#include "client/ClientFixture.h"
#include "platform/input/Input.h"
#include "platform/interface/Button.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Theme.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float LeastSize = 20; // units of a canvas whose shorter side has 1080
        constexpr float LeastContrast = 4.5F, LeastWhenClosed = 3;

        // Both, the lower one as far as it is seen.
        Color Under(Color upper, Color lower)
        {
            // The lower colour counts only as far as the upper one lets it through. With 0.5 over
            // 0.5, seen is 0.25 and all is 0.75, so the upper has two thirds of the mixture and
            // the lower one third. Two wholly clear colours give 0 for all, hence the test before
            // the division.
            const float seen = lower.A * (1 - upper.A), all = upper.A + seen;
            const auto mix = [&](float a, float b) { return all == 0 ? 0 : (a * upper.A + b * seen) / all; };
            return {mix(upper.R, lower.R), mix(upper.G, lower.G), mix(upper.B, lower.B), all};
        }

        // The middle of each frame of the theme.
        class Frames
        {
        public:
            Frames()
            {
                for (const auto& file : Resources::FindAll("frames", ".png"))
                {
                    const auto picture = Picture::LoadPng(file.File);
                    // Index of the first of the four bytes of the middle pixel: whole rows first,
                    // then half a row. A picture 10 wide and 4 high gives (2 * 10 + 5) * 4 = 100.
                    // The cast makes the product a size_t, so large pictures do not overflow an
                    // int.
                    const auto middle =
                        (static_cast<size_t>(picture->Height / 2) * picture->Width + picture->Width / 2) * 4;
                    const auto part = [&](size_t i) { return static_cast<float>(picture->Pixels[middle + i]) / 255; };
                    colors_[Resources::Load<Sprite>(file.Path)->Name] = {part(0), part(1), part(2), part(3)};
                }
            }

            Color ColorOf(const Ref<Sprite>& frame) const
            {
                // No frame and a frame of unknown name both end as Clear, which adds nothing to
                // the ground, so GroundOf goes on to the next parent.
                const auto found = frame ? colors_.find(frame->Name) : colors_.end();
                return found == colors_.end() ? Color::Clear : found->second;
            }

            // What lies behind the words on a widget; none where the code brings the picture.
            std::optional<Color> GroundOf(const Object& words) const
            {
                Color ground = Color::Clear;
                // Starts at the words' own object and lays each picture further up beneath what
                // has been gathered, until the ground is opaque or the parents end.
                for (const auto* object = &words; object && ground.A < 1; object = object->Parent())
                {
                    const auto* image = object->GetComponent<Image>();
                    if (!image || !image->IsEnabled())
                        continue;
                    const auto* control = object->GetComponent<Control>();
                    // A control without a sprite of its own is judged by the normal plate of its
                    // style; other widgets have only their own sprite.
                    const auto frame =
                        image->Sprite || !control ? image->Sprite : Theme::Current().PlateOf(control->Style).Normal;
                    // A plain white image without a frame says nothing about what will be seen
                    // there, so no ground is given. With a tint it counts as an area of that
                    // colour.
                    if (!frame && image->Color == Color::White)
                        return std::nullopt;
                    const auto own = frame ? ColorOf(frame) : Color::White;
                    ground = Under(ground, {own.R * image->Color.R, own.G * image->Color.G, own.B * image->Color.B,
                                            own.A * image->Color.A});
                }
                // Below this cover too much depends on what happens to lie behind, and no ground
                // is given. A single layer of 0.5 is left out, while two of them reach 0.75 and
                // are judged, with the theme's Night filling the rest.
                constexpr float mostly = 0.6F;
                return ground.A < mostly ? std::nullopt
                                         : std::optional(Under(ground, Theme::Current().ColorOf("Night")));
            }

        private:
            std::map<std::string, Color> colors_; // by the frame's name: a sprite may be loaded anew
        };
    }

    class LegibleTemplatesTest : public ClientFixture
    {
    protected:
        Input Keys;
        Interface Screen{{1280, 720}};
    };

    TEST_F(LegibleTemplatesTest, EveryPlateOfTheThemeCarriesItsWords)
    {
        const Frames frames;
        const auto night = Theme::Current().ColorOf("Night");
        for (const auto* name : {"Button", "Main", "Danger", "Field", "Card", "Tile", "Row"})
        {
            const auto& plate = Theme::Current().PlateOf(name);
            // A state without a frame of its own is measured on the normal one. Left as it is, it
            // would count as Clear, and the words would be compared with Night alone.
            const auto contrast = [&](Color words, const Ref<Sprite>& frame)
            { return ContrastOf(words, Under(frames.ColorOf(frame ? frame : plate.Normal), night)); };
            for (const auto& frame : {plate.Normal, plate.Highlighted, plate.Pressed})
                EXPECT_GE(contrast(plate.Text, frame), LeastContrast) << name;
            EXPECT_GE(contrast(plate.TextDisabled, plate.Disabled), LeastWhenClosed) << name;
        }
    }

    TEST_F(LegibleTemplatesTest, WordsAreLargeEnoughAndStandOutFromTheirPlate)
    {
        // The whole name has to match, not a part of it: Place12 is on the map, Placeholder is
        // not.
        static const std::regex onMap(
            "(Biom|Place|Point)\\d*|Chest|Encounter|Line|MineOrLair|Offer|Player|Port|Task|Way");
        const Frames frames;
        // Sets, so that a path met several times is reported once and the lists come out sorted.
        std::set<std::string> small, pale;
        for (const auto* folder : {"UI", "Prefabs/UIObjects"})
            for (const auto* top : Templates::FindAll(folder))
                for (const auto* text : top->GetComponentsBelow<Text>(true))
                {
                    std::string place;
                    bool isOnMap = false;
                    for (const auto* object = &text->GetObject(); object; object = object->Parent())
                    {
                        // The way leads upwards, so each name is put in front: a text Name in a
                        // Card is reported as Card/Name. One matching parent is enough to exempt
                        // the text from the check of size, though not from that of contrast.
                        place = object->Name + (place.empty() ? "" : "/" + place);
                        isOnMap |= std::regex_match(object->Name, onMap); // which comes near
                    }
                    // A size of 0 or less is not judged as such. A fitted text is judged by the
                    // least size to which it may shrink, whatever its full size is.
                    if (!isOnMap &&
                        ((text->Size > 0 && text->Size < LeastSize) || (text->IsFitted && text->LeastSize < LeastSize)))
                        small.insert(place);
                    const auto ground = frames.GroundOf(text->GetObject());
                    // A negative red stands for a colour that is not set, and the style's colour
                    // is used instead. Words may be translucent, so they are laid over their
                    // ground before the two are compared; those with an outline are left out.
                    const auto color = text->Color.R < 0 ? Theme::Current().TextOf(text->Style).Color : text->Color;
                    if (ground && text->OutlineColor.A == 0 &&
                        ContrastOf(Under(color, *ground), *ground) < LeastContrast)
                        pale.insert(place);
                }
        // Compared as text and not by empty(), so that a failure prints the places themselves, one
        // to a line.
        EXPECT_EQ(fmt::format("{}", fmt::join(small, "\n")), "");
        EXPECT_EQ(fmt::format("{}", fmt::join(pale, "\n")), "");
    }

    TEST_F(LegibleTemplatesTest, ALongNicknameIsReadWhole)
    {
        const struct
        {
            const char *Template, *Name;
            float Width;
        } places[]{{"UI/Center/WarPlayer", "Name", 300},
                   {"UI/Center/PlayerCard", "Player", 330},
                   {"UI/SocialMap/Player", "PlayerName", 84}};
        for (const auto& [file, name, width] : places)
        {
            SCOPED_TRACE(file);
            auto& place = *Clone(Templates::Find(file));
            // The width is set by hand, as the template stands here without the layout that would
            // surround it.
            place.GetComponent<Rectangle>()->SetWidth(width);
            auto& text = *place.FindBelow(name)->GetComponent<Text>();
            text.Content = "MAXIMILIAN WOODHOUSE";
            // The name has 20 signs, and all 20 must be counted as shown, even in the narrowest
            // place of 84.
            EXPECT_EQ(text.SignCount(), std::ssize(text.Content)) << "its end is cut off";
        }
    }
}
