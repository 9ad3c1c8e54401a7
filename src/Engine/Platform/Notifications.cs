namespace Engine.Platform;

/// <summary>Messages for the desktop's notification area, shown when their time comes, if the program still runs.</summary>
public sealed class Notifications
{
    private sealed record Scheduled(int Id, string Title, string Text, DateTime Due, bool OnlyIfAway);

    private readonly List<Scheduled> _pending = [];

    internal Notifications() { }

    /// <summary>Takes the place of a pending one with the same id.</summary>
    /// <remarks>With <paramref name="onlyIfAway"/> it is dropped unless the window is minimised when it falls due.</remarks>
    public void Schedule(int id, string title, string text, TimeSpan delay, bool onlyIfAway = false)
    {
        Cancel(id);
        _pending.Add(new Scheduled(id, title, text, Time.UtcNow + delay, onlyIfAway));
        _pending.Sort((a, b) => a.Due.CompareTo(b.Due));
    }

    public void Cancel(int id) => _pending.RemoveAll(pending => pending.Id == id);

    public void CancelAll() => _pending.Clear();

    internal void ShowDue()
    {
        while (_pending is [var next, ..] && next.Due <= Time.UtcNow)
        {
            _pending.RemoveAt(0);
            if (Runtime.IsPaused || !next.OnlyIfAway)
                Runtime.Host.ShowNotification(next.Title, next.Text);
        }
    }
}
