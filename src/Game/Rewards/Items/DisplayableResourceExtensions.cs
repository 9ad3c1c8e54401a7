using Game.Online.Resources;
using Game.Ui;

namespace Game.Rewards;

/// <summary>How a definition is named and pictured where there is little room.</summary>
public static class DisplayableResourceExtensions
{
    public static string ShortestName(this IDisplayableResource displayable) =>
        string.IsNullOrEmpty(displayable.ShortName) ? displayable.Name : displayable.ShortName;

    /// <summary>The name that goes with that number: "1 Button", "2 Buttons", "2 Brass".</summary>
    public static string NameFor(this IDisplayableResource displayable, long count) =>
        count != 1 && displayable.PluralName.Length > 0 ? displayable.PluralName : displayable.ShortestName();

    /// <summary>Shows the icon and the name; without a definition, both stay as they are.</summary>
    public static void SetIconAndName(this IDisplayableResource? displayable, WebSprite? icon, ref string name)
    {
        if (displayable is null)
            return;

        icon?.ImageRef = displayable.Icon;
        name = displayable.ShortestName();
    }
}
