#pragma once

#include "client/core/start/Config.h"
#include "client/craft/CraftQuestGoals.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct BaseReciept;
}

namespace Trelvane::Client
{
    // What all craft screens look up: recipes, puzzles and their goals. It also owns the device's configuration.
    struct Base : Component
    {
        using Recipes = std::vector<Ref<BaseReciept>>;

        static inline Link<Base> I;

        bool IsDebugMode = false;
        Link<Text> DevelopeConsole;
        std::vector<Ref<Sprite>> RatityList; // by rarity
        FIELDS_AFTER(Component, IsDebugMode, DevelopeConsole, RatityList)

        // Both are empty until they have been read, beside the main thread.
        Recipes ReceptsList; // by level
        Recipes PuzzleList;
        bool IsLoaded = false;

        Config GameConfig;
        CraftQuestGoals::Table QuestsGoals = CraftQuestGoals::All();

        static Ref<BaseReciept> FindReciept(std::string_view name); // or a puzzle; none before they are there
        static bool IsDeveloper() { return I && I->IsDebugMode; }

        // Changes the configuration and writes it at once, when the edit answers true.
        static void EditConfig(const std::function<bool(Config&)>& edit);

        // Ordered and numbered; empty when the text can't be read.
        static Recipes ReadRecipes(std::string_view json);
        static Recipes ReadPuzzles(std::string_view json);

        static Vector2 MinimizeRezolution(Vector2 size); // no side above 2048

        void OnWake() override;
        void OnStart() override;
        void OnDisable() override;

    private:
        void Init();
        void LoadStreamAsset();
        static std::pair<Recipes, Recipes> LoadedData();
    };
}
