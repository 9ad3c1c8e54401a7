using Game.Ui;

namespace Game.Collection;

/// <summary>A costume in the list of those that need a material.</summary>
public sealed class CostumeMaterialPopupListItem : Component
{
    [Authored(Required = true)] public WebSprite image = null!;
    [Authored(Required = true)] public Text nameTxt = null!, levelTxt = null!;
    [Authored(Required = true)] public SceneObject levelGroup = null!, lockedLook = null!;
    [Authored(Required = true)] public RarityMaterialDisplay rarityBg = null!;

    /// <param name="archetype">The costume's definition.</param>
    /// <param name="costume">Null if the player does not own it.</param>
    public void Set(CostumeArchetype archetype, Costume? costume)
    {
        nameTxt.Value = archetype.Name;
        image.ImageRef = archetype.Icon;
        rarityBg.Set(archetype.Rarity);
        levelGroup.ActiveSelf = costume is not null;
        levelTxt.Value = $"{costume?.Level}";
        lockedLook.ActiveSelf = costume is null;
    }
}
