using Engine.Drawing;

namespace Game.Live;

/// <summary>
/// Writes the colours of a theme into shared materials. The change shows on everything that uses them, and lasts until they
/// are written again.
/// </summary>
public sealed class ThemeMapping : DataAsset
{
    private const string TextureProperty = "_Texture";

    [Authored] public MaterialSpec[] materialSpecs = [];

    public void Apply(Theme theme)
    {
        foreach (var spec in materialSpecs)
        {
            if (spec.copyMaterialSettings is { } settings)
                spec.targetMaterial.CopyPropertiesFrom(settings);
            foreach (var color in spec.colorOverrides)
                spec.targetMaterial.SetColor(color.name, theme.GetColor(color.value));
            if (spec.useTexture)
                spec.targetMaterial.SetTexture(TextureProperty, theme.texture);
        }
    }

    /// <summary>Copies the materials as they are now, so that <see cref="Apply"/> can be undone.</summary>
    public MaterialSnapshotSet TakeSnapshot()
    {
        var snapshot = new MaterialSnapshotSet();
        foreach (var spec in materialSpecs)
            snapshot.Add(spec.targetMaterial);
        return snapshot;
    }

    /// <summary>What is written into one material.</summary>
    [Authored]
    public sealed class MaterialSpec
    {
        [Authored(Required = true)] public Material targetMaterial = null!;
        public ColorOverride[] colorOverrides = [];
        public bool useTexture;

        /// <summary>Its properties are copied into the target first.</summary>
        public Material? copyMaterialSettings;
    }

    /// <summary>A colour property of the shader, and the theme's colour for it.</summary>
    [Authored]
    public sealed class ColorOverride
    {
        [Authored(Required = true)] public string name = "";
        public ThemeColorKey value;
    }
}
