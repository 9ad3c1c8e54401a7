using System.Collections;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

/// <summary>One claim of the rewards that milestones have earned, from the request to their showing.</summary>
public sealed class ZinnowRewardMoment
{
    public const string CoroutineKey = "Zinnow";

    private const float AnimationSeconds = 0.5f;

    private readonly CoroutineService _routines = ServiceManager.Resolve<CoroutineService>();
    private readonly IRewardFlow _flow = RewardFlow.Create();
    private readonly Action? _next;
    private GrantableReward[]? _rewards;
    private bool _isAnimationAtEnd;

    private ZinnowRewardMoment(Action? next) => _next = next;

    /// <summary>
    /// Claims for one generator, or for all with a <paramref name="generatorId"/> of 0. With <paramref name="wait"/>, the
    /// caller has half a second for an animation of its own.
    /// </summary>
    public static void Show(Content content, long generatorId, Action? next, bool wait) =>
        new ZinnowRewardMoment(next).Start(content, generatorId, wait);

    private void Start(Content content, long generatorId, bool wait)
    {
        UnitTargetController.ClaimRewards(content, generatorId, OnClaimed, OnError, OnCancelled);

        // Only now: a queue that refuses the claim must not leave the interface locked.
        if (wait)
            _flow.LockQuiet();
        else
            _flow.Lock();

        UIMgr.Current.LoadPanel<RewardPopupPanel>();
        _routines.StartNew(CoroutineKey, AwaitAnimation(wait));
    }

    private IEnumerator AwaitAnimation(bool wait)
    {
        if (wait)
            yield return Wait.Seconds(AnimationSeconds);
        _isAnimationAtEnd = true;
        ShowIfReady();
    }

    private void OnClaimed(UnitTargetClaimResults results)
    {
        _rewards = results.rewards;
        ShowIfReady();
    }

    private void ShowIfReady()
    {
        if (_rewards is not null && _isAnimationAtEnd)
            _flow.Show(_rewards, _next);
    }

    private void OnError(Response response)
    {
        _routines.StopAll(CoroutineKey);
        _flow.HandleErrorThenRestart(response);
    }

    private void OnCancelled()
    {
        _routines.StopAll(CoroutineKey);
        _flow.Cancel();
    }
}
