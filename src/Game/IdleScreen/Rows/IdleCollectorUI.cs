using Engine.Drawing;
using Game.Audio;
using Game.Serialization;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// The gauge of a generator or a collector: it fills, and when it is full it is the button that collects. It is made of shapes,
/// because a list of shaded gauges that all run is too much for drawing in software.
/// </summary>
public sealed class IdleCollectorUI : Component
{
    private const int LongestUnspokenWait = 1800;

    /// <summary>What a tap does is up to the owner.</summary>
    [Authored(Required = true)] public Button collectBtn = null!;

    [Authored(Required = true)] public Transform generatorIcon = null!;

    /// <summary>Shows a collector's reward while the gauge is full.</summary>
    [Authored] public Transform? collectorRewardIcon;

    [Authored(Required = true)] public Slider gauge = null!;
    [Authored(Required = true)] public Graphic fill = null!;

    /// <summary>What the gauge runs on. It takes one of the three colours.</summary>
    [Authored(Required = true)] public Graphic collectorImage = null!;

    [Authored] public Color normalColor = new(0.5f, 0.5f, 0.5f);
    [Authored] public Color fullColor = new(0, 1, 0);
    [Authored] public Color automatedColor = new(0, 1, 0);
    [Authored] public SceneObject? collectIcon;
    [Authored] public SceneObject? greenGoalCompleteBackground;
    [Authored] public SceneObject? rushingLook;

    /// <summary>Takes the place of the icon's picture once it runs by itself.</summary>
    [Authored] public Picture? automatedPicture;

    [Authored] public Text? timerTxt;
    [Authored] public SoundFX? cashSound;
    [Authored] public SoundFX? dingSound;

    private int _lastSecondsRemaining = -1;
    private bool _wasAutomated;

    public void SetProgress(float value) => gauge.Value = value;

    /// <summary>Sets the look for cycles that are too short to be followed by eye.</summary>
    public void SetRushing(bool isRushing) => rushingLook?.ActiveSelf = isRushing;

    /// <summary>Only long waits are put into words.</summary>
    public void SetSecondsRemaining(int seconds)
    {
        if (seconds == _lastSecondsRemaining || timerTxt is null)
            return;

        _lastSecondsRemaining = seconds;
        timerTxt.Owner.ActiveSelf = seconds > LongestUnspokenWait;
        if (timerTxt.Owner.ActiveSelf)
            timerTxt.Value = Timestamp.FormatHumanShort(seconds);
    }

    public void CollectorFull(bool isFull)
    {
        if (!_wasAutomated)
            ShowLook(isFull ? fullColor : normalColor, isFull);
    }

    /// <summary>Sets the look of an automated generator, which empties itself and so never shows as full again.</summary>
    public void Automate()
    {
        if (_wasAutomated)
            return;

        _wasAutomated = true;
        ShowLook(automatedColor, isFull: false);
        if (automatedPicture is not null)
            generatorIcon.Owner.Get<Image>()?.Picture = automatedPicture;
        WiggleWhenEnabled.PlayBounce(generatorIcon);
    }

    public void CollectCash()
    {
        cashSound?.PlayOnce();
        dingSound?.PlayOnce();
    }

    /// <summary>The fill changes at once, the rest with the next change of look.</summary>
    public void UseEventTheme(Live.Theme theme)
    {
        fill.Color = theme.primaryMedium;
        automatedColor = fullColor = theme.primaryDark;
    }

    private void ShowLook(Color background, bool isFull)
    {
        collectorImage.Color = background;
        collectIcon?.ActiveSelf = isFull;
        greenGoalCompleteBackground?.ActiveSelf = isFull;
        generatorIcon.Owner.ActiveSelf = !isFull;
    }
}
