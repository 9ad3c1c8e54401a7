namespace Tickwork;

/// <summary>A cycle would take no time at all.</summary>
public class InvalidGeneratorSpeedException(string message) : Exception(message);
