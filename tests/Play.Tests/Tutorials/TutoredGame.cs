using Backend;
using Engine;
using Engine.Drawing;
using Engine.Hosting;
using Game.Tutorial;

namespace Play.Tests.Tutorials;

/// <summary>A played game in which tutorials run, and what a test needs to see them.</summary>
public class TutoredGame : PlayedGame
{
    protected const double Stride = 0.1;

    protected static Game.Online.GameServer.Tutorial.TutorialManager Tutorials => TutorialManager.Current;

    protected static TutorialMaskPanel Mask => TutorialMaskPanel.IfLoaded!;

    /// <summary>The words of the bubble or dialogue that shows, or nothing.</summary>
    public static string Speech =>
        Panels.FindPanelIfExists<TutorialDialoguePanel>() is { IsOpen: true } dialogue ? dialogue.speechBubble.dialog.Value
        : TutorialTooltipPanel.IfLoaded is { IsOpen: true } panel && Bubble(panel) is not null ? panel.tooltipBody.Value
        : "";

    protected static Transform? Bubble(TutorialTooltipPanel panel) =>
        new[] { panel.tooltipGroup, panel.modalGroup }.FirstOrDefault(group => group.Alpha > 0)?.Transform;

    protected static SceneObject Target(string id) => Tutorials.GetTutorialObject(id)!;

    /// <summary>Tells the tutorials of something that would take long to bring about.</summary>
    protected static void Fire(string name, string stage) =>
        Tutorials.StateMachineManager.FireEvent(new() { ["event"] = name, ["stage"] = stage });

    protected void StartTutored(HeadStart? start = null) => Start((start ?? new HeadStart()) with { WithTutorials = true });

    /// <summary>Runs until Varrow says something that begins so, and has arrived.</summary>
    protected void Hear(string beginning)
    {
        Host.RunUntil(() => Speech.StartsWith(beginning, StringComparison.Ordinal), withinSeconds: 20);
        Host.Run(0.5, Stride);
    }

    /// <summary>Waits for a dialogue or a modal bubble, and sends it away with the back key.</summary>
    protected void Dismiss(string beginning)
    {
        Hear(beginning);
        Host.Tap(Key.Escape);
        Host.Run(0.5, Stride);
    }

    protected void Tap(string id)
    {
        Host.Click(Target(id));
        Host.Run(0.3, Stride);
    }

    /// <summary>Presses the back key until nothing has lain over the building for a second.</summary>
    protected void GoHome()
    {
        for (var calm = 0; calm < 4; calm++)
        {
            Host.Run(0.3, Stride);
            Host.RunUntil(() => !Panels.IsAnyUILocked, step: Stride);
            if (Panels.IsPanelHighestShown(Screen))
                continue;

            Host.Tap(Key.Escape);
            calm = 0;
        }
    }

    /// <summary>Fails unless the rings lie on the target, the target is on the screen, and the bubble is clear of it.</summary>
    protected void AssertPointsAt(string id)
    {
        var target = Target(id);
        var area = target.Transform.WorldRect;
        var rings = Assert.Single(Runtime.Scenes.FindAll<HighlightRings>(), rings => rings.IsShown);
        AssertSame(area, rings.Transform.WorldRect);
        AssertSame(area, area.Intersect(new Rect(Vector2.Zero, Host.ScreenSize)));
        Assert.False(Bubble(TutorialTooltipPanel.IfLoaded!)!.WorldRect.Overlaps(area), $"The bubble covers {id}.");
        Assert.True(target.GetInParents<Canvas>()!.Enabled);
    }

    protected static void AssertSame(Rect expected, Rect actual) => Assert.True(
        Vector2.Distance(expected.Min, actual.Min) < 1 && Vector2.Distance(expected.Max, actual.Max) < 1,
        $"Expected {expected}, but found {actual}.");
}
