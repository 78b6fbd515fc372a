/*
 * Gives the event names, parameter keys and fixed values that the analytics handlers pass to Tell
 * as plain C strings. Being constexpr in a namespace, they are separate in each source file that
 * includes them, so compare them as text and not by address.
 */
#pragma once

// The names of common events and values, as the readers of the analytics know them.
namespace Trelvane::Client::AnalyticsNames
{
    // Names of events, in lower case with underscores, unlike the game's own further down.
    constexpr const char *SignUp = "sign_up", *Login = "login", *LevelUp = "level_up",
                         *SelectContent = "select_content", *Share = "share", *TutorialBegin = "tutorial_begin",
                         *TutorialComplete = "tutorial_complete", *UnlockAchievement = "unlock_achievement",
                         *ViewItem = "view_item", *EarnVirtualCurrency = "earn_virtual_currency",
                         *SpendVirtualCurrency = "spend_virtual_currency";

    // Keys for the values of an event. Case matters: Price is "price", while OnEquipment also
    // sends a separate "Price".
    constexpr const char *AchievementId = "achievement_id", *Character = "character", *ContentType = "content_type",
                         *ItemId = "item_id", *ItemName = "item_name", *Level = "level", *Method = "method",
                         *Price = "price", *PromotionId = "promotion_id", *Quantity = "quantity", *Score = "score",
                         *ScreenClass = "screen_class", *Value = "value",
                         *VirtualCurrencyName = "virtual_currency_name";

    // The game's own.
    constexpr const char *EventTutorialStage = "TutorialStage", *EventTutorialMission = "TutorialMission",
                         *EventSandboxBegin = "SandboxBegin", *EventDayliks = "Dayliks", *EventBuildings = "Buildings";

    // The constant and its text may differ, as with ParamDurab and "Durability"; the text is what
    // gets sent.
    constexpr const char *ParamStep = "Step", *ParamState = "State", *ParamSkill = "Skill", *ParamBuy = "Buy",
                         *ParamSell = "Sell", *ParamGroup = "Group", *ParamCP = "CP", *ParamEnemyCP = "EnemyCP",
                         *ParamLifeTime = "LifeTime", *ParamSessionTime = "SessionTime", *ParamSession = "Session",
                         *ParamDay = "Day", *ParamResult = "Result", *ParamXP = "XP", *ParamStars = "Stars",
                         *ParamMaterial = "Material", *ParamSlots = "Slots", *ParamHelp = "Help",
                         *ParamDurab = "Durability", *ParamShields = "Shields", *ParamAnomality = "Anomality",
                         *ParamWeight = "Weight", *ParamWeapon = "Weapon", *ParamRarity = "Rarity",
                         *ParamTitan = "Titan", *ParamBonuses = "Bonuses";

    // Typed with a Latin C it would look the same but be another key, and the figures would split
    // in two.
    constexpr const char* ParamCasing = "\u0421asing"; // a Cyrillic letter, as in all that was told before

    // These are sent as values, not as keys.
    constexpr const char *ValuePass = "Pass", *ValueCreate = "Create", *ValueChange = "Change",
                         *ValueReconnect = "Reconnect", *ValueInvitation = "Invitation", *ValueWargear = "Wargear",
                         *ValueAbility = "Ability";

    // ShowInfo cuts the texts it reports to this length.
    constexpr int MaxSize = 30; // characters of a text
}
