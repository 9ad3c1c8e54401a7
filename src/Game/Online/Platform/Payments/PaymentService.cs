namespace Game.Online.Platform.Payments;

/// <summary>Stand-in: the platform's side of a purchase. It offers no request yet.</summary>
public sealed class PaymentService;
