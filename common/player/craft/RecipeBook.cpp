/*
 * Looks recipes and puzzles up by name in one map, which is parsed from two JSON texts on the
 * first call and then kept.
 */
#include "common/player/craft/RecipeBook.h"

#include <map>

#include "common/craft/BaseReciept.h"
#include "common/protocol/Serialization.h"
#include "common/texts/FileResource.h"

namespace Trelvane::Common
{
    Ref<const BaseReciept> RecipeBook::Find(std::string_view name)
    {
        static const auto book = []
        {
            std::map<std::string, Ref<const BaseReciept>, std::less<>> all;
            for (const auto& text : {FileResource::Reciepts(), FileResource::Puzzles()})
            {
                const auto recipes = Serialization::FromJson<std::vector<Ref<BaseReciept>>>(text.value());
                // A throw leaves the static unset, so the next call reads the texts again.
                if (!recipes)
                    throw std::logic_error("the recipes cannot be read: " + recipes.Error());
                // Puzzles are read second, so a puzzle replaces a recipe of the same name.
                for (const auto& recipe : *recipes)
                    all[recipe->Name] = recipe;
            }
            return all;
        }();
        const auto found = book.find(name);
        return found == book.end() ? nullptr : found->second;
    }
}
