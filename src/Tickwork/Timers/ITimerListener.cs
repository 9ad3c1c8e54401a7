namespace Tickwork;

/// <summary>The receiving end of a timer subscription.</summary>
public interface ITimerListener
{
    /// <summary>The fraction of the running cycle that has passed; negative while its start lies ahead.</summary>
    void UpdateProgression(float progression);

    /// <summary>The timer ended <paramref name="count"/> times, last at <paramref name="logicalFireTime"/>.</summary>
    void OnTimerEnded(ulong count, DateTime logicalFireTime);

    void OnUnsubscribe();
}
