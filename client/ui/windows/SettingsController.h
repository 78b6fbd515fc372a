#pragma once

#include "common/util/ESettingsTitle.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/interface/Toggle.h"

namespace Trelvane::Client
{
    struct SettingsRow;

    // One switch of the settings.
    struct SettingsItem : Component
    {
        Required<Platform::Toggle> Toggle;
        Required<Platform::Text> Text;
        Required<Button> HelpBtn;

        FIELDS_AFTER(Component, Toggle, Text, HelpBtn)
    };

    // The title of a section; for a few seconds it tells what one of its switches is for.
    struct SettingsTitle : Component
    {
        static constexpr float HelpSeconds = 3;

        Required<Text> title, help;

        FIELDS_AFTER(Component, title, help)

        ESettingsTitle Type{};

        void OnEnable() override;
        void Init(ESettingsTitle type);

    private:
        void ShowHelp(bool show);

        RoutineLink restore_;
    };

    // The page of the player's settings. Every change works and is stored at once.
    struct SettingsController : Component
    {
        Required<Object> Root, SectionPrefab, SoundPrefab, ResolutionPrefab;
        Required<SettingsTitle> TitlePrefab;
        Required<SettingsItem> ItemPrefab;
        Required<Toggle> Low, Medium, Heigh;
        Required<Text> Hint; // the latest help, where it is seen however far the page is scrolled

        FIELDS_AFTER(Component, Root, SectionPrefab, SoundPrefab, ResolutionPrefab, TitlePrefab, ItemPrefab, Low,
                     Medium, Heigh, Hint)

        void OnWake() override;
        void OnEnable() override { Refresh(); }

        void Init();
        void SetQuality(int preset);

    private:
        void Retell();
        void InitTitle(ESettingsTitle type);
        void InitSection(ESettingsTitle type);
        void InitButton(const SettingsRow& row, Object& section);
        void Refresh(); // one change may move other switches

        std::vector<std::pair<const SettingsRow*, Link<SettingsItem>>> items_;
    };
}
