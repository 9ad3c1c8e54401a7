/*
 * Test component whose overridden callbacks go through Note, which adds a line to the diary the
 * test handed in, so that several witnesses can share one list and show their order.
 */
namespace Engine.Tests.Objects;

/// <summary>Writes down each of its callbacks as "object:callback", and does what a test has planned for it.</summary>
internal sealed class Witness(List<string> diary) : Component
{
    public Dictionary<string, Action> Plans { get; } = [];

    protected override void OnCreated() => Note("created");
    protected override void OnEnabled() => Note("enabled");
    protected override void OnFirstFrame() => Note("first");
    protected override void OnFrame() => Note("frame");
    protected override void OnLateFrame() => Note("late");
    protected override void OnDisabled() => Note("disabled");
    protected override void OnDestroyed() => Note("destroyed");
    protected override void OnPaused(bool paused) => Note(paused ? "paused" : "resumed");
    protected override void OnQuit() => Note("quit");

    private void Note(string callback)
    {
        // Written before the plan runs, so callbacks that the plan itself sets off come later in
        // the diary.
        diary.Add($"{Owner.Name}:{callback}");
        Plans.GetValueOrDefault(callback)?.Invoke();
    }
}
