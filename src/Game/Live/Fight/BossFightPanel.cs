using Engine.Drawing;
using Engine.Tweening;
using Game.Audio;
using Game.Idle;
using Game.Shell;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// The screen over a <see cref="BossFight"/>: the countdown, the clock, the score and the result. The score reaches the caller
/// only when the player closes it, so a fight that is left halfway has paid nothing and can be fought again.
/// </summary>
public sealed partial class BossFightPanel : UIPanel
{
    private const float SecondsToSeeResult = 1;
    private const float SongsReturnSeconds = 1;

    /// <summary>How long the hint stays into the fight: the countdown is too short to read it.</summary>
    private const float HintSeconds = 3;

    private const float HintFadeSeconds = 0.5f;

    [Authored(Required = true)] public Text timeUntilStart = null!;
    [Authored(Required = true)] public Text hint = null!;
    [Authored(Required = true)] public CanvasGroup hintGroup = null!;
    [Authored(Required = true)] public CanvasGroup startDelayGroup = null!;
    [Authored(Required = true)] public CanvasGroup playGroup = null!;
    [Authored(Required = true)] public CanvasGroup gameOverGroup = null!;
    [Authored(Required = true)] public Text gameTimeRemaining = null!;
    [Authored] public Color baseTimerColor = Color.White;
    [Authored] public Color endingTimerColor = Color.White;
    [Authored] public int secondsRemainingToUseEndingColor;
    [Authored] public float startDelayInSeconds = 3;

    /// <summary>Counts the seconds before the fight, and its last ones.</summary>
    [Authored] public SoundFX? tickSound;

    private BossFight? _game;
    private Action<int>? _onGameOver;
    private Interlude? _interlude;

    /// <summary>Set by the close button. A panel that is closed in any other way reports no score.</summary>
    private Action? _afterClose;

    private int _finalScore;
    private float _secondsUntilStart;
    private int _tickedSecond;

    protected override Selectable? FirstFocus => closeButton;

    /// <summary>Opens on a fight whose scene is loaded, and begins the countdown.</summary>
    public void Play(
        BossFight game, ShootoutConfig config, StageArchetype.AscensionRewards[] rewards, Action<int>? onGameOver)
    {
        Open();
        _game = game;
        _onGameOver = onGameOver;
        ServiceManager.Resolve<GameService>().CurrentWorldMode = GameService.WorldMode.BossFight;

        // The fight ends with its scene, and these subscriptions with it.
        game.OnScoreChanged += UpdateScore;
        game.OnEnemySpawned += OnEnemySpawned;
        game.OnGameOverCooldownBegan += OnGameOverCooldownBegan;
        game.OnGameOver += OnGameOver;
        game.SetShootout(config);

        BeginScore(rewards);
        HideBossBar();
        closeButton!.Interactable = false;
        hint.Key = config.hint;
        hintGroup.Alpha = 1;
        _secondsUntilStart = Math.Max(startDelayInSeconds, float.Epsilon);
        _tickedSecond = 0;
        Tick(ShowSeconds(timeUntilStart, _secondsUntilStart));
        ShowOnly(startDelayGroup);
    }

    /// <summary>Never passes the key on: a fight cannot be left before its end.</summary>
    public override bool OnEscapePressed()
    {
        base.OnEscapePressed();
        return true;
    }

    public override void OnStandaloneRun()
    {
        Open();
        OnGameOverCooldownBegan();
        OnGameOver(0);
    }

    protected override void OnFrame()
    {
        if (_game is not { IsOnHold: false } game || IsCountingDown(game))
            return;

        if (game.IsPlaying)
        {
            var seconds = ShowSeconds(gameTimeRemaining, game.SecondsRemaining);
            var isEnding = seconds <= secondsRemainingToUseEndingColor;
            gameTimeRemaining.Color = isEnding ? endingTimerColor : baseTimerColor;
            if (isEnding)
                Tick(seconds);
        }
        else if (game is { gameState: BossFight.GameState.GameOver, IsCompleteMusicPlaying: false })
        {
            // The player may look at the result for longer than its music lasts.
            ApplyMixBlend(false, SongsReturnSeconds);
        }
    }

    protected override void OnCloseClicked()
    {
        var onGameOver = _onGameOver;
        _afterClose = () => onGameOver?.Invoke(_finalScore);
        Close();
    }

    protected override void OnClose()
    {
        ResetResult();
        ServiceManager.Find<GameService>()?.CurrentWorldMode = GameService.WorldMode.Idle;
        Once.Take(ref _game)?.StopCompleteMusic();
        _onGameOver = null;
        Interlude.End(Once.Take(ref _interlude), Once.Take(ref _afterClose));
    }

    /// <summary>Writes the seconds, rounded up, without allocating.</summary>
    private static int ShowSeconds(Text label, float seconds)
    {
        var whole = (int)MathF.Ceiling(seconds);
        Span<char> digits = stackalloc char[11];
        whole.TryFormat(digits, out var length);
        label.Set(digits[..length]);
        return whole;
    }

    private void Tick(int second)
    {
        if (second == _tickedSecond)
            return;

        _tickedSecond = second;
        tickSound?.PlayOnce();
    }

    /// <summary>Moves the countdown on, and starts the game at its end.</summary>
    private bool IsCountingDown(BossFight game)
    {
        if (_secondsUntilStart <= 0)
            return false;

        _secondsUntilStart -= Time.Delta;
        if (_secondsUntilStart > 0)
        {
            Tick(ShowSeconds(timeUntilStart, _secondsUntilStart));
            return true;
        }

        // In this order, because a fight without waves is over as soon as it starts.
        ShowOnly(playGroup);
        hintGroup.FadeTo(0, HintFadeSeconds).After(HintSeconds);
        game.StartGame();
        return false;
    }

    private void ShowOnly(CanvasGroup group)
    {
        startDelayGroup.SetVisible(group == startDelayGroup);
        playGroup.SetVisible(group == playGroup);
        gameOverGroup.SetVisible(group == gameOverGroup);
    }

    private void OnGameOverCooldownBegan()
    {
        ShowOnly(gameOverGroup);
        Tween.FinishAll(hintGroup);
        closeButton!.Interactable = false;
    }

    private void OnGameOver(int score)
    {
        _finalScore = score;
        PresentResult();
        closeButton!.Interactable = true;
        LetBeSeen(SecondsToSeeResult);
    }
}
