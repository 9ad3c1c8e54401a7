namespace Game.Ui;

/// <summary>One level of the stack of panels. Panels name it by its id, so that layers can be put in another order.</summary>
[Authored]
public sealed class UILayer(string name)
{
    private UILayer() : this("") { }

    [Authored(Required = true)] public Guid Id { get; set; } = Guid.NewGuid();

    public string Name { get; set; } = name;

    public bool CloseWhenLowerLayerPanelOpens { get; set; }
}
