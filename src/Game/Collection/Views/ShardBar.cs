using Engine.Drawing;
using Game.Online.Resources;

namespace Game.Collection;

/// <summary>The decoration of a bar of shards: it changes colour when it is full, and shows the shard of its member.</summary>
public sealed class ShardBar : Component
{
    private const string Patch = "ui/icons#icon_patch";

    [Authored(Required = true)] private Slider _bar = null!;
    [Authored(Required = true)] private SceneObject _fullLook = null!;
    [Authored] private Image? _shardIcon = null;

    /// <summary>"agent.wick_match" has the shard of "agent.wick". A member without one gets the plain shard.</summary>
    public void ShowShardOf(ICollectionMemberArchetype? archetype)
    {
        var key = (archetype as Resource)?.full_resource_symbol.Split('.', '_').ElementAtOrDefault(1);
        _shardIcon?.Picture = Runtime.Assets.Find<Picture>($"{Patch}_{key}") ?? Runtime.Assets.Load<Picture>(Patch);
    }

    protected override void OnEnabled()
    {
        WhileEnabled.Listen(_bar.ValueChanged, _ => ShowFullness());
        ShowFullness();
    }

    private void ShowFullness() => _fullLook.ActiveSelf = _bar.NormalizedValue >= 1;
}
