using BenchmarkDotNet.Attributes;
using Game.Serialization;

namespace Bench;

/// <summary>
/// 10,000 records from a data tree into objects: what a load stream costs over code written for the one class.
/// </summary>
[MemoryDiagnoser]
public class StreamLoading
{
    private readonly ArrayDict _tree = (ArrayDict)Json.Deserialize(SampleReply.WithRecords(10_000))!;

    [Benchmark(Baseline = true)]
    public object ByHand() =>
        new Reply { Update = ((List<object?>)_tree["update"]!).ConvertAll(node => Read((ArrayDict)node!)) };

    [Benchmark]
    public object LoadStream()
    {
        var reply = new Reply();
        JsonSerializable.Deserialize(reply, _tree, ListMode.kReplace);
        return reply;
    }

    private static Record Read(ArrayDict node)
    {
        var cost = (ArrayDict)node["cost"]!;
        return new Record
        {
            Id = (long)node["id"]!,
            Symbol = (string?)node["symbol"],
            Title = (string?)node["title"],
            Units = Convert.ToInt32(node["units"]),
            Payout = Convert.ToDouble(node["payout"]),
            Automated = (bool)node["automated"]!,
            Cost = new Cost { Currency = (string?)cost["currency"], Amount = Convert.ToDouble(cost["amount"]) },
            Levels = ((List<object?>)node["levels"]!).ConvertAll(Convert.ToInt32),
        };
    }

    private sealed class Reply : ISerializable
    {
        public List<Record>? Update;

        public void Serialize(IStreamSerializer s) => s.SerializeList("update", ref Update);
    }

    private sealed class Record : ISerializable
    {
        public long Id;
        public string? Symbol;
        public string? Title;
        public int Units;
        public double Payout;
        public bool Automated;
        public Cost? Cost;
        public List<int>? Levels;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("id", ref Id);
            s.Serialize("symbol", ref Symbol);
            s.Serialize("title", ref Title);
            s.Serialize("units", ref Units);
            s.Serialize("payout", ref Payout);
            s.Serialize("automated", ref Automated);
            s.Serialize("cost", ref Cost);
            s.SerializeList("levels", ref Levels);
        }
    }

    private sealed class Cost : ISerializable
    {
        public string? Currency;
        public double Amount;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("currency", ref Currency);
            s.Serialize("amount", ref Amount);
        }
    }
}
