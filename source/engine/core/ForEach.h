#pragma once

// FOR_EACH(macro, data, a, b, c) becomes macro(data, a) macro(data, b) macro(data, c), for up to 340 items.
#define EXPAND_ALL(...) EXPAND_4(EXPAND_4(EXPAND_4(EXPAND_4(__VA_ARGS__))))
#define EXPAND_4(...) EXPAND_3(EXPAND_3(EXPAND_3(EXPAND_3(__VA_ARGS__))))
#define EXPAND_3(...) EXPAND_2(EXPAND_2(EXPAND_2(EXPAND_2(__VA_ARGS__))))
#define EXPAND_2(...) EXPAND_1(EXPAND_1(EXPAND_1(EXPAND_1(__VA_ARGS__))))
#define EXPAND_1(...) __VA_ARGS__
#define PARENTHESES ()
#define FOR_EACH(macro, data, ...) __VA_OPT__(EXPAND_ALL(FOR_EACH_STEP(macro, data, __VA_ARGS__)))
#define FOR_EACH_STEP(macro, data, first, ...)                                                                         \
    macro(data, first) __VA_OPT__(FOR_EACH_AGAIN PARENTHESES(macro, data, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
