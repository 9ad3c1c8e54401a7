using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Idle;

/// <summary>A time skip as the store offers it.</summary>
[RootObjectStore.Register("time_skip_preset")]
public sealed class TimeSkipPreset : Resource
{
    public string symbol = "";
    public int seconds;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("symbol", ref symbol);
        s.Serialize("seconds", ref seconds);
    }
}
