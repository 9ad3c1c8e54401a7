namespace Game.IdleScreen;

/// <summary>The window through which one room is seen: first a backdrop, then the room, and its people in it.</summary>
public interface IAntFarmCamera
{
    void SetRoot(SceneObject root);

    /// <summary>Must come before the room is destroyed, which would take the people with it.</summary>
    void ClearRoot();

    /// <summary>Somebody who stands in whichever room is shown.</summary>
    void AddTransparent(SceneObject renderer);

    void RemoveTransparent(SceneObject renderer);

    /// <summary>What is shown behind the room, or in its place. Null for nothing.</summary>
    void SetEarlyOpaque(SceneObject? renderer);

    void ClearTransparentRenderers();
}
