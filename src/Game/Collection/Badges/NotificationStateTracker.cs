using Game.Account;
using Game.Currency;
using Game.Idle;
using Game.Live;
using Game.Online.GameServer;
using Game.Ui;

namespace Game.Collection;

/// <summary>
/// Knows where the player has something to do: what of the current operation is new or can be upgraded, and whether
/// announcements wait. The badges follow it.
/// </summary>
public sealed class NotificationStateTracker
{
    private readonly Dictionary<long, Action<bool>> _upgradeableListeners = [];
    private readonly HashSet<long> _currentUpgradeables = [];
    private readonly OncePerFrame _memberRecount;
    private readonly OncePerFrame _generatorRecount;
    private long _contentId;
    private bool _hasCollectionMemberUpgrades;

    public NotificationStateTracker()
    {
        _memberRecount = new OncePerFrame(RecountCollectionMembers);
        _generatorRecount = new OncePerFrame(RecountGeneratorUpgrades);
        HudMenu = new CompositeNotificationAtom(CollectionMembersNotication, GeneratorsNotication, AnnouncementsNotication);
    }

    public NotificationAtom CollectionMembersNotication { get; } = new();

    public NotificationAtom GeneratorsNotication { get; } = new();

    public NotificationAtom AnnouncementsNotication { get; } = new();

    /// <summary>The atom that is on while any of the three others is.</summary>
    public NotificationAtom HudMenu { get; }

    // Not the character's lists: a gift announces its member before the record of the character has been read.
    private static RootObjectStore Owned => ServiceManager.Resolve<RootObjectStore>();

    private IEnumerable<ICollectionMember> Members => Owned.All<Agent>()
        .Concat<ICollectionMember>(Owned.All<Collector>())
        .Where(member => member.ContentArchetypeId == _contentId);

    /// <summary>Call it once, when the player's main operation is loaded.</summary>
    public void Initialize()
    {
        var changes = ServiceManager.Resolve<EventBuffer>();
        changes.Subscribe(UpgradeEvents.ShardsUpgradableDirty, _memberRecount.Request);
        changes.Subscribe(UpgradeEvents.GeneratorUpgradableDirty, _generatorRecount.Request);
        changes.Subscribe(typeof(Currency.Currency), _memberRecount.Request);
        changes.Subscribe(typeof(Currency.Currency), _generatorRecount.Request);
        changes.Subscribe(typeof(Material), _memberRecount.Request);
        changes.Subscribe(Agent.NewKey, UpdateCollectionAtom);
        changes.Subscribe(Collector.NewKey, UpdateCollectionAtom);
        changes.Subscribe(GameAnnouncementService.ChangedAnnouncements, OnAnnouncementsChanged);
        TickworkService.Current.onContentChanged += OnIdleContentChanged;

        OnIdleContentChanged();
        OnAnnouncementsChanged();
    }

    /// <param name="id">Of an agent, a costume, a collector or a generator upgrade.</param>
    public bool IsUpgradable(long id) => _currentUpgradeables.Contains(id);

    public void SubscribeUpgradable(long id, Action<bool> listener) =>
        _upgradeableListeners[id] = _upgradeableListeners.GetValueOrDefault(id) + listener;

    public void UnsubscribeUpgradable(long id, Action<bool> listener)
    {
        if (_upgradeableListeners.GetValueOrDefault(id) - listener is { } remaining)
            _upgradeableListeners[id] = remaining;
        else
            _upgradeableListeners.Remove(id);
    }

    private static bool CanUpgrade(CostumeArchetype kind, Costume? owned) =>
        (owned is null ? kind.unlock_cost : owned.next_level_cost) is { } price
        && CanPay(price.currency)
        && price.materials.All(needed => RootObjectStore.Held<Material>(needed.resource_id)?.quantity >= needed.quantity);

    private static bool CanPay(Cost? cost) => cost is null || (cost.Currency?.quantity ?? 0) >= cost.amount;

    private void OnIdleContentChanged()
    {
        var host = TickworkService.Current;
        _contentId = host.HasContent ? host.ServerContent.ArchetypeId : 0;
        _memberRecount.RunNow();
        _generatorRecount.RunNow();
    }

    private void OnAnnouncementsChanged()
    {
        var announcements = ServiceManager.Resolve<GameAnnouncementService>();
        AnnouncementsNotication.Set(announcements.HasUnreadAnnouncements() || announcements.HasUnclaimedAnnouncements());
    }

    private void RecountCollectionMembers()
    {
        _hasCollectionMemberUpgrades = false;
        foreach (var member in Members)
        {
            var canUpgrade = member.CanBeRaised();
            foreach (var (kind, owned) in member.Costumes)
                canUpgrade |= UpdateUpgradeableState(kind.id, CanUpgrade(kind, owned));
            _hasCollectionMemberUpgrades |= UpdateUpgradeableState(member.Id, canUpgrade);
        }

        UpdateCollectionAtom();
    }

    private void RecountGeneratorUpgrades()
    {
        var any = false;
        foreach (var upgrade in Owned.All<GeneratorUpgrade>())
        {
            if (upgrade.ContentArchetypeId == _contentId)
                any |= UpdateUpgradeableState(upgrade.Id, upgrade.CanBeRaised());
        }

        GeneratorsNotication.Set(any);
    }

    private void UpdateCollectionAtom() =>
        CollectionMembersNotication.Set(_hasCollectionMemberUpgrades || Members.Any(member => member.Newish));

    private bool UpdateUpgradeableState(long id, bool canUpgrade)
    {
        var hasChanged = canUpgrade ? _currentUpgradeables.Add(id) : _currentUpgradeables.Remove(id);
        if (hasChanged)
            _upgradeableListeners.GetValueOrDefault(id)?.Invoke(canUpgrade);
        return canUpgrade;
    }
}
