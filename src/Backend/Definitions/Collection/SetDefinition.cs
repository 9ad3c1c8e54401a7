using Backend.Definitions.Reading;

namespace Backend.Definitions.Collection;

/// <summary>A group on the guild wall.</summary>
internal sealed class SetDefinition(Source source) : Definition(source, "set_archetype", $"set.{source.Key}")
{
    private readonly string _room = source.Text("room");
    private readonly Localized _name = source.Localized("name");
    private readonly Localized _description = source.Localized("description");
    private readonly AgentDefinition[] _members = source.References<AgentDefinition>("members");

    protected override object Fields(string language) => new
    {
        name = _name[language],
        description = _description[language],
        background = Art.RoomPicture(_room),
        member_ids = _members.Select(member => member.Id),
    };
}
