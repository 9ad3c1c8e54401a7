using Game.DevConsole;
using Game.Online.Platform.Notifications;
using Tickwork;

namespace Game.Idle;

/// <summary>
/// Schedules the reminders of the current operation when the player leaves: one for each goal that will complete by itself,
/// and one for a player who is still in the first stages. A goal's reminder is cancelled as soon as it is not needed.
/// </summary>
public sealed class ContentLocalNotificationManager
{
    public const string IncompleteNPEKey = "incomplete_npe";
    public const float IncompleteNPENotificationSeconds = 1800;

    private const string NewPlayerChannel = "incomplete_npe_channel";
    private const string CollectChannel = "goals_channel";
    private const string ForcedIdleChannel = "forced_idle_channel";
    private const int LastNewPlayerStage = 4;
    private const int GoalSlots = 3;

    /// <summary>What is to be scheduled at the next suspend, by channel and key.</summary>
    private readonly Dictionary<(string Channel, string Key), NotificationData> _delayedGoalNotification = [];

    private Content? _serverContent;
    private ContentSim? _clientContent;

    public ContentLocalNotificationManager(IEventManager bus)
    {
        bus.SubscribeEventListener<GoalProgressedEvent>(OnGoalProgressed);
        bus.SubscribeEventListener<GoalClaimedEvent>(claimed => ClearGoal(claimed.goal));
        bus.SubscribeEventListener<AscendAction>(_ => OnAscension());
    }

    public bool HasContent => _serverContent is not null && _clientContent is not null;

    private bool IsPastFirstStages => _serverContent?.currentStageIndex > LastNewPlayerStage;

    private IEnumerable<IGoal> OpenGoals =>
        _clientContent?.currentStage?.activeGoals.OfType<IGoal>().Where(goal => !goal.canClaim) ?? [];

    public void SetContent(Content serverContent, ContentSim clientContent) =>
        (_serverContent, _clientContent) = (serverContent, clientContent);

    /// <summary>The reminders of the operation that is left wait for the next suspend.</summary>
    public void TeardownContent()
    {
        UpdateAll();
        (_serverContent, _clientContent) = (null, null);
    }

    public void OnSuspend()
    {
        UpdateAll();
        SendGoalNotifications();
    }

    public void OnResume()
    {
        CancelAll(ForcedIdleChannel);
        CancelAll(CollectChannel);

        // Inside an event, the rest that has just been broken off may belong to a goal of the building.
        GetChannel(ForcedIdleChannel)?.ClearAll();
    }

    public void SetupGoalNotifications()
    {
        UpdateDynamicCollectNotification();
        UpdateForcedIdleNotification();
    }

    public LocalNotificationChannel? GetChannel(string channelName) =>
        HasContent ? LocalNotificationService.Channel(channelName) : null;

    private static int SlotOf(IGoal goal) => ((Goal)goal.goalSequenceSavedData).slotIndex;

    private void UpdateAll()
    {
        UpdateIncompleteNPENotification();
        SetupGoalNotifications();

        // Scheduled reminders end with the program, so a boost from an earlier run has none yet.
        _serverContent?.UpdateBoostAdLocalNotification();
    }

    private void UpdateIncompleteNPENotification()
    {
        if (GetChannel(NewPlayerChannel) is not { } channel)
            return;

        if (IsPastFirstStages || _serverContent!.Archetype is { IsEvent: true })
        {
            channel.Clear(IncompleteNPEKey);
            return;
        }

        channel.Set(
            IncompleteNPEKey,
            LanguageManager.Get("IncompleteNPENotificationTitle"),
            LanguageManager.Get("IncompleteNPENotificationMessage"),
            IncompleteNPENotificationSeconds);
    }

