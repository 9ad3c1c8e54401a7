using System.Text.Json;
using BenchmarkDotNet.Attributes;
using Game.Serialization;

namespace Bench;

/// <summary>A one-megabyte reply into a data tree. The compact reader must be no slower than the platform's.</summary>
[MemoryDiagnoser]
public class JsonReading
{
    private readonly byte[] _reply = SampleReply.OfSize(1 << 20);

    [Benchmark(Baseline = true)]
    public object? SystemTextJson()
    {
        var reader = new Utf8JsonReader(_reply);
        reader.Read();
        return ReadValue(ref reader);
    }

    [Benchmark]
    public object? Compact() => Json.Deserialize(_reply);

    private static object? ReadValue(ref Utf8JsonReader reader)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var members = new ArrayDict();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    var key = reader.GetString()!;
                    reader.Read();
                    members.AddUnchecked(key, ReadValue(ref reader));
                }
                return members;
            case JsonTokenType.StartArray:
                var elements = new List<object?>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    elements.Add(ReadValue(ref reader));
                return elements;
            case JsonTokenType.Number:
                return reader.TryGetInt64(out var whole) ? (object)whole : reader.GetDouble();
            case JsonTokenType.String:
                return reader.GetString();
            default:
                return reader.TokenType == JsonTokenType.Null ? null : reader.GetBoolean();
        }
    }
}
