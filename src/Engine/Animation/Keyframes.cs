using Engine.Assets;
using Engine.Authoring;

namespace Engine.Animation;

/// <summary>
/// A value over time, written "0: paper; 0.2 out-quad: glim.1". Between a key's time and its colon may stand the ease that leads
/// to it, and for numbers a slope, or two (arriving, leaving). A value without a time is a constant.
/// </summary>
public class Keyframes<T>
{
    private readonly Keyframe<T>[] _keys;

    public Keyframes(params IEnumerable<Keyframe<T>> keys)
    {
        _keys = [.. keys.OrderBy(key => key.Time)];
        if (_keys.Length == 0)
            throw new ArgumentException("Expected at least one key.");
    }

    public ReadOnlySpan<Keyframe<T>> Keys => _keys;

    public Keyframe<T> First => _keys[0];

    public Keyframe<T> Last => _keys[^1];

    /// <summary>The value at that time. Before the first key and after the last, their values hold.</summary>
    public T Evaluate(float time)
    {
        var next = 0;
        while (next < _keys.Length && _keys[next].Time <= time)
            next++;
        if (next == 0 || next == _keys.Length)
            return _keys[Math.Max(next - 1, 0)].Value;

        var (from, to) = (_keys[next - 1], _keys[next]);
        return Between(from, to, to.Ease.At((time - from.Time) / (to.Time - from.Time)));
    }

    private protected virtual T Between(Keyframe<T> from, Keyframe<T> to, float t) =>
        Interpolation<T>.Between(from.Value, to.Value, t);

    /// <exception cref="FormatException">With a message that says what was expected.</exception>
    internal static Keyframe<T>[] ReadKeys(string text)
    {
        var written = text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var keys = Array.ConvertAll(written, ReadKey);
        if (keys.Length == 0 || keys.Zip(keys.Skip(1)).Any(pair => pair.First.Time > pair.Second.Time))
            throw new FormatException($"Expected keys in the order of their times, such as \"0: 1; 0.5: 2\", not \"{text}\".");
        return keys;
    }

    private static Keyframe<T> ReadKey(string text)
    {
        if (text.Split(':', 2, StringSplitOptions.TrimEntries) is not [var head, var value])
            return new Keyframe<T>(0, ReadValue(text));

        var words = Values.Words(head).ToLookup(word => char.IsLetter(word[0]));
        var numbers = words[false].Select(word => (float?)Values.Parse<float>(word, Theme.Current)).ToArray();
        if (numbers is not [{ } time, .. var slopes] || slopes.Length > (typeof(T) == typeof(float) ? 2 : 0))
            throw new FormatException($"Expected a time, then perhaps an ease or the slopes of a number, not \"{head}\".");

        var ease = words.Contains(true) ? Values.Parse<Ease>(string.Join(' ', words[true]), Theme.Current) : Ease.Linear;
        return new Keyframe<T>(time, ReadValue(value), ease, slopes.FirstOrDefault(), slopes.LastOrDefault());
    }

    private static T ReadValue(string text) =>
        !typeof(T).IsAssignableTo(typeof(Asset)) ? Values.Parse<T>(text, Theme.Current)
        : text is "" or "none" ? default!
        : (T)(object)Runtime.Assets.Load(typeof(T), text);
}
