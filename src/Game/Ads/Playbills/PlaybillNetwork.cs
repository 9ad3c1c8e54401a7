/*
 * Serves rewarded ads from the local list of playbills and reports them through the events of
 * IRewardedAdSdk. LoadRewardedAd makes an ad ready a frame later; ShowRewardedAd uses that
 * readiness up, picks the bill whose turn it is and hands it to PlaybillPanel. When the panel
 * closes, OnLeft turns its read flag into the reward events and ends with Hidden. Another load is
 * needed before IsRewardedAdReady is true again.
 */
using System.Collections;
using Game.DevConsole;
using Game.Ui;

namespace Game.Ads;

/// <summary>The ad network of the desktop game. It shows the town's playbills in turn, and talks to nobody.</summary>
public sealed class PlaybillNetwork : IRewardedAdSdk
{
    private const string TurnKey = "playbill_turn";

    private bool _isLoaded;

    public event Action? SdkInitialized;

    public event Action? Loaded;

    /// <summary>
    /// Loading has no failing path here, so handlers are accepted and dropped.
    /// </summary>
    event Action<AdError>? IRewardedAdSdk.LoadFailed { add { } remove { } }

    public event Action<IAdInfo?>? Displayed;

    public event Action<IAdInfo?, AdError>? DisplayFailed;

    public event Action<IAdInfo?>? Clicked;

    public event Action<IAdInfo?>? RevenuePaid;

    public event Action? ReceivedReward;

    public event Action? Hidden;

    public string Name => "playbills";

    public bool IsInitialized { get; private set; }

    public bool IsUserConsentSet => false;

    public bool IsMuted { get; set; }

    public void SetVerboseLogging(bool isOn) { }

    public void SetSdkKey(string key) { }

    public void SetUserId(string id) { }

    public void SetDataProcessingOptions(string[] options) { }

    public void InitializeSdk(string[] adUnitIds)
    {
        IsInitialized = true;
        Guard.Raise(SdkInitialized);
    }

    public bool IsRewardedAdReady(string adUnitId) => _isLoaded;

    public void LoadRewardedAd(string adUnitId) => ServiceManager.Resolve<CoroutineService>().StartRoutine(Load());

    public void ShowRewardedAd(string adUnitId)
    {
        var bills = Playbills.Hanging;
        // The saved turn can lie beyond the end, because Hanging switches between two lists. With
        // three bills and a saved 5, the turn becomes 2 and the next one saved is 0. The list must
        // not be empty, as Clamp throws when its maximum is below its minimum.
        var turn = Math.Clamp(Runtime.Preferences.GetInt(TurnKey), 0, bills.Count - 1);
        // The turn moves on before the panel opens, so a failed display uses it up too.
        Runtime.Preferences.SetInt(TurnKey, (turn + 1) % bills.Count);
        _isLoaded = false;

        var ad = new AdInfo(adUnitId, Name, Placement: bills[turn].name, NetworkPlacement: bills[turn].keeper);
        UIMgr.Current
            .EnsurePanel<PlaybillPanel>(panel =>
            {
                panel.Show(bills[turn], IsMuted, () => Guard.Raise(Clicked, ad), wasRead => OnLeft(ad, wasRead));
                Guard.Raise(Displayed, ad);
            })
            .Else(() => DisplayFailed?.Invoke(ad, new AdError("AdDisplayFailed", "The playbill's panel cannot be loaded.")));
    }

    public void ShowMediationDebugger()
    {
        foreach (var bill in Playbills.Hanging)
            VexorConsole.Current.Log($"{bill.name}: {bill.Shop}. {bill.Headline}");
    }

    private IEnumerator Load()
    {
        // The wait keeps Loaded from being raised within the call to LoadRewardedAd.
        yield return null;
        _isLoaded = true;
        Guard.Raise(Loaded);
    }

    private void OnLeft(AdInfo ad, bool wasRead)
    {
        // A bill closed early raises Hidden alone. Hidden comes last, so a listener knows by then
        // whether a reward was earned.
        if (wasRead)
        {
            Guard.Raise(RevenuePaid, ad);
            Guard.Raise(ReceivedReward);
        }

        Guard.Raise(Hidden);
    }

    private sealed record AdInfo(string AdUnitId, string NetworkName, string Placement, string NetworkPlacement) : IAdInfo
    {
        public double Revenue => 0;
    }
}
