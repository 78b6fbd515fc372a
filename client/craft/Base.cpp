#include "client/craft/Base.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/DataLoader.h"
#include "client/core/start/DoNotDestroyedObjects.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/player/craft/CraftData.h"
#include "common/protocol/Serialization.h"
#include "common/texts/FileResource.h"
#include "platform/time/Workers.h"

namespace Trelvane::Client
{
    RECORDS(Base)

    namespace
    {
        // Gives an empty list on unreadable text, and drops null entries so that the sorting and
        // numbering below can follow each pointer.
        Base::Recipes Parse(std::string_view json)
        {
            auto recipes = Serialization::FromJson<Base::Recipes>(json);
            if (!recipes)
            {
                EngineLog::Error("The recipes can't be read: " + recipes.Error());
                return {};
            }
            std::erase(*recipes, nullptr);
            return *std::move(recipes);
        }

        // Takes the list by value: filtering and sorting touch only this copy, while numQuest is
        // written to the objects shared with the caller's list. Numbers start at 1.
        template <class Key>
        void NumberQuests(Base::Recipes recipes, Key key)
        {
            std::erase_if(recipes, [](const auto& recipe) { return !dynamic_cast<BaseQuestReciept*>(recipe.get()); });
            std::ranges::stable_sort(recipes, {}, key);
            int number = 0;
            for (const auto& recipe : recipes)
                recipe->numQuest = ++number;
        }
    }

    Base::Recipes Base::ReadRecipes(std::string_view json)
    {
        auto recipes = Parse(json);
        // The sort is stable, so levels 5, 2, 5 become 2, 5, 5 with both fives in their former
        // order. Numbering afterwards leaves this order alone.
        std::ranges::stable_sort(recipes, {}, &BaseReciept::RequiredLevel);
        NumberQuests(recipes, [](const auto& recipe) { return CraftData::GetQuestPosition(recipe->Name); });
        return recipes;
    }

    Base::Recipes Base::ReadPuzzles(std::string_view json)
    {
        auto puzzles = Parse(json);
        NumberQuests(puzzles, [](const auto& puzzle) { return puzzle->Name; });
        return puzzles;
    }

    Ref<BaseReciept> Base::FindReciept(std::string_view name)
    {
        if (!I)
            return nullptr;
        // Recipes are searched first, so a recipe wins over a puzzle of the same name.
        for (const auto* list : {&I->ReceptsList, &I->PuzzleList})
            if (const auto found = std::ranges::find(*list, name, &BaseReciept::Name); found != list->end())
                return *found;
        return nullptr;
    }

    void Base::EditConfig(const std::function<bool(Config&)>& edit)
    {
        // The edit works on a copy, so a refused edit changes neither the file nor GameConfig.
        auto config = I ? I->GameConfig : DataLoader::LoadConfig();
        if (!edit(config))
            return;
        DataLoader::SaveConfig(config);
        if (I)
            I->GameConfig = std::move(config);
    }

    Vector2 Base::MinimizeRezolution(Vector2 size)
    {
        constexpr float MostPixels = 2048;
        // MostPixels takes part in the maximum so that small pictures aren't enlarged: 1000 x 500
        // stays, while 4096 x 1000 becomes 2048 x 500.
        const float longer = std::max({size.X, size.Y, MostPixels});
        return {std::trunc(MostPixels * size.X / longer), std::trunc(MostPixels * size.Y / longer)};
    }

    void Base::OnWake()
    {
        I = this;
        GameConfig = DataLoader::LoadConfig();
    }

    void Base::OnStart()
    {
        if (DoNotDestroyedObjects::I)
            DoNotDestroyedObjects::Add(GetObject());
        Init();
    }

    void Base::OnDisable()
    {
        DataLoader::SaveConfig(GameConfig);
    }

    void Base::Init()
    {
        if (!ServerController::Game)
            return;
        ServerController::Game->OnServerGetWiped.Add(
            this,
            [this](const std::string&)
            {
                if (DevelopeConsole)
                    DevelopeConsole->Content += "\n<color=green> Execute : Wipe/Pull Completed</color>";
            });
        LoadStreamAsset();
    }

    std::pair<Base::Recipes, Base::Recipes> Base::LoadedData()
    {
        // Absent text counts as an empty list, which parses without an error.
        return {ReadRecipes(FileResource::Reciepts().value_or("[]")),
                ReadPuzzles(FileResource::Puzzles().value_or("[]"))};
    }

    void Base::LoadStreamAsset()
    {
        Workers::Run(&Base::LoadedData)
            .Then(
                [self = Link<Base>(this)](auto lists)
                {
                    // The component may be gone by the time the lists arrive.
                    if (!self)
                        return;
                    std::tie(self->ReceptsList, self->PuzzleList) = std::move(lists);
                    self->IsLoaded = true;
                });
    }
}
