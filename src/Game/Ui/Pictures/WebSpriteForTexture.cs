using Engine.Drawing;

namespace Game.Ui;

/// <summary>Hands its picture to the shader of the image, in a copy of that image's material.</summary>
public sealed class WebSpriteForTexture : WebSprite
{
    [Authored] public string propertyName = "";

    private Material? _originalMaterial, _instancedMaterial;

    /// <summary>Null if the image has no material.</summary>
    public Material? InstancedMaterial
    {
        get
        {
            if (_instancedMaterial is null && ImageCom is { Material: { } shared } image)
            {
                _originalMaterial = shared;
                image.Material = _instancedMaterial = shared.Copy();
                _instancedMaterial.Name += "_Instance";
            }
            return _instancedMaterial;
        }
    }

    protected override void Show(Picture? sprite)
    {
        if (InstancedMaterial is { } material && material.HasProperty(propertyName))
        {
            ImageCom?.Material = material;
            material.SetTexture(propertyName, sprite);
        }
        else if (sprite is not null)
        {
            Log.Error(
                $"WebSprite {Owner.Name} cannot assign to texture!  Property Name is not present on assigned material.", this);
        }
    }

    protected override void OnDestroyed()
    {
        if (_originalMaterial is not null)
            ImageCom?.Material = _originalMaterial;
    }
}
