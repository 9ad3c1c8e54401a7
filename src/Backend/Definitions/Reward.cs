namespace Backend.Definitions;

/// <summary>So many of something, given or paid.</summary>
internal sealed record Reward(Grantable Resource, int Quantity)
{
    public object Record() => new { resource_id = Resource.Id, quantity = Quantity };

    /// <summary>The record of a price in one currency, as the client reads it.</summary>
    public object CostRecord() => new { currency_id = Resource.Id, amount = Quantity };

    /// <summary>The record of a reward, as the platform writes it.</summary>
    public object ObtainRecord() => new { symbol = Resource.Symbol, count = Quantity };

    /// <summary>The record of what a calendar or a mail grants, as the platform writes it.</summary>
    public object GrantRecord() => new { symbol = Resource.Symbol, specialization = "", action = "grant", quantity = Quantity };

    /// <summary>Adds up the rewards of one kind, because the player taps through each.</summary>
    public static List<Reward> Merge(IEnumerable<Reward> rewards) =>
        [.. rewards.GroupBy(each => each.Resource, (thing, like) => new Reward(thing, like.Sum(each => each.Quantity)))];
}
