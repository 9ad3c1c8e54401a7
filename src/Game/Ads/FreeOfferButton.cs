namespace Game.Ads;

/// <summary>Stand-in: leads to the offer wall. It shows when it may, and opens nothing.</summary>
public sealed class FreeOfferButton : Component
{
    public void SetLevelAllowedAndEnable(bool allowed) => Owner.ActiveSelf = allowed;
}
