using Engine.Hosting;
using Game.DevConsole;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Ui;

namespace Play.Tests.Story;

/// <summary>A player who sees the story and fights the fights.</summary>
public class StoryGame : PlayedGame
{
    protected const double Stride = 0.1;

    public static BossFight Fight => ServiceManager.Resolve<BossFight>();

    public static PlotPointPlayer Actors => ServiceManager.Resolve<PlotPointPlayer>();

    /// <summary>The name of the script that is on the screen, if any.</summary>
    public static string? Scene => Panels.IsPanelOpen<PlotPointPanel>() ? Actors.script?.ShortName : null;

    /// <summary>The scripts that <see cref="GoOnUntil"/> has come past, in order.</summary>
    public List<string> Seen { get; } = [];

    /// <summary>The building can be played: nothing lies over it, and neither a lock nor the curtain is left.</summary>
    public static bool IsAtHome =>
        IdlePanel.IsTopmostAndInteractable && !ServiceManager.Resolve<SceneFader>().sceneFaderCanvas!.Enabled;

    /// <summary>Says yes to lighting the lamp, whatever goals are left.</summary>
    public void LightTheLamp()
    {
        GameCommands.godMode = true;
        Screen.OnAscendClicked();
        Click(Await<AscensionPopupPanel>().okButton);
    }

    /// <summary>Presses the back key through whatever comes, and cuts fights short.</summary>
    public void GoOnUntil(Func<bool> condition) => Host.RunUntil(() =>
    {
        if (Scene is { } scene && Seen.LastOrDefault() != scene)
            Seen.Add(scene);

        if (condition())
            return true;

        if (ServiceManager.Find<BossFight>() is { IsPlaying: true } fight)
            fight.Skip();

        if (!IdlePanel.IsTopmostAndInteractable)
            Host.Tap(Key.Escape);

        return false;
    }, step: Stride);
}
