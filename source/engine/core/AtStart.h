#pragma once

// Does something when the program starts, before main: AT_START(Phases::AddReset(&Forget));
#define AT_START(...) AT_START_NUMBERED(__COUNTER__, __VA_ARGS__)
#define AT_START_NUMBERED(number, ...) AT_START_AS(number, __VA_ARGS__)
#define AT_START_AS(number, ...) [[maybe_unused]] static const auto& startedWith##number = (__VA_ARGS__)
