using System.Collections;

namespace Game.Analytics.Core;

public delegate void ConnectionStatusUpdate(bool connected);

/// <summary>
/// Finds out whether the network can be reached, by fetching one of three configured sites. After a failure it moves on to the
/// next. A site that is not configured fails without a request.
/// </summary>
public static class ConnectionTester
{
    public const string ENDPOINT_INDEX_PREF = "ENDPOINT INDEX";
    public const int pollSeconds = 10;

    private static readonly string[] EndpointSettings =
        ["connection_test_site_1", "connection_test_site_2", "connection_test_site_3"];

    private static ConnectionStatusUpdate? _OnForcedStatusCheck;
    private static Task? _pollTask;

    /// <summary>Raised after each check of the polling, but not after a forced one.</summary>
    public static event ConnectionStatusUpdate? OnConnectionStatusUpdate;

    /// <summary>False until the first check has ended.</summary>
    public static bool isConnected { get; private set; }

    private static int EndpointIndex
    {
        get => Math.Clamp(Runtime.Preferences.GetInt(ENDPOINT_INDEX_PREF), 0, EndpointSettings.Length - 1);
        set => Runtime.Preferences.SetInt(ENDPOINT_INDEX_PREF, value % EndpointSettings.Length);
    }

    public static void StartConnectionPolling() => _pollTask ??= new Task(PollConnection());

    public static void StopConnectionPolling() => Once.Take(ref _pollTask)?.Stop();

    /// <summary>Checks now, or joins the forced check that is under way.</summary>
    public static void ForceConnectionTest(ConnectionStatusUpdate onComplete)
    {
        var isUnderWay = _OnForcedStatusCheck is not null;
        _OnForcedStatusCheck += onComplete;
        if (!isUnderWay)
            _ = new Task(RunConnectionCheck(connected => Once.Take(ref _OnForcedStatusCheck)?.Invoke(connected)));
    }

    public static IEnumerator RunConnectionCheck(ConnectionStatusUpdate? onComplete)
    {
        var site = ConfigDatabase.Find(EndpointSettings[EndpointIndex]) ?? "";
        using (var request = new QorWebRequest(site, "GET", maxRetries: 2, secondsBetweenRetries: 0.5f, timeoutSeconds: 3))
        {
            if (WebRequestExtensions.IsSafeAddress(site))
                yield return request.Send(createDownloadHandler: () => new DownloadHandler());
            isConnected = WebRequestExtensions.GetResponseCategory(request.responseCode) == WebRequestStatus.Success;
        }

        if (!isConnected)
            EndpointIndex++;
        onComplete?.Invoke(isConnected);
    }

    internal static void Forget()
    {
        StopConnectionPolling();
        _OnForcedStatusCheck = OnConnectionStatusUpdate = null;
        isConnected = false;
    }

    private static IEnumerator PollConnection()
    {
        while (true)
        {
            var start = Time.SinceStart;
            yield return new Task(RunConnectionCheck(connected => OnConnectionStatusUpdate?.Invoke(connected))).Routine;
            yield return Wait.Seconds((float)(start + pollSeconds - Time.SinceStart));
        }
    }
}
