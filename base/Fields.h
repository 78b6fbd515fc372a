#pragma once

// A record whose fields travel, are stored or are filled by a template under their own names says so in
// one line below them, in the order in which they travel:
//     FIELDS(Id, Count, Item)
// With the fields of its base record first:
//     FIELDS_AFTER(IEntity, Count, Item)
// One RECORDS(...) in a .cpp (base/Records.h) then makes the record known at run time.
#define FIELDS(...)                                                         \
    using FieldsBase = void;                                                \
    template <class Visitor>                                                \
    __attribute__((no_sanitize("vptr"))) void VisitFields(Visitor& visitor) \
    {                                                                       \
        visitor(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__);                   \
    }

#define FIELDS_AFTER(BaseRecord, ...)                                       \
    using FieldsBase = BaseRecord;                                          \
    template <class Visitor>                                                \
    __attribute__((no_sanitize("vptr"))) void VisitFields(Visitor& visitor) \
    {                                                                       \
        visitor(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__);                   \
    }
