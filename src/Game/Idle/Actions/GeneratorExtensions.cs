using Tickwork;

namespace Game.Idle;

/// <summary>Leads from a generator of the simulation to its object on the server.</summary>
public static class GeneratorExtensions
{
    public static long ServerId(this IGenerator generator) =>
        ((IGeneratorServerIdSource)generator.generatorSavedData).GeneratorServerId;
}
