using System.Collections;
using Game.Ads;
using Game.Analytics;
using Game.Currency;
using Game.DevConsole;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Store;

namespace Game.IdleScreen;

// The two ads that live on rows: the reward that hangs on one, and the visitor who crosses the room of another.
public sealed partial class IdlePanel
{
    private IdleGeneratorUI? _directRewardAdParent;
    private IdleGeneratorUI? _floatingAdParent;
    private Routine? _directRewardAdSpawnRoutine;
    private Routine? _floatingAdSpawnRoutine;

    public bool CanShowFloatingAd => uiMgr.IsPanelHighestShown(this);

    public static void CheckForFloatingAd() => Instance?.CheckThisForFloatingAd();

    /// <summary>The visitor's gift has been dealt with.</summary>
    public static void ClearFloatingAd(bool checkForAd) => Instance?.ClearThisFloatingAd(checkForAd);

    public void ClearThisFloatingAd(bool checkForAd)
    {
        _floatingAdParent = null;
        if (checkForAd)
            CheckThisForFloatingAd();
        CheckForDirectRewardAd();
    }

    /// <summary>Takes the reward off its row, and starts the waits for both ads anew.</summary>
    public void ResetDirectRewardAd()
    {
        Once.Take(ref _directRewardAdParent)?.ClearDirectRewardAd();
        CheckForDirectRewardAd();
        CheckThisForFloatingAd();
    }

    public void ShowFloatingAd() => TryRevealFloatingAgent(cheat: false);

    /// <summary>Sends the visitor through a room.</summary>
    /// <param name="cheat">The server is not told of a visitor who walks by, and no wait follows a failure.</param>
    /// <param name="generatorIdx">The row. Without it, a bought one that does not carry the other ad.</param>
    /// <param name="duration">Seconds, in place of the server's.</param>
    public bool TryRevealFloatingAgent(bool cheat, int? generatorIdx = null, int? duration = null)
    {
        var content = serverContent;
        var row = generatorIdx is { } index
            ? _generatorUIs.ElementAtOrDefault(index)
            : GetTargetGenerator(ignore: _directRewardAdParent, useDefault: false);

        // Each of these happens in ordinary play, so none is logged as an error.
        if (WhyNoVisitor(row, generatorIdx) is { } reason)
        {
            VexorConsole.Current.Log(reason);
            OnRoamingAgentComplete(cheat, content, adShown: false, adClicked: false);
            return false;
        }

        if (!antFarmRig.PlayFancyRevealRoamingAgent(row!, duration ?? content.floatingAd!.duration, OnWalkEnded))
        {
            OnRoamingAgentComplete(cheat, content, adShown: false, adClicked: false);
            return false;
        }

        _floatingAdParent = row;
        VexorConsole.Current.Log($"Showing Floating Ad on {row!.title?.Value}");
        ExtendAnimationTime(RevealSeconds);
        return true;

        void OnWalkEnded(bool adShown, bool adClicked)
        {
            OnRoamingAgentComplete(cheat, content, adShown, adClicked);
            antFarmRig.RoamingAgentComplete(row);
        }
    }

    private string? WhyNoVisitor(IdleGeneratorUI? row, int? generatorIdx)
    {
        var directAdWait = serverContent.directRewardAd?.respawnIn.SecondsFromNow;
        if (!CanShowFloatingAd)
            return "TryRevealFloatingAgent panel is covered";
        if (row is null && generatorIdx is not null)
            return $"TryRevealFloatingAgent generator {generatorIdx} does not exist";
        if (row is null)
            return "No available Generators to show floating ad";
        if (directAdWait > 0 || !GameAds.IsRewardedAsReady || serverContent.floatingAd is null)
        {
            return "Floating Ad reward is not ready yet. Floating ad will not appear. "
                + $"GameAds.IsRewardedAsReady: {GameAds.IsRewardedAsReady}, SecondsFromNow: {directAdWait}";
        }

        return null;
    }

    /// <summary>
    /// Ends the visit. After a tap, the popup and the claim carry on, and end in <see cref="ClearFloatingAd"/>.
    /// </summary>
    private void OnRoamingAgentComplete(bool cheat, Idle.Content content, bool adShown, bool adClicked)
    {
        if (adClicked || (cheat && !adShown))
            return;

        var walkedBy = adShown && !cheat;
        if (walkedBy)
            FloatingAd.ResetFloatingAd(content);
        ClearThisFloatingAd(checkForAd: !walkedBy);
    }

