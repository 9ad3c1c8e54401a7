using Engine.Authoring;

namespace Engine.Sound;

/// <summary>
/// A tree of groups, some of whose levels are exposed by name. It acts on every source that is given one of its groups.
/// </summary>
public sealed class Mixer : DataAsset
{
    private readonly Dictionary<string, SoundGroup> _byName = [];
    private readonly Dictionary<string, SoundGroup> _byParameter = [];

    [Authored(Required = true)] public SoundGroup Master { get; set; } = null!;

    /// <summary>Whether the master is turned down to silence, or every group right below it.</summary>
    internal bool IsSilent =>
        Master.Gain == 0 || Master.Groups is [_, ..] groups && Array.TrueForAll(groups, static group => group.Gain == 0);

    /// <summary>The first of that name, from the master downwards.</summary>
    public SoundGroup? FindGroup(string name) => _byName.GetValueOrDefault(name);

    /// <summary>The level in decibels; null if no such parameter is exposed.</summary>
    public float? GetLevel(string parameter) => _byParameter.GetValueOrDefault(parameter)?.Level;

    /// <returns>Whether such a parameter is exposed.</returns>
    public bool SetLevel(string parameter, float decibels)
    {
        if (!_byParameter.TryGetValue(parameter, out var group))
            return false;

        group.Level = decibels;
        return true;
    }

    protected override void OnLoaded() => Register(Master);

    private void Register(SoundGroup group)
    {
        _byName.TryAdd(group.Name, group);
        if (group.Parameter is { } parameter && !_byParameter.TryAdd(parameter, group))
            throw new FormatException(
                $"The parameter \"{parameter}\" is exposed by both {_byParameter[parameter]} and {group}.");

        foreach (var below in group.Groups)
        {
            below.Parent = group;
            Register(below);
        }
    }
}
