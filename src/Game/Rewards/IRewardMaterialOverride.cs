using Engine.Drawing;

namespace Game.Rewards;

/// <summary>A definition whose reward icon is drawn with a material of its own.</summary>
public interface IRewardMaterialOverride
{
    Material? Material { get; }
}
