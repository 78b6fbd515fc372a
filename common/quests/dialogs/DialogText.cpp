/*
 * Turns the stored text of a dialog line into what is shown, filling placeholders such as $Name
 * from the current hero, person, item, task and player. GetVisibleText goes through the text once:
 * PlaceAt cuts out a placeholder, and GetDialogTextReplace finds its value. Inserted values are
 * not scanned again, so a "$" inside a hero's name stays as it is. With color on, the values are
 * wrapped in a color tag; with it off, color tags are reduced to square brackets.
 */
#include <regex>

#include <fmt/format.h>

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/ERarety.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EZvanie.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonType.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/StringExtensions.h"

// Texts of dialogs as the player reads them.
namespace Trelvane::Common
{
    namespace
    {
        constexpr std::string_view VarMark = "$Var";
        constexpr const char* PlaceColor = "ffd359";
        // Matches opening and closing tags alike: the optional sign before "color" takes the
        // slash, and up to ten signs may follow, as in "=#ffd359".
        const std::regex MatchColorAll("<.?color([^>]{0,10})>");
        const std::regex MatchColorBegin("<color=#([^>]{0,8})>");
        constexpr std::string_view MatchColorEnd = "</color>";

        // The length of the letter, digit or underscore at the start of a text; 0 for any other sign.
        size_t WordSign(std::string_view text)
        {
            if (text.empty())
                return 0;
            // The cast matters because std::isalnum is undefined for negative values, which a
            // plain char may hold for non-ASCII bytes.
            const auto byte = static_cast<unsigned char>(text[0]);
            if (byte < 0x80)
                return std::isalnum(byte) || byte == '_' ? 1 : 0;
            // The first byte of a UTF-8 sign tells its length. Cyrillic "я" is D1 8F, so 2 and a
            // letter; "«" is C2 AB and falls below C3; a "“" is E2 80 9C and falls below E4. Both
            // of these end a word.
            const size_t length = byte >= 0xF0 ? 4 : byte >= 0xE0 ? 3 : 2;
            // Two bytes: Latin, Greek and Cyrillic from "À" on. Three: Chinese and its neighbours, but no punctuation.
            const bool isLetter = (length == 2 && byte >= 0xC3) || (length == 3 && byte >= 0xE4 && byte <= 0xED);
            // A sign cut off by the end of the text counts as no letter, which keeps the caller
            // from stepping past the end.
            return isLetter && length <= text.size() ? length : 0;
        }

        // A placeholder at the start of a text: "$" and a word, or a backslash and a blank. Empty when there is none.
        std::string_view PlaceAt(std::string_view text)
        {
            if (text.starts_with("\\ "))
                return text.substr(0, 2);
            // Starts behind the "$", so the text must not be empty. "$Name, hi" gives "$Name"; a
            // lone "$" leaves end at 1 and is no placeholder.
            size_t end = 1;
            while (const size_t sign = WordSign(text.substr(end)))
                end += sign;
            return text.starts_with('$') && end > 1 ? text.substr(0, end) : std::string_view();
        }

