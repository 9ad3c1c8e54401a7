namespace Game.Idle;

/// <summary>A generator's saved record that knows the id by which commands name the generator.</summary>
public interface IGeneratorServerIdSource
{
    long GeneratorServerId { get; }
}
