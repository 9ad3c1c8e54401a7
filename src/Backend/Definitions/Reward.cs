namespace Backend.Definitions;

/// <summary>So many of something, given or paid.</summary>
internal sealed record Reward(Grantable Resource, int Quantity)
{
    public object Record() => new { resource_id = Resource.Id, quantity = Quantity };

    /// <summary>As the client reads a price in one currency.</summary>
    public object CostRecord() => new { currency_id = Resource.Id, amount = Quantity };
}
