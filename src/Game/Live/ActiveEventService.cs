using Game.Online.Platform;
using Game.Online.Platform.Events;

namespace Game.Live;

/// <summary>Stand-in: follows the live events. It never sees one run.</summary>
public sealed class ActiveEventService
{
    public EventView? RunningEvent => null;

    public Theme? Theme => null;

    public EventView? PseudoRunningEvent => null;

    public void Initialize(PlatformService platform) { }

    public void OnApplicationResume() { }
}
