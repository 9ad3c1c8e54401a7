using Game.Collection;
using Game.Idle;

namespace Game.IdleScreen;

/// <summary>
/// The first card of the list, beside the office: its name, what the guild makes altogether, the boost, the trade.
/// </summary>
public sealed class IdleOfficeUI : Component
{
    [Authored(Required = true)] public Text officeTitle = null!;
    [Authored(Required = true)] public ProductionConsole productionConsole = null!;
    [Authored] public BoostAdIndicator? boostAdIndicator;
    [Authored] public TradeIndicator? tradeIndicator;

    /// <summary>Holds both indicators, and leaves the card while neither shows.</summary>
    [Authored] public SceneObject? buttonRow;

    public void SetContent(Content content)
    {
        boostAdIndicator?.SetContent(content);
        officeTitle.Value = content.Archetype?.officeName ?? "";
    }

    public void OnStageBegan(Content content)
    {
        productionConsole.Subscribe();
        tradeIndicator?.OnStageBegan(content);
    }

    public void RegisterInterestTargets(InterestIndicatorSet set)
    {
        boostAdIndicator?.RegisterInterestTargets(set);
        tradeIndicator?.RegisterInterestTargets(set);
    }

    protected override void OnFrame() =>
        buttonRow?.ActiveSelf = boostAdIndicator?.Owner.ActiveSelf is true || tradeIndicator?.Owner.ActiveSelf is true;
}
