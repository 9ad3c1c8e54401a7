namespace Game.Framework;

/// <summary>Lets its object survive scene loads.</summary>
public sealed class DontDestroy : Component
{
    protected override void OnFirstFrame() => Owner.KeepAcrossScenes();
}
