/*
 * Reads the recipes and puzzles of a folder, writes them back and keeps the chains of quests in
 * order. ReloadReciepts has to come first: it fills both lists and remembers a failed read, which
 * then blocks writing. Chains exist only as the names in PrevQuest and NextQuest, and the methods
 * that change them work in memory, so the caller must write afterwards. A successful write also
 * renews Base's list and, in a checkout, records what changed.
 */
#include "client/craft/editor/RecipeFiles.h"

#include "common/craft/CraftCommon.h"
#include "common/player/craft/CraftData.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/WholeJson.h"
#include "common/texts/FileResource.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"

namespace Trelvane::Client
{
    namespace
    {
        // A missing file falls back to the built-in text, and without that to an empty list. A
        // file that exists but can't be read is a failure and has no fallback.
        Result<Base::Recipes> Read(const std::string& file, const std::optional<std::string>& built)
        {
            auto text = Files::Exists(file) ? Files::ReadText(file) : Result<std::string>(built.value_or("[]"));
            if (!text)
                return Failure{text.Error()};
            auto recipes = Serialization::FromJson<Base::Recipes>(*text);
            // Null entries go here, so the rest of the code can use each recipe without a check.
            if (recipes)
                std::erase(*recipes, nullptr);
            return recipes;
        }

        // A failed read leaves the list empty. The returned failure is what keeps that empty list
        // from being written over the file.
        std::optional<Failure> Take(Result<Base::Recipes> read, Base::Recipes& list)
        {
            list = read ? *std::move(read) : Base::Recipes();
            return read ? std::nullopt : std::optional(Failure{read.Error()});
        }

        // Returns the text it wrote, from which the caller builds Base's own copies.
        Result<std::string> Write(const std::string& file, const Base::Recipes& recipes)
        {
            auto json = WholeJson(recipes);
            const auto failure = Files::Write(file, json);
            if (!failure.empty())
                return Failure{failure};
            return json;
        }

        // Beside the drawn recipes of a checkout. The next drawing takes these in place of its own.
        struct EditedRecipes
        {
            Base::Recipes Edited;
            std::vector<std::string> Removed; // ids

            FIELDS(Edited, Removed)
        };
        RECORDS(EditedRecipes)

        auto WithId(std::string_view id)
        {
            // Holds a view and no copy, so the id's string must outlive the predicate.
            return [id](const auto& recipe) { return recipe->_id == id; };
        }

        // Adds the difference between two states to the record. With 1 and 2 before, and a changed
        // 2 and a new 3 after, Edited gains 2 and 3 and Removed gains 1. Both states must be of
        // the same kind: recipes compared with puzzles would all count as removed.
        void Note(EditedRecipes& kept, const Base::Recipes& before, const Base::Recipes& after)
        {
            for (const auto& recipe : after)
            {
                const auto old = std::ranges::find_if(before, WithId(recipe->_id));
                if (old != before.end() && WholeJson(Base::Recipes{*old}) == WholeJson(Base::Recipes{recipe}))
                    continue;
                std::erase_if(kept.Edited, WithId(recipe->_id));
                // An id that was removed earlier and is back must not stay listed as removed.
                std::erase(kept.Removed, recipe->_id);
                kept.Edited.push_back(recipe);
            }
            for (const auto& recipe : before)
                if (std::ranges::none_of(after, WithId(recipe->_id)))
                {
                    std::erase_if(kept.Edited, WithId(recipe->_id));
                    kept.Removed.push_back(recipe->_id);
                }
        }

        std::optional<Failure> KeepEdited(const std::string& resources, const Base::Recipes& before,
                                          const Base::Recipes& after)
        {
            const auto drawings = resources + "/../../tools/recipes";
            // The script marks a checkout. Elsewhere there is nothing to record, which counts as
            // success.
            if (!Files::Exists(drawings + "/recipes.js"))
                return std::nullopt;
            const auto file = drawings + "/" + RecipeFiles::EditedFile;
            EditedRecipes kept;
            if (Files::Exists(file))
            {
                const auto text = Files::ReadText(file);
                auto known = text ? Serialization::FromJson<EditedRecipes>(*text) : Failure{text.Error()};
                // Stops at a record that can't be parsed, so earlier edits aren't overwritten by a
                // fresh one.
                if (!known)
                    return Failure{known.Error()};
                kept = *std::move(known);
            }
            const auto old = WholeJson(kept);
            Note(kept, before, after);
            const auto json = WholeJson(kept);
            const auto failure = json == old ? "" : Files::Write(file, json);
            return failure.empty() ? std::nullopt : std::optional(Failure{failure});
        }
    }