    private void UpdateDynamicCollectNotification()
    {
        if (GetChannel(CollectChannel) is null)
            return;

        var perSecond = Util.AutomatedPayoutPerSecond(_clientContent!);
        var longestCycle = Util.GetLongestGeneratorCollectTimeInSeconds(_clientContent!);
        if (perSecond <= 0 || longestCycle <= 0)
            return;

        CancelAll(CollectChannel);
        foreach (var goal in OpenGoals.OfType<DynamicCollectIdleCurrencyGoal>())
        {
            var missing = goal.targetProgression - goal.goalSequenceSavedData.progression;
            Delay(new NotificationData(
                CollectChannel, KeyOf(SlotOf(goal)),
                LanguageManager.Get("GoalsNotificationTitle"), LanguageManager.Get("GoalsNotificationMessage"),
                (float)SecondsToEarn(missing, perSecond, longestCycle)));
        }
    }

    /// <summary>How long the automated generators take at most to earn an amount. Each pays only at the end of its cycle.</summary>
    private double SecondsToEarn(double amount, double perSecond, double longestCycle)
    {
        var seconds = amount / perSecond + longestCycle;

        // Once a running boost has ended, the rest takes longer by its factor.
        if (_serverContent!.boostAd is { endAt.IsIncomplete: true } boost)
            seconds += Math.Max(0, seconds - boost.endAt.SecondsFromNow) * (boost.multiplier - 1);

        return seconds;
    }

    private void UpdateForcedIdleNotification()
    {
        if (GetChannel(ForcedIdleChannel) is null)
            return;

        CancelAll(ForcedIdleChannel);
        foreach (var goal in OpenGoals.OfType<ForcedIdleGoal>())
        {
            Delay(new NotificationData(
                ForcedIdleChannel, KeyOf(SlotOf(goal)),
                LanguageManager.Get("ForcedIdleNotificationTitle"), LanguageManager.Get("ForcedIdleNotificationMessage"),
                (float)Math.Max(
                    ForcedIdleGoal.LeastAbsence, goal.targetProgression - goal.goalSequenceSavedData.progression)));
        }
    }

    private void Delay(NotificationData reminder)
    {
        if (reminder.seconds >= 0 && !_serverContent!.IsEventThatEndsBefore(reminder.seconds))
            _delayedGoalNotification[(reminder.channel, reminder.key)] = reminder;
    }

    private void SendGoalNotifications()
    {
        foreach (var (channel, key, title, message, seconds) in _delayedGoalNotification.Values)
            LocalNotificationService.Channel(channel)?.Set(key, title, message, seconds);
        _delayedGoalNotification.Clear();
    }

    private void OnGoalProgressed(GoalProgressedEvent progressed)
    {
        if (progressed.goal is { } goal && (goal.canClaim || GameCommands.goalGodMode))
            ClearGoal(goal);
    }

    private void OnAscension()
    {
        CancelAll(CollectChannel);
        if (IsPastFirstStages)
            GetChannel(NewPlayerChannel)?.Clear(IncompleteNPEKey);
        CancelAll(ForcedIdleChannel);
    }

    private void ClearGoal(IGoal? goal)
    {
        if (goal is DynamicCollectIdleCurrencyGoal or ForcedIdleGoal)
            Cancel(goal is ForcedIdleGoal ? ForcedIdleChannel : CollectChannel, SlotOf(goal));
    }

    private void CancelAll(string channel)
    {
        for (var slot = 0; slot < GoalSlots; slot++)
            Cancel(channel, slot);
    }

    /// <summary>Clears a reminder, and drops one that still waits: it would announce a goal that is long gone.</summary>
    private void Cancel(string channel, int slot)
    {
        if (!HasContent)
            return;

        GetChannel(channel)?.Clear(KeyOf(slot));
        _delayedGoalNotification.Remove((channel, KeyOf(slot)));
    }

    private string KeyOf(int slot) => FormattableString.Invariant($"goal_{_serverContent!.id}_{slot}");

    /// <summary>A reminder that is not scheduled yet. Its seconds count from the moment when it is.</summary>
    private sealed record NotificationData(string channel, string key, string title, string msg, float seconds)
    {
        public override string ToString() => FormattableString.Invariant($"{channel}: {key}: {title}: {msg}: {seconds}");
    }
}
