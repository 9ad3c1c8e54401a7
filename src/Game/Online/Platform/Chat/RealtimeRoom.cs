/*
 * Connects one chat room to its realtime channel, by queueing subscribe and unsubscribe operations
 * and listening to chat events while subscribed. Live events and loaded history both go through
 * OnChatEvent, which drops other rooms' messages and duplicates before the base class filters and
 * delivers the rest. The flags record what was last asked for, what has been issued and whether
 * the room was retired, because an operation may be issued long after it was queued.
 */
using Game.Online.Platform.Realtime;
using Game.Serialization;

namespace Game.Online.Platform.Chat;

/// <summary>A room whose messages arrive over its realtime channel. It leaves out those of blocked players.</summary>
public sealed class RealtimeRoom : Room
{
    public const string ChatEvent = "CHAT.RECEIVED";

    private const int HistoryLength = 50;

    /// <summary>
    /// Whether the chat handler is attached; it changes when an operation is issued or the room
    /// retires, not when one is queued.
    /// </summary>
    private bool _isSubscribed;

    /// <summary>Whether a subscription was asked for last, and not its end. It may still wait behind other operations.</summary>
    private bool _isWanted;

    /// <summary>
    /// Never reset, so that a subscription still queued at retirement cannot attach the handler
    /// again when it is issued.
    /// </summary>
    private bool _isRetired;

    public RealtimeRoom(PlatformService platform, RoomInfo info) : this(platform, info.id, info.name, info.keepSubscribed)
    {
    }

    public RealtimeRoom(PlatformService platform, string id, string name, bool keepSubscribed)
        : base(platform, id, name, keepSubscribed) => FilterMessagesFromBlockedPlayers = true;

    public override Promise<Message> SendMessage(string text) => Platform.Chat.SendMessage(Id, text);

    /// <summary>
    /// Both flags are needed to skip the queue: if an unsubscribe is still waiting, _isSubscribed
    /// is true but _isWanted is false, and a new subscription must follow it.
    /// </summary>
    public override Promise<Room> Join(OnMessageReceivedDelegate? callback = null) => _isSubscribed && _isWanted
        ? base.Join(callback)
        : base.Join(callback).FlatMap(_ => Enqueue(RealtimeOp.Kind.OpSubscribe));

    public override Promise<Room> Leave() =>
        KeepSubscribed ? base.Leave() : base.Leave().FlatMap(_ => Enqueue(RealtimeOp.Kind.OpUnsubscribe));

    public override Promise<Room> Forget() => Leave().FlatMap(room => Platform.Chat.LeaveRoom(Id).Map(_ => room));

    public override Promise<Unit> Sync()
    {
        if (!Platform.RealtimeSubscriptionManager.IsConnected)
            return Promise<Unit>.Failed(new ErrorCode(0, error: "NoConnectionError", message: "There is no realtime channel."));

        var synced = new Promise<Unit>();
        Platform.RealtimeSubscriptionManager.LoadChannelHistory(Id, HistoryLength, OnHistory, OnError);
        return synced;

        void OnHistory(List<object?> payloads)
        {
            // Cleared first, or ContainsMessage would reject the history's copies of messages
            // already held and leave the old order.
            Messages.Clear();
            payloads.ForEach(OnChatEvent);

            // Filtered messages are added when the social list is there.
            (FilterMessagesFromBlockedPlayers ? Platform.Social.Get().ToUnit() : Promise.Done).Forward(synced);
        }

        void OnError(RealtimeError error)
        {
            Log.Error(error.Description);
            synced.CompleteError(new ErrorCode(error.StatusCode, message: error.Description));
        }
    }

    /// <summary>
    /// The base call runs Leave, which already queues the unsubscribe for a room that is not kept
    /// subscribed. A kept room gives up its channel only if it is no longer listed, since otherwise
    /// its replacement uses the same one.
    /// </summary>
    protected internal override void Retire(bool isStillListed)
    {
        base.Retire(isStillListed);
        _isRetired = true;
        SetSubscribed(false);
        if (KeepSubscribed && !isStillListed)
            Enqueue(RealtimeOp.Kind.OpUnsubscribe);
    }

    private Promise<Room> Enqueue(RealtimeOp.Kind operation)
    {
        _isWanted = operation == RealtimeOp.Kind.OpSubscribe;
        var issued = new Promise<Room>();
        Platform.RealtimeSubscriptionManager.EnqueueOperation(new RealtimeOp(operation, Id, OnIssued), shouldRunNextOp: true);
        return issued;

        void OnIssued()
        {
            SetSubscribed(operation == RealtimeOp.Kind.OpSubscribe && !_isRetired);
            issued.CompleteSuccess(this);
        }
    }

    private void SetSubscribed(bool isSubscribed)
    {
        _isSubscribed = isSubscribed;
        // Detached first in either case, so that subscribing twice does not leave two handlers.
        Platform.Notification.Unsubscribe(ChatEvent, OnChatEvent);
        if (isSubscribed)
            Platform.Notification.Subscribe(ChatEvent, OnChatEvent);
    }

    /// <summary>Every joined room hears the messages of all rooms.</summary>
    private void OnChatEvent(object? payload)
    {
        if (payload is not IDictionary<string, object?> fields)
            return;

        var message = new Message();
        JsonSerializable.Deserialize(message, fields);
        if (message.roomId == Id && !ContainsMessage(message))
            MessageReceived(message);
    }
}
