using Game.Online.Resources;

namespace Game.Online.GameServer;

/// <summary>
/// Shows the grants of a feature as they come, since no transaction waits for them. A grant that is announced again, or that
/// holds nothing, is passed over.
/// </summary>
public abstract class ShownGrantClaimManager(string context) : GrantableClaimManager(context)
{
    private readonly HashSet<long> _shown = [];

    public sealed override void TryHandleDispatch(ContextRewards grant)
    {
        if (grant.context == context && grant.contents.Length > 0 && (grant.context_id == 0 || _shown.Add(grant.context_id)))
            ResourceCache.Current.WaitForComplete(() => Show(grant));
    }

    protected abstract void Show(ContextRewards grant);
}
