namespace Game.Online.Platform.Mail;

/// <summary>Stand-in: the player's mail. It offers no request yet.</summary>
public sealed class MailService;
