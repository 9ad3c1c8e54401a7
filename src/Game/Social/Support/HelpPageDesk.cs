namespace Game.Social;

/// <summary>
/// The support desk of the desktop game: the backend's help page. Nobody writes back, so nothing is ever unread.
/// </summary>
public sealed class HelpPageDesk : ISupportDeskSdk
{
    private ISupportDeskListener? _listener;

    public void Install(string apiKey, string domain, string appId, IReadOnlyDictionary<string, string> configuration) { }

    public void Login(string identifier, string? email) { }

    public void RegisterDelegates(ISupportDeskListener listener) => _listener = listener;

    public void RequestUnreadMessagesCount(bool isAsync) => _listener?.didReceiveUnreadMessagesCount("0");

    public void ShowFaqs()
    {
        TownPages.Open("/town/help");
        _listener?.helpshiftSessionEnded();
    }
}
