namespace Tickwork;

/// <summary>Something whose values modifiers change: a generator or a stage.</summary>
public interface IModifiable
{
    IModifiableData modifiableData { get; }
}
