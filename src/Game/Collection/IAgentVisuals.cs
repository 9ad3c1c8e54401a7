using Game.Ui.UISystem;

namespace Game.Collection;

/// <summary>How somebody looks: a portrait, and the names of their skeletons for near and for far.</summary>
public interface IAgentVisuals
{
    ImageRef? Icon { get; }

    string? FullResSpine { get; }

    string? LowResSpine { get; }

    /// <summary>The small skeleton for facing the other way.</summary>
    string? LowResFlip { get; }

    float ScaleWidth { get; }
}
