using Engine.Drawing;
using Engine.Particles;
using Game.Idle;
using Game.Online.Platform.Notifications;
using Game.Ui;

namespace Game.Store;

/// <summary>
/// Shows on the shop's button that something waits there: a free loot box, a new offer or new listings, in that order of
/// importance. It also keeps the reminder of the next free loot box scheduled.
/// </summary>
public sealed class StoreNotificationPoller : Component
{
    public const string NotificationKey = "store.timer_loot_box";

    [Authored(Required = true)] public SceneObject defaultIcon = null!;
    [Authored(Required = true)] public SceneObject lootBoxIcon = null!;
    [Authored(Required = true)] public Graphic buttonBackground = null!;
    [Authored] public Material? defaultMaterial;
    [Authored] public Material? lootBoxMaterial;
    [Authored(Required = true)] public SceneObject newItemsNotification = null!;
    [Authored(Required = true)] public SceneObject newOfferNotification = null!;
    [Authored(Required = true)] public QZSequencer lootBoxReadySequence = null!;
    [Authored(Required = true)] public ParticleEmitter lootBoxReadyParticles = null!;
    [Authored] public ParticleEmitter? additionalLootBoxParticles;

    private StoreService? _stores;
    private NotificationState _state, _otherState;
    private bool _isLootBoxReady;

    public enum NotificationState { None, NewItems, NewOffer }

    /// <summary>The key of the section that the shop should open on, if there is a reason for one.</summary>
    public string? GetShopFocus() => _isLootBoxReady ? StoreService.LootBoxStore : null;

    public void SetParticleSorting(int order)
    {
        foreach (var particles in (ParticleEmitter?[])[lootBoxReadyParticles, additionalLootBoxParticles])
        {
            if (particles?.Owner.GetOrAdd<Canvas>() is { } canvas)
                (canvas.OverrideSorting, canvas.SortOrder) = (true, order);
        }
    }

    protected override void OnFirstFrame()
    {
        if ((_stores = ServiceManager.Find<StoreService>()) is not { } stores)
            return;

        stores.OnNewSpecialOffersFound += OnNewOffer;
        stores.OnSeen += OnSeen;
        WhileAlive.Add(() => stores.OnNewSpecialOffersFound -= OnNewOffer);
        WhileAlive.Add(() => stores.OnSeen -= OnSeen);
        WhileAlive.OnStoreUpdate(OnStoreUpdate);
        WhileAlive.OnContentChanged(OnContentChanged);
        WhileAlive.EverySecond(PollLootBox);
    }

    protected override void OnEnabled()
    {
        if (_isLootBoxReady)
            lootBoxReadyParticles.Play();
    }

    /// <summary>An event has a shop of its own, and what is new at home is still new when the player is back.</summary>
    private void OnContentChanged()
    {
        (_state, _otherState) = (_otherState, _state);
        Show(_state);
    }

    private void OnNewOffer() => Show(NotificationState.NewOffer);

    private void OnSeen() => Show(NotificationState.None);

    private void OnStoreUpdate(StoreUpdateEvent update)
    {
        if (update.key == StoreService.LootBoxStore)
            ScheduleReminder();
        else if (!update.firstTime && _state == NotificationState.None && !UIMgr.Current.IsPanelOpen<ShopPanel>())
            Show(NotificationState.NewItems);
    }

    private void Show(NotificationState state)
    {
        _state = state;
        newItemsNotification.ActiveSelf = !_isLootBoxReady && state == NotificationState.NewItems;
        newOfferNotification.ActiveSelf = !_isLootBoxReady && state == NotificationState.NewOffer;
    }

    private void PollLootBox()
    {
        if (_stores!.IsTimerLootBoxReady() == _isLootBoxReady)
            return;

        _isLootBoxReady = !_isLootBoxReady;
        Show(_state);
        (defaultIcon.ActiveSelf, lootBoxIcon.ActiveSelf) = (!_isLootBoxReady, _isLootBoxReady);
        buttonBackground.Material = _isLootBoxReady ? lootBoxMaterial : defaultMaterial;
        if (_isLootBoxReady)
        {
            lootBoxReadySequence.PlaySequence();
            lootBoxReadyParticles.Play();
        }
        else
        {
            lootBoxReadySequence.KillSequence();
            lootBoxReadyParticles.Stop();
        }
    }

    private void ScheduleReminder()
    {
        // The shelves are fetched again in the moment that the reminder is due, which must not cancel it.
        if (_stores!.IsTimerLootBoxReady())
            return;

        var channel = LocalNotificationService.Channel("store_channel");
        channel?.Clear(NotificationKey);

        var seconds = _stores!.TimeToNextLootBox(includeActive: false);
        if (seconds == long.MaxValue)
            return;

        var title = LanguageManager.Get("StoreNotificationTitle");
        var message = LanguageManager.Get("StoreNotificationMessage");
        channel?.Set(NotificationKey, title, message, seconds);
    }
}
