using Engine.Drawing;
using Game.Audio;

namespace Game.Live;

/// <summary>The player's side of a fight: its sprites, its effects, and the damage of a shot before any bonus.</summary>
public sealed class PlayerConfig : DataAsset
{
    [Authored(Required = true)] public Picture defaultSprite = null!;
    [Authored(Required = true)] public Picture onShootSprite = null!;
    [Authored(Required = true)] public int damage;
    [Authored] public FXEventConfig[] fxEventConfigs = [];
}
