namespace Game.Shell;

/// <summary>What a new player sees in the first minutes, and so should not have to wait for.</summary>
public static class FirstTimePreloadBundles
{
    public static IReadOnlyList<string> Bundles { get; } =
    [
        "tutorial_tooltip", "tutorialgoalspanel", "tutorialdialoguepanel", "operationintropanel", "plotpointpanel",
        "plotpointplayer", "first_time_character", "legalpopuppanel", "operationrebootlegacypanel",
    ];
}