    // ---- the files ----

    std::string RecipeFiles::UsualFolder()
    {
        const auto resources = Folders::Working() + "/common/Resources";
        return Files::Exists(resources + "/" + RecieptsFile) ? resources : Folders::Data() + "/Recipes";
    }

    std::optional<Failure> RecipeFiles::ReloadReciepts()
    {
        UnreadRecipes = Take(Read(Folder + "/" + RecieptsFile, FileResource::Reciepts()), ReceptsList);
        UnreadPuzzles = Take(Read(Folder + "/" + PuzzlesFile, FileResource::Puzzles()), PuzzleList);
        // Reversing first puts later entries ahead within a prefix, and the stable sort keeps that
        // while larger prefixes go to the front. W, X, Y, Z with prefixes "", A, A, "" become Y,
        // X, Z, W.
        std::ranges::reverse(ReceptsList);
        std::ranges::stable_sort(ReceptsList, std::greater(), &BaseReciept::Prefix);
        return UnreadRecipes ? UnreadRecipes : UnreadPuzzles;
    }

    std::optional<Failure> RecipeFiles::WriteRecipes() const
    {
        if (UnreadRecipes)
            return UnreadRecipes;
        // Must be read before the write replaces it, as KeepEdited compares the two states. If it
        // can't be read, the write goes on without a record.
        const auto before = Read(Folder + "/" + RecieptsFile, FileResource::Reciepts());
        const auto written = Write(Folder + "/" + RecieptsFile, ReceptsList);
        if (!written)
            return Failure{written.Error()};
        if (const auto failure = before ? KeepEdited(Folder, *before, ReceptsList) : std::nullopt)
            return failure;
        // Parsed anew from the text, so Base shares no objects with the editor and later edits
        // don't reach it before the next write.
        if (Base::I)
            Base::I->ReceptsList = Base::ReadRecipes(*written);
        return std::nullopt;
    }

    std::optional<Failure> RecipeFiles::WritePuzzles() const
    {
        // Kept apart from UnreadRecipes, so one bad file doesn't block writing the other.
        if (UnreadPuzzles)
            return UnreadPuzzles;
        const auto before = Read(Folder + "/" + PuzzlesFile, FileResource::Puzzles());
        const auto written = Write(Folder + "/" + PuzzlesFile, PuzzleList);
        if (!written)
            return Failure{written.Error()};
        if (const auto failure = before ? KeepEdited(Folder, *before, PuzzleList) : std::nullopt)
            return failure;
        if (Base::I)
            Base::I->PuzzleList = Base::ReadPuzzles(*written);
        return std::nullopt;
    }

    Ref<BaseReciept> RecipeFiles::Find(std::string_view id) const
    {
        for (const auto* list : {&ReceptsList, &PuzzleList})
            if (const auto found = std::ranges::find(*list, id, &BaseReciept::_id); found != list->end())
                return *found;
        return nullptr;
    }

    // ---- chains and levels ----

    Ref<BaseQuestReciept> RecipeFiles::FindQuest(std::string_view id) const
    {
        // Null for an unknown id and also for a recipe that is no quest.
        return std::dynamic_pointer_cast<BaseQuestReciept>(Find(id));
    }

    std::vector<Ref<BaseQuestReciept>> RecipeFiles::ChainOf(const Ref<BaseQuestReciept>& quest) const
    {
        auto chain = Common::CraftCommon::CalculateQuestQuene(quest, ReceptsList);
        std::erase(chain, nullptr); // a link to a recipe that there is not
        // The result holds at least the quest itself.
        if (chain.empty())
            chain.push_back(quest);
        return chain;
    }

    // Rewrites both links of each member from its neighbours and empties them at the ends. In A,
    // B, C, B gets A and C. Quests outside the given chain keep their old links.
    void RecipeFiles::Relink(const std::vector<Ref<BaseQuestReciept>>& chain)
    {
        for (size_t i = 0; i < chain.size(); ++i)
        {
            chain[i]->PrevQuest = i > 0 ? chain[i - 1]->Name : "";
            chain[i]->NextQuest = i + 1 < chain.size() ? chain[i + 1]->Name : "";
        }
    }

