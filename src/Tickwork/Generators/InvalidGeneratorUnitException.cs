namespace Tickwork;

/// <summary>A number of units below 1 was asked for.</summary>
public class InvalidGeneratorUnitException(string message) : GeneratorException(message);
