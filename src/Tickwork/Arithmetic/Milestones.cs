namespace Tickwork;

/// <summary>Counts the milestones that a number of units has reached.</summary>
public static class Milestones
{
    /// <summary>The new level. The count goes on from <paramref name="level"/>, so a milestone is never lost.</summary>
    public static int Level(IReadOnlyList<int> milestoneUnits, int level, int units) =>
        Level(milestoneUnits, static amount => amount, level, units);

    /// <inheritdoc cref="Level(IReadOnlyList{int}, int, int)"/>
    public static int Level<T>(IReadOnlyList<T> milestones, Func<T, int> unitsOf, int level, int units)
    {
        level = Math.Max(level, 0);
        while (level < milestones.Count && unitsOf(milestones[level]) <= units)
            level++;
        return level;
    }
}
