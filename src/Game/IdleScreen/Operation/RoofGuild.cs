using System.Collections;
using Game.Bundles;
using Game.Collection;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;

namespace Game.IdleScreen;

/// <summary>
/// The members who cheer on the roof when its lamp is lit: two who work in the building, and beside the last lamp the whole
/// guild.
/// </summary>
public sealed class RoofGuild : Component
{
    private const string WholeGuild = "last_roof";

    /// <summary>The members who stand on every roof anyway, and need no further place.</summary>
    private static readonly string[] Regulars = ["varrow", "dravella"];

    /// <summary>The parent of all who cheer, which is switched on when they arrive.</summary>
    [Authored(Required = true)] private SceneObject _place = null!;

    /// <summary>The places for those who work in the building.</summary>
    [Authored] private WebSpine[] _workers = [];

    private AssetBundleLoadAssetOperation? _load;
    private SceneObject? _wholeGuild;

    public void Show(StageArchetype? stage)
    {
        Clear();
        var isLast = stage?.Leads == StageArchetype.Way.Home;
        foreach (var member in _place.Children)
            member.ActiveSelf = !isLast;
        if (isLast)
            StartRoutine(LoadWholeGuild());
        else
            ShowWorkers(stage);
    }

    /// <summary>Lets go of the whole guild, which is large.</summary>
    public void Clear()
    {
        _wholeGuild?.Destroy();
        _wholeGuild = null;
        _load?.Unload();
        _load = null;
    }

    private void ShowWorkers(StageArchetype? stage)
    {
        var cache = ResourceCache.Current;
        var workers = (stage?.GeneratorSymbols ?? []).Select(cache.GetCached).OfType<GeneratorArchetype>()
            .SelectMany(generator => generator.associatedAgents)
            .Distinct()
            .Select(id => RootObjectStore.Held<Agent>(id))
            .Where(agent => agent?.Archetype is { FullResSpine: { } skeleton } && !Regulars.Contains(skeleton))
            .ToList();
        foreach (var (index, place) in _workers.Index())
            place.Set(workers.ElementAtOrDefault(index)?.Visuals?.FullResSpine);
    }

    private IEnumerator LoadWholeGuild()
    {
        yield return _load = ServiceManager.Resolve<AssetBundleManager>().LoadAssetAsync(WholeGuild, WholeGuild);
        _wholeGuild = _load?.GetAsset<Template>()?.Instantiate(_place);
    }
}
