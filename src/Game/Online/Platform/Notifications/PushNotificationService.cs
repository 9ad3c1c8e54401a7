namespace Game.Online.Platform.Notifications;

/// <summary>Keeps the token under which a push provider knows this device.</summary>
public sealed class PushNotificationService : IDisposable
{
    public PushNotificationService() => RegisterForPushNotifications();

    /// <summary>Null until a provider reports one.</summary>
    public string? pushToken { get; private set; }

    public void RegisterForPushNotifications() => PushMessaging.TokenReceived += OnTokenReceived;

    public void Dispose() => PushMessaging.TokenReceived -= OnTokenReceived;

    private void OnTokenReceived(string token) => pushToken = token;
}

/// <summary>Where a push provider reports the device's token. No desktop has such a provider.</summary>
public static class PushMessaging
{
    public static event Action<string>? TokenReceived;

    public static void ReportToken(string token) => TokenReceived?.Invoke(token);
}
