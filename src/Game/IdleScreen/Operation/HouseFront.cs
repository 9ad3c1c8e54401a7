using Engine.Animation;
using Engine.Drawing;
using Game.Idle;
using Game.Online.Resources;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>A building from the street, with its machines behind the windows: dark, lit, or anywhere on the way.</summary>
public sealed class HouseFront : Component
{
    /// <summary>A building with more machines shows further windows, and all of them smaller.</summary>
    private const int UsualWindows = 6;

    private const float CrowdedScale = 0.75f;
    private const float SecondsToLight = 3;

    /// <summary>The seconds that the lamp burns alone, before the first window lights up.</summary>
    private const float LampAlone = 1;

    private const float SecondsOfWindows = 1.1f;

    /// <summary>
    /// Has the clips "lamp", "windows" and "roof", which go from dark to light. They are never played, only sampled.
    /// </summary>
    [Authored(Required = true)] private ClipPlayer _lighting = null!;

    /// <summary>Has the clip in which the sun comes up while the last lamp is lit.</summary>
    [Authored(Required = true)] private ClipPlayer _dawn = null!;

    [Authored(Required = true)] private Image _sunrise = null!;

    /// <summary>The windows, in the order in which machines move in.</summary>
    [Authored] private WebSprite[] _windows = [];

    /// <summary>The parents of the windows on either side of the sign.</summary>
    [Authored] private Transform[] _wings = [];

    private bool _isLast;

    /// <summary>
    /// How far the house is lit, from 0, dark, to 1. A clip that drives this can begin anywhere, and leaves nothing half lit.
    /// </summary>
    public float Light
    {
        get;
        set
        {
            var seconds = (field = value) * SecondsToLight;
            Sample("lamp", seconds);
            Sample("windows", seconds - LampAlone);
            Sample("roof", seconds);
            if (_isLast)
                _dawn.Sample(seconds);
        }
    }

    /// <summary>Lights the lamp alone, or puts it out.</summary>
    public void SetLamp(bool isLit) => Sample("lamp", isLit ? SecondsToLight : 0);

    /// <summary>Lights this share of the windows, whatever the lamp does.</summary>
    public void SetWindows(float share) => Sample("windows", share * SecondsOfWindows);

    public void Show(StageArchetype? stage)
    {
        HousePiece.ShowAll(Owner, stage);
        _isLast = stage?.Leads == StageArchetype.Way.Home;
        _sunrise.Picture = _isLast ? Runtime.Assets.Load<Picture>($"building/{stage!.House}#sunrise") : null;
        _dawn.Rewind();

        var cache = ResourceCache.Current;
        var machines = stage?.GeneratorSymbols.Select(cache.GetCached).OfType<GeneratorArchetype>().ToList() ?? [];
        var isCrowded = machines.Count > UsualWindows;
        foreach (var wing in _wings)
            wing.Scale = new Vector2(isCrowded ? CrowdedScale : 1);
        foreach (var (index, machine) in _windows.Index())
        {
            machine.ImageRef = machines.ElementAtOrDefault(index)?.Icon;
            machine.Owner.ActiveSelf = machine.ImageRef is not null;
            machine.Owner.Parent!.ActiveSelf = isCrowded || index < UsualWindows;
        }
    }

    private void Sample(string clip, float seconds) => _lighting.Sample(_lighting.Find(clip)!, seconds);
}
