/*
 * Ties a tween to a named material property, so that its curve can drive that property. Apply
 * evaluates the tween and passes the result to the subclass's typed setter, while Current reads
 * the same property back. UIMaterialAnimation uses Current to take the rest value from the shared
 * material and the present value from the animator's copy, and matches a state's channels to the
 * running ones by the property name.
 */
using Engine.Drawing;

namespace Game.Ui;

/// <summary>A channel that drives one property of a material.</summary>
public abstract class AbstractMaterialTweenData<T> : AbstractTweenData<T> where T : struct
{
    [Authored(Required = true)] public string materialPropertyName = "";

    public abstract void ApplyInner(Material material, T value);

    public abstract T Current(Material material);

    public void Apply(Material material, float t)
    {
        // A disabled channel writes nothing, so the material keeps the value that was last set.
        if (isEnabled)
            ApplyInner(material, Evaluate(t));
    }

    public void ValidateMaterialProperty(Material material, object owner)
    {
        if (!material.HasProperty(materialPropertyName))
            Log.Error($"Material '{material.Name}' does not have property {materialPropertyName}", owner);
    }
}

public sealed class MaterialFloatTweenData : AbstractMaterialTweenData<float>
{
    public override void ApplyInner(Material material, float value) => material.SetFloat(materialPropertyName, value);

    public override float Current(Material material) => material.GetFloat(materialPropertyName);
}

public sealed class MaterialColorTweenData : AbstractMaterialTweenData<Color>
{
    public override void ApplyInner(Material material, Color value) => material.SetColor(materialPropertyName, value);

    public override Color Current(Material material) => material.GetColor(materialPropertyName);
}

public sealed class MaterialVector4TweenData : AbstractMaterialTweenData<Vector4>
{
    public override void ApplyInner(Material material, Vector4 value) => material.SetVector(materialPropertyName, value);

    public override Vector4 Current(Material material) => material.GetVector(materialPropertyName);
}
