#pragma once

#include <string>

#include "client/craft/Base.h"
#include "common/craft/BaseQuestReciept.h"

namespace Trelvane::Client
{
    // The texts that the game's recipes and puzzles are built from, as the level editor reads and writes them. What is
    // written is at once what this game plays.
    struct RecipeFiles
    {
        static constexpr const char* RecieptsFile = "Reciepts.txt";
        static constexpr const char* PuzzlesFile = "Puzzles.txt";
        static constexpr const char* EditedFile = "Edited.txt"; // beside the drawings in tools/recipes

        std::string Folder = UsualFolder();
        Base::Recipes ReceptsList; // the last letters first, and those without a prefix last
        Base::Recipes PuzzleList;
        std::optional<Failure> UnreadRecipes, UnreadPuzzles; // why a list could not be read

        static std::string UsualFolder(); // of a checkout's resources; elsewhere the player's own

        std::optional<Failure> ReloadReciepts(); // what was built into the game where nothing has been written yet
        // A list that could not be read is not written: the file keeps what it has.
        std::optional<Failure> WriteRecipes() const;
        std::optional<Failure> WritePuzzles() const;

        Ref<BaseReciept> Find(std::string_view id) const;
        Ref<BaseQuestReciept> FindQuest(std::string_view id) const;
        std::vector<Ref<BaseQuestReciept>> ChainOf(const Ref<BaseQuestReciept>& quest) const;

        // Levels and prefixes by the catalogue of quests.
        void RankQuests() const;
        static int GetQuestLvl(std::string_view qname);

        static void Relink(const std::vector<Ref<BaseQuestReciept>>& chain);
        void Append(const Ref<BaseQuestReciept>& quest, const Ref<BaseQuestReciept>& toChainOf);
        void Remove(const BaseReciept& recipe);                          // its chain closes up
        void Rename(BaseReciept& recipe, const std::string& name) const; // its neighbours keep their link

        // Everything but their contents: two quests trade their places.
        static void Swap(BaseQuestReciept& a, BaseQuestReciept& b);
    };
}
