namespace Game.Online.Platform;

/// <summary>The HTTP methods that the platform uses, by their names on the wire.</summary>
public enum Method
{
    GET = 1,
    POST = 2,
    PUT = 3,
    DELETE = 4,
}
