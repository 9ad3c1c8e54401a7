using Game.Account;
using Game.Bundles;
using Game.Ui;

namespace Game.Shell;

/// <summary>Volumes and the other settings of the player. Closing it leads back to the <see cref="GameSettingsMenu"/>.</summary>
public sealed class GameSettingsPanel : UIPanel
{
    [Authored(Required = true)] public Button clearCacheButton = null!;
    [Authored(Required = true)] public Slider soundFxVolumeSlider = null!;
    [Authored(Required = true)] public Slider musicVolumeSlider = null!;
    [Authored(Required = true)] public Toggle floatingAdHapticFeedbackToggle = null!;
    [Authored(Required = true)] public SceneObject twitterContainer = null!;
    [Authored(Required = true)] public Toggle twitterSharingToggle = null!;
    [Authored] public Text? versionText;

    protected override void OnCreated()
    {
        base.OnCreated();
        versionText?.Value = GameSettingsMenu.Version;
        clearCacheButton.Clicked.Add(OnClearCacheClicked);
        twitterSharingToggle.ValueChanged.Add(Character.SaveTwitterToPreference);
        floatingAdHapticFeedbackToggle.ValueChanged.Add(Character.SaveFloatingAdHapticFeedbackToPreference);
        if (VarrowAudioSettings.GetInstance is not { } audioSettings)
        {
            Log.Error("GameSettingsPanel no AudioSettings", this);
            return;
        }

        audioSettings.SetGameSettingsPanel(this);
        soundFxVolumeSlider.ValueChanged.Add(audioSettings.ChangeFxVolume);
        musicVolumeSlider.ValueChanged.Add(audioSettings.ChangeMusicVolume);
    }

    protected override void OnOpen()
    {
        if (Character.GetFirst() is not { } character)
            return;

        twitterContainer.ActiveSelf = character.twitterShareActive;
        twitterSharingToggle.SetIsOnWithoutNotify(character.InitializeAndGetTwitterSettings());
        floatingAdHapticFeedbackToggle.SetIsOnWithoutNotify(character.InitializeAndGetFloatingAdHapticFeedback());
    }

    protected override void OnCloseClicked() => GiveWayTo<GameSettingsMenu>();

    private static void OnClearCacheClicked() => ConfirmationPopupPanel.Build()
        .TTitle("ClearCacheTitle")
        .TMessage("ClearCacheWarning")
        .StartOnCancel()
        .OnConfirm(BundleCache.OfUser.Clear)
        .Open();
}
