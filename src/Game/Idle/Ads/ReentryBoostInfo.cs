namespace Game.Idle;

/// <summary>The offer to multiply one absence's earnings. The default value is no offer.</summary>
public record struct ReentryBoostInfo(bool allowed, int multiplier, double potentialTotal, double potentialExtra)
{
    /// <summary>Takes in the offer for a further absence, if its terms are the same.</summary>
    public void Add(ReentryBoostInfo other)
    {
        if (other.multiplier != multiplier)
            return;
        potentialTotal += other.potentialTotal;
        potentialExtra += other.potentialExtra;
    }
}
