using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Online.Resources;
using Game.Ui;
using Tickwork;

namespace Game.Collection;

/// <summary>An owned member on the collection screen: portrait, name, rarity, level and shards.</summary>
public sealed class AgentListItem : Component, IViewFor<ICollectionMember>
{
    [Authored(Required = true)] public WebSprite image = null!;
    [Authored] public Text? level;
    [Authored] public Button? button;
    [Authored] public Text? agentName;
    [Authored] public Text? cardsAmount;
    [Authored] public UIMaterialFill? cardsSlider;
    [Authored] public ShardBar? shardBar;
    [Authored] public RarityMaterialDisplay? rarityDisplay;
    [Authored] public UpgradableNotificationIcon? notificationIcon;
    [Authored] public bool useShortName;
    [Authored] public EventSpecificIndicator? eventPip;
    [Authored] public Text? rarityEventText;
    [Authored] public WebSprite? generatorIcon;
    [Authored] public StageBonusDisplay? stageBonus;

    private Action<ICollectionMember>? _onClick;

    public ICollectionMember? Member { get; private set; }

    public void Set(ICollectionMember member) => Set(member, onClick: null, eventOverride: null);

    public void Set(ICollectionMember member, Action<ICollectionMember>? onClick, ContentArchetype.EventOverride? eventOverride)
    {
        (Member, _onClick) = (member, onClick);
        eventPip?.Set(eventOverride);
        ShowFixedParts(member, isEvent: eventOverride is not null);
        WhileEnabled.Clear();
        WhileEnabled.Bind(member, () => OnAgentUpdated(member));
    }

    protected override void OnCreated() => button?.Clicked.Add(() => _onClick?.Invoke(Member!));

    protected override void OnDisabled() => notificationIcon?.Clear();

    private void ShowFixedParts(ICollectionMember member, bool isEvent)
    {
        var archetype = member.GetArchetype();
        agentName?.Value = (useShortName ? archetype?.ShortName : archetype?.Name) ?? "";
        image.ImageRef = member.Visuals?.Icon;
        if (archetype is null)
        {
            notificationIcon?.Clear();
            return;
        }

        rarityDisplay?.Set(archetype.Rarity);
        rarityEventText?.Value = LanguageManager.Get(isEvent ? "EventButtonActive" : $"Rarity_{archetype.Rarity}");
        notificationIcon?.Set(member);
        shardBar?.ShowShardOf(archetype);
        IDisplayableResource? target = member is IModifier modifier ? ModifierDisplayUtil.FindFirstTarget(modifier) : archetype;
        generatorIcon?.ImageRef = target?.Icon;
    }

    private void OnAgentUpdated(ICollectionMember member)
    {
        stageBonus?.Set(member as IModifier);
        level?.Value = LanguageManager.Get("LevelShort", member.Level);
        cardsSlider?.SetFill(member.ShardProgress(), threshold: 0);
        cardsAmount?.Value = member.NextLevelCost is { } cost
            ? $"{member.Shards} / {cost.quantity}"
            : LanguageManager.Get("MaxFill");
    }
}
