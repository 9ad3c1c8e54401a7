using Game.Online.Resources;
using Game.Ui;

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
        iconImage.ImageRef = resource.Icon;
        nameText.Value = string.IsNullOrEmpty(postText) ? name : $"{name} {postText}";
    }

    public void Clear() => (iconImage.ImageRef, nameText.Value) = (null, "");
}
