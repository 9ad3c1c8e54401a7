namespace Game.IdleScreen;

/// <summary>One thing that the <see cref="AgentRequirementPopupPanel"/> asks for, and whether the player has it.</summary>
public sealed class RequirementBlock : Component
{
    [Authored(Required = true)] public SceneObject lockedImage = null!;
    [Authored(Required = true)] public SceneObject unlockedImage = null!;
    [Authored(Required = true)] public Text txtLarge = null!;
    [Authored(Required = true)] public Text txtSmall = null!;

    public void Set(bool isMet, string large, string small)
    {
        (lockedImage.ActiveSelf, unlockedImage.ActiveSelf) = (!isMet, isMet);
        (txtLarge.Value, txtSmall.Value) = (large, small);
    }
}
