using Game.Idle;
using Game.IdleScreen;

namespace Game.Collection;

/// <summary>The office's button for trades. It shows, and draws the list's arrows to it, while one is available.</summary>
public sealed class TradeIndicator : Component
{
    [Authored(Required = true)] public Button button = null!;

    private TradeStatus? _trade;
    private InterestTarget? _interest;

    public void OnStageBegan(Content content) => SetTrade(content.trade);

    public void SetTrade(TradeStatus? trade)
    {
        WhileAlive.Clear();
        _trade = trade;
        trade?.OnStateChange += UpdateVisibility;
        WhileAlive.Add(() => trade?.OnStateChange -= UpdateVisibility);
        UpdateVisibility();
    }

    public void RegisterInterestTargets(InterestIndicatorSet set)
    {
        _interest = set.Register(Transform);
        UpdateVisibility();
    }

    protected override void OnCreated() => button.Clicked.Add(() => TradePanel.OpenWith(_trade!));

    private void UpdateVisibility()
    {
        Owner.ActiveSelf = _trade is { IsAvailable: true };
        _interest?.Set(Owner.ActiveSelf);
    }
}
