using System.Text.Json;

namespace Bench;

/// <summary>JSON in the shape of a server's reply: many small records with the same keys.</summary>
internal static class SampleReply
{
    public static byte[] OfSize(int bytes) => WithRecords(bytes * 1000L / WithRecords(1000).Length);

    public static byte[] WithRecords(long count)
    {
        var random = new Random(1);
        var update = Enumerable.Range(0, (int)count).Select(i => new
        {
            id = 4_000_000_000L + i,
            symbol = $"generator.room_{random.Next(40)}",
            title = i % 10 == 0 ? "The \"Café\" Boiler" : "The Second Boiler",
            units = random.Next(5000),
            payout = Math.Pow(10, random.NextDouble() * 30),
            automated = random.Next(2) == 0,
            cost = new { currency = "idle_currency", amount = Math.Round(random.NextDouble() * 1000, 2) },
            levels = new[] { random.Next(10), random.Next(100), random.Next(1000) },
        });
        return JsonSerializer.SerializeToUtf8Bytes(new { update });
    }
}
