namespace Backend.Definitions;

/// <summary>So many of something, given or paid.</summary>
internal sealed record Reward(Grantable Resource, int Quantity)
{
    public object Record() => new { resource_id = Resource.Id, quantity = Quantity };

    /// <summary>As the client reads a price in one currency.</summary>
    public object CostRecord() => new { currency_id = Resource.Id, amount = Quantity };

    /// <summary>As the platform names a reward.</summary>
    public object ObtainRecord() => new { symbol = Resource.Symbol, count = Quantity };

    /// <summary>As the platform names what a calendar or a mail grants.</summary>
    public object GrantRecord() => new { symbol = Resource.Symbol, specialization = "", action = "grant", quantity = Quantity };

    /// <summary>Adds up the rewards of one kind, because the player taps through each.</summary>
    public static List<Reward> Merge(IEnumerable<Reward> rewards) =>
        [.. rewards.GroupBy(each => each.Resource, (thing, like) => new Reward(thing, like.Sum(each => each.Quantity)))];
}
