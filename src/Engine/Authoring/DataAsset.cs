using Engine.Assets;

namespace Engine.Authoring;

/// <summary>
/// An asset that is all data: an XML file whose root element is named after the subclass and sets its authored members.
/// </summary>
public abstract class DataAsset : Asset, IFileAsset<DataAsset>
{
    public static string[] Extensions { get; } = [".xml"];

    public static DataAsset Read(AssetFile file)
    {
        var root = file.ReadXml();
        var problems = new Problems();
        var asset = (DataAsset)new MemberReader(new Scope(Theme.Current), null, problems)
            .Create(typeof(DataAsset), root, isNamedAfterType: true);
        problems.ThrowIfAny();

        asset.Name = file.Name;
        problems.Try(root, asset.OnLoaded);
        problems.ThrowIfAny();
        return asset;
    }

    /// <summary>All members are set. What this throws is reported as an error of the file.</summary>
    protected virtual void OnLoaded() { }
}
