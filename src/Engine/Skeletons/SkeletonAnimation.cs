/*
 * Holds one animation as a table and works out from it how a part stands at a given time. The
 * constructor checks the times first and then reads the rows, whose poses have to match those
 * columns. PoseOf and ShownIn are given the time by the caller, as progress is kept in Performance
 * and not here.
 */
using System.Xml.Linq;
using Engine.Animation;
using Engine.Authoring;

namespace Engine.Skeletons;

/// <summary>
/// A table of key poses: a column for each time, a row for each part that moves. It fits every skeleton with such parts.
/// </summary>
public sealed class SkeletonAnimation
{
    private readonly Dictionary<string, PartPose[]> _rows = [];
    private readonly Dictionary<string, Keyframes<string>> _shown = [];
    private readonly float[] _times;
    private readonly float _softness;
    private readonly string[] _hidden;

    internal SkeletonAnimation(XElement source, IReadOnlyList<Slot> slots, Problems problems)
    {
        source.ExpectAttributes("name", "times", "loop", "softness", "hide");
        Name = source.Required("name");
        Loops = source.Optional("loop", false);
        _softness = source.Optional("softness", 1f);
        _hidden = Values.Words(source.Optional("hide", ""));
        _times = Array.ConvertAll(Cells(source.Required("times")), cell => Values.Parse<float>(cell, Theme.Current));
        // PoseOf divides by the gap between neighbouring times, and a length of 0 would keep
        // Performance.Advance looping on an endless cue.
        if (_times is not [0, _, ..] || _times.Zip(_times.Skip(1)).Any(pair => pair.First >= pair.Second))
            throw new FormatException("Expected two times or more, rising from 0.");

        foreach (var row in source.Elements())
            problems.Try(row, () => ReadRow(row, slots));
    }

    public string Name { get; }

    /// <summary>Whether it is repeated when nobody says how often.</summary>
    public bool Loops { get; }

    public float Length => _times[^1];

    internal IEnumerable<float> Times => _times;

    /// <summary>
    /// Hidden parts count too, as Rig cuts out the parts named here and a view leaves them out bone
    /// by bone.
    /// </summary>
    internal IEnumerable<string> Parts => _rows.Keys.Concat(_hidden);

    public PartPose PoseOf(string part, float time)
    {
        if (!_rows.TryGetValue(part, out var row))
            return PartPose.AsDrawn;

        // Finds the column that ends the span around the time, at most the last. With times 0, 1
        // and 3, time 2 gives next = 2 and t = (2 - 1) / (3 - 1) = 0.5; time 5 is clamped to t =
        // 1, the last pose.
        var next = 1;
        while (next < _times.Length - 1 && _times[next] <= time)
            next++;
        var t = Math.Clamp((time - _times[next - 1]) / (_times[next] - _times[next - 1]), 0, 1);
        // Softness 0 moves evenly between two keys, 1 eases out of one and into the next.
        return PartPose.Lerp(row[next - 1], row[next], float.Lerp(t, Ease.InOutSine.At(t), _softness));
    }

    /// <summary>Null if it leaves the slot alone.</summary>
    public string? ShownIn(string slot, float time) => _shown.GetValueOrDefault(slot)?.Evaluate(time);

    public bool Hides(string part) => Array.IndexOf(_hidden, part) >= 0;

    public override string ToString() => Name;

    private static string[] Cells(string row) => row.Split('|', StringSplitOptions.TrimEntries);

    private void ReadRow(XElement row, IReadOnlyList<Slot> slots)
    {
        switch (row.Name.LocalName)
        {
            case "move":
                var poses = Array.ConvertAll(Cells(row.Required("keys")), PartPose.Parse);
                // A single pose is repeated for each column, as column % 1 is 0, so a row is as
                // long as the times, which PoseOf relies on. A later row for the same part
                // replaces the earlier one.
                _rows[row.Required("part")] = poses.Length == 1 || poses.Length == _times.Length
                    ? [.. _times.Select((_, column) => poses[column % poses.Length])]
                    : throw new FormatException(
                        $"Expected one pose, or one for each of the {_times.Length} times, not {poses.Length}.");
                break;
            case "show":
                var name = row.Required("slot");
                var slot = slots.FirstOrDefault(candidate => candidate.Name == name) ?? throw new FormatException(
                    $"There is no slot \"{name}\".{Spelling.Suggest(name, slots.Select(candidate => candidate.Name))}");
                var keys = Keyframes<string>.ReadKeys(row.Required("keys"));
                if (keys.Select(key => key.Value).Except(slot.Choices).FirstOrDefault() is { } unknown)
                    throw new FormatException($"Expected one of {string.Join(", ", slot.Choices)}, not \"{unknown}\".");
                _shown[name] = new Keyframes<string>(keys);
                break;
            default:
                throw new FormatException($"Expected <move> or <show>, not <{row.Name}>.");
        }
    }
}
