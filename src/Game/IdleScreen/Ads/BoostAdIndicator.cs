using Game.Ads;
using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>The office's button for the boost that ads keep running: the time that is left, or the offer of more.</summary>
public sealed class BoostAdIndicator : Component
{
    private const float NearlyFull = 0.9f;

    [Authored(Required = true)] public VexorButton button = null!;
    [Authored(Required = true)] public Text timerText = null!;
    [Authored(Required = true)] public SceneObject notifierPip = null!;

    private BoostAd? _boostAd;
    private InterestTarget? _interestTarget;

    private bool IsOffered => _boostAd is { allowed: true };

    private Subscriptions WhileCounting => field ??= WhileAlive.Nested();

    public void SetContent(Idle.Content content)
    {
        WhileAlive.Clear();
        _boostAd = content.boostAd;
        WhileAlive.Bind(_boostAd, OnBoostUpdated);
    }

    public void RegisterInterestTargets(InterestIndicatorSet set)
    {
        _interestTarget = set.Register(Transform);
        _interestTarget.Set(IsOffered && !_boostAd!.endAt.IsIncomplete);
    }

    protected override void OnCreated() => button.Clicked.Add(() =>
    {
        if (_boostAd is not null)
            AdModifierPopup.OpenWith(_boostAd, "BoostIndicator");
    });

    private void OnBoostUpdated()
    {
        WhileCounting.Clear();
        if (!IsOffered)
            return;

        Owner.ActiveSelf = true;
        WhileCounting.EverySecond(UpdateTimer);
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        if (_boostAd is not { endAt.IsIncomplete: true } running)
        {
            ShowCooledDown();
            return;
        }

        ShowPip(false);
        timerText.Value = running.endAt.FormatSecondsFromNow();
        button.SetStatePrefix(running.PercentFull > NearlyFull ? "full" : null);
    }

    private void ShowCooledDown()
    {
        WhileCounting.Clear();
        ShowPip(true);
        timerText.Value = LanguageManager.Get("BonusX2");
        button.ClearStatePrefix();
    }

    private void ShowPip(bool show)
    {
        notifierPip.ActiveSelf = show;
        _interestTarget?.Set(show);
    }
}
