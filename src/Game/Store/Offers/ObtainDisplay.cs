using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Store;

/// <summary>One of the things that a listing gives.</summary>
public sealed class ObtainDisplay : Component
{
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored] public Text? label;
    [Authored] public Text? quantity;
    [Authored] public RarityMaterialDisplay? rarityDisplay;

    /// <summary>Tells shards from the agent or generator itself.</summary>
    [Authored] public WebSprite? shardIcon;

    /// <summary>Shows one thing on each display, and hides those that are left over.</summary>
    public static void SetAll(IEnumerable<ObtainDisplay> displays, IReadOnlyList<Obtain> obtains)
    {
        foreach (var (index, display) in displays.Index())
        {
            if (index < obtains.Count)
                display.Set(obtains[index], resource: null);
            else
                display.Owner.ActiveSelf = false;
        }
    }

    /// <param name="resource">Without one, the cache's. It hides itself if that has none either.</param>
    public void Set(Obtain obtain, Resource? resource)
    {
        resource ??= ResourceCache.Current.GetCached(obtain.spec);
        Owner.ActiveSelf = resource is not null;

        // Of shards, the number does not count the agent or generator itself.
        var (displayable, shards) = (resource as IDisplayableResource, ShardIcons.Of(resource));
        icon.ImageRef = displayable?.Icon;
        label?.Value = (shards is null ? displayable?.NameFor(obtain.count) : displayable?.ShortestName()) ?? "";
        shardIcon?.ImageRef = shards;
        shardIcon?.Owner.ActiveSelf = shards is not null;
        quantity?.Value = LanguageManager.Get("StoreCurrencyPackQuantity", obtain.count);
        rarityDisplay?.Set((resource as IRarityOwner)?.Rarity ?? 0);
    }
}
