#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/OrderedMap.h"
#include "common/quests/dialogs/Dialog.h"
#include "common/quests/goals/EMainTarget.h"

namespace Trelvane::Common
{
    // The dialogs that are loaded.
    class DialogList
    {
    public:
        static constexpr const char* NoDialog = "NoDialog";
        static constexpr const char* Tutorial = "Tutorial";
        static constexpr const char* Tutorial2 = "Tutorial2";
        static constexpr const char* StartInfo = "StartInfo";
        static constexpr const char* Main = "Main"; // also the table that the client loads
        static constexpr const char* LandingDestroy = "LandingDestroy";
        static constexpr const char* Box = "Box";
        static constexpr const char* LocationTargetComplete = "LocationTargetComplete";
        static constexpr const char* LocationTargetCompleteNotContinue = "LocationTargetCompleteEnd";
        static constexpr const char* EanAlly = "EanAlly";
        static constexpr const char* EanDron = "EanDron";
        static constexpr const char* EanGold = "EanGold";
        static constexpr const char* EstAlly = "EstAlly";
        static constexpr const char* EstArtefact = "EstArtefact";
        static constexpr const char* EstBiom = "EstBiom";
        static constexpr const char* EstDron = "EstDron";
        static constexpr const char* EstElement = "EstElement";
        static constexpr const char* EstExplore = "EstExplore";
        static constexpr const char* EstLair = "EstLair";
        static constexpr const char* EstMain = "EstMain";
        static constexpr const char* EstMaterial = "EstMaterial";
        static constexpr const char* EstMine = "EstMine";
        static constexpr const char* EstSave = "EstSave";
        static constexpr const char* EtrAlly = "EtrAlly";
        static constexpr const char* EtrDron = "EtrDron";
        static constexpr const char* EtrGold = "EtrGold";
        static constexpr const char* EtrMaterial = "EtrMaterial";

        // A boss dialog's name taken apart: "BossCyborg-Main-Attack-1".
        struct BossDialog
        {
            EMob Mob = EMob::No;
            EMainTargetGroup Target = EMainTargetGroup::None;
            EDialogType Type = EDialogType::No;
            std::string Dialog; // the whole name; empty for one that is no boss dialog

            explicit BossDialog(const std::string& name);
        };

        using BossIndex =
            OrderedMap<EDialogType, OrderedMap<EMainTargetGroup, OrderedMap<EMob, std::vector<std::string>>>>;

        OrderedMap<std::string, Ref<Dialog>> Dialogs;
        BossIndex BossDialogs; // filled by ServerLoadAllDialogs

        static DialogList I;

        // A table of the current language. Dialogs of a known name are replaced.
        void LoadDialog(const std::string& dialog, bool clear);
        void FromCsv(std::string_view csv, bool clear);
        static std::vector<Ref<Dialog>> ParseDialogs(std::string_view csv);

        // Every table there is, and the index of boss dialogs.
        void ServerLoadAllDialogs();

        Ref<Dialog> GetDialog(const std::string& name) const;
        Ref<DialogLine> GetLine(const std::string& dialog, const std::string& lineNumber) const;

        // Any of those that fit; empty when there is none.
        std::string GetBossDialog(EMob id, EMainTargetGroup group, EDialogType type) const;

        void Add(const Ref<Dialog>& d);
        void Remove(const Ref<Dialog>& d) { Remove(d->Quest); }
        void Remove(const std::string& dialogTitle) { Dialogs.erase(dialogTitle); }
        std::string ToCsv(std::string_view separator) const;
    };
}
