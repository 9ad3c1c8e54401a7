using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Idle;

/// <summary>What the operation would have made in some seconds, paid at once.</summary>
[RootObjectStore.Register("time_skip", EditorWindowExposure.Multi)]
public sealed class TimeSkip : PendingGrant
{
    public float seconds;
    public double currencyGained;

    public override double Value => currencyGained;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("seconds", ref seconds);
        s.Serialize("currency_amount", ref currencyGained);
    }
}
