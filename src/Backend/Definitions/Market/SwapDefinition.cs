using Backend.Definitions.Collection;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Market;

/// <summary>An operation's trade: always the same one, with "gives", or else one that is made up to suit the player.</summary>
internal sealed class SwapDefinition
{
    private const int DefaultWaitAfterDeclining = 300;

    public SwapDefinition(Source source)
    {
        Gate = new Gate(source);
        Wait = new Wait(source, "wait");
        WaitAfterDeclining = source.Has("declined_wait") ? source.Integer("declined_wait") : DefaultWaitAfterDeclining;
        Asks = Goods.Read(source, "asks");
        if (Asks.Resource is not Holdable)
            throw source.Problem("\"asks\" must be something that a player can hold");

        if (source.Has("gives"))
        {
            Gives = Goods.ReadAll(source, "gives");
            return;
        }

        SpareParts = Amount.Read(source, "spare_parts");
        Materials = source.Integer("trimmings");
        if (!source.Catalog.All<MaterialDefinition>().Any())
            throw source.Problem("\"trimmings\" needs a <material> to choose from");
    }

    public Gate Gate { get; }

    /// <summary>The seconds after a trade until the next.</summary>
    public Wait Wait { get; }

    public int WaitAfterDeclining { get; }

    /// <summary>The price. A trade that is made up asks it only while no agent has shards to spare.</summary>
    public Goods Asks { get; }

    /// <summary>The choices of a fixed trade; null for one that is made up.</summary>
    public Goods[]? Gives { get; }

    /// <summary>The fewest and the most shards of a generator that a trade which is made up offers.</summary>
    public Amount? SpareParts { get; }

    /// <summary>How many of one material it offers.</summary>
    public int Materials { get; }
}
