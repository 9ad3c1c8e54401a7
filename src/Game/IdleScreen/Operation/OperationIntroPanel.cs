using Game.Analytics;
using Game.Audio;
using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Announces a stage with its number and its name.</summary>
public sealed class OperationIntroPanel : UIPanel
{
    private const float DropSeconds = 0.7f;

    [Authored(Required = true)] public UIAnimator varrowTransitionAnimation = null!;
    [Authored(Required = true)] public Text operationNumber = null!;
    [Authored(Required = true)] public Text operationTitle = null!;
    [Authored(Required = true)] public HouseFront house = null!;
    [Authored] public SoundFX? loopingBgMusic;
    [Authored] public SoundFX? outroSound;

    /// <summary>Decorations for the first time that a stage is played.</summary>
    [Authored] public SceneObject[] normalBoxes = [];

    [Authored] public SceneObject[] rerunBoxes = [];

    private Content? _serverContent;
    private Action? _onClose;

    protected override Selectable? FirstFocus => closeButton;

    /// <summary>The stages of an event have no introduction, and one that is played again has a word said before it.</summary>
    public static void OpenWith(Content serverContent, Action? onClose)
    {
        if (serverContent.Archetype is { IsEvent: true })
            onClose?.Invoke();
        else if (serverContent.rerun)
            OperationRerunPopup.OpenWith(() => DoOpen(serverContent, onClose));
        else
            DoOpen(serverContent, onClose);
    }

    public static void DoOpen(Content serverContent, Action? onClose) =>
        BehindCurtain.Open<OperationIntroPanel>(
            panel => (panel._serverContent, panel._onClose) = (serverContent, onClose), orElse: onClose);

    public void CloseAnimations()
    {
        closeButton?.Interactable = false;
        loopingBgMusic?.Stop();
        outroSound?.PlayOnce();
        varrowTransitionAnimation.Play("varrowdrop");
        var fader = ServiceManager.Resolve<SceneFader>();
        fader.FadeOut(BehindCurtain.FadeSeconds, Color.Black, DropSeconds, stayEnabled: false, a: () =>
        {
            Close();

            // A scene keeps the curtain closed for itself. Without one, the building comes next.
            if (fader.sceneFaderCanvas is { Enabled: false })
                fader.FadeIn(BehindCurtain.FadeSeconds, Color.Black);
        });
    }

    /// <summary>Never passes the key on: during the drop, the building would ask whether to quit.</summary>
    public override bool OnEscapePressed()
    {
        base.OnEscapePressed();
        return true;
    }

    public override void OnStandaloneRun() => _serverContent = TickworkService.Current.ServerContent;

    protected override void OnCreated()
    {
        base.OnCreated();
        loopingBgMusic?.loop = true;
    }

    protected override void OnOpen()
    {
        closeButton?.Interactable = true;
        varrowTransitionAnimation.Play(null, instant: true);
        loopingBgMusic?.PlayOnce();
        if (_serverContent is not { } content)
            return;

        operationNumber.Value = content.rerun
            ? LanguageManager.Get("OperationRerunNumber", content.currentStageIndex + 1, content.rerunNumber)
            : LanguageManager.Get("OperationNumber", content.currentStageIndex + 1);
        operationTitle.Value = content.StageArchetype?.title ?? "";
        house.Show(content.StageArchetype);
        foreach (var box in normalBoxes)
            box.ActiveSelf = !content.rerun;
        foreach (var box in rerunBoxes)
            box.ActiveSelf = content.rerun;
        EventBuilder.StageStarted(content.currentStageIndex, content.rerun).Track();
    }

    protected override void OnCloseClicked() => CloseAnimations();

    protected override void OnClose()
    {
        loopingBgMusic?.Stop();
        Once.Take(ref _onClose)?.Invoke();
    }
}
