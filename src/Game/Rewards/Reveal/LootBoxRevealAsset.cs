using Engine.Drawing;

namespace Game.Rewards;

/// <summary>How a kind of loot box looks as it opens.</summary>
public abstract class LootBoxRevealAsset : DataAsset
{
    /// <returns>An object with a clip player, whose first clip is the opening.</returns>
    public abstract SceneObject Create(SceneObject parent);
}

/// <summary>An opening with a template of its own.</summary>
public sealed class CustomRevealAsset : LootBoxRevealAsset
{
    [Authored(Required = true)] public SceneObject template = null!;

    public override SceneObject Create(SceneObject parent) => template.Instantiate(parent);
}

/// <summary>An opening that is shared: a box only brings its two pictures.</summary>
public sealed class SimpleRevealAsset : LootBoxRevealAsset
{
    [Authored(Required = true)] public Picture openSprite = null!;
    [Authored(Required = true)] public Picture closedSprite = null!;
    [Authored(Required = true)] public SimpleRevealPrefab template = null!;

    public override SceneObject Create(SceneObject parent)
    {
        var reveal = template.Instantiate(parent);
        (reveal.openImage.Picture, reveal.closedImage.Picture) = (openSprite, closedSprite);
        return reveal.Owner;
    }
}
