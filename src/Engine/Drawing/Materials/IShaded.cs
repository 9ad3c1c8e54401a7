namespace Engine.Drawing;

/// <summary>What can be given a material: a single graphic, or a group.</summary>
public interface IShaded
{
    Material? Material { get; set; }
}
