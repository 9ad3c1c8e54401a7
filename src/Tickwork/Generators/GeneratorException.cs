/*
 * Carries a message and, if built with the constructor that takes one, the generator concerned;
 * otherwise Generator stays null.
 */
namespace Tickwork;

/// <summary>Something is wrong with a generator.</summary>
public class GeneratorException(string message, Exception? innerException = null) : Exception(message, innerException)
{
    public GeneratorException(IGenerator generator, string message) : this(message) => Generator = generator;

    public IGenerator? Generator { get; }
}
