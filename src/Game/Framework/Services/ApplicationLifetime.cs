namespace Game.Framework;

/// <summary>Whether the program is being taken down, when services that live in the scene can no longer be relied on.</summary>
public static class ApplicationLifetime
{
    public static bool isQuitting => Runtime.IsStopping;

    internal static void ComplainIfQuitting(Type service)
    {
        if (isQuitting)
        {
            Log.Error($"Application is quiting, but something is still resolving service {service.Name}, which is going to " +
                "return null. Use check existence with ServiceManager before resolving on cleanup code");
        }
    }
}
