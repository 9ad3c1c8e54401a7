using Game.Online.Platform.Payments;

namespace Game.Store;

/// <summary>A row with room for a fixed number of the things that a listing gives.</summary>
public class ObtainDisplaySequence : Component
{
    [Authored] public List<ObtainDisplay> itemDisplays = [];

    public virtual void Set(IReadOnlyList<Obtain> obtains) => ObtainDisplay.SetAll(itemDisplays, obtains);
}

/// <summary>A row that grows until everything has a display.</summary>
public sealed class ObtainDisplaySequenceDynamic : ObtainDisplaySequence
{
    [Authored(Required = true)] public ObtainDisplay itemDisplayPrefab = null!;

    public override void Set(IReadOnlyList<Obtain> obtains)
    {
        while (itemDisplays.Count < obtains.Count)
            itemDisplays.Add(itemDisplayPrefab.Instantiate(Owner));

        base.Set(obtains);
    }
}
