namespace Tickwork;

/// <summary>An id names no generator of the stage.</summary>
public class GeneratorNotFoundException(string message) : GeneratorException(message);
