using Engine.Animation;
using Game.Collection;
using Game.Live;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>
/// Lets somebody speak over the game: one line, or a scene with a tap for each. What is opened while another line shows
/// waits until that one has ended, so that no callback is lost.
/// </summary>
public sealed class TutorialDialoguePanel : UIPanel, IResourceCallback
{
    private const string ScenePrefix = "repeatable_dialogue.";
    private const float TurnSeconds = 0.2f;

    [Authored(Required = true)] public PlotPointSpeechBubble speechBubble = null!;
    [Authored(Required = true)] public WebSpine leftSpine = null!;
    [Authored(Required = true)] public WebSpine rightSpine = null!;
    [Authored(Required = true)] public Button exitButton = null!;

    /// <summary>Covers the <see cref="exitButton"/> while a line is being written.</summary>
    [Authored] private Button? _hurryButton = null;

    /// <summary>The player of the clips "left" and "right", which arrange the stage for a speaker on that side.</summary>
    [Authored(Required = true)] public ClipPlayer staging = null!;

    private readonly List<(Action? Callback, Action Begin)> _waiting = [];
    private Action? _callback;
    private RepeatableDialogueScene? _dialogueScene;
    private bool _isFetching;

    /// <summary>Whether the callback of a line is running.</summary>
    private bool _isGoingOn;

    protected override Selectable FirstFocus => _hurryButton is { IsRunning: true } ? _hurryButton : exitButton;

    /// <summary>
    /// Shows one line. The callback runs when the player goes on, or once it turns out that the panel cannot be loaded. A line
    /// that the callback opens takes the place of this one, and the panel stays.
    /// </summary>
    public static void OpenWith(
        string? speaker, string? bodyText, string? skeleton, bool leftSide, bool holoEffect, Action? callback) =>
        LoadAndBegin(callback, panel => panel.ShowLine(speaker, bodyText, skeleton, leftSide, holoEffect, callback));

    /// <summary>Plays a scene. The callback runs after the last line, or once it is clear that nothing can be shown.</summary>
    public static void OpenWithRepeatableDialogueScript(string sceneName, Action? callback)
    {
        var (cache, symbol) = (ResourceCache.Current, ScenePrefix + sceneName);

        // The lines are on their way while the panel loads.
        cache.FetchBySymbol(symbol, null);
        LoadAndBegin(callback, panel =>
        {
            (panel._callback, panel._isFetching) = (callback, true);
            panel.uiMgr.AddLock(panel);
            cache.FetchBySymbol(symbol, panel);
        });
    }

    /// <summary>
    /// Takes back, without running it, what was opened with this callback, whether it shows, waits, or has its panel still to
    /// load.
    /// </summary>
    public static void Withdraw(Action callback) => UIMgr.Current.LoadPanel<TutorialDialoguePanel>(panel =>
    {
        panel._waiting.RemoveAll(waiting => waiting.Callback == callback);
        if (panel._callback == callback)
            panel.Close();
    });

    public void OnResourceFetched(Resource? resource)
    {
        uiMgr.RemoveLock(this);
        _isFetching = false;
        _dialogueScene = resource as RepeatableDialogueScene;
        if (_dialogueScene is null)
            Log.Error($"Expected a dialogue scene, got {resource?.full_resource_symbol ?? "nothing"}.", this);
        PlayDialogueScene();
        BeginNext();
    }

    public void PlayDialogueScene() => PlayDialogueLine(0, Once.Take(ref _callback));

    public override void OnStandaloneRun() => OpenWith(
        "Varrow", LanguageManager.Get("DialogueSample"), "varrow", leftSide: true, holoEffect: false, callback: null);

    protected override void OnCreated()
    {
        base.OnCreated();
        exitButton.Clicked.Add(OnCloseClick);
    }

    protected override void OnClose() => _callback = null;

    protected override void OnExitComplete()
    {
        leftSpine.Set(null);
        rightSpine.Set(null);
        BeginNext();
    }

    private static void LoadAndBegin(Action? callback, Action<TutorialDialoguePanel> begin) => UIMgr.Current
        .EnsurePanel<TutorialDialoguePanel>(panel => panel.BeginWhenFree(callback, () => begin(panel)))
        .Else(callback);

    private void BeginWhenFree(Action? callback, Action begin)
    {
        if ((IsOpen || _isFetching) && !_isGoingOn)
            _waiting.Add((callback, begin));
        else
            begin();
    }

    private void BeginNext()
    {
        if (IsOpen || _isFetching || _waiting is not [var next, ..])
            return;

        _waiting.RemoveAt(0);
        next.Begin();
    }

    private void ShowLine(
        string? speaker, string? bodyText, string? skeleton, bool leftSide, bool holoEffect, Action? callback)
    {
        var isTurn = IsOpen;
        _callback = callback;
        Open();
        staging.Play(leftSide ? "left" : "right", blend: isTurn ? TurnSeconds : 0);
        SetVariables(speaker, bodyText, skeleton, leftSide, holoEffect);
    }

    private void SetVariables(string? speaker, string? body, string? actorSpine, bool anchorLeft, bool hologram)
    {
        speechBubble.Set(speaker, body, anchorLeft ? CaretLocation.Left : CaretLocation.Right);
        var actor = anchorLeft ? leftSpine : rightSpine;
        actor.Set(actorSpine);
        actor.SetHologram(hologram);
        actor.PlayAnimationOnce("Dialog_Basic_Medium_02");
    }

    private void PlayDialogueLine(int index, Action? final)
    {
        if (_dialogueScene?.dialogueLines.ElementAtOrDefault(index) is { } line)
        {
            ShowLine(line.speaker, line.text, line.actorSpine, line.anchorLeft, line.hologram,
                () => PlayDialogueLine(index + 1, final));
            return;
        }

        // First, because the final action may begin another scene.
        _dialogueScene = null;
        final?.Invoke();
    }

    private void OnCloseClick()
    {
        _isGoingOn = true;
        Guard.Raise(Once.Take(ref _callback));
        _isGoingOn = false;
        if (_callback is null && !_isFetching)
            Close();
    }
}
