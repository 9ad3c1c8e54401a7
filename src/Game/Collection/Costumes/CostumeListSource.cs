using Game.Ui;

namespace Game.Collection;

/// <summary>The looks of a member: its own, then the costumes that the player owns, then the others.</summary>
public sealed class CostumeListSource : IListSource
{
    private ICollectionMember _member = null!;
    private List<Costume> _costumes = [];
    private List<CostumeArchetype> _lockedCostumes = [];

    /// <summary>Includes the member's own look.</summary>
    public int OwnedCount => _costumes.Count + 1;

    public int TotalCount => OwnedCount + _lockedCostumes.Count;

    public int Count => TotalCount;

    public void Set(ICollectionMember member)
    {
        _member = member;
        _costumes = [.. member.OwnedCostumes()];
        _lockedCostumes = [.. member.Costumes.Where(entry => entry.Value is null).Select(entry => entry.Key)];
    }

    public void SetItem(SceneObject view, int index)
    {
        var item = view.Get<CostumeListItem>();
        if (index == 0 || _member is not Agent agent)
            item?.Set(_member);
        else if (index < OwnedCount)
            item?.Set(agent, _costumes[index - 1]);
        else
            item?.Set(agent, _lockedCostumes[index - OwnedCount]);
    }
}
