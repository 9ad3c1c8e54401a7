/*
 * Shows one definition as an icon and a line of text; Set replaces both, and a null definition
 * empties both through Clear.
 */
using Engine;
using Engine.Authoring;
using Engine.Typography;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Rewards;

/// <summary>A definition's icon beside its name, in the short form if it has one.</summary>
public sealed class DisplayableResourceDisplay : Component
{
    [Authored(Required = true)] private WebSprite _iconImage = null!;
    [Authored(Required = true)] private Text _nameText = null!;

    public void Set(IDisplayableResource? resource, string? postText)
    {
        if (resource is null)
        {
            Clear();
            return;
        }

        // An empty short name falls back to Name. With "Gem" and a postText of "x3" the text
        // becomes "Gem x3", and without a postText just "Gem".
        var name = resource.ShortName is { Length: > 0 } shortName ? shortName : resource.Name;
        _iconImage.ImageRef = resource.Icon;
        _nameText.Value = string.IsNullOrEmpty(postText) ? name : $"{name} {postText}";
    }

    public void Clear() => (_iconImage.ImageRef, _nameText.Value) = (null, "");
}
