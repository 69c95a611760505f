#pragma once

// The system's libraries write to standard error what they tried and did not find. While one of these lives, nobody reads
// it, nor anything else.
class Silence
{
public:
    Silence();
    ~Silence();
    Silence(const Silence&) = delete;
    Silence& operator=(const Silence&) = delete;

private:
    int _errors; // where they go otherwise
};
