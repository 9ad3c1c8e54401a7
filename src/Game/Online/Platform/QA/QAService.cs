namespace Game.Online.Platform.QA;

/// <summary>Stand-in: test messages through the platform. It offers no request yet.</summary>
public sealed class QAService;
