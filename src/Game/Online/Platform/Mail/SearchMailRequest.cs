using Game.Serialization;

namespace Game.Online.Platform.Mail;

/// <summary>Several searches of the player's mail, which are answered together.</summary>
public sealed class SearchMailRequest(params SearchMailRequestClause[] clauses) : ISerializable
{
    public SearchMailRequestClause[] clauses = clauses;

    public void Serialize(IStreamSerializer s) => s.SerializeArray("clauses", ref clauses);
}

/// <summary>One search. A condition that is null is left out of the request.</summary>
public sealed class SearchMailRequestClause : ISerializable
{
    public string name = "";
    public bool onlyCount;
    public string[]? categories;
    public string[]? states;
    public long? forSender;
    public long? limit;

    /// <summary>The id of the message at which the listing begins.</summary>
    public long? start;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("name", ref name);
        s.Serialize("onlyCount", ref onlyCount);
        if (categories is not null)
            s.SerializeArray("categories", ref categories);
        if (states is not null)
            s.SerializeArray("states", ref states);
        WriteIfGiven(s, "limit", limit);
        WriteIfGiven(s, "forSender", forSender);
        WriteIfGiven(s, "start", start);
    }

    private static void WriteIfGiven(IStreamSerializer s, string key, long? value)
    {
        if (value is { } number)
            s.Serialize(key, ref number);
    }
}
