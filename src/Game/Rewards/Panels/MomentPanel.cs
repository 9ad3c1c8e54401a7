using Engine.Animation;
using Engine.Drawing;
using Engine.Particles;
using Engine.Tweening;
using Game.Audio;
using Game.Online.Platform;
using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <summary>
/// Plays an opening, which may begin before the server has answered, and then deals the rewards as cards, one for each tap.
/// If they never come, it closes and nothing follows.
/// </summary>
public abstract class MomentPanel : RewardPanel
{
    private const float CardRise = 300, CardRiseSeconds = 0.5f;

    [Authored(Required = true)] public Button nextButton = null!;
    [Authored(Required = true)] public RewardItem rewardItem = null!;
    [Authored(Required = true)] public CanvasGroup rewardGroup = null!;
    [Authored(Required = true)] public Text rewardCountText = null!;
    [Authored(Required = true)] public ParticleEmitter itemParticles = null!;

    private Promise<IList<Reward>> _promise = new();
    private Vector2 _cardPosition;
    private Tween? _rise;
    private int _nextIndex;

    public enum State { Start, OpenAnimation, WaitForRewards, ShowingReward }

    public State CurrentState { get; private set; }

    /// <summary>Null until they have arrived.</summary>
    protected IList<Reward>? Rewards { get; private set; }

    protected override Button AdvanceButton => nextButton;

    /// <summary>What rises with each reward.</summary>
    protected abstract Transform Card { get; }

    protected abstract SoundFX? CardSound { get; }

    public override void OnStandaloneRun() => _promise = Promise<IList<Reward>>.Successful(SampleRewards.All);

    protected void OpenFor(Promise<IList<Reward>> rewards, Action? next)
    {
        (_promise, Next) = (rewards, next);
        Open();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _cardPosition = Card.Position;
    }

    protected sealed override void OnOpen()
    {
        (CurrentState, _nextIndex) = (State.Start, 0);
        (rewardGroup.Alpha, rewardCountText.Value) = (0, "");
        PrepareOpening();

        var promise = _promise;
        promise.OnCompleted(() =>
        {
            if (this.IsAlive() && IsOpen && promise == _promise)
                OnAnswered();
        });
        if (IsOpen)
            Advance();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Rewards = null;
        uiMgr.RemoveLock(this);
    }

    protected override void Advance()
    {
        switch (CurrentState)
        {
            case State.Start:
                CurrentState = State.OpenAnimation;
                PlayOpening();
                break;
            case State.OpenAnimation:
                SkipOpening();
                CompleteOpening();
                break;
            case State.WaitForRewards:
                break;
            case State.ShowingReward:
                ShowNextReward();
                break;
            default:
                Log.Error("Unknown reward moment state", this);
                break;
        }
    }

    /// <summary>Shows the first frame of the opening.</summary>
    protected abstract void PrepareOpening();

    /// <summary>Ends in <see cref="CompleteOpening"/>, unless it is skipped.</summary>
    protected abstract void PlayOpening();

    /// <summary>Shows the last frame of the opening.</summary>
    protected abstract void SkipOpening();

    protected virtual void OnRewardsRetrieved(IList<Reward> rewards) { }

    protected void CompleteOpening()
    {
        if (IsClosed || CurrentState != State.OpenAnimation)
            return;

        CurrentState = State.WaitForRewards;
        if (Rewards is null)
            uiMgr.AddLock(this);
        else
            BeginDealing();
    }

    private void OnAnswered()
    {
        if (_promise.Failure is not null)
        {
            Close();
            return;
        }

        OnRewardsRetrieved(Rewards = _promise.GetResult());
        if (CurrentState == State.WaitForRewards)
            BeginDealing();
    }

    private void BeginDealing()
    {
        uiMgr.RemoveLock(this);
        CurrentState = State.ShowingReward;
        ShowNextReward();
    }

    private void ShowNextReward()
    {
        if (_nextIndex == Rewards!.Count)
        {
            CloseAndContinue();
            return;
        }

        uiMgr.NoteCard();
        rewardGroup.Alpha = 1;
        rewardItem.Set(Rewards[_nextIndex++]);
        rewardCountText.Value = $"{_nextIndex}/{Rewards.Count}";
        CardSound?.PlayOnce();
        itemParticles.Stop();
        itemParticles.Play();

        // A card that jumped back at every quick click would flash: the next takes the place of one that still rises.
        if (_rise is not { IsPlaying: true })
            Card.Position = _cardPosition with { Y = _cardPosition.Y - CardRise };
        Tween.StopAll(Card);
        _rise = Card.MoveYTo(_cardPosition.Y, CardRiseSeconds).Eased(Ease.OutCubic);
        if (_nextIndex == Rewards.Count)
            PreloadUnlockPanel();
    }
}
