using Game.Online.GameServer;
using Game.Online.Resources;

namespace Game.Account;

/// <summary>The player's stock of one of the things that costumes are made of.</summary>
[RootObjectStore.Register("material")]
public sealed class Material : Item<MaterialArchetype>
{
    public override void AfterUpdate()
    {
        base.AfterUpdate();
        EventBuffer.TryNotify(typeof(Material));
    }
}
