using Game.Audio;
using Game.Collection;
using Game.Live;
using Game.Rewards;
using Game.Shell;
using Game.Store;
using Game.Ui;

namespace Game.IdleScreen;

// What lies over the panel: under a whole screen its sound stops, and under any popup its rooms wait with their changes.
public sealed partial class IdlePanel
{
    /// <summary>The ambience of the building.</summary>
    [Authored] public SoundFX? idleMusic;

    /// <summary>The music of other screens, which begins from its start after a visit here.</summary>
    [Authored] public SoundFX? bgMusic;

    private bool _wasCovered;
    private bool _wasTopmost;

    /// <summary>A cover went while the interface was locked: it is looked at again when the lock ends.</summary>
    private bool _mayUncover;

    public static bool IsTopmostAndInteractable =>
        Instance is { uiMgr: { IsAnyUILocked: false } ui } panel && ui.IsPanelHighestShown(panel);

    public void StartIdleSound()
    {
        StopIdleSound();
        idleMusic?.PlayOnce();
        if (bgMusic is not null)
            StartRoutine(bgMusic.ResetLastPlayedMusic());
    }

    public void StopIdleSound() => idleMusic?.Stop();

    protected override void OnOpen()
    {
        if (!_wasCovered)
            StartIdleSound();
    }

    private static bool Covers(UIPanel panel) =>
        panel is AgentsListPanel or AgentDetailsPanel or ShopPanel or BossFightPanel or GeneratorUpgradesPanel
            or GameSettingsPanel or ShootOutRewardMomentPanel or OperationIntroPanel or RewardUnlockPanel or BulletinPanel;

    private void OnAnyPanelOpened(UIPanel panel)
    {
        if (Covers(panel))
        {
            (_wasCovered, _mayUncover) = (true, false);
            StopIdleSound();
        }
        else if (panel == this)
        {
            TryUncover();
        }

        UpdateTopmost();
    }

    private void OnAnyPanelClosed(UIPanel panel)
    {
        // After the intro of a stage comes its story, which starts the sound itself. A rerun has none.
        if (panel is not OperationIntroPanel || serverContent.rerun)
            TryUncover();
        UpdateTopmost();
    }

    private void OnUILockedChanged(bool _)
    {
        if (_mayUncover)
            TryUncover();
    }

    private void TryUncover()
    {
        _mayUncover = _wasCovered && uiMgr.IsAnyUILocked;
        if (!_wasCovered || !IsTopmostAndInteractable)
            return;

        _wasCovered = false;
        StartIdleSound();
    }

    private void UpdateTopmost()
    {
        var isTopmost = uiMgr.IsPanelHighestShown(this);
        if (isTopmost == _wasTopmost)
            return;

        _wasTopmost = isTopmost;
        if (antFarmRig.Stopper(!isTopmost))
            ExtendAnimationTime(RevealSeconds);
    }
}
