using System.Text.Json.Serialization;

namespace Game.Online.Platform;

public sealed record VemloClientDataEntry(string name = "", string value = "");

/// <summary>Base of the platform's records that carry named texts which only the game understands.</summary>
public abstract class VemloClientData
{
    public VemloClientDataEntry[] clientDataList = [];

    [JsonIgnore]
    public IReadOnlyDictionary<string, string> ClientData =>
        field ??= clientDataList.ToLatest(entry => entry.name, entry => entry.value);

    public string? this[string name] => ClientData.GetValueOrDefault(name);
}
