#pragma once

#include <string>

namespace Trelvane::Platform
{
    // Where the program finds and keeps its files.
    class Folders
    {
    public:
        static std::string Assets();  // beside the folder of the program
        static std::string Working(); // from where it was started

        // The player's own, kept over updates; made when it is missing. TRELVANE_DATA names another one.
        static std::string Data();
        static void SetData(const std::string& folder);
        static bool IsDataUsual(); // no other one was named

        // For the keys of what lies sealed in the player's folder. TRELVANE_KEYS names another one.
        static std::string Keys();

        // A path below a folder, made of names alone; empty when it would lead elsewhere.
        static std::string Below(const std::string& folder, const std::string& path);
    };
}
