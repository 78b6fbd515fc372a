#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "platform/maths/Color.h"

namespace Trelvane::Common
{
    enum class EEnergy : int;
    enum class EFraction : int;
    enum class EFriendState : int;
    enum class EHeroClass : uint8_t;
    enum class EHeroState : int;
    enum class ELocationGroup : int;
    enum class EMob : int;
    enum class ERarety : uint8_t;

    struct ChatMessage;
    struct ChatUserResult;
    struct TerraBoss;
}

namespace Trelvane::Client
{
    struct ColorsOutOf256
    {
        // 255 stays just below the full colour.
        static constexpr Color Color256(int r, int g, int b)
        {
            return {static_cast<float>(r) / 256, static_cast<float>(g) / 256, static_cast<float>(b) / 256, 1};
        }
        static constexpr Color Color256(int gray) { return Color256(gray, gray, gray); }
    };

    // The colours of the interface by what they are for, and those of the game's own values.
    struct Colors : ColorsOutOf256
    {
        // Texts.
        static constexpr Color ReplicaText = Color::White;
        static constexpr Color ReplicaInfo = Color::Yellow;
        static constexpr Color ReplicaAttention = Color::Red;
        static constexpr Color ReplicaDebug = Color::Red;

        static constexpr Color Transparent{1, 1, 1, 0};
        static constexpr Color HalfTransparent{1, 1, 1, 0.5F};
        static constexpr Color HalfTransparent150{1, 1, 1, 0.6F}; // players far off on the social map
        static constexpr Color NearTransparent{1, 1, 1, 0.1F};
        static constexpr Color NearBlack{0.05F, 0.05F, 0.05F, 1};
        static constexpr Color InactiveGray{0.3F, 0.3F, 0.3F, 1}; // lines of progress and buttons
        static constexpr Color ActiveGeen{0, 1, 1, 1};

        // Outlines of units.
        static constexpr Color OutlinePlayer = Color::White;
        static constexpr Color OutlineAlly = Color256(22, 144, 246);
        static constexpr Color OutlineEnemy = Color256(223, 26, 100);
        static constexpr Color OutlineAllyBuild = Color256(150, 223, 26); // also a good thing, highlighted
        static constexpr Color OutlineEnemyBuild = Color256(255, 111, 0);

        static constexpr Color AchiverHalfTransparent200{1, 1, 1, 0.9F};
        static constexpr Color AchiverSelected200{0.5F, 1, 0.5F, 0.9F};
        static constexpr Color Plus{0.7F, 1, 0.7F, 1}; // the better value of two
        static constexpr Color Minus{1, 0.7F, 0.7F, 1};
        static constexpr Color EnemyHealth{1, 0, 0, 1};
        static constexpr Color TRYellow{1, 0.82F, 0.35F, 1}; // the game's own: titles, highlights
        static constexpr Color UiBlue = Color256(0, 23, 86);
        static constexpr Color XpGreen{0, 1, 0.5F, 1};
        static constexpr Color Purple{0.5F, 0, 0.5F, 1};
        static constexpr Color PinkColor{1, 0.35F, 0.85F, 1};

        // One of them is drawn for each crystal of the terrain.
        static constexpr std::array<Color, 4> CristallLightColors{
            {{0.95F, 0.32F, 0.32F, 1}, {0.18F, 0.58F, 0.3F, 1}, {0.97F, 0.63F, 0.44F, 1}, {0.95F, 0.19F, 0.78F, 1}}};

        // Who writes in the chat.
        static constexpr Color FriendColor{0.6F, 0.85F, 0.91F, 1};
        static constexpr Color SosedColor{1, 0.73F, 0.55F, 1};
        static constexpr Color SystemColor{0.93F, 0.38F, 0.22F, 1};

        // Rarities: behind the art of an item, and its own.
        static constexpr float Trans = 0.8F;
        static constexpr Color RegularColorArt{0, 0.09F, 0.33F, Trans};
        static constexpr Color RareColorArt{0.27F, 0.45F, 1, Trans};
        static constexpr Color EpicColorArt{1, 0.75F, 0.1F, Trans};
        static constexpr Color LegendColorArt{0.75F, 0.1F, 1, Trans};
        static constexpr Color RareColor{0.5F, 0.5F, 1, 1};
        static constexpr Color EpicColor = Color::Yellow;
        static constexpr Color LegendColor{0.5F, 0, 1, 1};

        static constexpr Color Orange{1, 0.5F, 0, 1};
        static constexpr Color PetrolRed{0, 1, 1, 0.67F}; // the floating picture over an object

        static constexpr const char* Pink = "FF58DFFF"; // in texts

        static Color GetChanceColor(float chance); // 0 to 1
        static Color GetChanceTextColor(float chance);
        static Color GetColor(EFraction f);
        static Color GetColor(EHeroState c);
        static Color GetColor(EFriendState c);
        static Color GetColor(std::string_view userId); // by what he is to the player
        static Color GetColor(const ChatMessage& message);
        static Color GetColor(const ChatUserResult& cur);
        static Color GetColor(const TerraBoss& b);
        static Color GetColor(EMob id); // white for all but bosses
        static Color GetColor(EEnergy e);
        static Color GetColor(ELocationGroup e);
        static Color GetColor(ERarety e);
        static Color GetColorArt(ERarety e);
        static Color GetClassColor(EHeroClass c);
    };
}
