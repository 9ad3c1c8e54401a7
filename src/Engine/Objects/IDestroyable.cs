using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>A scene object or a component: something whose life can end while references to it remain.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }

    /// <summary>Destroys it when the callbacks of this frame are over, before anything is drawn.</summary>
    void Destroy();

    void DestroyNow();
}

public static class Destroyable
{
    /// <summary>Neither null nor destroyed: the test for a reference that may have outlived its object.</summary>
    public static bool IsAlive([NotNullWhen(true)] this IDestroyable? thing) => thing is { IsDestroyed: false };
}
