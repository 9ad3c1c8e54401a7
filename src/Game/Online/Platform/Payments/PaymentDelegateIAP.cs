namespace Game.Online.Platform.Payments;

/// <summary>Stand-in: the store for in-app purchases, which is its own resolver. It has no products.</summary>
public sealed class PaymentDelegateIAP : PaymentDelegate, IServiceResolver<PaymentDelegate>
{
    /// <summary>The ISO currency code of the store's first product, if it has one.</summary>
    public static string? StoreCurrencyCode => null;

    public bool CanResolve() => true;

    public bool Exists() => true;

    public PaymentDelegate Resolve() => this;

    public void OnTeardown()
    {
    }
}
