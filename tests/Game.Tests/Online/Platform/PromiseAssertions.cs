using Game.Online.Platform;

namespace Game.Tests.Online.Platform;

internal static class PromiseAssertions
{
    /// <summary>The value of a promise that must have succeeded by now.</summary>
    public static T Value<T>(this Promise<T> promise)
    {
        Assert.True(promise.IsCompleted, "The promise is still pending.");
        return promise.GetResult();
    }
}
