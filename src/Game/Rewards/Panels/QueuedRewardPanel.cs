using System.Collections;
using Game.IdleScreen;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

/// <summary>
/// Base class of a panel that announces grants one at a time, each when the player next looks at the building undisturbed.
/// </summary>
public abstract class QueuedRewardPanel<TPanel, TGrant> : UIPanel
    where TPanel : QueuedRewardPanel<TPanel, TGrant>
    where TGrant : class
{
    private const float SecondsBetweenGrants = 2;

    [Authored(Required = true)] public Button continueButton = null!;
    [Authored(Required = true)] public Text descText = null!;
    [Authored(Required = true)] public RewardItem rewardItem = null!;

    /// <summary>The one on show.</summary>
    protected TGrant? Grant { get; set; }

    protected override Selectable FirstFocus => continueButton;

    public static void OpenWith(TGrant? grant)
    {
        if (!ServiceManager.Exists<Line>())
            ServiceManager.ProvideWithDefaultContainer(new Line());
        ServiceManager.Resolve<Line>().Join(grant);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        continueButton.Clicked.Add(Close);
    }

    protected override void OnExitComplete() => ServiceManager.Find<Line>()?.Advance();

    /// <summary>The one cell shows the last of the rewards, or a single piece of premium currency without any.</summary>
    protected void SetCompensation(GrantableReward[]? rewards)
    {
        if (rewards is null)
        {
            rewardItem.SetLabel(LanguageManager.Get("PremiumCurrency"), singular: false);
            rewardItem.SetQuantity("1");
        }
        else if (rewards is [.., var last])
        {
            rewardItem.SetSingular(last);
        }
    }

    /// <summary>The grant on show, and those behind it. It is a service, so that a restart of the game empties it.</summary>
    private sealed class Line
    {
        private readonly Queue<TGrant?> _grants = [];

        public void Join(TGrant? grant)
        {
            if (_grants.Contains(grant))
                return;

            _grants.Enqueue(grant);
            if (_grants.Count == 1)
                ShowWhenIdle();
        }

        public void Advance()
        {
            if (_grants.TryDequeue(out _) && _grants.Count > 0)
                ServiceManager.Resolve<CoroutineService>().StartRoutine(DelayedOpen());
        }

        private IEnumerator DelayedOpen()
        {
            yield return Wait.Seconds(SecondsBetweenGrants);
            ShowWhenIdle();
        }

        private void ShowWhenIdle() =>
            ServiceManager.Resolve<WaitForIdleService>().Wait(WaitForIdleOrder.Announcement, Show, WaitForIdleAllow.None);

        private void Show() => UIMgr.Current
            .EnsurePanel<TPanel>(panel =>
            {
                panel.Grant = _grants.Peek();
                panel.Open();
            })
            .Else(Advance);
    }
}
