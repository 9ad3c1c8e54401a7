using Engine.Drawing;
using Engine.Tweening;
using Game.Collection;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Store;

/// <summary>Whose shards are on sale, and how far the player's own go towards the next level.</summary>
public sealed class ShardCardDisplay : Component
{
    private const float FillSeconds = 1;
    private const float Swell = 1.2f;

    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public Text levelText = null!;
    [Authored(Required = true)] public Text shardFillText = null!;
    [Authored(Required = true)] public Text quantityText = null!;
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored(Required = true)] public WebSprite shardIcon = null!;
    [Authored(Required = true)] public UIMaterialFill shardFillBar = null!;
    [Authored(Required = true)] public RarityMaterialDisplay rarityBackground = null!;
    [Authored(Required = true)] public EventSpecificIndicator eventBadge = null!;
    [Authored] public StageBonusDisplay? stageBonus;

    /// <summary>The background of what has no rarity.</summary>
    [Authored] public Material? plainMaterial;

    private Sequence? _filling;

    public void Set(Resource resource, bool shouldTween)
    {
        var name = "";
        (resource as IDisplayableResource).SetIconAndName(icon, ref name);
        titleText.Value = name;
        shardIcon.ImageRef = ShardIcons.Of(resource);

        if (resource is IShardedRewardArchetype sharded)
        {
            var state = sharded.GetShardState();
            shardFillText.Value = state.nextShards > 0 ? state.ProgressText : $"{state.shards}";
            levelText.Value = $"{state.level}";
            UpdateFillBar(state.Progress, shouldTween);
        }

        if (resource is IRarityOwner { Rarity: var rarity })
            rarityBackground.Set(rarity);
        else
            rarityBackground.graphic.Material = plainMaterial;

        eventBadge.ShowEventOf(resource);
        stageBonus?.Set(RootObjectStore.Held<Agent>(resource.id));
    }

    public void ShowQuantityOf(PlayerListingView listing) =>
        quantityText.Value = LanguageManager.Get("StoreCurrencyPackQuantity", listing.offer.obtain.FirstOrDefault()?.count);

    public void UpdateFillBar(float fill, bool shouldTween)
    {
        _filling?.Finish();
        if (!shouldTween)
        {
            shardFillBar.SetFill(fill, 0);
            return;
        }

        var bar = shardFillBar.Transform;
        _filling = new Sequence().For(this)
            .Then(bar.ScaleTo(new Vector2(Swell), FillSeconds / 2))
            .Then(bar.ScaleTo(Vector2.One, FillSeconds / 2))
            .At(0, Tween.To(() => shardFillBar.fillAmount, now => shardFillBar.SetFill(now, 0), fill, FillSeconds));
    }
}
