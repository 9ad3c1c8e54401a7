using Backend.Definitions.Reading;

namespace Backend.Definitions.Collection;

/// <summary>A named group of members: one page of the display case.</summary>
internal abstract class SetDefinition<TMember>(Source source, string rootType)
    : Definition(source, rootType, $"set.{source.Key}")
    where TMember : Upgradable
{
    private readonly string _key = source.Key;
    private readonly Localized _name = source.Localized("name");
    private readonly Localized _description = source.Localized("description");

    public IReadOnlyList<TMember> Members { get; } = source.References<TMember>("members");

    protected override object Fields(string language) => new
    {
        name = _name[language],
        description = _description[language],
        background = Art.WallBackdrop(_key),
        member_ids = Members.Select(member => member.Id),
    };
}

/// <summary>A set of agents. Every player has all of these.</summary>
internal sealed class SetDefinition(Source source) : SetDefinition<AgentDefinition>(source, "set_archetype");

/// <summary>The collectors of the operation that names this set.</summary>
internal sealed class CollectorSetDefinition(Source source)
    : SetDefinition<CollectorDefinition>(source, "collector_set_archetype");
