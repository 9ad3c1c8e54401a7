using Engine;
using Engine.Authoring;
using Engine.Typography;
using Engine.Widgets;
using Game.Idle;
using Game.Online.GameServer;
using Tickwork;
using static Game.Idle.GeneratorBalanceArchetype;

namespace Game.IdleScreen;

/// <summary>Stand-in: the controls of one generator. They show its name only.</summary>
public sealed class IdleGeneratorUI : Component
{
    [Authored] public Text? title { get; set; }
    [Authored] public Button purchaseUnitButton { get; set; } = null!;
    [Authored] public FloatingAdButton? floatingAdButton { get; set; }

    public IGenerator? Generator { get; private set; }
    public bool buyMaxUnits { get; set; }
    public int listIndex { get; private set; } = -1;
    public Action<int>? OnBuy { get; set; }

    public static AgentLevelRequirement? SelectRequirementToShow(AgentLevelRequirement[]? requirements) =>
        requirements?.FirstOrDefault(requirement => !requirement.Validate(Framework.ServiceManager.Resolve<RootObjectStore>()))
        ?? requirements?.FirstOrDefault();

    public void Set(Idle.Generator serverGenerator, IGenerator generator, int index, Live.Theme? theme, bool buyMaxUnits)
    {
        (Generator, listIndex, this.buyMaxUnits) = (generator, index, buyMaxUnits);
        title?.Value = serverGenerator.Archetype?.Name ?? "";
    }

    public void RegisterInterestTargets(Component set) { }

    public void UpdateUnitPurchase() { }

    public void TryShowModifierLevel(IModifierDataCollection modifiers, int level) { }

    public void ShowDirectRewardAd(DirectRewardAd ad, Action onCollect) { }

    public void ClearDirectRewardAd() { }
}
