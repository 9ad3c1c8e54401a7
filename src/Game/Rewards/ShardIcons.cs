using Game.Idle;
using Game.Online.Resources;
using Game.Ui.UISystem;

namespace Game.Rewards;

/// <summary>The pictures of shards in general, as against the portrait of whoever they belong to.</summary>
public static class ShardIcons
{
    private const string Atlas = "ui_icons_general";

    public static ImageRef Agent { get; } = new("icon_agent_shard", Atlas);

    public static ImageRef Costume { get; } = new("icon_variant_shard", Atlas);

    public static ImageRef Generator { get; } = new("icon_generator_shard", Atlas);

    /// <summary>Null for a definition whose rewards are not shards.</summary>
    public static ImageRef? Of(Resource? resource) => resource switch
    {
        GeneratorArchetype => Generator,
        IShardedRewardArchetype => Agent,
        _ => null,
    };
}
