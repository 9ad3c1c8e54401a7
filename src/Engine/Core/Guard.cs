/*
 * Goes through a delegate's handlers one at a time, each in its own try block, and sends what they
 * throw to the log. A null delegate has no handlers, so nothing happens. The log entry is about
 * the given context or, without one, the handler's target if that is a component.
 */
namespace Engine;

/// <summary>
/// Calls other people's code so that one handler that throws is logged, and the next handler and the frame go on.
/// </summary>
public static class Guard
{
    public static void Raise(Action? handlers, object? context = null)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, context ?? handler.Target as Component);
            }
        }
    }

    public static void Raise<T>(Action<T>? handlers, T argument, object? context = null)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(argument);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, context ?? handler.Target as Component);
            }
        }
    }

    public static void Raise<T1, T2>(Action<T1, T2>? handlers, T1 first, T2 second, object? context)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            // The context is settled here, since the lambda that is passed on no longer has the
            // handler's target.
            Raise(
                static call => call.handler(call.first, call.second),
                (handler, first, second),
                context ?? handler.Target as Component);
        }
    }
}
