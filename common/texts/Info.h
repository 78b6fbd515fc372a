#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Fields.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    enum class ETaskStatus : int;
    struct Task;

    // How a thing is called and what it is. In the tables a backslash stands for a line break.
    struct Info
    {
        static constexpr char Separator = ';';

        std::string Name;
        std::string Description;
        std::string Back; // more of it: the codex keeps the pictures of its pages here

        FIELDS(Name, Description, Back)

        Info() = default;
        Info(std::string name, std::string description, std::string back = "");
        explicit Info(const StringExtensions::Row& cells); // key, name, description, back

        std::string ToString() const { return FullInfo(" - "); }
        std::string FullInfo(std::string_view separator) const;
        std::string FullInfoFormat() const; // with a golden title, for the text renderer

        std::string Save() const { return Name + Separator + Description; }
        static std::optional<Info> Parse(std::string_view text); // what Save wrote
    };

    // A craft element, and what it does in armour and in a weapon.
    struct ElementInfo
    {
        Trelvane::Common::Info Info;
        Trelvane::Common::Info Armor;
        Trelvane::Common::Info Weapon;

        ElementInfo() = default;
        explicit ElementInfo(const std::string& name); // a stand-in for a missing text
        explicit ElementInfo(const StringExtensions::Row& cells);

        std::string GetAllInfo() const;
        std::string ToString() const { return Info.ToString(); }
    };

    // A task, with what is said when it fails and at each of its end stages.
    struct TaskInfo : Info
    {
        std::string Failed;
        std::vector<std::string> Ends;

        FIELDS_AFTER(Info, Failed, Ends)

        TaskInfo() = default;
        explicit TaskInfo(const std::string& id); // a stand-in for a missing text
        explicit TaskInfo(const StringExtensions::Row& cells);

        std::string GetShortDescription(const Task& task) const;
        std::string GetDescription(const Task& task) const;
        std::string GetDescription(ETaskStatus status) const;
        std::string FullInfo() const;
    };

    // One result of a day, with the lines that report it.
    struct ResultInfo
    {
        std::string Name;
        std::vector<std::string> Replikas;
        std::vector<std::string> ReplikasDop; // for a new record

        explicit ResultInfo(const StringExtensions::Row& cells);

        std::string ToString() const { return Name; }
    };

    // A document about a hero.
    struct HeroInf
    {
        std::string Name;
        std::string Race;
        std::string Armor;
        std::string About;
        std::string Tehnology;
        std::string Ultimate;
        std::string AboutFull;

        FIELDS(Name, Race, Armor, About, Tehnology, Ultimate, AboutFull)

        std::string GetDescription() const;
        std::string ToString() const { return Name; }
    };

    // A document about a class of heroes.
    struct ClassInf
    {
        std::string Name;
        std::string Role;
        std::string Characteristic;
        std::string About;
        std::string Style;
        std::string Trait;
        std::string Energy;
        std::string Weapon;
        std::string AboutFull;

        FIELDS(Name, Role, Characteristic, About, Style, Trait, Energy, Weapon, AboutFull)

        std::string GetDescription() const;
        std::string ToString() const { return Name + " - " + About; }
    };
}
