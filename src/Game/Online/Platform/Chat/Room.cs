namespace Game.Online.Platform.Chat;

public delegate void OnMessageReceivedDelegate(Message message);

/// <summary>One chat room: the messages received so far, and whoever has joined it to hear of new ones.</summary>
public abstract class Room(PlatformService platform, string id, string name, bool keepSubscribed)
{
    private OnMessageReceivedDelegate? _onMessageReceived;

    /// <summary>The id, which is also the name of its realtime channel.</summary>
    public string Id => id;

    /// <summary>The name, whose beginning tells the kind of room: "general", "group" or "direct".</summary>
    public string Name => name;

    /// <summary>Whether it goes on collecting messages after <see cref="Leave"/>.</summary>
    public bool KeepSubscribed => keepSubscribed;

    /// <summary>The messages in the order of their arrival.</summary>
    public List<Message> Messages { get; } = [];

    public bool FilterMessagesFromBlockedPlayers { get; set; }

    protected PlatformService Platform => platform;

    /// <summary>Replaces <see cref="Messages"/> with the room's recent history.</summary>
    public abstract Promise<Unit> Sync();

    /// <summary>The sender sees the message when it comes back like any other.</summary>
    public abstract Promise<Message> SendMessage(string text);

    public virtual Promise<Room> Join(OnMessageReceivedDelegate? callback = null)
    {
        _onMessageReceived = callback;
        return Promise<Room>.Successful(this);
    }

    public virtual Promise<Room> Leave()
    {
        _onMessageReceived = null;
        return Promise<Room>.Successful(this);
    }

    /// <summary>Leaves the room for good.</summary>
    public virtual Promise<Room> Forget() => Leave();

    public bool ContainsMessage(Message message) => Messages.Exists(held => held.messageId == message.messageId);

    /// <summary>Adds a message without calling the joiner.</summary>
    public void MessageSent(Message message) => Messages.Add(message);

    public void MessageReceived(Message message)
    {
        if (!FilterMessagesFromBlockedPlayers)
        {
            Deliver(message);
            return;
        }

        // The same message may arrive again while the list is being fetched.
        platform.Social.Get().Then(list =>
        {
            if (!list.IsBlocked(message.gamerTag) && !ContainsMessage(message))
                Deliver(message);
        });
    }

    /// <summary>Stops this object from listening, also in a room that is kept subscribed: the provider has dropped it.</summary>
    /// <param name="isStillListed">Whether a new object stands for the same room.</param>
    protected internal virtual void Retire(bool isStillListed) => Leave();

    private void Deliver(Message message)
    {
        Messages.Add(message);
        if (_onMessageReceived is { } joiner)
            Guard.Raise(joiner.Invoke, message);
    }
}
