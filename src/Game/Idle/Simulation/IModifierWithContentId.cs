using Tickwork;

namespace Game.Idle;

/// <summary>A modifier that the account owns, such as an agent. It only works in the operation that it belongs to.</summary>
public interface IModifierWithContentId : IModifier
{
    long ContentArchetypeId { get; }
}
