using System.Collections;
using Engine.Animation;
using Game.Audio;
using Game.Idle;
using Game.Online.Platform;
using Game.Serialization;
using Game.Social;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// Shows, between two stages, how the lamp of the finished one is lit. Five clips play in turn; the two that loop wait for the
/// player, or for the button to press itself.
/// </summary>
public sealed class OperationRebootLegacyPanel : UIPanel
{
    private const float SecondsToAdmire = 30;
    private const float SecondsToNight = 1;

    [Authored(Required = true)] public Button proceedButton = null!;
    [Authored(Required = true)] public Text proceedLabel = null!;

    /// <summary>Has a clip for each <see cref="Step"/>, under its name.</summary>
    [Authored(Required = true)] public ClipPlayer animator = null!;

    [Authored(Required = true)] public Text operationTitle = null!;

    /// <summary>The sign's smaller line, which says how far things are.</summary>
    [Authored(Required = true)] public Text operationState = null!;

    [Authored(Required = true)] public HouseFront house = null!;
    [Authored(Required = true)] public RoofGuild guild = null!;
    [Authored] public SoundFX? rebootSound;
    [Authored] public SocialShareButton? socialShareButton;

    private AutoTapButton? _proceedAutoTapButton;
    private Routine? _waiting;
    private StageArchetype? _completed;
    private Action? _onClose;
    private Step _step;

    private enum Step { none, resetFadeIn, resetLoop, rebootSequence, completeFadeIn, completeLoop }

    /// <summary>A preference, one for each account: its player has said good night beside the last lamp.</summary>
    public static string LastLampKey => $"last_lamp_seen_{ServiceManager.Resolve<PlatformService>().User.id}";

    protected override Selectable FirstFocus => proceedButton;

    private bool IsLast => _completed?.Leads == StageArchetype.Way.Home;

    public static void OpenWith(StageArchetype? prevStageArchetype, Action? onClose) =>
        BehindCurtain.Open<OperationRebootLegacyPanel>(
            panel => (panel._completed, panel._onClose) = (prevStageArchetype, onClose), orElse: onClose);

    public void ProceedClicked()
    {
        if (_step >= Step.completeFadeIn)
        {
            Leave();
            return;
        }

        // The match can be struck while the screen still fades in.
        if (_step == Step.resetFadeIn)
            _step = Step.resetLoop;
        AdvanceClipSequence();
    }

    /// <summary>Plays the next clip. After the last there is nothing more to wait for.</summary>
    /// <param name="autoTapDelay">The seconds after which the button presses itself; without them, its own.</param>
    public void AdvanceClipSequence(float? autoTapDelay = null)
    {
        _proceedAutoTapButton?.ResetDelay(autoTapDelay);
        if (_step == Step.completeLoop)
        {
            CancelWaitForAnimation();
            return;
        }

        animator.Play((++_step).ToString());
        if (_step == Step.completeFadeIn)
            SayWhatIsDone();
        if (_step == Step.rebootSequence)
            rebootSound?.PlayOnce();

        // The button may have pressed itself just before the player did, and then does something else.
        if (_step is Step.completeFadeIn or Step.rebootSequence)
            LetBeSeen(SecondsToSee);
    }

    /// <summary>Ends the sequence: a clip that ends is not followed by the next.</summary>
    public void CancelWaitForAnimation() => _waiting?.Stop();

    /// <summary>Offers to share the completion, unless that has been done.</summary>
    public void ActivateSocialShareButton()
    {
        if (ServiceManager.Find<TickworkService>() is not { HasContent: true } host || string.IsNullOrEmpty(_completed?.title))
            return;

        // The next stage's index is this one's number, but after the last one the operation stands in an earlier one.
        var operation = host.ServerContent;
        var number = IsLast ? operation.Archetype!.StageSymbols.Length : operation.currentStageIndex;
        if (Runtime.Preferences.GetInt(TwitterService.TwitterShare_OpComplete_PlayerPref) < operation.stagesCompleted)
            socialShareButton?.SetActiveState($"{number}: {_completed.title}");
    }

    /// <summary>
    /// Never passes the key on: while it gets dark after the last lamp, the building would ask whether to quit.
    /// </summary>
    public override bool OnEscapePressed()
    {
        base.OnEscapePressed();
        return true;
    }

    public override void OnStandaloneRun() =>
        _completed = TickworkService.Current.ServerContent.StageArchetype;

    protected override void OnCreated()
    {
        base.OnCreated();
        proceedButton.Clicked.Add(ProceedClicked);
        _proceedAutoTapButton = proceedButton.Owner.Get<AutoTapButton>();

        // The next building must not begin behind the back of a player who is writing a post.
        socialShareButton?.button.Clicked.Add(() => _proceedAutoTapButton?.StopAutoProceed());
    }

    protected override void OnOpen()
    {
        operationTitle.Value = _completed?.title ?? "";
        house.Show(_completed);
        guild.Show(_completed);
        proceedButton.Interactable = true;
        socialShareButton?.Owner.ActiveSelf = false;
        _step = Step.none;
        AdvanceClipSequence();
        _waiting = StartRoutine(FollowClips());
    }

    protected override void OnClose()
    {
        CancelWaitForAnimation();
        _proceedAutoTapButton?.StopAutoProceed();
        Once.Take(ref _onClose)?.Invoke();
        animator.Stop();
        guild.Clear();
    }

    private void SayWhatIsDone()
    {
        proceedLabel.Key = _completed?.KeyOnward("OperationProceed", "OperationProceedDown", "OperationProceedHome")
            ?? "OperationProceed";
        if (!IsLast)
        {
            operationState.Key = "OperationRebootLegacyPanelName";
            return;
        }

        var lamps = TickworkService.Current.ServerContent.stagesCompleted;
        var days = TimeSpan.FromDays(Account.Character.GetFirst()?.DaysHere ?? 1);
        operationState.Value =
            LanguageManager.Get("OperationLastState", lamps, Timestamp.FormatHumanLong((int)days.TotalSeconds));
        operationTitle.Value = LanguageManager.Get("OperationLastTitle");
    }

    /// <summary>Closes the panel. After the last lamp the day is over, so the screen goes dark first.</summary>
    private void Leave()
    {
        if (!IsLast)
        {
            Close();
            return;
        }

        proceedButton.Interactable = false;
        Runtime.Preferences.SetInt(LastLampKey, 1);
        ServiceManager.Resolve<SceneFader>().FadeOut(SecondsToNight, Color.Black, stayEnabled: false, a: Close);
    }

    private IEnumerator FollowClips()
    {
        while (true)
        {
            if (!animator.IsPlaying && _step == Step.completeFadeIn)
            {
                AdvanceClipSequence(SecondsToAdmire);
                ActivateSocialShareButton();

                // Whoever wants to look at everybody beside the last lamp may.
                if (IsLast)
                    _proceedAutoTapButton?.StopAutoProceed();
            }
            else if (!animator.IsPlaying)
            {
                AdvanceClipSequence();
            }

            yield return null;
        }
    }
}
