using Game.Ui.UISystem;

namespace Game.Online.Resources;

/// <summary>A definition that can be shown to the player, for example as a reward or a price.</summary>
public interface IDisplayableResource
{
    ImageRef? Icon { get; }

    string Name { get; }

    string ShortName { get; }

    /// <summary>What several of it are called. Empty for what has one name however many there are.</summary>
    string PluralName => "";
}
