using Engine;
using Engine.Authoring;
using Engine.Typography;

namespace Game.IdleScreen;

/// <summary>One thing that the <see cref="AgentRequirementPopupPanel"/> asks for, and whether the player has it.</summary>
public sealed class RequirementBlock : Component
{
    [Authored(Required = true)] private SceneObject _lockedImage = null!;
    [Authored(Required = true)] private SceneObject _unlockedImage = null!;
    [Authored(Required = true)] private Text _txtLarge = null!;
    [Authored(Required = true)] private Text _txtSmall = null!;

    public void Set(bool isMet, string large, string small)
    {
        (_lockedImage.ActiveSelf, _unlockedImage.ActiveSelf) = (!isMet, isMet);
        (_txtLarge.Value, _txtSmall.Value) = (large, small);
    }
}
