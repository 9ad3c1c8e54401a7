using Engine.Layout;
using Game.Ui;

namespace Game.Collection;

/// <summary>An agent's traits in a grid: first those that it has, then those of the costumes that are not owned yet.</summary>
public sealed class AgentTraitList : Component
{
    [Authored(Required = true)] public AgentTraitDisplay cellTemplate = null!;
    [Authored] public Vector2 cellSize = new(256, 56);
    [Authored] public int traitsPerRow = 3;
    [Authored] public LayoutElement? layoutElement;

    private ViewPool<AgentTraitDisplay> Displays => field ??= new(cellTemplate, Owner);

    /// <summary>Also works while the list is switched off.</summary>
    public void Set(Agent? agent)
    {
        string[] owned = [], locked = [];
        if (agent is not null && TraitsConfig.Current is not null)
        {
            owned = [.. agent.Traits.Order()];
            locked = [.. agent.Costumes.Keys.SelectMany(costume => costume.traits).Except(owned).Order()];
        }

        string[] traits = [.. owned, .. locked];
        Displays.Show(traits.Index(), (cell, trait) =>
        {
            cell.Transform.PlaceFromStart(Axis.Horizontal, cellSize.X * (trait.Index % traitsPerRow), cellSize.X);
            cell.Transform.PlaceFromStart(Axis.Vertical, cellSize.Y * (trait.Index / traitsPerRow), cellSize.Y);
            cell.SetOwned(trait.Index < owned.Length);
            cell.SetName(TraitsConfig.Current!.Localize(trait.Item));
        });

        var rows = (traits.Length + traitsPerRow - 1) / traitsPerRow;
        var height = cellSize.Y * rows + Math.Max(0, rows - 1);
        layoutElement?.PreferredHeight = height;
        Transform.Resize(Axis.Vertical, height);
    }
}
