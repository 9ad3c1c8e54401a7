using System.Collections;
using Engine.Drawing;
using Engine.Tweening;
using Game.Analytics;
using Game.Bundles;
using Game.Idle;
using Game.IdleScreen;
using Game.Shell;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// The screen over a <see cref="PlotPointPlayer"/>. It shows the text of each shot as a caption or a speech bubble, and a click
/// anywhere advances the script.
/// </summary>
public sealed class PlotPointPanel : UIPanel
{
    public const string SceneBundle = "plotpointplayer";
    public const string SceneName = "PlotPointPlayer";

    private const float HintDelaySeconds = 10;
    private const float HintFadeSeconds = 0.5f;

    /// <summary>Where the plot point belongs, for analytics. One plays at a time.</summary>
    private static int _stageNumber, _plotPointNumber;

    [Authored(Required = true)] public Button nextShotButton = null!;
    [Authored(Required = true)] public PlotPointSpeechBubble speechBubble = null!;
    [Authored(Required = true)] public SceneObject caption = null!;
    [Authored(Required = true)] public Text captionText = null!;

    /// <summary>The hint to click, for a player who has stayed on one shot for a while.</summary>
    [Authored(Required = true)] public CanvasGroup continueGroup = null!;

    [Authored] public PlotPointLetterboxer? letterboxer;
    [Authored] public SpeechBubblePositionTransform[] speechBubblePositions = [];

    private PlotPointPlayer? _player;
    private Interlude? _interlude;
    private Action? _onComplete;

    protected override Selectable FirstFocus => nextShotButton;

    public static void OpenWith(AssetBundleReference scriptBundle, int plotPointNumber, Action? onComplete) =>
        OpenWith(PlotPointLoad.Create(scriptBundle), plotPointNumber, onComplete);

    /// <summary>
    /// Plays a script whose loads have been started, and unloads them afterwards. The callback runs when the panel has closed,
    /// and also if the script cannot be loaded: the game goes on without the scene.
    /// </summary>
    public static void OpenWith(PlotPointLoad load, int plotPointNumber, Action? onComplete)
    {
        SetEventData();
        EventBuilder.PlotPointLoadAssetBundle(load.plotpoint?.bundleName, _stageNumber, plotPointNumber).Track();
        ServiceManager.Resolve<CoroutineService>().StartRoutine(WaitThenOpen());

        IEnumerator WaitThenOpen()
        {
            yield return Interlude.CloseCurtain();
            var interlude = load.WithScene(Interlude.LoadScene(SceneBundle, SceneName));
            yield return interlude.WaitForLoads(UIMgr.Current.LoadPanel<PlotPointPanel>());
            if (interlude.Script is { } script
                && ServiceManager.Find<PlotPointPlayer>() is { } player
                && UIMgr.Current.FindPanelIfExists<PlotPointPanel>() is { } panel)
            {
                panel._interlude = interlude;
                interlude.Enter();
                panel.Play(player, script, interlude.Translation, plotPointNumber, onComplete);
                yield break;
            }

            interlude.Abandon($"The plot point \"{load.plotpoint?.bundleName}\" could not be loaded.");
            IdlePanel.IfOpen?.StartIdleSound();
            onComplete?.Invoke();
        }
    }

    /// <summary>Notes the current stage for the analytics events of the plot point that is about to play.</summary>
    public static void SetEventData()
    {
        if (ServiceManager.Find<TickworkService>() is { HasContent: true } host)
            _stageNumber = host.ServerContent.currentStageIndex + 1;
    }

    /// <summary>Opens on a player whose scene is loaded, and starts the script.</summary>
    public void Play(
        PlotPointPlayer player, PlotPointScript script, PlotPointTranslation? translation, int number, Action? onComplete)
    {
        _player = player;
        _onComplete = onComplete;
        _plotPointNumber = number;
        EventBuilder.PlotPointStart(script.ShortName, _stageNumber, number).Track();

        Open();
        uiMgr.FindPanelIfExists<IdlePanel>()?.StopIdleSound();
        ServiceManager.Resolve<GameService>().CurrentWorldMode = GameService.WorldMode.PlotPoint;

        // The player ends with its scene, and these subscriptions with it.
        player.OnShotChanged += OnShotChanged;
        player.OnPlotPointComplete += FadeThenClose;
        player.PlayScript(script, _stageNumber, number, translation);
    }

    /// <summary>Never passes the key on, not even while the last shot fades.</summary>
    public override bool OnEscapePressed()
    {
        base.OnEscapePressed();
        return true;
    }

    public override void OnStandaloneRun()
    {
        Open();
        var sample = new PlotPointShot
        {
            speaker = "Varrow",
            text = LanguageManager.Get("DialogueSample"),
            textStyle = TextStyle.SpeechBubble,
            speechBubbleCaret = CaretLocation.Left,
        };
        OnShotChanged(sample, translation: null);
    }

    protected override void OnOpen()
    {
        WhileOpen.Listen(nextShotButton.Clicked, OnNextShotClicked);
        letterboxer?.MoveIn();
    }

    protected override void OnClose()
    {
        Tween.StopAll(continueGroup);
        ServiceManager.Find<GameService>()?.CurrentWorldMode = GameService.WorldMode.Idle;
        Once.Take(ref _player)?.Cleanup();
        Interlude.End(Once.Take(ref _interlude), Once.Take(ref _onComplete));
    }

    private void OnNextShotClicked()
    {
        if (_player is null)
            Close();
        else
            _player.ForceNextShot();
    }

    private void OnShotChanged(PlotPointShot shot, PlotPointTranslation.Shot? translation)
    {
        Tween.StopAll(continueGroup);
        continueGroup.Alpha = 0;
        continueGroup.FadeTo(1, HintFadeSeconds).After(HintDelaySeconds);

        var text = translation?.text ?? shot.text;
        captionText.Value = text;
        caption.ActiveSelf = shot.textStyle == TextStyle.Caption || shot.textStyle == TextStyle.None && text.Length > 0;
        speechBubble.Owner.ActiveSelf = shot.textStyle == TextStyle.SpeechBubble;
        if (shot.textStyle != TextStyle.SpeechBubble)
            return;

        speechBubble.Set(translation?.speaker ?? shot.speaker, text, shot.speechBubbleCaret);
        if (Array.FindLast(speechBubblePositions, entry => entry.position == shot.speechBubblePosition) is { } place)
        {
            speechBubble.Owner.SetParent(place.transform.Owner);
            speechBubble.Transform.LocalPosition = Vector2.Zero;
        }
    }

    private void FadeThenClose()
    {
        var player = _player!;
        EventBuilder.PlotPointClosed(player.script!.ShortName, _stageNumber, _plotPointNumber).Track();

        // A script without shots has shown nothing that could fade.
        if (_interlude is null || player.script.shots.Length == 0)
            Close();
        else
            _interlude.FadeOut(Close);
    }

    /// <summary>Where the speech bubble stands in one of its positions.</summary>
    public sealed class SpeechBubblePositionTransform
    {
        [Authored] public SpeechBubblePosition position;
        [Authored(Required = true)] public Transform transform = null!;
    }
}
