namespace Tickwork;

/// <summary>The ids of records that are made without one, such as copies.</summary>
internal static class FreshId
{
    public static string Next() => Guid.NewGuid().ToString();
}
