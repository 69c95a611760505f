/*
 * Defines the error that the age gate throws when it can't answer. Callers can branch on
 * _ErrorCode, while what() joins the code's name and the description into one text for a log.
 */
#pragma once

#include "engine/core/Fields.h"

#include <stdexcept>

namespace UserAgeGate
{
enum class eExceptionTypes
{
    NOT_INITIALIZED,
    NOT_CONFIGURED,
    INVALID_CALLBACK,
    NO_PRECHECK,
    DISABLED
};
NAMES(eExceptionTypes, NOT_INITIALIZED, NOT_CONFIGURED, INVALID_CALLBACK, NO_PRECHECK, DISABLED)

// Why the gate gives no answer.
class AgeExceptions : public std::runtime_error
{
public:
    eExceptionTypes _ErrorCode;
    std::string _Description;

    AgeExceptions(eExceptionTypes code, const std::string& description)
        : std::runtime_error("Age Exception " + NameOf(code) + "\n" + description), _ErrorCode(code),
          _Description(description)
    {
    }
};
}
