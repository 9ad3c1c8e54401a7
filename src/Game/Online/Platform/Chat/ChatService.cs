namespace Game.Online.Platform.Chat;

/// <summary>Stand-in: chat rooms and their messages. It offers no request yet.</summary>
public sealed class ChatService;
