using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweening;

namespace Game.Ui;

/// <summary>
/// The curtain before the whole game, behind which screens change. "In" and "out" speak of the scene: fading in opens the
/// curtain. A fade does not stop an earlier one.
/// </summary>
public sealed class SceneFader : SceneLoadedServiceResolver<SceneFader>, IDisposable
{
    [Authored] public Canvas? sceneFaderCanvas;

    /// <summary>The group of the curtain, whose alpha is how far that is closed.</summary>
    [Authored] public CanvasGroup? sfCanvasGroup;

    [Authored] public Graphic? curtainImage;

    /// <summary>What the latest fade wants of the canvas. An earlier one may end after it.</summary>
    private bool _staysEnabled;

    /// <summary>The frame in which a fade has last closed the curtain.</summary>
    private int _closedInFrame;

    /// <summary>Whether the curtain is before the game, or has been until this frame, so that no fade is needed.</summary>
    public bool IsDrawn => sceneFaderCanvas is { Enabled: true } || _closedInFrame == Time.Frame;

    public Routine FadeIn(
        float fadeTime, Color color, float delay = 0, bool stayEnabled = false, Ease ease = Ease.InOutCubic, Action? a = null) =>
        StartRoutine(FadeRoutine(fadeTime, color, delay, 1, 0, stayEnabled, ease, a));

    public Routine FadeOut(
        float fadeTime, Color color, float delay = 0, bool stayEnabled = true, Ease ease = Ease.InOutCubic, Action? a = null) =>
        StartRoutine(FadeRoutine(fadeTime, color, delay, 0, 1, stayEnabled, ease, a));

    /// <summary>Closes the curtain, and begins to open it so many seconds from now. The action runs once it is open.</summary>
    public void FadeInOut(
        float fadeInTime, float delay, float fadeOutTime, Color color,
        bool stayEnabled = false, Ease ease = Ease.InOutCubic, Action? a = null)
    {
        FadeOut(fadeInTime, color, ease: ease);
        FadeIn(fadeOutTime, color, delay, stayEnabled, ease, a);
    }

    public void FadeOutInstant(Color color) => DrawColor(color);

    /// <summary>
    /// A flash: the curtain closes and opens again. The caller runs the routine. There is no loading image to show.
    /// </summary>
    public IEnumerator FadeImageRoutine(
        bool showLoadingImage, float fadeTime, Color color,
        float delay = 0, float innerDelay = 0.3f, Ease ease = Ease.InOutCubic, Action? a = null)
    {
        if (!TryCache())
            yield break;

        yield return FadeRoutine(fadeTime, color, delay, 0, 1, stayEnabled: true, ease, null);
        yield return FadeRoutine(fadeTime, color, 0, 1, 0, stayEnabled: true, ease, null);
        yield return Yielders.Seconds(innerDelay);
        a?.Invoke();
    }

    public void DrawColor(Color color, float alpha = 1)
    {
        if (!TryCache())
            return;
        (curtainImage.Color, sfCanvasGroup.Alpha) = (color, alpha);
        sceneFaderCanvas.Enabled = sfCanvasGroup.BlocksPointer = true;
    }

    public void StopDrawing()
    {
        if (TryCache())
            sceneFaderCanvas.Enabled = false;
    }

    /// <summary>The fader outlives a restart of the game, but a curtain that the old game closed must not.</summary>
    void IDisposable.Dispose()
    {
        StopAllRoutines();
        StopDrawing();
        if (sfCanvasGroup is not null)
            Tween.StopAll(sfCanvasGroup);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (TryCache())
            (sfCanvasGroup.Interactable, curtainImage.Color) = (false, Color.Black);
        Owner.KeepAcrossScenes();
    }

    private IEnumerator FadeRoutine(
        float fadeTime, Color color, float delay, float startIntensity, float targetIntensity,
        bool stayEnabled, Ease ease, Action? a)
    {
        if (!TryCache())
            yield break;

        if (delay > 0)
            yield return Yielders.Seconds(delay);
        DrawColor(color, startIntensity);
        _staysEnabled = stayEnabled;
        yield return sfCanvasGroup.FadeTo(targetIntensity, fadeTime).Eased(ease);
        sceneFaderCanvas.Enabled = _staysEnabled;
        if (targetIntensity > 0)
            _closedInFrame = Time.Frame;
        // An open curtain that stays enabled would otherwise take every click, unseen.
        sfCanvasGroup.BlocksPointer = sfCanvasGroup.Alpha > 0;
        a?.Invoke();
    }

    [MemberNotNullWhen(true, nameof(sceneFaderCanvas), nameof(sfCanvasGroup), nameof(curtainImage))]
    private bool TryCache()
    {
        sceneFaderCanvas ??= Owner.Get<Canvas>();
        sfCanvasGroup ??= curtainImage?.Owner.Get<CanvasGroup>();
        return sceneFaderCanvas is not null && sfCanvasGroup is not null && curtainImage is not null;
    }
}
