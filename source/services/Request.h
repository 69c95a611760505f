#pragma once

#include <memory>
#include <stdexcept>

// How a request to the outside ends when no answer came. Every other error means that the way there broke.

// Nobody waits for the answer any more.
struct RequestCanceled : std::runtime_error
{
    using std::runtime_error::runtime_error;
};
// No answer in time. Whether the server did what was asked is unknown.
struct RequestTimeout : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// Calls off the requests that were given it. Copies are the same one.
class Cancellation
{
public:
    void Cancel() { *_isCanceled = true; }
    bool IsCanceled() const { return *_isCanceled; }

private:
    std::shared_ptr<bool> _isCanceled = std::make_shared<bool>(false);
};
