using Engine.Drawing;

namespace Game.Ui;

/// <summary>Pictures by the names that the server and the code know them by. It holds no art of its own.</summary>
public sealed class SpriteAtlasInfo : DataAsset
{
    [Authored]
    public sealed class Entry
    {
        [Authored(Required = true)] public string name = "";
        [Authored(Required = true)] public Picture? picture;
    }

    [Authored] public Entry[] sprites = [];

    /// <summary>A sheet whose symbols are in the atlas too, under their own ids.</summary>
    [Authored] public Picture? atlas;

    public Picture? Find(string name) => Array.Find(sprites, entry => entry.name == name)?.picture ?? atlas?.Part(name);
}
