namespace Game.Account;

/// <summary>Stand-in: finds offensive words in a player's name. It knows none.</summary>
public static class SimpleBadWordFilter
{
    /// <param name="word">The text to examine.</param>
    /// <param name="errorNum">The index of the pattern that matches, or -1.</param>
    public static bool CheckForAny(string word, out int errorNum)
    {
        errorNum = -1;
        return false;
    }
}
