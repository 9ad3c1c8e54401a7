/*
 * Draws one attachment of an announcement. Set looks the symbol up in the resource cache, lets the
 * base class show the item, and then chooses between a plain count and the shard display with
 * level and progress. The lookup does not fetch; GameAnnouncementService requests the definitions
 * when a list arrives.
 */
using Game.Online.Platform.Announcements;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Live;

/// <summary>One gift of a bulletin. For shards it also shows how many the player has towards the next level.</summary>
public sealed class BulletinRewardItem : RewardItem, IViewFor<AnnouncementAttachment>
{
    private const float SmallestFillStep = 0.001f;

    [Authored(Required = true)] public UIMaterialFill shardFillBar = null!;
    [Authored(Required = true)] public Text levelText = null!;
    [Authored(Required = true)] public Text shardFillText = null!;
    [Authored(Required = true)] public Text shardedQuantityText = null!;
    [Authored(Required = true)] public SceneObject currencyQuantityContainer = null!;
    [Authored(Required = true)] public Text currencyQuantityText = null!;

    public void Set(AnnouncementAttachment attachment)
    {
        var definitions = ServiceManager.Find<ResourceCache>();
        // Without a cache the item is hidden, and the rest runs with a null resource, which counts
        // as not sharded.
        Owner.ActiveSelf = definitions is not null;
        var resource = definitions?.GetCached(attachment.symbol);
        // The base gets an empty quantity because the count goes into this class's own texts.
        if (resource is IDisplayableResource displayable)
            Show(displayable, attachment.count, quantity: "");

        var sharded = resource as IShardedRewardArchetype;
        shardFillBar.Owner.ActiveSelf = sharded is not null;
        currencyQuantityContainer.ActiveSelf = sharded is null;
        currencyQuantityText.Value = $"{attachment.count}";
        // A single shard shows no number: a count of 1 gives an empty text, a count of 5 gives 5.
        shardedQuantityText.Value = sharded is not null && attachment.count > 1 ? $"{attachment.count}" : "";
        if (sharded is null)
            return;

        var state = sharded.GetShardState();
        // Without a next threshold there is no progress to word, so only the number of shards
        // owned is shown.
        shardFillText.Value = state.nextShards > 0 ? state.ProgressText : $"{state.shards}";
        levelText.Value = $"{state.level}";
        UpdateFillBar(state.Progress);
    }

    public override void SetLabel(string? text, bool singular)
    {
        base.SetLabel(text, singular);
        FormatLabel();
    }

    public void UpdateFillBar(float value) => shardFillBar.SetFill(value, SmallestFillStep, refreshExtra: true);
}
