using Game.Collection;
using Game.Idle;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Platform.Events;
using Game.Rewards;

namespace Game.DevConsole;

// Cheats on live events: entering and leaving them, their thresholds, their end and their collectors.
public sealed partial class GameCommands
{
    private const string NotEntered = "must have entered the event";
    private const string NoRunningEvent = "must have running event";

    private static ActiveEventService Events => ActiveEventService.Current;

    private static bool IsInEvent => Operation.Archetype is { IsEvent: true };

    private static EventView? RunningMainEvent => Events.HasMainEvent ? Events.RunningEvent : null;

    public static void SwitchToContent(Content content)
    {
        Simulation.SetContent(content);
        PlotPointService.Current.PlayStageStartPlotPoint(Simulation.CurrentStage!, null);
    }

    private string SwitchContent(string[] args)
    {
        if (args is not [var symbol, ..])
            return "contentSymbol required";

        // Only once the server has the commands of the operation that is left, which the switch would drop.
        var request = NetMsg.Post("idle/resume_content").Param("archetype_symbol", symbol);
        Simulation.ControllerQueue.AfterSending(() =>
            Send(request, reply => ContentIdEphemeral.Read(reply, Switch, StandardFailure)));
        return $"switching to content {symbol}...";

        void Switch(Content content)
        {
            Print("Switching Content");
            SwitchToContent(content);
        }
    }

    private string EventCommand(string[] args) => args switch
    {
        ["lb" or "leaderboard" or "l", ..] => OpenLeaderboard(),
        ["threshold" or "tier" or "t", ..] => GetToEventThreshold(args, relative: false),
        ["nt", ..] => GetToEventThreshold(args, relative: true),
        ["seed", .. var force] => SeedLeaderboard(force.FirstOrDefault() ?? ""),
        ["claim", ..] => ClaimEvent(),
        ["progress" or "p", ..] => WithProgress(progress => progress.ToString()),
        ["enter" or "e", ..] => RunningMainEvent is null ? "cannot enter without running event" : Enter("entering event..."),
        _ => Events.CurrentDescription,
    };

    private static string OpenLeaderboard()
    {
        if (RunningMainEvent?.leaderboardId is not { } board)
            return NoRunningEvent + " (for now)";

        var mode = IsInEvent ? LeaderboardMode.ExtrapolatePlusSelf : LeaderboardMode.Extrapolate;
        EventLeaderboardPanel.OpenWith(board, mode, null);
        return "opening leaderboard...";
    }

    private static string WithProgress(Func<EventThresholdProgress, string> use) =>
        RunningMainEvent is not { } running ? NoRunningEvent
        : IsInEvent ? use(new EventThresholdProgress(running, Operation))
        : NotEntered;

    private string GetToEventThreshold(string[] args, bool relative) => WithProgress(progress =>
    {
        if (progress.AtEnd)
            return "already at end";

        var tier = (relative ? progress.NextTier : 0L) + (args.ElementAtOrDefault(1)?.AsInt ?? 1) - 1;
        return tier < progress.NextTier ? "Can't go backwards"
            : tier >= progress.TierCount ? "can't go past end"
            : GiveIdleCurrency(progress.Event.scoreRewards[(int)tier].min - progress.CurrentAmount);
    });

    private string SeedLeaderboard(string force)
    {
        if (RunningMainEvent is null)
            return NoRunningEvent;

        StandardGet("seed_event_leaderboard").Param("force", force).Send();
        return "seeding leaderboard...";
    }

    private string ClaimEvent()
    {
        if (!Events.HasDoneEvent)
            return "Cannot claim without completed event";
        if (IsInEvent)
            return "Leave the event with CD first: the claim takes its operation away.";

        Events.CompleteEvent().Then(HandleClaimSuccess).Error(ErrorLogger.HandlePlatformError);
        return "claiming event...";
    }

    private void HandleClaimSuccess(EventClaimResult result)
    {
        Print(FormattableString.Invariant($"Claimed Rank: {result.view.rank} Score: {result.view.score}"));
        RewardFlow.ShowBasic(result.rewards, null);
    }

    private string Enter(string answer)
    {
        Events.EnterEvent(SwitchToContent, StandardFailure, onCancel: null);
        return answer;
    }

    private string PseudoEventCommand(string[] args)
    {
        switch (args)
        {
            case ["s" or "start"]:
                return "symbol is required";
            case ["s" or "start", var symbol, ..]:
                Send(NetMsg.Get(CheatPath + "start_pseudo_event").Param("symbol", symbol));
                return "starting pseudo event " + symbol;
            case ["soon", .. var words]:
                Send(NetMsg.Get(CheatPath + "set_pseudo_event_end").Param("seconds", SecondsIn(words)));
                return "setting end time";
            case ["enter", ..]:
                return Events.PseudoRunningEvent is not null
                    ? Enter("Entering currently running pseudo event")
                    : "No pseudo event running on game server.";
            case []:
                return Help("PEVENT");
            default:
                return "Unknown command: " + args[0];
        }
    }

    private string CollectorAction(string[] args) => args switch
    {
        [] => Help("COLLECTOR"),
        ["claim" or "upgrade"] => "Must specify collector ID: collector <collect> <id>.",
        ["claim" or "upgrade", var symbol, ..] when FindCollector(symbol) is { } collector =>
            args[0] == "claim" ? ClaimCollector(collector, symbol) : UpgradeCollector(collector, symbol),
        ["claim" or "upgrade", var symbol, ..] => "Unable to find collector for symbol: " + symbol,
        [var word, ..] => $"Unknown generator command: {word}.",
    };

    private static string ParseCollectorSymbol(string symbol) =>
        symbol is [>= '0' and <= '9', ..] ? "collector_" + symbol : symbol[(symbol.LastIndexOf('.') + 1)..];

    private CollectorArchetype? FindCollector(string symbol)
    {
        if (Operation.Archetype?.eventOverride is not { } liveEvent)
        {
            Print(NotEntered);
            return null;
        }

        var set = liveEvent.collectorsSet?.Archetype;
        return Enumerable.Range(0, set?.MemberCount ?? 0)
            .Select(index => set!.TryGetMemberArchetype(index))
            .OfType<CollectorArchetype>()
            .FirstOrDefault(member => ParseCollectorSymbol(member.full_resource_symbol) == symbol);
    }

    private static string ClaimCollector(CollectorArchetype archetype, string symbol)
    {
        if (RootObjectStore.Held<Collector>(archetype.id) is not { } collector)
            return $"You do not have {symbol}. GRANT collector {symbol} gives it.";
        if (collector.NextCollectTime is { IsIncomplete: true } time)
            return $"Collector not ready to be claimed for: {(int)time.SecondsFromNow} seconds";

        CollectorHelper.CollectFromCollector(archetype);
        return "Requesting to claim collector " + symbol;
    }

    private string UpgradeCollector(CollectorArchetype archetype, string symbol)
    {
        Send(NetMsg.Post("agent/purchase_collector_level").Param("id", archetype.id));
        return "Requesting to upgrade collector " + symbol;
    }
}
