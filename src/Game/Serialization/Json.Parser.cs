/*
 * Reads one JSON value by recursive descent, in a single forward pass over a span of bytes or
 * characters. ReadValue looks at the first unit after white space and hands over to the method for
 * that kind; containers call it again for their contents, one level deeper. The methods share
 * _position and, on success, leave it just past what they read. An error does not throw: Fail sets
 * _malformed and moves to the end, the open containers unwind, and Parse turns the whole result
 * into null.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Game.Serialization;

public static partial class Json
{
    /// <summary>
    /// Boxed once, so that reading a boolean allocates nothing.
    /// </summary>
    private static readonly object True = true;
    private static readonly object False = false;

    /// <summary>
    /// The one-pass reader, over UTF-8 (<typeparamref name="TUnit"/> is byte) or UTF-16 (char). It is lenient about commas,
    /// which may be missing or repeated, and about nothing else.
    /// </summary>
    private ref partial struct Parser<TUnit>(ReadOnlySpan<TUnit> text) where TUnit : unmanaged, IBinaryInteger<TUnit>
    {
        /// <summary>
        /// Lies outside the range of bytes and characters, so no real unit can be mistaken for it.
        /// </summary>
        private const int End = -1;

        private readonly ReadOnlySpan<TUnit> _text = text;
        private int _position;
        private bool _malformed;
        private StringCache _stringCache;
        private int _stringCacheCounter;
        private StringBuilder? _builder;

        // A constant in each of the two instantiations, so the branches on it cost nothing.
        private static bool IsUtf8 => typeof(TUnit) == typeof(byte);

        /// <summary>
        /// Past the end this yields End rather than throwing, so the readers can test the next unit
        /// without checking the length first.
        /// </summary>
        private readonly int Current => (uint)_position < (uint)_text.Length ? int.CreateTruncating(_text[_position]) : End;

        public object? Parse()
        {
            var value = ReadValue(depth: 0);
            // ReadValue returns null for a literal null too, and an error deep inside can leave a
            // half-filled container, so only the flag tells failure from success.
            return _malformed ? null : value;
        }

        /// <summary>
        /// The depth is the number of containers already open: with 256 open, another bracket falls
        /// to the last arm and fails.
        /// </summary>
        private object? ReadValue(int depth) => SkipWhiteSpace() switch
        {
            '"' => ReadString(),
            '-' or (>= '0' and <= '9') => ReadNumber(),
            '{' when depth < MaxDepth => ReadObject(depth + 1),
            '[' when depth < MaxDepth => ReadArray(depth + 1),
            't' => ReadWord("true", True),
            'f' => ReadWord("false", False),
            'n' => ReadWord("null", null),
            _ => Fail(),
        };

        private object? ReadObject(int depth)
        {
            var members = new ArrayDict();
            _position++;
            while (!TryClose('}'))
            {
                if (Current != '"')
                    return Fail();
                var key = ReadKey();
                if (SkipWhiteSpace() != ':')
                    return Fail();
                _position++;
                // A repeated key is not looked for: {"a":1,"a":2} keeps both entries, and lookups
                // find 1. A failed value needs no test here, as the loop then meets End where it
                // wants a quote.
                members.AddUnchecked(key, ReadValue(depth));
            }
            return members;
        }

        private List<object?> ReadArray(int depth)
        {
            var elements = new List<object?>();
            _position++;
            // The flag must be tested here: after a failure TryClose stays false and ReadValue
            // fails again at once, so the list would grow without end.
            while (!_malformed && !TryClose(']'))
                elements.Add(ReadValue(depth));
            return elements;
        }

        /// <summary>Moves to the next member of a container, or past its closing bracket.</summary>
        private bool TryClose(char bracket)
        {
            int next;
            // Commas are skipped like white space, so [1,,2 3] reads as 1, 2, 3.
            while ((next = SkipWhiteSpace()) == ',')
                _position++;
            if (next != bracket)
                return false;
            _position++;
            return true;
        }

        private object? ReadNumber()
        {
            const int DigitsThatAlwaysFit = 18;

            var negative = Current == '-';
            if (negative)
                _position++;

            var start = _position;
            // Stays true for plain digits only, so 1.0 and 1e2 become doubles although their
            // values are whole.
            var whole = true;
            long magnitude = 0;
            for (; ; _position++)
            {
                var unit = Current;
                if (unit is >= '0' and <= '9')
                    magnitude = magnitude * 10 + (unit - '0');
                else if (unit is '.' or 'e' or 'E' or '+' or '-')
                    whole = false;
                else
                    break;
            }

            var digits = _text[start.._position];
            if (digits.IsEmpty)
                return Fail();
            // Any 18 digits fit a long, so the running total is exact. For longer numbers it may
            // have overflowed and is not used.
            if (whole && digits.Length <= DigitsThatAlwaysFit)
                return negative ? -magnitude : magnitude;
            // The sign goes in with the digits because the lowest long, -9223372036854775808, has
            // no positive counterpart. A whole number outside the range of long falls through and
            // becomes a double.
            if (whole && TryParse(_text[(negative ? start - 1 : start).._position], out long large))
                return large;
            return TryParse(digits, out double real) ? (negative ? -real : real) : 0.0;
        }

        /// <summary>
        /// The invariant culture keeps the point as the decimal mark whatever the locale of the
        /// machine.
        /// </summary>
        private static bool TryParse<T>(ReadOnlySpan<TUnit> digits, out T value) where T : struct, INumberBase<T> => IsUtf8
            ? T.TryParse(MemoryMarshal.AsBytes(digits), NumberStyles.Float, CultureInfo.InvariantCulture, out value)
            : T.TryParse(MemoryMarshal.Cast<TUnit, char>(digits), NumberStyles.Float, CultureInfo.InvariantCulture, out value);

        private object? ReadWord(string word, object? value)
        {
            foreach (var letter in word)
            {
                if (Current != letter)
                    return Fail();
                _position++;
            }
            return value;
        }

        private int SkipWhiteSpace()
        {
            int unit;
            while ((unit = Current) is ' ' or '\t' or '\n' or '\r')
                _position++;
            return unit;
        }

        /// <summary>Gives up. With nothing left to read, every container that is still open ends at its next step.</summary>
        private object? Fail()
        {
            _malformed = true;
            _position = _text.Length;
            return null;
        }
    }
}
