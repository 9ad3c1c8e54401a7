using Game.Collection;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>One set in the display case: its backdrop, and its members in a row.</summary>
public sealed class DisplayCasePage : Component
{
    /// <summary>So many members fit on a page at their full size.</summary>
    private const float FullSizeMembers = 5;

    /// <summary>An inactive stand with a <see cref="WebSpine"/> in it, at the height of the floor.</summary>
    [Authored(Required = true)] public SceneObject characterTemplate = null!;

    [Authored] public WebSprite? backgroundWebSprite;

    private readonly List<DisplayCaseAgentRig> _agentRigs = [];
    private DisplayCaseUI? _ui;
    private bool _shown;

    public SetProgress Set { get; private set; } = null!;

    /// <summary>Whether the members' definitions have arrived, and their places exist.</summary>
    public bool Loaded { get; private set; }

    public IReadOnlyList<DisplayCaseAgentRig> AgentRigs => _agentRigs;

    public static bool IsDoubleWidth(float scaleWidth) => scaleWidth != 1;

    /// <summary>The x of each member, from the middle of the page. The first wide one gets room on both sides.</summary>
    /// <param name="count">How many members there are.</param>
    /// <param name="wide">The index of the first wide member, or -1.</param>
    public static IEnumerable<float> Places(int count, int wide)
    {
        const float width = IdleDisplayCaseRig.DISPLAY_CASE_WIDTH;
        var gaps = wide < 0 ? count - 1 : count;
        return Enumerable.Range(0, count)
            .Select(index => wide < 0 || index < wide ? index : index == wide ? index + 0.5f : index + 1)
            .Select(place => gaps == 0 ? 0 : width * (place / gaps - 0.5f));
    }

    /// <summary>A page is loaded once; another set gets a new page.</summary>
    public void Load(SetProgress set)
    {
        Set = set;
        backgroundWebSprite?.ImageRef = set.Archetype?.background;
        set.Archetype?.FetchMemberArchetypes(SetupAgents);
    }

    public void Unload() => Owner.DestroyNow();

    /// <param name="ui">Gets a collect button for each collector in the set.</param>
    public void ShowAgents(DisplayCaseUI? ui)
    {
        (_shown, _ui) = (true, ui);
        foreach (var (index, rig) in _agentRigs.Index())
        {
            var set = Set.Archetype!;
            rig.SetupAgent(set.member_ids[index], set.IsOwned(index));
            if (set.TryGetMemberArchetype(index) is CollectorArchetype collector)
                ui?.SetCollectionButtonForAgentRig(collector, rig.X);
        }
    }

    public void HideAgents()
    {
        _shown = false;
        _agentRigs.ForEach(rig => rig.Unload());
    }

    /// <summary>Reveals every member that is shown in grey although the player owns it now.</summary>
    public void CheckSetItemGained()
    {
        foreach (var rig in _agentRigs.Where(rig => _shown && rig.IsGrey && CollectionUtils.IsOwned(rig.AgentId)))
            rig.PlayFancyReveal();
    }

    public DisplayCaseAgentRig? GetAgent(long agentId) => _agentRigs.Find(rig => rig.AgentId == agentId);

    private void SetupAgents()
    {
        if (!this.IsAlive() || Loaded || Set.Archetype is not { } set)
            return;

        Loaded = true;
        var wide = Enumerable.Range(0, set.MemberCount)
            .FirstOrDefault(index => IsDoubleWidth(set.TryGetMemberArchetype(index)?.ScaleWidth ?? 1), -1);
        foreach (var x in Places(set.MemberCount, wide))
        {
            var stand = characterTemplate.Instantiate(Owner);
            stand.Transform.Position = stand.Transform.Position with { X = x };
            stand.Transform.Scale = new Vector2(Math.Min(1, FullSizeMembers / set.MemberCount));
            _agentRigs.Add(new DisplayCaseAgentRig(stand));
        }

        if (_shown)
            ShowAgents(_ui);
    }
}
