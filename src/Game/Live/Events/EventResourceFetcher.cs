using System.Collections;
using Game.Bundles;
using Game.Idle;
using Game.Online.Platform.Events;
using Game.Online.Resources;

namespace Game.Live;

/// <summary>Fetches what must be there before an event can be shown: its operation, its story, and then its theme.</summary>
public sealed class EventResourceFetcher : IResourceCallback
{
    private string? _contentSymbol;
    private string? _eventStoryPlotpointsSymbol;
    private string? _themeBundle;
    private AssetBundleLoadAssetOperation? _themeLoad;
    private Routine? _themeLoadCoroutine;

    /// <summary>The theme has arrived, and with it the event is complete.</summary>
    public event Action? Loaded;

    public ContentArchetype? Archetype { get; private set; }

    public EventStoryPlotpoints? EventStoryPlotpoints { get; private set; }

    public Theme? Theme { get; private set; }

    public bool HasTheme => Theme is not null;

    /// <summary>Starts over for another event, or for none. One with the same operation and story changes nothing.</summary>
    public void Set(EventView? view)
    {
        var contentSymbol = view?.GetContentSymbol();
        var storySymbol = view?.GetPlotpointSymbol();
        if (contentSymbol == _contentSymbol && storySymbol == _eventStoryPlotpointsSymbol && contentSymbol is not null)
            return;

        _contentSymbol = contentSymbol;
        _eventStoryPlotpointsSymbol = storySymbol;
        Archetype = null;
        EventStoryPlotpoints = null;
        SetThemeLoad(null);
        if (contentSymbol is not null)
            Fetch(contentSymbol, storySymbol);
        else if (view is not null)
            Log.Warning($"No content symbol found for event {view.name}");
    }

    /// <summary>Writes the story's texts into the operation, which all editions of an event share.</summary>
    public void ApplyStoryTexts() => EventStoryPlotpoints?.CopyTo(Archetype?.eventOverride);

    public void OnResourceFetched(Resource? resource)
    {
        if (resource is ContentArchetype archetype && archetype.full_resource_symbol == _contentSymbol)
            Archetype ??= archetype;
        else if (resource is EventStoryPlotpoints story && story.full_resource_symbol == _eventStoryPlotpointsSymbol)
            EventStoryPlotpoints ??= story;
        else
            return;

        if (Archetype is null || (_eventStoryPlotpointsSymbol is not null && EventStoryPlotpoints is null))
            return;

        ApplyStoryTexts();
        SetThemeLoad(Archetype.eventOverride?.theme);

        // For the way in, which shows the house. The event itself does not wait for it.
        if (Archetype.StageSymbols is [var stage, ..])
            StageArchetype.FetchWithGenerators(stage, onFetched: null);
    }

    private void Fetch(string contentSymbol, string? storySymbol)
    {
        var definitions = ResourceCache.Current;
        definitions.FetchBySymbol(contentSymbol, this);
        if (storySymbol is null)
            return;

        definitions.FetchBySymbol(storySymbol, this);
        definitions.WaitForComplete(() =>
        {
            if (storySymbol == _eventStoryPlotpointsSymbol && definitions.GetCached(storySymbol) is null)
                Log.Error($"Timeout: could not fetch plotpoint override {storySymbol}");
        });
    }

    private void SetThemeLoad(string? bundle)
    {
        if (bundle == _themeBundle)
            return;

        _themeBundle = bundle;
        Theme = null;
        _themeLoadCoroutine?.Stop();
        _themeLoad?.Unload();
        _themeLoad = null;
        if (bundle is not null)
            _themeLoadCoroutine = ServiceManager.Resolve<CoroutineService>().StartRoutine(LoadTheme(bundle));
    }

    /// <summary>
    /// A theme that fails to load gives way to the default colours: without one, the prizes could never be claimed.
    /// </summary>
    private IEnumerator LoadTheme(string bundle)
    {
        _themeLoad = ServiceManager.Resolve<AssetBundleManager>().LoadAssetAsync(bundle, bundle);
        yield return _themeLoad;
        Theme = _themeLoad?.GetAsset() as Theme;
        if (Theme is null)
            Log.Warning($"The bundle {bundle} has no theme. The event is shown in the default colours.");
        Theme ??= new Theme();
        Guard.Raise(Loaded);
    }
}
