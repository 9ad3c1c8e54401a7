using Backend.Definitions.Reading;

namespace Backend.Definitions.Tutorials;

/// <summary>A command or a condition, with the keys that were written for it. The client knows the defaults.</summary>
internal sealed class TutorialRecord
{
    public const string RestoreElement = "on_restore";

    private readonly OrderedDictionary<string, object> _values = [];
    private readonly Source _source;

    private TutorialRecord(Source source, string kind, string name, Dictionary<string, TutorialField[]> vocabulary)
    {
        var fields = vocabulary.GetValueOrDefault(name)
            ?? throw source.Problem($"there is no {kind} \"{name}\"; there are {string.Join(", ", vocabulary.Keys)}");
        _source = source;
        _values[kind] = name;
        foreach (var field in fields.Where(field => field.IsRequired || source.Has(field.Name)))
            _values[field.Name] = field.Read(source, field.Name);
    }

    public bool HasMaskWithHole => _values.ContainsKey("ui_triggers") && _values.GetValueOrDefault("mask") is not false;

    public string? Command => _values.GetValueOrDefault("command") as string;

    /// <summary>Whether the command stops time or lets it run; null if it does neither.</summary>
    public bool? Pauses => Command == "pause" ? _values.GetValueOrDefault("pause") is not false : null;

    /// <summary>The condition in the attributes of an element: "event", and that event's own.</summary>
    public static TutorialRecord Condition(Source source) =>
        new(source, "event", source.Text("event"), TutorialVocabulary.Events);

    /// <summary>The commands inside an element. Each is named by its own element.</summary>
    public static TutorialRecord[] Commands(Source list) =>
    [
        .. list.Children().Where(child => list.Name != "state" || child.Name != RestoreElement).Select(child =>
            child.Name is "do_auto_restores" or "do_enter_commands" or "reset_tutorial" && list.Name != RestoreElement
                ? throw child.Problem($"this belongs inside <{RestoreElement}>")
                : new TutorialRecord(child, "command", child.Name, TutorialVocabulary.Commands)),
    ];

    public InvalidDataException Problem(string message) => _source.Problem(message);

    public Dictionary<string, object> In(string language) =>
        _values.ToDictionary(entry => entry.Key, entry => entry.Value is Localized text ? text[language] : entry.Value);

    /// <summary>An event that matches this condition.</summary>
    public Dictionary<string, string> AsEvent() =>
        _values.ToDictionary(entry => entry.Key, entry => FormattableString.Invariant($"{entry.Value}"));
}
