#pragma once

#include <optional>
#include <string>

#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    // Where rules keep what must outlive the process, under short names ("Opt", "Timers"). The program that runs
    // the rules decides where that is.
    class ISave
    {
    public:
        virtual ~ISave() = default;

        virtual void SaveString(const std::string& path, const std::string& text) = 0;
        virtual std::optional<std::string> LoadString(const std::string& path) = 0;

        template <class T>
        void Save(const std::string& path, const T& record)
        {
            SaveBytes(path, Serialization::ToBsonA(record));
        }

        // Nothing when there is no such record, or none that can be read.
        template <class T>
        std::optional<T> Load(const std::string& path)
        {
            const auto bytes = LoadBytes(path);
            if (!bytes)
                return std::nullopt;
            auto record = Serialization::FromBsonA<T>(*bytes);
            return record ? std::optional<T>(std::move(*record)) : std::nullopt;
        }

        virtual bool Exists(const std::string& path) = 0;
        virtual void Delete(const std::string& path) = 0;

    protected:
        virtual void SaveBytes(const std::string& path, const Bytes& bytes) = 0;
        virtual std::optional<Bytes> LoadBytes(const std::string& path) = 0;
    };
}
