/*
 * Looks up states by their full name, which is either a plain name or a prefix, a dot and a name.
 * FindState goes through the list in order and returns the first match, leaving the comparison to
 * EqualToFullyQualifiedState. Its null means the default state and an unknown name alike.
 */
namespace Game.Ui;

/// <summary>The states of one kind of animated thing. Any number of animators share it, and none changes it.</summary>
public sealed class UIAnimationStateMachineData : DataAsset
{
    /// <summary>What the default state is called after a prefix.</summary>
    public const string NormalState = "normal";

    private const char PrefixDelimiter = '.';

    [Authored] public List<UIAnimationStateData> animationStates = [];

    public bool HasMaterialAnimations => animationStates.Exists(state => state.materialAnimation.isEnabled);

    public static UIAnimationStateData? FindStateFromList(string name, List<UIAnimationStateData> states) =>
        states.Find(state => state.stateName == name);

    public static bool EqualToFullyQualifiedState(string? fullName, string? state, string? prefix)
    {
        var name = fullName.AsSpan();
        if (string.IsNullOrEmpty(prefix))
            return name.SequenceEqual(state);

        // Prefix "automate" with state "pressed" matches "automate.pressed", and with no state it
        // matches "automate.normal". "automated.pressed" fails, because a dot must follow the
        // prefix directly.
        return name.StartsWith(prefix) && name[prefix.Length..] is [PrefixDelimiter, .. var rest]
            && rest.SequenceEqual(string.IsNullOrEmpty(state) ? NormalState : state);
    }

    /// <summary>Null stands for the default state.</summary>
    public UIAnimationStateData? FindState(string? stateName, string? prefix = null)
    {
        // A prefix alone goes on to the search, since the asset may have a "normal" state for it.
        if (string.IsNullOrEmpty(stateName) && string.IsNullOrEmpty(prefix))
            return null;

        foreach (var state in animationStates)
        {
            if (EqualToFullyQualifiedState(state.stateName, stateName, prefix))
                return state;
        }
        return null;
    }

    public bool HasStateWithName(string? name) => FindState(name) is not null;

    /// <summary>
    /// An index out of range, negative ones included, gives null.
    /// </summary>
    public UIAnimationStateData? GetStateByIndex(int index) => animationStates.ElementAtOrDefault(index);

    public void SetStates(params UIAnimationStateData[] states) => animationStates = [.. states];
}
