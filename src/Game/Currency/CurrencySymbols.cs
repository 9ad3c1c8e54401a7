namespace Game.Currency;

/// <summary>The currencies that the client knows by name.</summary>
public static class CurrencySymbols
{
    /// <summary>The current operation's own currency, which has neither a definition nor a <see cref="Currency"/>.</summary>
    public const string Idle = "currency.idle";

    public const string Soft = "currency.soft_currency";
    public const string EventSoft = "currency.event_soft_currency";
    public const string StarterEventSoft = "currency.starter_event_soft_currency";
    public const string Hard = "currency.hard_currency";
}
