using Game.Idle;

namespace Game.Collection;

/// <summary>A bonus that comes from an agent or from one of their costumes, for the displays that say from whom.</summary>
public interface ICostumeModifier : IModifierWithContentId
{
    bool hasCostume { get; }

    bool hasAgent { get; }

    Costume? GetCostume { get; }

    Agent? GetAgent { get; }
}