    private void CheckThisForFloatingAd()
    {
        if (_floatingAdParent is not null)
            return;

        FloatingAd.ShowFloatingAdDebugInfo(serverContent.floatingAd);
        if (serverContent.floatingAd is not { respawnIn.IsDefined: true } ad)
            return;

        _floatingAdSpawnRoutine?.Stop();
        var due = Time.UtcNow.AddSeconds(Math.Max(ad.respawnIn.SecondsFromNow, ad.delay));
        _floatingAdSpawnRoutine = StartRoutine(ShowFloatingAdAfterRespawnTime(due));
    }

    private IEnumerator ShowFloatingAdAfterRespawnTime(DateTime due)
    {
        yield return Wait.UntilDate(due);
        yield return Wait.Until(() => IsTopmostAndInteractable);
        _floatingAdSpawnRoutine = null;
        ShowFloatingAd();
    }

    private void CheckForDirectRewardAd()
    {
        if (_directRewardAdParent is not null || serverContent.directRewardAd is not { respawnIn.IsDefined: true } ad)
            return;

        Once.Take(ref _directRewardAdSpawnRoutine)?.Stop();
        if (ad.respawnIn.IsComplete)
            ShowDirectRewardAd();
        else
            _directRewardAdSpawnRoutine = StartRoutine(ShowDirectRewardAdAfterRespawnTime(ad.respawnIn.ToUtcDateTime()));
    }

    private IEnumerator ShowDirectRewardAdAfterRespawnTime(DateTime due)
    {
        yield return Wait.UntilDate(due);
        _directRewardAdSpawnRoutine = null;
        ShowDirectRewardAd();
    }

    private void ShowDirectRewardAd()
    {
        _directRewardAdParent = GetTargetGenerator(ignore: _floatingAdParent, useDefault: true);
        _directRewardAdParent?.ShowDirectRewardAd(serverContent.directRewardAd!, OnCollectDirectRewardAd);
    }

    /// <summary>A random bought row. With none, <paramref name="useDefault"/> gives the first row.</summary>
    private IdleGeneratorUI? GetTargetGenerator(IdleGeneratorUI? ignore, bool useDefault) =>
        PurchasedRows.Where(row => row != ignore).ToList().SelectRandom()
        ?? _generatorUIs.Take(useDefault ? 1 : 0).FirstOrDefault(row => row != ignore);

    private void OnCollectDirectRewardAd()
    {
        var content = serverContent;
        var origin = _directRewardAdParent?.Generator?.generatorData.id;
        GameAds.TryShow(result =>
        {
            if (GameAds.DidNotTryToSkip(result))
                ClaimDirectRewardAd(content, origin, result);
            else
                ResetDirectRewardAd();
        });
    }

    private void ClaimDirectRewardAd(Idle.Content content, string? origin, AdResult result)
    {
        var balanceBefore = SoftCurrency();
        var flow = RewardFlow.Create(content.directRewardAd!.rewards);
        flow.Lock();
        NetMsg.Post("/idle/collect_ad").Param("content_id", content.id).OnSuccess(OnPaid).OnError(OnRefused).Send();

        void OnPaid(Response response)
        {
            var granted = new RewardAdResultEphemeral();
            response.payload?.DeserializeInto(granted);
            ResourceCache.Current.WaitForComplete(() =>
            {
                EventBuilder.WatchDirectRewardAd(origin, result, granted.rewards.FirstOrDefault(), balanceBefore, SoftCurrency())
                    .Track();
                SingularAttributionService.TrackAdWatched("currency", result);
                FirebaseAnalyticsManager.AdWatched();
                flow.Show(granted.rewards, null);
            });
            ResetDirectRewardAd();
        }

        void OnRefused(Response response)
        {
            flow.HandleError(response);
            ResetDirectRewardAd();
        }

        static int SoftCurrency() => CurrencyController.Held(CurrencySymbols.Soft)?.quantity ?? 0;
    }

    private void ForgetAds()
    {
        _directRewardAdParent = _floatingAdParent = null;
        Once.Take(ref _directRewardAdSpawnRoutine)?.Stop();
        Once.Take(ref _floatingAdSpawnRoutine)?.Stop();
    }
}
