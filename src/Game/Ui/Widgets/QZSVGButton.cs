/*
 * Shows another picture on an image whenever the animator on the same object begins a state.
 * OnCreated remembers the default entry's picture and subscribes StateBegin, which finds the state
 * by name in svgStates and puts its sprite on the image. Callers can replace the default entry's
 * picture at run time, and the remembered one can be put back.
 */
using Engine.Drawing;

namespace Game.Ui;

/// <summary>The picture for one state of an animator.</summary>
[Authored]
public sealed class SpriteState
{
    internal const string MissingHint = "Did you set the correct name in the inspector?";

    [Authored(Required = true)] public string stateName = "";
    public Picture? sprite;
}

/// <summary>Gives the image of its object another picture for each state of the animator there.</summary>
public sealed class QZSVGButton : Component
{
    private const string DefaultState = "default";

    [Authored] public List<SpriteState> svgStates = [];

    private Picture? _originalDefaultSprite;
    /// <summary>
    /// True from the start, so a default picture forced before the animator reports a state is
    /// shown at once.
    /// </summary>
    private bool _inDefaultState = true;

    public SpriteState? SpriteStateFromName(string name) => svgStates.Find(state => state.stateName == name);

    public bool HasStateName(string name) => SpriteStateFromName(name) is not null;

    /// <summary>The default state borrows the picture of another.</summary>
    public bool ChangeDefaultToState(string stateName)
    {
        if (!HasStateName(DefaultState) || SpriteStateFromName(stateName) is not { } state)
        {
            Log.Error("Could not change default state of QZ SVG Button", this);
            return false;
        }

        ForceDefaultSVG(state.sprite);
        return true;
    }

    public void ForceDefaultSVG(Picture? sprite)
    {
        SpriteStateFromName(DefaultState)?.sprite = sprite;
        // In another state only the entry changes; the image takes the new picture when the
        // default state next begins.
        if (_inDefaultState)
            SwapSVG(sprite);
    }

    public bool RestoreLastDefaultState()
    {
        // Null if the default entry was missing or had no picture at creation, so there is nothing
        // to restore.
        if (_originalDefaultSprite is null)
            return false;

        ForceDefaultSVG(_originalDefaultSprite);
        return true;
    }

    protected override void OnCreated()
    {
        _originalDefaultSprite = SpriteStateFromName(DefaultState)?.sprite;
        Owner.Get<UIAnimator>()?.OnStateBegin += StateBegin;
    }

    private void StateBegin(string? stateName, bool instant)
    {
        // A null name stands for the default state, so it is replaced before the flag and the
        // lookup use it.
        stateName ??= DefaultState;
        _inDefaultState = stateName == DefaultState;
        if (SpriteStateFromName(stateName) is { } state)
            SwapSVG(state.sprite);
        else
            Log.Error($"QZSVGButton could not locate the state {stateName}. {SpriteState.MissingHint}", this);
    }

    private void SwapSVG(Picture? sprite) => Owner.Get<Image>()?.Picture = sprite;
}
