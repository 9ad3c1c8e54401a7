using Engine.Drawing;

namespace Game.Ui;

/// <summary>Gives the image of its object a picture for each state of the animator there, out of one of several sets.</summary>
public sealed class VexorSpriteSwapper : Component
{
    [Authored]
    public sealed class SpriteSet
    {
        public string name = "";

        /// <summary>The default state is "normal".</summary>
        public List<SpriteState> states = [];
    }

    /// <summary>The sets of pictures. It starts with the first.</summary>
    [Authored] public List<SpriteSet> spriteSets = [];

    private ISpriteSetter? _spriteSetter;
    private SpriteSet? _currentSet;
    private string _currentState = UIAnimationStateMachineData.NormalState;

    /// <summary>Changes to another set. After a name that it does not have, it swaps no more.</summary>
    public bool ChangeSpriteSet(string setName)
    {
        if (_spriteSetter is null || _currentSet is null)
            return false;

        _currentSet = spriteSets.Find(set => set.name == setName);
        if (_currentSet is null)
            Log.Error($"VexorSpriteSwapper: Could not change sprite set to {setName}", this);
        return ShowState();
    }

    protected override void OnCreated()
    {
        _spriteSetter = Owner.Get<Image>() is { } image ? new ImageSpriteSetter(image)
            : Owner.Get<LayeredImage>() is { } layeredImage ? new VectorImageSpriteSetter(layeredImage)
            : null;
        if (_spriteSetter is null)
            Log.Error("VexorSpriteSwapper: No image or vector image component was found to target.", this);

        Owner.Get<UIAnimator>()?.OnStateBegin += StateBegin;
        _currentSet = spriteSets.FirstOrDefault();
    }

    private void StateBegin(string? stateName, bool instant)
    {
        _currentState = stateName ?? UIAnimationStateMachineData.NormalState;
        ShowState();
    }

    private bool ShowState()
    {
        if (_spriteSetter is null || _currentSet is null)
            return false;

        if (_currentSet.states.Find(state => state.stateName == _currentState) is { } found)
        {
            _spriteSetter.Set(found.sprite);
            return true;
        }

        Log.Error($"VexorSpriteSwapper: Could not locate the state {_currentState}. {SpriteState.MissingHint}", this);
        return false;
    }

    /// <summary>Writes a picture to the swapper's target, whichever kind of image that is.</summary>
    public interface ISpriteSetter
    {
        void Set(Picture? sprite);
    }

    public sealed class ImageSpriteSetter(Image image) : ISpriteSetter
    {
        public void Set(Picture? sprite) => image.Picture = sprite;
    }

    /// <summary>Sets a vector picture with moving parts.</summary>
    public sealed class VectorImageSpriteSetter(LayeredImage image) : ISpriteSetter
    {
        public void Set(Picture? sprite) => image.Picture = sprite;
    }
}
