namespace Game.Framework;

/// <summary>Takes the value of a field that is good for one use, such as the continuation of a panel.</summary>
internal static class Once
{
    /// <summary>
    /// Empties the field before its value is used: <c>Once.Take(ref _next)?.Invoke()</c> may open the same panel again, and set
    /// the field anew.
    /// </summary>
    public static T? Take<T>(ref T? stored) where T : class
    {
        (var taken, stored) = (stored, null);
        return taken;
    }
}
