namespace Tickwork.Tests;

/// <summary>Tests that have to hold on either bus; two nested classes run them on each.</summary>
public abstract class WorldTest(Bus bus)
{
    protected Bus Bus { get; } = bus;
    protected World World { get; } = new(bus);

    protected void AssertReported(params string[] messages) =>
        Assert.Equal(messages, World.Errors.Select(error => error.Message));
}
