using Engine.Drawing;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Collection;

/// <summary>One side of a trade: what, how many, and how many of it the player has.</summary>
public sealed class TradeItemDisplay : Component
{
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored] public WebSprite? shardIcon;
    [Authored] public Text? nameLabel;
    [Authored(Required = true)] public Text quantityLabel = null!;
    [Authored(Required = true)] public Text ownedLabel = null!;
    [Authored(Required = true)] public RarityMaterialDisplay rarityDisplay = null!;
    [Authored(Required = true)] public ShardDisplay shardDisplay = null!;
    [Authored] public Color enoughColor = Color.White;
    [Authored] public Color lackingColor = new(1, 0, 0);

    public void Set(TradeResource item)
    {
        var name = "";
        (item.Resource as IDisplayableResource).SetIconAndName(icon, ref name);
        nameLabel?.Value = name;
        shardIcon?.ImageRef = ShardIcons.Of(item.Resource);
        shardIcon?.Owner.ActiveSelf = shardIcon.ImageRef is not null;
        quantityLabel.Value = LanguageManager.Get("TradeOffer", item.amount);
        ownedLabel.Value = LanguageManager.Get("TradesQuantity", item.CurrentQuantity);
        rarityDisplay.Set((item.Resource as IRarityOwner)?.Rarity ?? 0);
        shardDisplay.Set(item.Resource as IShardedRewardArchetype);
    }

    /// <summary>Also shows whether the player has enough of it.</summary>
    public void SetAsAsk(TradeResource item)
    {
        Set(item);
        quantityLabel.Color = ownedLabel.Color = item.HasEnough ? enoughColor : lackingColor;
    }

    public void Clear() => icon.ImageRef = null;

    /// <summary>The level of something that is raised with shards, and the way to its next.</summary>
    [Authored]
    public sealed class ShardDisplay
    {
        public CanvasGroup canvasGroup = null!;
        public Text fillLabel = null!;
        public UIMaterialFill fillBar = null!;
        public Text levelLabel = null!;

        public void Set(IShardedRewardArchetype? archetype)
        {
            var state = archetype?.GetShardState() ?? default;
            canvasGroup.Alpha = state.level > 0 ? 1 : 0;
            levelLabel.Value = $"{state.level}";
            fillBar.SetFill(state.Progress);
            fillLabel.Value = state.ProgressText;
        }
    }
}
