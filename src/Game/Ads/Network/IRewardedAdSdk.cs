namespace Game.Ads;

/// <summary>A network that supplies rewarded ads. Its events are raised on the main thread.</summary>
public interface IRewardedAdSdk
{
    event Action? SdkInitialized;

    event Action? Loaded;

    event Action<AdError>? LoadFailed;

    event Action<IAdInfo?>? Displayed;

    event Action<IAdInfo?, AdError>? DisplayFailed;

    event Action<IAdInfo?>? Clicked;

    event Action<IAdInfo?>? RevenuePaid;

    event Action? ReceivedReward;

    /// <summary>Raised when the ad has closed, before or after <see cref="ReceivedReward"/>.</summary>
    event Action? Hidden;

    string Name { get; }

    bool IsInitialized { get; }

    bool IsUserConsentSet { get; }

    bool IsMuted { get; set; }

    void SetVerboseLogging(bool isOn);

    void SetSdkKey(string key);

    void SetUserId(string id);

    void SetDataProcessingOptions(string[] options);

    void InitializeSdk(string[] adUnitIds);

    bool IsRewardedAdReady(string adUnitId);

    void LoadRewardedAd(string adUnitId);

    void ShowRewardedAd(string adUnitId);

    void ShowMediationDebugger();
}

/// <summary>What the network tells of an ad that it shows.</summary>
public interface IAdInfo
{
    string AdUnitId { get; }

    string NetworkName { get; }

    string Placement { get; }

    string NetworkPlacement { get; }

    double Revenue { get; }
}

/// <param name="Code">The name of the network's error code.</param>
public sealed record AdError(string Code, string Message);
