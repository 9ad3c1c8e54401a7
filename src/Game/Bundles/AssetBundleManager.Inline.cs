using Engine.Assets;
using Game.Serialization;

namespace Game.Bundles;

public sealed partial class AssetBundleManager
{
    /// <summary>The table of the built-in resource "inline_bundles"; null if this build has none.</summary>
    public static InlineBundleLibrary? LoadInlineBundleLibrary()
    {
        if (Runtime.Assets.Find<TextAsset>("inline_bundles") is not { } table)
            return null;
        if (Json.Deserialize(table.Text) is not ArrayDict tree)
        {
            Log.Error("Expected \"inline_bundles\" to be a JSON object. Every bundle will come from the server.");
            return null;
        }

        var library = new InlineBundleLibrary();
        JsonSerializable.Deserialize(library, tree, ListMode.kReplace);
        Log.Info("Inline Bundle Library loaded");
        return library;
    }

    /// <summary>The few bundles that a build without a complete copy ships all the same, by variant.</summary>
    public sealed class InlineBundleLibrary : ISerializable
    {
        private Dictionary<string, InlineAssetBundle>? _xd, _hd, _sd, _ld;

        public IReadOnlyDictionary<string, InlineAssetBundle> Get(BundleVariantLevel variant) => variant switch
        {
            BundleVariantLevel.ld => _ld,
            BundleVariantLevel.sd => _sd,
            BundleVariantLevel.xd => _xd,
            _ => _hd,
        } ?? [];

        /// <summary>
        /// Whether the shipped copy is the one that the manifest asks for, with the hash <paramref name="newest"/>.
        /// </summary>
        public bool ContainsAndNewest(BundleVariantLevel variant, string bundleName, Hash128 newest) =>
            newest.IsValid && Get(variant).GetValueOrDefault(bundleName)?.hash == newest;

        public void Serialize(IStreamSerializer s)
        {
            s.SerializeDictionary("xd", ref _xd);
            s.SerializeDictionary("hd", ref _hd);
            s.SerializeDictionary("sd", ref _sd);
            s.SerializeDictionary("ld", ref _ld);
        }
    }

    /// <summary>One shipped copy: its folder below the inline folder, ending with "/", and its hash.</summary>
    public sealed class InlineAssetBundle : ISerializable
    {
        private string? _path;
        private string? _hash;

        public string variantPath => _path ?? "";
        public Hash128 hash => Hash128.Parse(_hash);

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("path", ref _path);
            s.Serialize("hash", ref _hash);
        }
    }
}
