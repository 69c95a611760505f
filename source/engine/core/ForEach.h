/*
 * Applies a macro to each item of an argument list. The preprocessor doesn't expand a macro again
 * inside its own expansion, so the first 16 items go through a chain of numbered copies, each of
 * which calls the next. Whatever is left goes to one macro that names itself in a delayed form and
 * is scanned over and over.
 */
#pragma once

// FOR_EACH(macro, data, a, b, c) becomes macro(data, a) macro(data, b) macro(data, c). Lists of up to 16 items unfold by
// themselves; the rest of a longer one, up to 340 more, needs many rescans, which the compiler feels in every file.
#define FOR_EACH(macro, data, ...) __VA_OPT__(FOR_EACH_1(macro, data, __VA_ARGS__))
// FOR_EACH(m, d, a, b) gives m(d, a) here and passes b on; FOR_EACH_2 gives m(d, b) and ends,
// since __VA_OPT__ yields nothing for an empty rest.
#define FOR_EACH_1(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_2(macro, data, __VA_ARGS__))
#define FOR_EACH_2(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_3(macro, data, __VA_ARGS__))
#define FOR_EACH_3(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_4(macro, data, __VA_ARGS__))
#define FOR_EACH_4(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_5(macro, data, __VA_ARGS__))
#define FOR_EACH_5(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_6(macro, data, __VA_ARGS__))
#define FOR_EACH_6(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_7(macro, data, __VA_ARGS__))
#define FOR_EACH_7(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_8(macro, data, __VA_ARGS__))
#define FOR_EACH_8(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_9(macro, data, __VA_ARGS__))
#define FOR_EACH_9(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_10(macro, data, __VA_ARGS__))
#define FOR_EACH_10(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_11(macro, data, __VA_ARGS__))
#define FOR_EACH_11(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_12(macro, data, __VA_ARGS__))
#define FOR_EACH_12(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_13(macro, data, __VA_ARGS__))
#define FOR_EACH_13(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_14(macro, data, __VA_ARGS__))
#define FOR_EACH_14(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_15(macro, data, __VA_ARGS__))
#define FOR_EACH_15(macro, data, item, ...) macro(data, item) __VA_OPT__(FOR_EACH_16(macro, data, __VA_ARGS__))
#define FOR_EACH_16(macro, data, item, ...)                                                                            \
    macro(data, item) __VA_OPT__(EXPAND_ALL(FOR_EACH_STEP(macro, data, __VA_ARGS__)))

// Four calls on each of four levels: 4 + 16 + 64 + 256 = 340 scans, each good for one more item.
#define EXPAND_ALL(...) EXPAND_4(EXPAND_4(EXPAND_4(EXPAND_4(__VA_ARGS__))))
#define EXPAND_4(...) EXPAND_3(EXPAND_3(EXPAND_3(EXPAND_3(__VA_ARGS__))))
#define EXPAND_3(...) EXPAND_2(EXPAND_2(EXPAND_2(EXPAND_2(__VA_ARGS__))))
#define EXPAND_2(...) EXPAND_1(EXPAND_1(EXPAND_1(EXPAND_1(__VA_ARGS__))))
#define EXPAND_1(...) __VA_ARGS__
// Kept apart so that FOR_EACH_AGAIN has no parenthesis behind it when first scanned and stays a
// plain word; the next scan sees FOR_EACH_AGAIN () and turns it into FOR_EACH_STEP.
#define PARENTHESES ()
#define FOR_EACH_STEP(macro, data, item, ...)                                                                          \
    macro(data, item) __VA_OPT__(FOR_EACH_AGAIN PARENTHESES(macro, data, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