        void ReplaceAll(std::string& text, std::string_view what, std::string_view by)
        {
            // The search goes on behind the inserted text, so a replacement that contains the
            // searched text is not replaced again. The searched text must not be empty, or the
            // loop would never end.
            for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + by.size()))
                text.replace(at, what.size(), by);
        }
    }

    std::string DialogLogic::GetVisibleText(const std::string& text, bool color)
    {
        std::string shown;
        for (size_t at = 0; at < text.size();)
        {
            const auto place = PlaceAt(std::string_view(text).substr(at));
            if (place.empty())
            {
                // Copying byte by byte keeps UTF-8 signs whole, since their further bytes can
                // equal neither "$" nor a backslash.
                shown += text[at++];
                continue;
            }
            at += place.size();
            try
            {
                // Everything behind the mark is the variable's name: "$Varkills" shows the
                // variable "kills". This is tested first, so no other placeholder can begin with
                // $Var, and the number gets no color.
                if (place.starts_with(VarMark))
                    shown += std::to_string(QuestProfile->GetVar(std::string(place.substr(VarMark.size()))));
                else
                    shown += color ? StringExtensions::InColor(GetDialogTextReplace(place), PlaceColor)
                                   : GetDialogTextReplace(place);
            }
            catch (const std::exception& e)
            {
                // A failed value is replaced by its error message, and the scan goes on behind the
                // placeholder, so the rest of the text is still shown.
                shown += fmt::format("[Ошибка загрузки текста: {0}]", e.what());
            }
        }
        if (color)
            return shown;
        // "<color=#ffd359>Sword</color>" becomes "[Sword]".
        ReplaceAll(shown, MatchColorEnd, "]");
        return std::regex_replace(shown, MatchColorBegin, "[");
    }

    std::string DialogLogic::GetVisibleText(const DialogLine* line)
    {
        return !line || line->Text.empty() ? "..." : GetVisibleText(line->Text, true);
    }

    std::string DialogLogic::RemoveColorTags(const std::string& s)
    {
        return std::regex_replace(s, MatchColorAll, "");
    }

    // Names must match as a whole. One that is unknown, or whose Npc or task is absent, falls
    // through to the end and is shown in brackets, such as "[$NpcName]"; the item placeholders and
    // $Brigada give an empty text instead.
    std::string DialogLogic::GetDialogTextReplace(std::string_view v)
    {
        using TextLocalExt::Name;
        const auto& hero = *Character;
        const auto* item = Dop && Dop->Item ? &*Dop->Item : nullptr;

        if (v == "$Name" || v == "$HeroNik")
            return hero.Name;
        if (v == "$HeroName")
            return Name(hero.HeroType);
        if (v == "$HeroRace")
            return Name(hero.RaceType);
        // A hero without classes makes at() throw, which GetVisibleText turns into an error
        // message in the text.
        if (v == "$HeroClass")
            return Name(hero.Classes.at(0));
        if (v == "$HeroLevel")
            return std::to_string(hero.Level);

        if (v == "$PlayerName")
            return Params.Player->Account.NickName;
        if (v == "$Zvanie")
            return Name(Params.Player->GetZvanie(&hero));
        if (v == "$DayBoxChance")
            return std::to_string(Params.Player->CurrenciesNds.DayBoxOpenChance());
        if (v == "$Brigada")
            return Params.TerraPlayer && Params.TerraPlayer->Social ? InLanguage(Params.TerraPlayer->Social->BrigadName)
                                                                    : "";

        if (v == "$NpcName" && Npc)
            return Name(Npc->Id);
        if (v == "$NpcRace" && Npc && Npc->GetPersonType())
            return Name(Npc->GetPersonType()->Race);
        if (v == "$NpcClass" && Npc && Npc->GetPersonType())
            return Name(Npc->GetPersonType()->Class);

        if (v == "$Daylik" && SelectedDaylik)
            return TextLocalExt::GetName(*SelectedDaylik);
        if (v == "$DaylikTask" && SelectedDaylik)
            return SelectedDaylik->GetTaskName();

        if (v == "$Item")
            return item ? Name(*item) : "";
        if (v == "$Count")
            return item ? std::to_string(item->Count) : "";
        if (v == "$Rarety")
            return item && item->Item ? TextLocalExt::GetTextM(item->Item->Rarety) : "";
        if (v == "$Obj")
            return Dop ? Dop->Obj : "";

        // The line break needs a sign behind it that is no letter, digit or underscore: "$nHello"
        // is read as one unknown word.
        if (v == "$n")
            return "\n";
        // The blank is part of the placeholder and disappears with it.
        if (v == "\\ ")
            return "\\";
        return "[" + std::string(v) + "]";
    }
}
