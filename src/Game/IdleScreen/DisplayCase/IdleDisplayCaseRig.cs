using Game.Collection;

namespace Game.IdleScreen;

/// <summary>
/// The storey below the last room, which shows the collection's sets one page at a time. It holds the current page and its
/// two neighbours, and during a move the page after next. The sets wrap around.
/// </summary>
public sealed class IdleDisplayCaseRig : Component
{
    /// <summary>The distance from the first member of a page to the last.</summary>
    public const float DISPLAY_CASE_WIDTH = 880;

    /// <summary>The width of a page.</summary>
    public const float DISPLAY_CASE_PAGE_SPACING = 1240;

    /// <summary>The walls and ceiling of the storey.</summary>
    [Authored(Required = true)] public SceneObject corners = null!;

    [Authored(Required = true)] public DisplayCasePage pageTemplate = null!;

    /// <summary>The parent of the pages. The <see cref="DisplayCaseScrollSyncer"/> moves it.</summary>
    [Authored(Required = true)] public Transform pageContainer = null!;

    // By their distance from the current page: -1 is the left neighbour.
    private Dictionary<int, DisplayCasePage> _pages = [];
    private IReadOnlyList<SetProgress> _collectionSets = [];
    private int _currentSetIndex;

    public bool IsSettled => _pages.Values.All(page => page.Loaded);

    public DisplayCasePage? GetMainPage() => _pages.GetValueOrDefault(0);

    public SetProgress? GetMainPageSet() => GetMainPage()?.Set;

    /// <returns>-1 if the set is not in the case.</returns>
    public int GetSetIndex(SetProgress set) => _collectionSets.ToList().IndexOf(set);

    /// <summary>Finds the first set that has this member.</summary>
    public SetProgress? GetAgentIndex(long agentId) =>
        _collectionSets.FirstOrDefault(set => set.Archetype?.member_ids.Contains(agentId) is true);

    public void Show() => corners.ActiveSelf = true;

    public void Clear()
    {
        UnloadPages();
        _collectionSets = [];
        corners.ActiveSelf = false;
    }

    /// <summary>Shows the first of the sets, of which there must be one.</summary>
    public void SetupMainGamePages(IReadOnlyList<SetProgress> sets, DisplayCaseUI ui)
    {
        _collectionSets = [.. sets];
        BuildPagesAround(0, ui);
    }

    /// <summary>Prepares the page that will be the right neighbour if the move to the right is completed.</summary>
    public void OnPageRight() => EnsurePage(2);

    public void OnPageLeft() => EnsurePage(-2);

    public void OnPageSettled(bool isRight, bool pageChanged)
    {
        var step = !pageChanged ? 0 : isRight ? 1 : -1;
        _currentSetIndex = IndexAt(step);
        _pages = _pages.ToDictionary(entry => entry.Key - step, entry => entry.Value);
        foreach (var (offset, page) in _pages.ToList())
        {
            Place(page, offset);
            if (Math.Abs(offset) > 1 && _pages.Remove(offset))
                page.Unload();
            else if (offset != 0)
                page.HideAgents();
        }

        if (pageChanged)
            GetMainPage()?.ShowAgents(ui: null);
    }

    /// <summary>Jumps to a set.</summary>
    /// <returns>False if the set is not in the case.</returns>
    public bool GoToPage(SetProgress set)
    {
        var index = GetSetIndex(set);
        if (index >= 0)
            BuildPagesAround(index, ui: null);
        return index >= 0;
    }

    public void OnSetItemGained() => GetMainPage()?.CheckSetItemGained();

    private static void Place(DisplayCasePage page, int offset) =>
        page.Transform.Position = new Vector2(offset * DISPLAY_CASE_PAGE_SPACING, 0);

    private int IndexAt(int offset) => (_currentSetIndex + offset + 2 * _collectionSets.Count) % _collectionSets.Count;

    private void BuildPagesAround(int index, DisplayCaseUI? ui)
    {
        UnloadPages();
        _currentSetIndex = index;
        EnsurePage(0);
        if (_collectionSets.Count > 1)
        {
            EnsurePage(-1);
            EnsurePage(1);
        }

        _pages[0].ShowAgents(ui);
    }

    private void EnsurePage(int offset)
    {
        if (_pages.ContainsKey(offset))
            return;

        var page = _pages[offset] = pageTemplate.Instantiate(pageContainer.Owner);
        Place(page, offset);
        page.Load(_collectionSets[IndexAt(offset)]);
    }

    private void UnloadPages()
    {
        foreach (var page in _pages.Values)
            page.Unload();
        _pages.Clear();
    }
}
