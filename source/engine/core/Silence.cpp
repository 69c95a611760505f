/*
 * Points descriptor 2 at /dev/null for the object's lifetime and restores the saved duplicate at
 * the end; without a duplicate nothing is redirected.
 */
#include "Silence.h"

#include <fcntl.h>
#include <unistd.h>

Silence::Silence() : _errors(dup(STDERR_FILENO))
{
    const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
    if (_errors >= 0 && nowhere >= 0)
        dup2(nowhere, STDERR_FILENO);
    if (nowhere >= 0)
        close(nowhere);
}

Silence::~Silence()
{
    if (_errors < 0)
        return;
    dup2(_errors, STDERR_FILENO);
    close(_errors);
}
