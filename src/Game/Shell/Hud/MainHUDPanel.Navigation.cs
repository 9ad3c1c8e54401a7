using Engine.Drawing;
using Game.Analytics;
using Game.Collection;
using Game.Idle;
using Game.IdleScreen;
using Game.Store;
using Game.Tutorial;
using Game.Ui;

namespace Game.Shell;

// Keeps the navigation bar in step with the screen that is open, however that was opened, and above it.
public sealed partial class MainHUDPanel
{
    [Authored(Required = true)] public Canvas navCanvas = null!;
    [Authored(Required = true)] public Toggle idleToggle = null!;
    [Authored(Required = true)] public Toggle collectionToggle = null!;
    [Authored(Required = true)] public Toggle generatorUpgradesToggle = null!;
    [Authored(Required = true)] public Canvas storeButtonCanvas = null!;
    [Authored(Required = true)] public Button storeToggle = null!;
    [Authored] public StoreNotificationPoller? storeNotificationPoller;

    private UIPanel? _currentNavPanel;
    private bool _ignoreToggleChange;

    private void AttachNavigation()
    {
        OnChosen(idleToggle, () => _currentNavPanel?.Close());
        OnChosen(collectionToggle, () => AgentsListPanel.OpenWith(centerOnAgent: null));
        OnChosen(generatorUpgradesToggle, () => GeneratorUpgradesPanel.OpenWith(backAction: null));
        idleToggle.ValueChanged.Add(ShowAscensionParticles);
        storeToggle.Clicked.Add(OpenStore);
        RaiseNavigationAbove(null);

        void OnChosen(Toggle toggle, Action go) => toggle.ValueChanged.Add(selected =>
        {
            if (selected && !_ignoreToggleChange)
                go();
        });
    }

    private void ShowAscensionParticles(bool show)
    {
        ascensionParticleSystem.Owner.ActiveSelf = show;
        ascensionParticleSystem.Play(withChildren: ascensionButton.Owner.ActiveSelf);
    }

    private void OpenStore()
    {
        EventBuilder.UI_ShopButton(_currentNavPanel?.GetType().Name ?? "Idle").Track();
        var back = (_currentNavPanel as IShopReturn)?.GetReturnFromShopAction();
        ShopPanel.OpenWith(back, onOpened: null, storeNotificationPoller?.GetShopFocus());
    }

    /// <summary>Lets the tutorials lead to a tab once something useful can be bought there.</summary>
    private void TellOfGoodBuys()
    {
        // What they say is about this building, and must not wait behind a fight until the next.
        if (!IdlePanel.IsTopmostAndInteractable)
            return;

        var tracker = ServiceManager.Resolve<NotificationStateTracker>();
        if (collectionToggle.IsRunning && tracker.IsAgentUpgradableHere)
            TutorialEvents.FireGoodBuy(this, HudRevealLevels.HudRevealLevels_Target_Agents);

        // Both may be due at once, and the second invitation would end the first.
        if (TutorialManager.IfRegistered is { HasCommands: true })
            return;

        if (generatorUpgradesToggle.IsRunning && tracker.GeneratorsHere.IsOn)
            TutorialEvents.FireGoodBuy(this, HudRevealLevels.HudRevealLevels_Target_Generators);
    }

    private Toggle? ToggleOf(UIPanel panel) => panel switch
    {
        AgentsListPanel => collectionToggle,
        GeneratorUpgradesPanel => generatorUpgradesToggle,
        _ => null,
    };

    private void HandlePanelEntered(UIPanel panel)
    {
        if (ToggleOf(panel) is not { } toggle)
            return;

        SwitchOnQuietly(toggle);
        if (_currentNavPanel != panel)
            _currentNavPanel?.Close();
        _currentNavPanel = panel;
        RaiseNavigationAbove(panel);
    }

    private void HandlePanelExited(UIPanel panel)
    {
        walletUI.ForceRefreshCurrencyUI();
        if (panel != _currentNavPanel)
            return;

        _currentNavPanel = null;
        RaiseNavigationAbove(null);
        if (ToggleOf(panel) is { IsOn: true })
            SwitchOnQuietly(idleToggle);
    }

    private void SwitchOnQuietly(Toggle toggle)
    {
        _ignoreToggleChange = true;
        toggle.IsOn = true;
        _ignoreToggleChange = false;
    }

    /// <summary>
    /// Raises the bar to the top of the screen's layer, where popups still cover it; with no screen, returns it to its place.
    /// </summary>
    private void RaiseNavigationAbove(UIPanel? screen)
    {
        var top = screen?.canvas?.SortOrder + LayerOffset - 1;
        navCanvas.OverrideSorting = storeButtonCanvas.OverrideSorting = top is not null;
        if (top is { } order)
            (navCanvas.SortOrder, storeButtonCanvas.SortOrder) = (order, order - 1);
        storeNotificationPoller?.SetParticleSorting(top ?? canvas!.SortOrder + 1);
    }
}
