namespace Game.Online.Platform.Payments;

/// <summary>Stand-in: the link to a store that takes money. Nothing can be bought yet.</summary>
public abstract class PaymentDelegate
{
    /// <summary>Succeeds once the store's products are known.</summary>
    public virtual Promise<Unit> Initialize() => Promise.Done;
}
