using Game.Currency;
using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Collection;

/// <summary>The server's answer to what a level costs in hard currency. It is plain JSON, not a list of records.</summary>
public sealed class GetCostResponse : ISerializable
{
    public InsificiantCost? insufficient_cost;
    public Cost? hard_currency_cost;

    /// <returns>Null if the reply has no body.</returns>
    public static GetCostResponse? Read(Response response)
    {
        if (response.payload?.Body is not IDictionary<string, object?> body)
            return null;

        var answer = new GetCostResponse();
        JsonSerializable.Deserialize(answer, body);
        return answer;
    }

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("insufficient_cost", ref insufficient_cost);
        s.Serialize("hard_currency_cost", ref hard_currency_cost);
    }
}

/// <summary>What the player lacks for a level: the shards as its quantity, and currency and materials.</summary>
public sealed class InsificiantCost : LevelCost
{
    public CostumeArchetype.MaterialAmount[] materials = [];
    public Cost? currency;

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.SerializeArray("materials", ref materials);
        s.Serialize("currency", ref currency);
    }
}
