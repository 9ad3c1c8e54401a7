namespace Tickwork;

/// <summary>An event that carries a failure.</summary>
public interface IExceptionEvent
{
    Exception exception { get; }
}
