using Game.Collection;
using Game.Idle;

namespace Game.IdleScreen;

/// <summary>The first card of the list, beside the office: its name, what the guild makes altogether, and the boost.</summary>
public sealed class IdleOfficeUI : Component
{
    [Authored(Required = true)] public Text officeTitle { get; set; } = null!;
    [Authored(Required = true)] public ProductionConsole productionConsole { get; set; } = null!;
    [Authored] public BoostAdIndicator? boostAdIndicator { get; set; }

    public void SetContent(Content content)
    {
        boostAdIndicator?.SetContent(content);
        officeTitle.Value = content.Archetype?.officeName ?? "";
    }

    public void OnStageBegan() => productionConsole.Subscribe();

    public void RegisterInterestTargets(InterestIndicatorSet set) => boostAdIndicator?.RegisterInterestTargets(set);
}