    void RecipeFiles::Append(const Ref<BaseQuestReciept>& quest, const Ref<BaseQuestReciept>& toChainOf)
    {
        const auto isQuest = [&quest](const auto& other) { return other->_id == quest->_id; };
        auto left = ChainOf(quest);
        std::erase_if(left, isQuest);
        Relink(left); // those that it leaves close up
        auto chain = ChainOf(toChainOf);
        // The quest still has its old links, so following them would give the old chain. Using the
        // rest of it moves the quest to its end: A, B, C with A appended to itself becomes B, C,
        // A.
        if (isQuest(toChainOf))
            chain = left;
        std::erase_if(chain, isQuest);
        chain.push_back(quest);
        Relink(chain);
        // Moves the whole chain to the end of the list in its new order. This also adds a quest
        // that wasn't in the list yet.
        for (const auto& member : chain)
        {
            std::erase_if(ReceptsList, [&member](const auto& recipe) { return recipe->_id == member->_id; });
            ReceptsList.push_back(member);
        }
    }

    void RecipeFiles::Remove(const BaseReciept& recipe)
    {
        // The id is copied because erasing may destroy the recipe that the parameter refers to.
        const auto isIt = [id = recipe._id](const auto& other) { return other->_id == id; };
        // Closes the gap while the quest is still listed: removing B from A, B, C links A with C.
        if (const auto quest = FindQuest(recipe._id))
        {
            auto chain = ChainOf(quest);
            std::erase_if(chain, isIt);
            Relink(chain);
        }
        std::erase_if(ReceptsList, isIt);
        std::erase_if(PuzzleList, isIt);
    }

    // Changes the links that bear the old name, then the name itself; the other order would lose
    // the name to look for. Empty links mean the end of a chain and are skipped, even if the old
    // name is empty.
    void RecipeFiles::Rename(BaseReciept& recipe, const std::string& name) const
    {
        if (recipe.Name == name)
            return;
        for (const auto& other : ReceptsList)
            if (auto* quest = dynamic_cast<BaseQuestReciept*>(other.get()))
                for (auto* link : {&quest->PrevQuest, &quest->NextQuest})
                    if (!link->empty() && *link == recipe.Name)
                        *link = name;
        recipe.Name = name;
    }

    // Trades id, name and place but not the rest, so each board takes over the other's position.
    // Neighbours need no change, since they link by names that stay in the same places.
    void RecipeFiles::Swap(BaseQuestReciept& a, BaseQuestReciept& b)
    {
        std::swap(a._id, b._id);
        std::swap(a.Name, b.Name);
        std::swap(a.Prefix, b.Prefix);
        std::swap(a.RequiredLevel, b.RequiredLevel);
        std::swap(a.NextQuest, b.NextQuest);
        std::swap(a.PrevQuest, b.PrevQuest);
    }

    // Gives the level and the position within it. An unlisted quest gets level 0 without a
    // position, which tells it from one really on level 0.
    static auto PlaceOf(std::string_view quest)
    {
        const auto levels = CraftData::QuestLevel();
        for (size_t level = 0; level < levels.size(); ++level)
            if (const auto found = std::ranges::find(levels[level], quest); found != levels[level].end())
                return std::pair(level, std::optional<size_t>(found - levels[level].begin()));
        return std::pair(size_t(0), std::optional<size_t>());
    }

    int RecipeFiles::GetQuestLvl(std::string_view qname)
    {
        return static_cast<int>(PlaceOf(qname).first);
    }

    void RecipeFiles::RankQuests() const
    {
        constexpr std::string_view Abs = "ABCDE";
        constexpr size_t chainLength = 3;

        for (const auto& recipe : ReceptsList)
        {
            const auto [level, place] = PlaceOf(recipe->Name);
            recipe->RequiredLevel = static_cast<int>(level);
            // Places 0 to 2 get no prefix, 3 to 5 get A, 6 to 8 get B: place 7 gives 7 / 3 - 1 =
            // 1. The letters last through place 17, so a longer level needs more of them. An
            // unlisted recipe keeps its prefix but has its level set to 0.
            if (place)
                recipe->Prefix = *place < chainLength ? "" : Abs.substr(*place / chainLength - 1, 1);
        }
    }
}
