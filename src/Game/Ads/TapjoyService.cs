namespace Game.Ads;

/// <summary>Stand-in: the wall of sponsored offers. It has none.</summary>
public sealed class TapjoyService
{
    public void SetUserId(long qzid) { }
}
