/*
 * Builds the settings page and keeps its switches in step with the options. Init clones the
 * titles, the rows listed by SettingsRow::All and the separate resolution and sound blocks under
 * Root. A switched row runs its own Set, the options are saved, and Refresh then rereads the rows
 * through IsOn, so a toggle shows what was really stored rather than what was tapped. Help goes by
 * event: the button sends its text with the row's section, and the SettingsTitle of that section
 * shows it in place of its name for HelpSeconds.
 */
#include "client/ui/windows/SettingsController.h"

#include "base/Records.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/windows/SettingsRows.h"
#include "common/player/PlayerOptions.h"
#include "common/texts/TextLocalExt.h"
#include "platform/files/EngineLog.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(SettingsItem, SettingsTitle, SettingsController)

    void SettingsTitle::Init(ESettingsTitle type)
    {
        Type = type;
        title->Content = TextLocalExt::GetText(type);
    }

    void SettingsTitle::OnEnable()
    {
        Init(Type); // the language may have been changed in the other settings window
        ShowHelp(false);
        Listen(GameEvents::SettingsHelp,
               [this](const std::string& text, ESettingsTitle type)
               {
                   if (type != Type)
                       return;
                   help->Content = text;
                   ShowHelp(true);
                   if (!restore_.IsRunning())
                       restore_ = Delay(HelpSeconds, [this] { ShowHelp(false); });
               });
    }

    void SettingsTitle::ShowHelp(bool show)
    {
        help->SetActive(show);
        title->SetActive(!show);
    }

    void SettingsController::OnWake()
    {
        // The order of the list gives the numbers: Low is 0, Medium 1, Heigh 2. Each handler
        // copies its number into own, because preset has moved on by the time a toggle is used.
        for (int preset = 0; const auto& toggle : {Low, Medium, Heigh})
            toggle->OnChange.Add(this, [this, own = preset++](bool) { SetQuality(own); });
        Init();
    }

    void SettingsController::Init()
    {
        // Init can run again, so the old rows go first. items_ has to be emptied with them, or
        // Refresh would still walk the links to destroyed items.
        Root->DestroyChildrenNow();
        items_.clear();
        InitSection(ESettingsTitle::Graphic);
        Clone(ResolutionPrefab, {.Parent = Root});
        InitSection(ESettingsTitle::GamePlay);
        InitSection(ESettingsTitle::Localisation);
        InitTitle(ESettingsTitle::Sound);
        Clone(SoundPrefab, {.Parent = Root});
        Refresh();
    }

    void SettingsController::InitTitle(ESettingsTitle type)
    {
        Clone(TitlePrefab, {.Parent = Root})->Init(type);
    }

    void SettingsController::InitSection(ESettingsTitle type)
    {
        InitTitle(type);
        auto& section = *Clone(SectionPrefab, {.Parent = Root});
        for (const auto& row : SettingsRow::All())
            if (row.Section == type)
                InitButton(row, section);
    }

    void SettingsController::InitButton(const SettingsRow& row, Object& section)
    {
        auto& item = *Clone(ItemPrefab, {.Parent = &section});
        // The row is kept by address here and in the handlers below. That holds because All()
        // spans a static table; a row built on the fly would dangle.
        items_.emplace_back(&row, &item);
        item.Toggle->OnChange.Add(this,
                                  [this, &row](bool isOn)
                                  {
                                      // Set comes before Save so that the new value is in what
                                      // gets stored. Refresh comes last, since Set may refuse the
                                      // value or move other switches. After a change of language
                                      // it also renames the rows, while Retell sees to the titles.
                                      row.Set(isOn);
                                      PlayerOptions::I().Save();
                                      if (row.Section == ESettingsTitle::Localisation)
                                          Retell();
                                      Refresh();
                                  });
        item.HelpBtn->SetActive(row.Help != EHelp::None);
        item.HelpBtn->OnClick.Add(this,
                                  [this, &row]
                                  {
                                      Hint->Content = TextLocalExt::LoadInfo(row.Help).FullInfoFormat();
                                      Hint->GetObject().Parent()->SetActive(true);
                                      GameEvents::RiseSettingsHelp(Hint->Content, row.Section);
                                  });
    }

    void SettingsController::Refresh()
    {
        // The switches are set silently, because an OnChange from here would lead back into Set or
        // SetQuality and from there into Refresh again.
        for (int preset = 0; const auto& toggle : {Low, Medium, Heigh})
            toggle->SetSilently(preset++ == PlayerOptions::I().QualityPreset);
        for (const auto& [row, item] : items_)
        {
            item->Toggle->SetSilently(row->IsOn());
            item->Text->Content = row->Key ? LocalText::Get(row->Key) : TextLocalExt::Name(row->Help);
        }
    }

    // The other pages follow a new language by themselves.
    void SettingsController::Retell()
    {
        // The hint still holds a text in the former language, so it is hidden rather than
        // translated.
        Hint->GetObject().Parent()->SetActive(false);
        for (auto* title : GetComponentsBelow<SettingsTitle>())
            title->Init(title->Type);
    }

    void SettingsController::SetQuality(int preset)
    {
        auto& options = PlayerOptions::I();
        if (preset != options.QualityPreset)
        {
            EngineLog::Info(fmt::format("SetQuality QualityPreset ={0} Q= {1}", options.QualityPreset, preset));
            options.QualityPreset = preset;
            PlayerOptionsExt::SetQuality(preset);
            options.SetGraphic();
            PlayerOptionsExt::Apply();
            PlayerOptionsExt::ApplyTiltShift();
            PlayerOptionsExt::ApplyOutline();
            PlayerOptionsExt::ApplyCulling();
        }
        // This also runs when the preset is unchanged: tapping the chosen toggle may have cleared
        // its tick, and Refresh puts it back.
        Refresh();
    }
}
