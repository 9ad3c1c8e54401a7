using Engine.Drawing;
using Game.Bundles;

namespace Game.DevConsole;

/// <summary>
/// Lists every object that has been seen with the pink placeholder of a missing picture or without its material, and on request
/// the bundles that are loaded. It searches all scenes in every frame.
/// </summary>
public sealed class PinkTrackerDisplay : Component
{
    [Authored(Required = true)] public Text label = null!;

    private readonly List<string> _pinks = [];

    public string Filter { get; private set; } = "";

    public bool showActiveBundles { get; private set; }

    /// <param name="filter">What a bundle's name must contain; "*" keeps the filter as it is.</param>
    public void ShowBundles(string filter)
    {
        showActiveBundles = true;
        if (filter != "*")
            Filter = filter;
    }

    protected override void OnFrame()
    {
        _pinks.AddRange(Runtime.Scenes.FindAll<Visual>().Select(ProblemOf).OfType<string>().Except(_pinks).ToList());
        List<string> lines = ["Missing Material Objects:", .. _pinks];
        if (showActiveBundles && ServiceManager.Find<AssetBundleManager>()?.GetActivelyLoadedBundlesDebug() is { } bundles)
        {
            lines.Add($"\nAsset Bundles Loaded {bundles.Count} - Filter: {Filter}");
            lines.AddRange(bundles.Where(name => name.Contains(Filter, StringComparison.Ordinal)));
        }
        label.Value = string.Join('\n', lines);
    }

    private static string? ProblemOf(Visual visual) => visual switch
    {
        Image { Picture.IsPlaceholder: true } => $"{visual.Owner.Name} => Picture is missing",
        MaterialGroup { Material: null } => $"{visual.Owner.Name} => Material is null",
        _ => null,
    };
}
