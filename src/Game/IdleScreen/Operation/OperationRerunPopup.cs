/*
 * Greets the player over a house that is already furnished, and runs a stored continuation at the
 * click of any answer. OpenWith hands that continuation to the popup and also gives it as the
 * fallback, so the caller's flow is meant to go on either way. OnCreated wires the buttons, and
 * OnOpen fills in the host, the house pieces and the words before it starts the slide.
 */
using Engine.Animation;
using Engine.Tweening;
using Game.Audio;
using Game.Collection;
using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Comes before the introduction of a stage that is played again.</summary>
public sealed class OperationRerunPopup : UIPanel
{
    private const float SlideDistance = 1000, SlideSeconds = 0.5f, SlideDelay = 0.25f;

    [Authored(Required = true)] public WebSpine host = null!;
    [Authored(Required = true)] public Text words = null!;

    /// <summary>Whichever answer the player gives, it goes on.</summary>
    [Authored] public Button[] buttons = [];

    [Authored(Required = true)] public Transform slideIn = null!;

    /// <summary>The sound with which the host comes in.</summary>
    [Authored] public SoundFX? greetingSound;

    private Action? _next;
    private Vector2? _originalPos;

    protected override Selectable? FirstFocus => buttons.FirstOrDefault();

    public static void OpenWith(Action? next) =>
        BehindCurtain.Open<OperationRerunPopup>(popup => popup._next = next, orElse: next);

    public void OnNextClick()
    {
        // The action is taken out of the field as it is run, so that a second click finds nothing
        // to repeat.
        Once.Take(ref _next)?.Invoke();
        Close();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var button in buttons)
            button.Clicked.Add(OnNextClick);
    }

    protected override void OnOpen()
    {
        host.Set("rerun_host");
        host.PlayAnimationOnce("Idle_Basic_Long_03");
        var stage = TickworkService.Current.ServerContent.StageArchetype;
        HousePiece.ShowAll(Owner, stage);
        // A missing stage, a null encore and an empty one all fall back to the general text.
        words.Value = stage is { encore.Length: > 0 } ? stage.encore : LanguageManager.Get("OperationRerunText");

        // The resting place is read at the first opening only, because a later one may find the
        // transform still displaced by an unfinished slide. From a rest at X 0 it starts at 1000,
        // waits 0.25 seconds and takes half a second to return.
        var rest = _originalPos ??= slideIn.Position;
        Tween.StopAll(slideIn);
        slideIn.Position = rest with { X = rest.X + SlideDistance };
        slideIn.MoveXTo(rest.X, SlideSeconds).Eased(Ease.OutBack).After(SlideDelay);
        greetingSound?.PlayOnce(delay: SlideDelay);
    }
}
