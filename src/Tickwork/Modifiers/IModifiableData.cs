namespace Tickwork;

/// <summary>A static record that modifier lines can name.</summary>
public interface IModifiableData
{
    string modifiableId { get; }
}
