using Engine.Animation;
using Engine.Hosting;
using Engine.Interaction;
using Engine.Particles;
using Game.Audio;
using Game.Currency;
using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <summary>
/// Hands over plain rewards, one after another, and leaves them side by side until the player takes them. A grant of nothing but
/// coins does not interrupt the player: its cards fly to the wallet by themselves, and the pointer goes on working beside them.
/// </summary>
public sealed class RewardPopupPanel : RewardPanel
{
    private const string PassingClip = "passing";

    /// <summary>The most cards that lie side by side. With more rewards, the next tap clears them away for the rest.</summary>
    private const int MostInARow = 4;

    private const float Gap = 32;

    /// <summary>The card that is being handed over. Those before it in its row are copies.</summary>
    [Authored(Required = true)] public ReceivedRewardItem rewardDisplay = null!;
    [Authored] public SoundFX? celebrationSound;
    [Authored(Required = true)] public ParticleEmitter itemParticles = null!;

    /// <summary>Plays for each reward, so that two alike can be told apart.</summary>
    [Authored] private ClipPlayer? _arrival = null;

    [Authored] private SoundFX? _coinSound = null;

    /// <summary>The parts that coins come without: what darkens the building, and what waits for a tap.</summary>
    [Authored] private SceneObject[] _ceremony = [];

    /// <summary>The paper behind the cards, which is as wide as a row of them needs.</summary>
    [Authored(Required = true)] private Transform _paper = null!;

    /// <summary>The place of <see cref="rewardDisplay"/> in its row.</summary>
    [Authored(Required = true)] private Transform _place = null!;

    /// <summary>Gets the copies of the cards that came before it.</summary>
    [Authored(Required = true)] private Transform _laidDown = null!;

    private float _paperWidth;
    private IList<Reward> _rewards = [];
    private int _index;
    private int _rowLength = 1;

    /// <summary>Whether its cards go by themselves.</summary>
    public bool IsPassing { get; private set; }

    protected override Button AdvanceButton => closeButton!;

    private bool IsRowComplete => (_index + 1) % _rowLength == 0 || _index + 1 >= _rewards.Count;

    public static Builder Build() => new();

    public override void OnStandaloneRun() => _rewards = SampleRewards.All;

    public override bool OnEscapePressed()
    {
        if (!IsPassing)
            return base.OnEscapePressed();

        Advance();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _paperWidth = _paper.Size.X;
    }

    protected override void OnOpen()
    {
        if (_rewards.Count == 0)
            return;

        foreach (var part in _ceremony)
            part.ActiveSelf = !IsPassing;
        Unlocks = RewardFlow.FindUnlocks(_rewards);

        // Five are dealt as three and two.
        var rows = IsPassing ? _rewards.Count : (int)Math.Ceiling((float)_rewards.Count / MostInARow);
        _rowLength = (int)Math.Ceiling((float)_rewards.Count / rows);
        Show(0);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _rewards = [];
    }

    /// <summary>
    /// Coins end their show at once when the player does something else, so that what follows does not come over that. The wallet
    /// still tells for a while what has come.
    /// </summary>
    protected override void OnFrame()
    {
        if (!IsOpen)
            return;

        if (IsPassing && (Input.WasPointerPressed || Input.WasPressed(Key.Enter) || Input.WasPressed(Key.Space)))
            CloseAndContinue();
        else if ((IsPassing || !IsRowComplete) && _arrival is not { IsPlaying: true })
            Advance();
    }

    protected override void Advance()
    {
        if (_index + 1 < _rewards.Count)
            Show(_index + 1);
        else
            CloseAndContinue();
    }

    private static bool IsCoin(Reward reward) =>
        reward.Resource is CurrencyArchetype { symbol: not CurrencySymbols.Hard };

    private void Show(int index)
    {
        if (index % _rowLength == 0)
            _laidDown.ClearChildren();
        else
            LayDown();

        _index = index;
        MoveToPlace();
        rewardDisplay.Set(_rewards[index]);
        if (IsPassing)
        {
            _coinSound?.PlayOnce();
            _arrival?.Play(PassingClip);
            return;
        }

        celebrationSound?.PlayOnce();
        itemParticles.Stop();
        itemParticles.Play();
        _arrival?.Play();
        // Within a row, the end of each arrival deals the next card.
        if (uiMgr.NoteCard() && IsRowComplete)
        {
            _arrival?.Stop();
            _arrival?.Sample(_arrival.Length);
        }
        if (index == _rewards.Count - 1)
            PreloadUnlockPanel();
    }

    /// <summary>Leaves a copy of the card where it is.</summary>
    private void LayDown()
    {
        _arrival?.Sample(_arrival.Length);
        var copy = _place.Owner.Instantiate(_laidDown.Owner).GetInChildren<ReceivedRewardItem>()!;
        copy.Set(_rewards[_index]);
        copy.shardDisplay.upgradableNotification.KillSequence();
    }

    private void MoveToPlace()
    {
        var column = _index % _rowLength;
        var cards = Math.Min(_rowLength, _rewards.Count - _index + column);
        var step = rewardDisplay.Transform.Size.X + Gap;
        _place.Position = new Vector2((column - (cards - 1) / 2f) * step, 0);
        itemParticles.Transform.Position = itemParticles.Transform.Position with { X = _place.Position.X };
        _paper.Resize(Axis.Horizontal, Math.Max(_paperWidth, cards * step + 3 * Gap));
    }

    public sealed class Builder
    {
        private IList<Reward> _rewards = [];
        private Action? _onConfirm;

        public Builder Reward(Reward reward) => Rewards([reward]);

        public Builder Rewards(IList<Reward> rewards)
        {
            _rewards = rewards;
            return this;
        }

        public Builder OnConfirm(Action? action)
        {
            _onConfirm = action;
            return this;
        }

        public void Open() => InTurn<RewardPopupPanel>(
            panel =>
            {
                (panel._rewards, panel.Next) = (_rewards, _onConfirm);
                panel.IsPassing = _rewards.All(IsCoin);
                panel.BlockWorld = panel.audioMixBlend.enabled = !panel.IsPassing;
                panel.Open();
            },
            skip: _onConfirm);
    }
}
