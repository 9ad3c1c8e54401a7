using Engine.Layout;
using Game.Ui;

namespace Game.Collection;

/// <summary>Lists what an agent and its costumes bring together, one card for each total.</summary>
public sealed class AgentBonusesPopupPanel : UIPanel
{
    private const float MostOfTheScreen = 0.9f;

    [Authored(Required = true)] public Button closeBG = null!;

    /// <summary>Grows with the cards, up to most of the screen.</summary>
    [Authored(Required = true)] public Transform mainContainer = null!;

    /// <summary>The part of the container's height that is not the list.</summary>
    [Authored] public float frameHeight;

    [Authored(Required = true)] public SceneObject modifierRoot = null!;
    [Authored(Required = true)] public CostumeModifierDisplay modifierDisplayPrefab = null!;

    private CostumeCombinedModifiers _modifiers = new();

    private ViewPool<CostumeModifierDisplay> Cards => field ??= new(modifierDisplayPrefab, modifierRoot);

    public static void OpenWith(CostumeCombinedModifiers modifiers) =>
        UIMgr.Current.GotoPanel<AgentBonusesPopupPanel>(popup => popup._modifiers = modifiers);

    public override void OnStandaloneRun() => _modifiers.AddModifier(SampleMembers.Agent);

    protected override void OnCreated()
    {
        base.OnCreated();
        closeBG.Clicked.Add(Close);
    }

    protected override void OnOpen()
    {
        Cards.Show(_modifiers.Totals, (card, index) =>
            card.Set(_modifiers[index], _modifiers.GetModifierId(index), _modifiers.GetBaseModifier(index)));
        modifierRoot.RebuildLayoutNow();
        var height = Math.Min(frameHeight + modifierRoot.Transform.Size.Y, MostOfTheScreen * Transform.Size.Y);
        mainContainer.Resize(Axis.Vertical, height);
    }

    protected override void OnClose() => _modifiers = new CostumeCombinedModifiers();
}
