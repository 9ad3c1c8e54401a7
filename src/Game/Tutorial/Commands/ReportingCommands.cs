using Engine.Platform;
using Game.Analytics;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Opens a web page in the player's browser.</summary>
[RegisterTutorialCommand("open_url")]
public sealed class OpenUrlCommand : InstantCommand
{
    private string? _url;

    public override void Serialize(IStreamSerializer s) => s.Serialize("url", ref _url);

    protected override void Perform() => Links.Open(_url ?? "");
}

/// <summary>Reports the state of the active tutorial to the platform's analytics.</summary>
[RegisterTutorialCommand("send_analytics_event")]
public sealed class SendAnalyticsEvent : InstantCommand
{
    private string? _customData;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s) => s.Serialize("custom_data", ref _customData);

    protected override void Perform()
    {
        if (Manager.StateMachineManager.ActiveStateMachine is { } active)
            active.TrackAnalyticsEvent(_customData);
        else
            Log.Warning("No active tutorial while executing SendAnalyticsEvent command.");
    }
}

/// <summary>Reports an event to the attribution service, if there is one.</summary>
[RegisterTutorialCommand("fire_attribution_event")]
public sealed class FireAttributionEventCommand : InstantCommand
{
    private string _eventName = "";

    public override void Serialize(IStreamSerializer s) => s.Serialize("event_name", ref _eventName);

    protected override void Perform() => ServiceManager.Find<AttributionService>()?.TrackEvent(_eventName, null);
}
