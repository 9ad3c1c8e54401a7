/*
 * Reads JSON strings for the parser: plain values through ReadString and member names through
 * ReadKey. Both step over the opening quote, take the run up to the next quote or backslash, and
 * decode it in one go if a quote ends it. Otherwise ReadEscaped gathers runs and escapes by turns
 * in the shared builder until the string closes or the input gives out. They all advance the one
 * _position, and keys also use a small cache of recent strings that lives as long as the parser.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Game.Serialization;

public static partial class Json
{
    private const int StringCacheSize = 20;

    /// <summary>
    /// A key that was read before: where it stands in the input, the string made of it, and when it was last used.
    /// </summary>
    private record struct StringCacheEntry(int Start, int Length, string Result, int Counter);

    /// <summary>
    /// The one field is repeated 20 times in place, so the cache sits inside the parser struct and
    /// needs no allocation of its own.
    /// </summary>
    [InlineArray(StringCacheSize)]
    private struct StringCache
    {
        private StringCacheEntry _first;
    }

    private ref partial struct Parser<TUnit>
    {
        private string ReadString()
        {
            _position++;
            var run = ReadRun();
            return TryCloseString() ? Decode(run) : ReadEscaped(run);
        }

        /// <summary>Like a string, but a thousand records with the same keys share one string for each.</summary>
        private string ReadKey()
        {
            var start = ++_position;
            var run = ReadRun();
            // A key with an escape bypasses the cache, because its raw units differ from the text
            // they stand for.
            if (!TryCloseString())
                return ReadEscaped(run);
            // An unused cache slot has length 0 and would match an empty key with a null Result,
            // so the empty key must be answered before the search.
            if (run.IsEmpty)
                return "";

            foreach (ref var entry in _stringCache)
            {
                // Compares undecoded input units, so a hit creates no string.
                if (entry.Length == run.Length && _text.Slice(entry.Start, entry.Length).SequenceEqual(run))
                {
                    entry.Counter = ++_stringCacheCounter;
                    return entry.Result;
                }
            }
            return Remember(new StringCacheEntry(start, run.Length, Decode(run), ++_stringCacheCounter));
        }

        private string Remember(StringCacheEntry key)
        {
            // Overwrites the slot with the lowest counter, the least recently used. Unused slots
            // have counter 0 and filled ones start at 1, so free slots are taken first.
            var stalest = 0;
            for (var i = 1; i < StringCacheSize; i++)
            {
                if (_stringCache[i].Counter < _stringCache[stalest].Counter)
                    stalest = i;
            }
            _stringCache[stalest] = key;
            return key.Result;
        }

        /// <summary>Everything up to the next quote or backslash.</summary>
        private ReadOnlySpan<TUnit> ReadRun()
        {
            var rest = _text[_position..];
            // Both marks are ASCII, and no byte of a longer UTF-8 character is, so a run never
            // cuts a character in two. Without a mark the run is the rest of the input, and
            // TryCloseString then meets the end instead of a quote.
            var length = rest.IndexOfAny(TUnit.CreateTruncating('"'), TUnit.CreateTruncating('\\'));
            var run = length < 0 ? rest : rest[..length];
            _position += run.Length;
            return run;
        }

        private bool TryCloseString()
        {
            if (Current != '"')
                return false;
            _position++;
            return true;
        }

        private string ReadEscaped(ReadOnlySpan<TUnit> firstRun)
        {
            var builder = (_builder ??= new StringBuilder()).Clear();
            Append(builder, firstRun);
            while (!TryCloseString() && TryReadEscape(builder))
                Append(builder, ReadRun());
            return builder.ToString();
        }

        private bool TryReadEscape(StringBuilder builder)
        {
            // Called with the position on a backslash or at the end of input. An escape needs the
            // backslash and a letter, so an unterminated string fails here too.
            if (_position + 2 > _text.Length)
            {
                Fail();
                return false;
            }

            _position++;
            var letter = Current;
            _position++;
            if (letter == 'u')
                return TryReadCodeUnit(builder);

            // The two strings run in parallel: n is at index 5 of the first, and index 5 of the
            // second is a line feed.
            var index = "\"\\/bfnrt".IndexOf((char)letter);
            if (index >= 0)
                builder.Append("\"\\/\b\f\n\r\t"[index]);
            while (IsUtf8 && letter >= 0xC0 && Current is >= 0x80 and < 0xC0)
                _position++; // An unknown escape drops its whole character, not only the first byte.
            return true;
        }

        private bool TryReadCodeUnit(StringBuilder builder)
        {
            if (_position + 4 > _text.Length)
            {
                _position = _text.Length;
                return false;
            }

            // Each digit shifts the earlier ones by four bits: 0041 goes 0, 0, 4, 65 and appends
            // A. A character beyond 16 bits comes as two escapes, whose halves meet in the builder
            // as a surrogate pair.
            var code = 0;
            for (var end = _position + 4; _position < end; _position++)
            {
                code = code * 16 + Current switch
                {
                    >= '0' and <= '9' => Current - '0',
                    >= 'a' and <= 'f' => Current - 'a' + 10,
                    >= 'A' and <= 'F' => Current - 'A' + 10,
                    _ => 0,
                };
            }
            builder.Append((char)code);
            return true;
        }

        private static string Decode(ReadOnlySpan<TUnit> run) =>
            IsUtf8 ? Encoding.UTF8.GetString(MemoryMarshal.AsBytes(run)) : new string(MemoryMarshal.Cast<TUnit, char>(run));

        private static void Append(StringBuilder builder, ReadOnlySpan<TUnit> run)
        {
            const int LongestOnStack = 256;

            if (!IsUtf8)
            {
                builder.Append(MemoryMarshal.Cast<TUnit, char>(run));
                return;
            }
            // UTF-8 never decodes to more UTF-16 units than it has bytes, so run.Length characters
            // are enough. The stack buffer is released on return, so a string with many runs does
            // not pile them up.
            var characters = run.Length <= LongestOnStack ? stackalloc char[run.Length] : new char[run.Length];
            builder.Append(characters[..Encoding.UTF8.GetChars(MemoryMarshal.AsBytes(run), characters)]);
        }
    }
}
