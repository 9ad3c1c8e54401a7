using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Collection;

/// <summary>The words for the traits that agents and costumes name by symbol.</summary>
[RootObjectStore.Register("traits")]
public sealed class TraitsConfig : Resource
{
    public const string Symbol = "traits.config";

    private TraitValue[] _traits = [];

    /// <summary>Null until the start-up has fetched it.</summary>
    public static TraitsConfig? Current => ResourceCache.Current.GetCached(Symbol) as TraitsConfig;

    public string Localize(string symbol) =>
        Array.FindLast(_traits, trait => trait.symbol == symbol)?.localized ?? $"ul! {symbol}";

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.SerializeArray("traits", ref _traits);
    }

    public sealed class TraitValue : ISerializable
    {
        public string symbol = "";
        public string localized = "";

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("symbol", ref symbol);
            s.Serialize("localized", ref localized);
        }
    }
}
