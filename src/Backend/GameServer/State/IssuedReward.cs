namespace Backend.GameServer.State;

/// <summary>A reward that has been granted.</summary>
/// <param name="Id">Unique; that of the <see cref="IdleGrant"/> where one was made.</param>
/// <param name="ResourceId">The id of the definition.</param>
/// <param name="Quantity">How many were given.</param>
/// <param name="IsIdleCurrency">The resource is an operation.</param>
internal sealed record IssuedReward(long Id, int ResourceId, int Quantity, bool IsIdleCurrency = false)
{
    /// <summary>The exact amount of idle currency, which may not fit the quantity.</summary>
    public double? IdleAmount { get; init; }

    /// <summary>The client reads an amount of idle currency from the bits of the id, where a double has room.</summary>
    public object Record() => new
    {
        resource_id = ResourceId,
        quantity = Quantity,
        id = IsIdleCurrency ? BitConverter.DoubleToInt64Bits(IdleAmount ?? Quantity) : Id,
    };
}
