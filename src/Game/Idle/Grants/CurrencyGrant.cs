using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Idle;

/// <summary>A plain amount of idle currency.</summary>
[RootObjectStore.Register("idle_currency_grant", EditorWindowExposure.Multi)]
public sealed class CurrencyGrant : PendingGrant
{
    public double amount;

    public override double Value => amount;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("amount", ref amount);
    }
}
