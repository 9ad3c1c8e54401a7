using System.Reflection;

namespace Play.Tests.Outside;

/// <summary>Stands in front of an outside party. It sees each call first, and may throw in the party's place.</summary>
public class Spy : DispatchProxy
{
    private object _party = null!;
    private Action<string, object?[]> _onCall = null!;

    public static T On<T>(T party, Action<string, object?[]> onCall) where T : class
    {
        var proxy = Create<T, Spy>();
        var spy = (Spy)(object)proxy;
        spy._party = party;
        spy._onCall = onCall;
        return proxy;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? args)
    {
        _onCall(method!.Name, args ?? []);
        return method.Invoke(_party, args);
    }
}
