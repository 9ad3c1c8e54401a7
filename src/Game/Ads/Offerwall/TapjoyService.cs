/*
 * Owns the link between the game and the offer wall's SDK. Construction subscribes to the SDK,
 * connects if needed, and creates the one placement whose content is requested. SDK events then
 * drive the rest: content events are passed on as event buffer keys, which buttons listen to, and
 * connection failures lead to a new attempt until the limit. The player's id and the connection
 * may arrive in either order, and content is requested again once both are there.
 */
using System.Collections;
using System.Globalization;
using Game.Analytics;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Ui;

namespace Game.Ads;

/// <summary>Connects to the registered <see cref="IOfferwallSdk"/>, keeps the wall's content ready, and shows it.</summary>
public sealed class TapjoyService : IDisposable
{
    public const string PLACEMENT_OFFERWALL = "Offerwall";

    // Keys of the event buffer.
    public const string OFFERWALL_READY = "OfferwallReady";
    public const string OFFERWALL_SHOWN = "OfferwallShown";
    public const string TAPJOY_CONNECT_FAILED = "TapjoyConnectFailed";

    private const float placementShowRetryBuffer = 5;
    private const int connectionRetryCount = 3;

    private readonly IOfferwallSdk _sdk = ServiceManager.Resolve<IOfferwallSdk>();
    private readonly TapJoyGrantableClaimManager _claimManager = new();
    private IOfferwallPlacement? _offerwallPlacement;
    /// <summary>
    /// Counts failures over the life of the service, and a successful connection does not reset it.
    /// </summary>
    private int _connectionRetries;
    /// <summary>
    /// Zero means that the player is not known yet. The value is only tested for that; the id sent
    /// to the SDK is read from the platform service.
    /// </summary>
    private long _qzid;

    public TapjoyService()
    {
        _sdk.ContentReady += HandlePlacementContentReady;
        _sdk.ContentShown += HandlePlacementContentShow;
        _sdk.ContentDismissed += HandlePlacementContentDismiss;
        _sdk.ConnectSucceeded += HandleTapjoyConnected;
        _sdk.ConnectFailed += HandleTapjoyConnectFailed;
        // Runs after the subscriptions, so that events raised while connecting are not missed.
        Guard.Raise(Init);
    }

    /// <summary>
    /// False as well while Init has not created the placement.
    /// </summary>
    public bool IsOfferwallReady => _offerwallPlacement is { IsContentReady: true };

    /// <summary>Three attempts to connect have failed, and no more are made in this run.</summary>
    public bool HasGivenUp => _connectionRetries >= connectionRetryCount;

    /// <summary>
    /// Returns the bare id in culture-independent digits, without a prefix.
    /// </summary>
    public static string GetTapJoyUserIdAndPrefix() =>
        ServiceManager.Resolve<PlatformService>().User.id.ToString(CultureInfo.InvariantCulture);

    public static void OpenByCheat() => TapJoyRewardPanel.OpenByCheat(serviceActive: true);

    public static void ShowOfferwallInfo() => ConfirmationPopupPanel.Build()
        .TTitle("ShowOfferwallTitle")
        .TMessage("ShowOfferwallMessage")
        .ConfirmText("")
        .TCancelText("Okay")
        .Open();

    public void SetUserId(long qzid)
    {
        _qzid = qzid;
        Guard.Raise(HandleTapjoyConnected);
    }

    public void ShowOfferwall()
    {
        // Tracked before the branches, so it records the state at the click, including clicks that
        // cannot show the wall.
        EventBuilder.SocialMediaOfferwallOpened(_offerwallPlacement is not null, IsOfferwallReady).Track();
        if (_offerwallPlacement is not { } wall)
            Log.Error("The offer wall has no placement.");
        else if (wall.IsContentReady)
            wall.ShowContent();
        else
            ServiceManager.Resolve<CoroutineService>().StartNew("tapjoyOfferwall", RetryShowOfferwall(wall));
    }

    public void Dispose()
    {
        _claimManager.Dispose();
        _sdk.ContentReady -= HandlePlacementContentReady;
        _sdk.ContentShown -= HandlePlacementContentShow;
        _sdk.ContentDismissed -= HandlePlacementContentDismiss;
        _sdk.ConnectSucceeded -= HandleTapjoyConnected;
        _sdk.ConnectFailed -= HandleTapjoyConnectFailed;
    }

    private static void HandlePlacementContentReady(IOfferwallPlacement placement) => Notify(placement, OFFERWALL_READY);

    private static void HandlePlacementContentShow(IOfferwallPlacement placement) => Notify(placement, OFFERWALL_SHOWN);

    private static void Notify(IOfferwallPlacement placement, string key)
    {
        // Listeners know only the one wall, so events of placements with another name are dropped.
        if (placement.Name == PLACEMENT_OFFERWALL)
            EventBuffer.TryNotify(key);
    }

    private void Init()
    {
        if (!_sdk.IsConnected)
            _sdk.Connect();
        _offerwallPlacement = _sdk.CreatePlacement(PLACEMENT_OFFERWALL);
        _offerwallPlacement.RequestContent();
    }

    /// <summary>Runs when the player is known and when the SDK connects, and acts on whichever comes last.</summary>
    private void HandleTapjoyConnected()
    {
        if (_qzid == 0)
            return;
        if (!_sdk.IsConnected)
        {
            Log.Warning("The offer wall is not connected yet, and hears of the player when it is.");
            return;
        }

        _sdk.SetUserId(GetTapJoyUserIdAndPrefix());
        _offerwallPlacement?.RequestContent();
    }

    private void HandleTapjoyConnectFailed()
    {
        _connectionRetries++;
        Log.Warning($"The offer wall has failed to connect {_connectionRetries} times.");
        // The first and second failures each connect again. The third makes HasGivenUp true, so
        // listeners are told instead and the buttons hide.
        if (HasGivenUp)
            EventBuffer.TryNotify(TAPJOY_CONNECT_FAILED);
        else
            _sdk.Connect();
    }

    private void HandlePlacementContentDismiss(IOfferwallPlacement placement)
    {
        // Showing the wall made the buttons unusable. The content requested here raises
        // ContentReady when it arrives, which makes them usable again.
        if (_sdk.IsConnected && !IsOfferwallReady)
            _offerwallPlacement?.RequestContent();
    }

    private IEnumerator RetryShowOfferwall(IOfferwallPlacement wall)
    {
        // The lock lasts until the routine ends, whether the wall is shown or the wait runs out.
        using var _ = UIMgr.Current.MakeLockScope(this);
        wall.RequestContent();
        // Adds up frame times to about 5 seconds. Readiness is tested before each wait, so content
        // that is already there costs no frame.
        for (var elapsed = 0f; !wall.IsContentReady && elapsed < placementShowRetryBuffer; elapsed += Time.Delta)
            yield return null;

        // The loop ends on readiness or on timeout, so this test tells the two apart.
        if (wall.IsContentReady)
        {
            wall.ShowContent();
            yield break;
        }

        ErrorLogger.Tell(LanguageManager.Get("OfferwallUnavailable"), LanguageManager.Get("OfferwallUnavailableText"));
    }
}
