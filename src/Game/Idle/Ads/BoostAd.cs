using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>The boost of all payouts that the player keeps running by watching ads.</summary>
public sealed class BoostAd : ISerializable, IBindable
{
    public bool allowed;
    public Timestamp endAt;
    public int incrementSeconds;
    public int maxSeconds;
    public int multiplier;

    public event BindMethod? OnUpdate;

    event BindMethod? IBindable.OnDelete { add { } remove { } }

    /// <summary>The player has moved the end.</summary>
    public event Action? OnAdvance;

    public bool IsEssentiallyFull => endAt.SecondsFromNow + 1 > maxSeconds;

    public float PercentFull => endAt.SecondsFromNow / maxSeconds;

    /// <summary>Adds the time that one ad is worth.</summary>
    public void Advance()
    {
        IdleControllerQueue.Current.OnAdvanceBoost();
        MoveEnd(Math.Min(endAt.SecondsFromNow + incrementSeconds, maxSeconds));
    }

    /// <summary>A cheat, which the server only honours where cheats are allowed.</summary>
    public void ForceBoost(int secondsFromNow)
    {
        IdleControllerQueue.Current.OnForceBoostCheat(secondsFromNow);
        MoveEnd(secondsFromNow);
    }

    public VexorTimedBoost CreateBoost(Content content, IModifierManager modifierManager, IActionManager actionManager) =>
        new(this, new BoostData(this), new VexorTimedBoostSavedData(IsProbablyActive(content)), modifierManager, actionManager);

    /// <summary>
    /// Whether the boost runs, or ran out while the player was away: then the time before its end is still to be boosted.
    /// </summary>
    public bool IsProbablyActive(Content content) =>
        endAt.IsIncomplete
        || (endAt.IsDefined
            && !(content.LastCollectedAt is { IsDefined: true } collected && collected > endAt)
            && content.Generators.Any(generator => generator.isAutomated));

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("allowed", ref allowed);
        s.SerializeIdleAbsoluteTimestamp("end_at", ref endAt);
        s.Serialize("increment", ref incrementSeconds);
        s.Serialize("max", ref maxSeconds);
        s.Serialize("multiplier", ref multiplier);
        OnUpdate?.Invoke();
    }

    private void MoveEnd(float secondsFromNow)
    {
        endAt = Timestamp.FromOffset(secondsFromNow);
        OnUpdate?.Invoke();
        OnAdvance?.Invoke();
    }

    /// <summary>The boost as the simulation's record: one line that multiplies the payout of every generator.</summary>
    public sealed class BoostData(BoostAd boostAd) : IBoostData
    {
        private const string Category = "idle_modifier_category.generator_payout_multiplicative";

        public string id => "boost";

        public bool isContentSpecific => true;

        public IModifierData[] modifierDatas { get; } =
            [new ModifierData(affectAll: true, null, Category, [boostAd.multiplier])];

        ISavedData ISavedDataProvider.CreateSavedData(string savedId, ISerializer serializer) => throw OnlyFromTheAd();

        IBoost IBoostData.CreateBoost(IModifierManager modifiers, ISavedDataManager savedData, IActionManager actions) =>
            throw OnlyFromTheAd();

        private static NotImplementedException OnlyFromTheAd() => new("This boost is made by BoostAd.CreateBoost.");
    }
}
