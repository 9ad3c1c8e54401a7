namespace Game.Ads;

/// <summary>
/// A wall of offers that pay premium currency. The game server grants the pay. Events come on the main thread.
/// </summary>
public interface IOfferwallSdk
{
    event Action? ConnectSucceeded;

    event Action? ConnectFailed;

    event Action<IOfferwallPlacement>? ContentReady;

    event Action<IOfferwallPlacement>? ContentShown;

    event Action<IOfferwallPlacement>? ContentDismissed;

    bool IsConnected { get; }

    void Connect();

    void SetUserId(string id);

    IOfferwallPlacement CreatePlacement(string name);
}

/// <summary>A named place at which the wall can be shown. Its content is requested anew for each showing.</summary>
public interface IOfferwallPlacement
{
    string Name { get; }

    bool IsContentReady { get; }

    void RequestContent();

    void ShowContent();
}
