using Game.Account;
using Game.Currency;
using Game.Idle;
using Game.Live;
using Game.Online.GameServer;
using Game.Ui;
using Tickwork;

namespace Game.Collection;

/// <summary>
/// Knows where the player has something to do: what of the current operation is new or can be upgraded, and whether
/// announcements wait. The badges follow it.
/// </summary>
public sealed class NotificationStateTracker
{
    private readonly Dictionary<long, Action<bool>> _upgradeableListeners = [];
    private readonly Dictionary<long, Use> _currentUpgradeables = [];
    private readonly OncePerFrame _memberRecount;
    private readonly OncePerFrame _generatorRecount;
    private long _contentId;
    private Use _memberUpgrades;

    public NotificationStateTracker()
    {
        _memberRecount = new OncePerFrame(RecountCollectionMembers);
        _generatorRecount = new OncePerFrame(RecountGeneratorUpgrades);
        HudMenu = new CompositeNotificationAtom(CollectionMembersNotication, GeneratorsNotication, AnnouncementsNotication);
    }

    /// <summary>Where the upgrades that can be bought do something: nowhere if there are none.</summary>
    private enum Use { None, Elsewhere, Here }

    public NotificationAtom CollectionMembersNotication { get; } = new();

    public NotificationAtom GeneratorsNotication { get; } = new();

    /// <summary>On while a member is new, or can be upgraded to some use in the current stage.</summary>
    public NotificationAtom CollectionMembersHere { get; } = new();

    /// <summary>On while a generator of the current stage can be upgraded.</summary>
    public NotificationAtom GeneratorsHere { get; } = new();

    /// <summary>Whether an agent can be upgraded to some use in the current stage. Costumes do not count.</summary>
    public bool IsAgentUpgradableHere => Members.Any(member => member is Agent && member.CanBeRaised() && member.RaisingHelps());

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
        changes.Subscribe(Agent.NewKey, UpdateCollectionAtoms);
        changes.Subscribe(Collector.NewKey, UpdateCollectionAtoms);
        changes.Subscribe(GameAnnouncementService.ChangedAnnouncements, OnAnnouncementsChanged);
        TickworkService.Current.onContentChanged += OnIdleContentChanged;
        TickworkService.Current.Events.SubscribeEventListener<StageBeganEvent>(_ =>
        {
            _memberRecount.Request();
            _generatorRecount.Request();
        });

        OnIdleContentChanged();
        OnAnnouncementsChanged();
    }

    /// <param name="id">Of an agent, a costume, a collector or a generator upgrade.</param>
    public bool IsUpgradable(long id) => _currentUpgradeables.ContainsKey(id);

    /// <summary>Whether it can be upgraded, and that does something in the current stage.</summary>
    /// <inheritdoc cref="IsUpgradable"/>
    public bool IsUpgradableForStage(long id) => _currentUpgradeables.GetValueOrDefault(id) == Use.Here;

    /// <summary>The listener also hears when an upgrade begins or ceases to help in the current stage.</summary>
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

    private static Use UseOf(bool canUpgrade, bool helpsInStage) =>
        !canUpgrade ? Use.None : helpsInStage ? Use.Here : Use.Elsewhere;

    private static Use Greater(Use a, Use b) => a > b ? a : b;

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
        _memberUpgrades = Use.None;
        foreach (var member in Members)
        {
            var use = UseOf(member.CanBeRaised(), member.RaisingHelps());
            foreach (var (kind, owned) in member.Costumes)
            {
                var costumeUse = UseOf(CanUpgrade(kind, owned), kind.RaisingHelps(owned?.Level ?? 0));
                use = Greater(use, UpdateUpgradeableState(kind.id, costumeUse));
            }

            _memberUpgrades = Greater(_memberUpgrades, UpdateUpgradeableState(member.Id, use));
        }

        UpdateCollectionAtoms();
    }

    private void RecountGeneratorUpgrades()
    {
        var uses = Use.None;
        foreach (var upgrade in Owned.All<GeneratorUpgrade>())
        {
            if (upgrade.ContentArchetypeId == _contentId)
                uses = Greater(uses, UpdateUpgradeableState(upgrade.Id, UseOf(upgrade.CanBeRaised(), upgrade.RaisingHelps())));
        }

        GeneratorsHere.Set(uses == Use.Here);
        GeneratorsNotication.Set(uses != Use.None);
    }

    private void UpdateCollectionAtoms()
    {
        var isAnyNew = Members.Any(member => member.Newish);
        CollectionMembersHere.Set(isAnyNew || _memberUpgrades == Use.Here);
        CollectionMembersNotication.Set(isAnyNew || _memberUpgrades != Use.None);
    }

    private Use UpdateUpgradeableState(long id, Use use)
    {
        if (use == _currentUpgradeables.GetValueOrDefault(id))
            return use;

        if (use == Use.None)
            _currentUpgradeables.Remove(id);
        else
            _currentUpgradeables[id] = use;
        _upgradeableListeners.GetValueOrDefault(id)?.Invoke(use != Use.None);
        return use;
    }
}
