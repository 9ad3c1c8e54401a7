using Game.Online.Resources;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Rewards;

/// <summary>A definition's icon beside its name, in the short form if it has one.</summary>
public sealed class DisplayableResourceDisplay : Component
{
    [Authored(Required = true)] public WebSprite iconImage = null!;
    [Authored(Required = true)] public Text nameText = null!;

    public void Set(IDisplayableResource? resource, string? postText)
    {
        if (resource is null)
        {
            Clear();
            return;
        }

        var name = resource.ShortestName();
        Set(resource.Icon, string.IsNullOrEmpty(postText) ? name : $"{name} {postText}");
    }

    public void Set(ImageRef? icon, string name) => (iconImage.ImageRef, nameText.Value) = (icon, name);

    public void Clear() => (iconImage.ImageRef, nameText.Value) = (null, "");
}
