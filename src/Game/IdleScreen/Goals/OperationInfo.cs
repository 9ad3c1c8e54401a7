using Engine.Animation;
using Engine.Drawing;
using Engine.Tweening;
using GoalPlotPoint = Game.Idle.StagePlotPoints.GoalProgressPlotPointRef;

namespace Game.IdleScreen;

/// <summary>The building's sign: its name, and a pip for each goal that has to be met before its lamp can be lit.</summary>
public sealed class OperationInfo : Component
{
    private static readonly Vector2 MarkerOffset = new(2, 0);

    [Authored(Required = true)] public Text nameTxt = null!;
    [Authored(Required = true)] public Transform progressRoot = null!;
    [Authored(Required = true)] public Picture pointSprite = null!;
    [Authored(Required = true)] public Picture currentSprite = null!;

    /// <summary>Marks a goal after which somebody has something to say.</summary>
    [Authored(Required = true)] public Picture plotPointSprite = null!;

    [Authored] public Material? completeMat;
    [Authored] public Material? incompleteMat;
    [Authored] public Color currentColor = Color.White;

    /// <summary>The lamp, still out. It shows from the first goal met, but not in an event, which hides this sign.</summary>
    [Authored] private SceneObject? _promise = null;

    [Authored] private Text? _promiseHint = null;

    private readonly List<Image> _progressItems = [];
    private int _goalsComplete;

    public IReadOnlyList<Image> progressItems => _progressItems;

    /// <summary>Whether a scene of the story plays once <paramref name="index"/> goals are completed.</summary>
    public static bool IsGoalPlotpoint(GoalPlotPoint[]? plotPointGoalPoints, int index) =>
        plotPointGoalPoints?.Any(point => point.goals == index) ?? false;

    public void Set(string operationName, int goalsCompleted, int goalsTotal, GoalPlotPoint[]? plotPointGoalPoints)
    {
        nameTxt.Value = operationName;
        progressRoot.ClearChildren();
        _progressItems.Clear();
        for (var index = 0; index < goalsTotal; index++)
        {
            var pip = AddImage("plotpoint", progressRoot.Owner, pointSprite);
            _progressItems.Add(pip);
            if (IsGoalPlotpoint(plotPointGoalPoints, index + 1))
                AddImage("marker", pip.Owner, plotPointSprite).Transform.Position = MarkerOffset;
        }

        UpdateGoalsCompleted(goalsCompleted);
    }

    public void UpdateGoalsCompleted(int goalsCompleted)
    {
        _goalsComplete = goalsCompleted;
        _promise?.ActiveSelf = goalsCompleted > 0 && Owner.ActiveSelf;
        _promiseHint?.Value = LanguageManager.Get("HudLampWants", _progressItems.Count, goalsCompleted);
        foreach (var (index, pip) in _progressItems.Index())
        {
            var isCurrent = index == goalsCompleted;
            pip.Picture = isCurrent ? currentSprite : pointSprite;
            pip.Color = isCurrent ? currentColor : Color.White;
            pip.Material = isCurrent ? null : index < goalsCompleted ? completeMat : incompleteMat;
        }
    }

    /// <summary>Lights the current pip, which swells for a moment.</summary>
    public void IncrementGoalsCompleted()
    {
        if (_progressItems.ElementAtOrDefault(_goalsComplete) is { } lit)
        {
            lit.Transform.Scale = new Vector2(2.4f);
            lit.Transform.ScaleTo(1, 0.45f).Eased(Ease.OutBack);
        }

        UpdateGoalsCompleted(_goalsComplete + 1);
    }

    /// <summary>Where the current pip is in the world. A goal beyond the last pip has the middle of the row.</summary>
    public Vector2 GetLatestPosition() =>
        (_progressItems.ElementAtOrDefault(_goalsComplete)?.Transform ?? progressRoot).WorldPosition;

    private static Image AddImage(string name, SceneObject parent, Picture picture)
    {
        var image = new SceneObject(name, parent).Add(new Image { Picture = picture, Fit = PictureFit.Contain });
        image.SetNativeSize();
        return image;
    }

    protected override void OnEnabled() => _promise?.ActiveSelf = _goalsComplete > 0;

    protected override void OnDisabled() => _promise?.ActiveSelf = false;
}
