using Engine.Animation;
using Game.Idle;
using Game.Online.Resources;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>A building from the street, with its machines behind the windows: dark, lit, or anywhere on the way.</summary>
public sealed class HouseFront : Component
{
    /// <summary>Its clip goes from dark to light. It is never played, only sampled.</summary>
    [Authored(Required = true)] private ClipPlayer _lighting = null!;

    /// <summary>In the order in which machines move in.</summary>
    [Authored] private WebSprite[] _windows = [];

    /// <summary>From 0, dark, to 1. A clip that drives this can begin anywhere, and leaves nothing half lit.</summary>
    public float Light
    {
        get;
        set => _lighting.Sample((field = value) * _lighting.Length);
    }

    public void Show(StageArchetype? stage)
    {
        HousePiece.ShowAll(Owner, stage);
        var cache = ResourceCache.Current;
        var machines = stage?.GeneratorSymbols.Select(cache.GetCached).OfType<GeneratorArchetype>().ToList() ?? [];
        foreach (var (index, window) in _windows.Index())
        {
            window.ImageRef = machines.ElementAtOrDefault(index)?.Icon;
            window.Owner.ActiveSelf = window.ImageRef is not null;
        }
    }
}
