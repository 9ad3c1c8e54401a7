using Game.Online.GameServer;
using Game.Online.Resources;

namespace Game.Currency;

/// <summary>The player's balance of a currency that only the server counts: any but an operation's idle currency.</summary>
[RootObjectStore.Register("currency")]
public sealed class Currency : Item<CurrencyArchetype>
{
    public override void AfterUpdate()
    {
        base.AfterUpdate();
        EventBuffer.TryNotify(typeof(Currency));
    }
}
