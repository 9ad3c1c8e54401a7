using Game.Ads;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.DevConsole;

// Cheats on ads and the offerwall.
public sealed partial class GameCommands
{
    private const string NoFloatingAd = "No floating ad available.";

    private static string ToggleFloatingDebug(string[] args) => FloatingAd.ToggleFloatingAdDebugInfo();

    private string Ad(string[] args) => args.FirstOrDefault() switch
    {
        null or "info" => GameAds.GetInfo(),
        "on" => "EditorAdDebugger unavailable.",
        "off" => "EditorAdDebugger unavailable, cannot turn off.",
        "debugger" => GameAds.OpenDebugger(),
        "reload" => GameAds.ForceReloadRewardedAd(),
        "show" => ShowAd(),
        _ => Help("AD"),
    };

    private string ShowAd()
    {
        GameAds.TryShow(result => Print($"AdResult: {result} NotSkip: {GameAds.DidNotTryToSkip(result)}"));
        return "showing an ad...";
    }

    /// <summary>The game's only films are its playbills.</summary>
    private string PlayMovie(string[] args)
    {
        if (args is not [var name])
            return Help("MOVIE");
        if (Playbills.Hanging.FirstOrDefault(each => each.name.Equals(name, StringComparison.OrdinalIgnoreCase)) is not { } bill)
            return $"There is no movie {name}. There are: {string.Join(", ", Playbills.Hanging.Select(each => each.name))}";

        UIMgr.Current.EnsurePanel<PlaybillPanel>(panel => panel.Show(bill));
        UI.Close();
        return "Playing movie " + name;
    }

    private string AdTime(string[] args)
    {
        if (args is not [var word])
            return Help("ADTIME");

        var seconds = word.ToInt();
        Send(OperationCheat("set_ad_respawn_time").Param("seconds", seconds), response =>
        {
            UIMgr.Current.FindPanelIfExists<IdlePanel>()?.ResetDirectRewardAd();
            StandardSuccess(response);
        });
        return $"Requested ad respawn in {seconds} seconds.";
    }

    private string DirectAd(string[] args)
    {
        if (LoadedOperation?.directRewardAd is not { } ad)
            return "No direct ad available.";

        switch (args)
        {
            case ["show"]:
                return ad.respawnIn.IsIncomplete ? $"Direct ad ready in {ad.respawnIn}" : "Direct ad ready for collection.";
            case ["collect"]:
                Send(NetMsg.Post("idle/collect_ad").Param("content_id", Operation.id), ShowRewards);
                return "Sent request to collect direct ad.";
            default:
                return args is [var word] ? "Unknown argument: " + word : Help("PIG");
        }
    }

    private string RevealFloating(string[] args)
    {
        if (args.Length > 2)
            return Help("FLOATING");

        var (first, second) = (args.FirstOrDefault()?.ToLowerInvariant(), args.ElementAtOrDefault(1));
        if (first == "reset")
        {
            if (!IsPlaying)
                return "No floating ad content available.";

            FloatingAd.ResetFloatingAd(Operation);
            return "Sent request to reset floating ad.";
        }

        if (LoadedOperation?.floatingAd is not { } ad)
            return NoFloatingAd;

        switch (first)
        {
            case "show":
                FloatingAdPopupPanel.OpenWith(ad, null);
                return "Showing floating ad popup.";
            case "collect":
                var request = NetMsg.Post("idle/collect_floating_ad").Param("content_id", Operation.id);
                Send(request.Param("multiplier", second ?? "true"), PrintFloatingRewards);
                return "Sent request to collect floating ad.";
            case { AsInt: { } row } when row < 0 || row >= Operation.Generators.Length || second?.AsInt <= 0:
                return Help("FLOATING");
            default:
                UIMgr.Current.EnsurePanel<IdlePanel>(idle =>
                    Print($"Floating ad was shown: {idle.TryRevealFloatingAgent(cheat: true, first?.AsInt, second?.AsInt)}"));
                return "showing floating ad on " + args.FirstOrDefault();
        }
    }

    private void PrintFloatingRewards(Response response)
    {
        var result = new RewardAdResultEphemeral();
        response.payload?.DeserializeInto(result);
        ResourceCache.Current.WaitForComplete(() =>
        {
            Print($"floating ad success: reward: {result.rewards.Length}");
            foreach (var reward in result.rewards)
                Print($"        :{reward.Resource?.Name}, {reward.resource_id}, {reward.quantity}");
        });
    }

    private static string ShowUIPanel(string[] args)
    {
        switch (args.FirstOrDefault())
        {
            case null:
                return Help("UI");
            case "collectorsinfopopup":
                UIMgr.Current.GotoPanel<CollectorsInfoPopupPanel>();
                break;
            case "floatingadpopup":
                if (LoadedOperation?.floatingAd is not { } ad)
                    return NoFloatingAd;

                FloatingAdPopupPanel.OpenWith(ad, null);
                break;
        }
        return "Showing UI panel: " + args[0];
    }

    private static string ShowFreeOfferButton(string[] args)
    {
        if (args is not [var word])
            return Help("FREEOFFER");
        if (Hud?.freeOfferButton is not { } button)
            return "Could not find MainHUDPanel, please ensure you have loaded into the main idle scene";

        if (word == "show")
            button.SetLevelAllowedAndEnable(true);
        else if (word is "force" or "true" or "hide" or "false")
            button.Owner.ActiveSelf = word is "force" or "true";
        return word + "ing free offer button";
    }

    private static string ShowOfferwall(string[] args)
    {
        if (ServiceManager.Find<TapjoyService>() is not { } offerwall)
            return "No Tapjoy service found";

        offerwall.ShowOfferwall();
        return "Showing offerwall";
    }

    private string OpenTapJoyPanel(string[] args)
    {
        Log.Warning("OpenTapJoyPanel");
        switch (args)
        {
            case []:
                StandardGet("tapjoy").Send();
                return "tapjoy reward cheat implemented!";
            case [var word] when word.Equals("panel", StringComparison.OrdinalIgnoreCase):
                TapjoyService.OpenByCheat();
                return "tapjoy reward panel opened!";
            default:
                return Help("TapJoy");
        }
    }
}
