namespace Game.Online.Platform.Commerce;

/// <summary>Stand-in: the platform's stores and their offers. It offers no request yet.</summary>
public sealed class CommerceService;
