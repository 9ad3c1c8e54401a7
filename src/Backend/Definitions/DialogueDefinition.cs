/*
 * Reads a scripted conversation from its source element, resolves each speaker to an agent, and
 * hands the client the lines in authored order.
 */
using Backend.Definitions.Collection;
using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>A few spoken lines that the client plays whenever their occasion comes round.</summary>
internal sealed class DialogueDefinition(Source source)
    : Definition(source, "repeatable_dialogue_scene", $"repeatable_dialogue.{source.Key}")
{
    /// <summary>
    /// Built once with the definition, so a missing line or a bad speaker surfaces on loading, not
    /// on a request.
    /// </summary>
    private readonly (AgentDefinition Speaker, Localized Text, bool IsLeft)[] _lines =
    [
        .. source.Children("line", atLeast: 1)
            .Select(line => (line.Reference<AgentDefinition>("speaker"), line.Localized("text"), line.Flag("left"))),
    ];

    /// <summary>
    /// Only the speaker's name and the text vary with the language.
    /// </summary>
    protected override object Fields(string language) => new
    {
        dialogue = _lines.Select(line => new
        {
            actor_spine = Art.Skeleton(line.Speaker.Key),
            speaker = line.Speaker.Name[language],
            text = line.Text[language],
            anchor_left = line.IsLeft,
            hologram = false,
        }),
    };
}
