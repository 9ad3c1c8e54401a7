namespace Engine.Authoring;

/// <summary>Finds what a mistyped name was meant to be.</summary>
public static class Spelling
{
    /// <summary>A sentence to append to an error, with its leading space; empty if nothing is near.</summary>
    public static string Suggest(string wrong, IEnumerable<string> known)
    {
        var nearest = known
            .Select(name => (Name: name, Distance: Distance(wrong.ToLowerInvariant(), name.ToLowerInvariant())))
            .Where(candidate => candidate.Name != wrong && candidate.Distance <= Math.Clamp(wrong.Length / 3, 1, 3))
            .OrderBy(candidate => candidate.Distance)
            .FirstOrDefault();
        return nearest.Name is null ? "" : $" Did you mean \"{nearest.Name}\"?";
    }

    private static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        foreach (var letter in a)
        {
            var diagonal = row[0]++;
            for (var index = 1; index <= b.Length; index++)
            {
                var replaced = diagonal + (letter == b[index - 1] ? 0 : 1);
                diagonal = row[index];
                row[index] = Math.Min(replaced, Math.Min(row[index], row[index - 1]) + 1);
            }
        }
        return row[^1];
    }
}
