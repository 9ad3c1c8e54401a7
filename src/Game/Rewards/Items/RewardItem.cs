using Game.Idle;
using Game.Online.Platform.Events;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Rewards;

/// <summary>Shows one reward, from any record that describes one. Each of its parts may be missing.</summary>
public class RewardItem : Component,
    IViewFor<Reward>, IViewFor<GrantableReward>, IViewFor<EventReward>, IViewFor<EventObtain>, IViewFor<SocialMediaRewards>
{
    public const int MAX_STR_LEN_PER_LINE = 16;

    [Authored] public WebSprite? icon;
    [Authored] public Text? label;
    [Authored] public Text? quantityText;
    [Authored] public RarityMaterialDisplay? rarityDisplay;

    /// <summary>
    /// Shows a patch or a spare part if the reward is one, since its picture is that of the member or machine.
    /// </summary>
    [Authored] public WebSprite? shardIcon;

    /// <summary>Empty where there is nothing to count.</summary>
    public static string FormatQuantity(Reward reward) =>
        (reward.Resource as IRewardQuantityFormatter)?.FormatRewardQuantity(reward)
        ?? (reward.quantity > 0 ? $"{reward.quantity}" : "");

    public virtual void Set(Reward reward) => Show(reward.Resource, reward.quantity, FormatQuantity(reward));

    public virtual void Set(GrantableReward reward) => Set((Reward)reward);

    /// <summary>Shows the first thing of the tier.</summary>
    public virtual void Set(EventReward reward)
    {
        if (reward.obtain is [var first, ..])
            Set(first);
    }

    public virtual void Set(EventObtain obtain) => Set(obtain.symbol, obtain.count);

    public virtual void Set(SocialMediaRewards rewards) => Show(rewards.Resource, rewards.Quantity, $"{rewards.Quantity}");

    public virtual void Set(CurrencyGrantReward grant) =>
        Show(grant.Resource, (long)grant.Quantity, grant.FormatRewardQuantity());

    /// <summary>Fetches nothing: a definition that is not at hand leaves the icon and the label empty.</summary>
    public virtual void Set(string symbol, int count)
    {
        if (ResourceCache.Current.GetCached(symbol) is IDisplayableResource resource)
            Show(resource, count, $"{count}");
        else
            Set(image: null, text: null);
    }

    public void Set(ImageRef? image, string? text)
    {
        icon?.ImageRef = image;
        SetLabel(text, singular: false);
    }

    public void Set(ImageRef? image, int count)
    {
        icon?.ImageRef = image;
        quantityText?.Value = $"{count}";
    }

    public virtual void SetQuantity(string? text) => quantityText?.Value = text ?? "";

    public virtual void SetSingular(Reward reward)
    {
        Set(reward);
        if (reward is { quantity: 1, Resource: { } resource })
            SetLabel(resource.Name, singular: true);
    }

    public virtual void SetLabel(string? text, bool singular) =>
        label?.Value = singular && text is [.., 's' or 'S'] ? text[..^1] : text ?? "";

    public void SetDisplayable(IDisplayableResource? resource, long count = 1)
    {
        shardIcon?.ImageRef = ShardIcons.Of(resource as Resource);
        if (resource is GeneratorArchetype)
            Set(resource.Icon, LanguageManager.Get("RewardSpareParts", resource.ShortestName()));
        else if (resource is not null)
            Set(resource.Icon, resource.NameFor(count));
    }

    public void SetMaterial(IDisplayableResource? resource) =>
        icon?.ImageCom?.Material = (resource as IRewardMaterialOverride)?.Material;

    public void SetRarity(IDisplayableResource? resource) => rarityDisplay?.Set((resource as IRarityOwner)?.Rarity ?? 0);

    /// <summary>Breaks a long label at the first blank from its middle on, or else at its first.</summary>
    public void FormatLabel()
    {
        if (label is not { Value: { Length: > MAX_STR_LEN_PER_LINE } words })
            return;

        var blank = words.IndexOf(' ', words.Length / 2) is >= 0 and var late ? late : words.IndexOf(' ');
        if (blank >= 0)
            label.Value = $"{words[..blank]}\n{words[(blank + 1)..]}";
    }

    protected void Show(IDisplayableResource? resource, long count, string quantity)
    {
        SetDisplayable(resource, count);
        SetMaterial(resource);
        SetRarity(resource);
        SetQuantity(quantity);
    }
}
