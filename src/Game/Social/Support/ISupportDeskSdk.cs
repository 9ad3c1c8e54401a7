namespace Game.Social;

/// <summary>A support desk with help pages and messages for the player.</summary>
public interface ISupportDeskSdk
{
    void Install(string apiKey, string domain, string appId, IReadOnlyDictionary<string, string> configuration);

    void Login(string identifier, string? email);

    void RegisterDelegates(ISupportDeskListener listener);

    /// <summary>The answer goes to <see cref="ISupportDeskListener.didReceiveUnreadMessagesCount"/>.</summary>
    void RequestUnreadMessagesCount(bool isAsync);

    void ShowFaqs();
}

/// <summary>The desk's callbacks, on the main thread. Counts come as text.</summary>
public interface ISupportDeskListener
{
    void didReceiveUnreadMessagesCount(string count);

    void didReceiveInAppNotificationCount(string count);

    void helpshiftSessionEnded();
}
