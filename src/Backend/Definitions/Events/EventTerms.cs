using Backend.Definitions.Collection;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Events;

/// <summary>The &lt;event&gt; element, which makes an operation that of a live event: its words, theme and currency.</summary>
internal sealed class EventTerms(Source source)
{
    private readonly string _theme = source.Text("theme");
    private readonly string _picture = source.Text("picture");
    private readonly int _convertPercent = source.Integer("convert_percent", min: 0);
    private readonly int _convertCap = source.Integer("convert_cap", min: 0);

    public Localized Name { get; } = source.Localized("name");

    public Localized Announce { get; } = source.Localized("announce");

    public Localized Description { get; } = source.Localized("description");

    /// <summary>What levels cost in the event. It is taken away at the claim.</summary>
    public CurrencyDefinition Currency { get; } = source.Reference<CurrencyDefinition>("currency");

    /// <summary>The soft currency that is paid for what is left of the event's currency.</summary>
    public int Convert(int left) => (int)Math.Min((long)left * _convertPercent / 100, _convertCap);

    public object Record(string language, Definition? collectors) => new
    {
        name = Name[language],
        announce = Announce[language],
        description = Description[language],
        gold_name = Currency.Name[language],
        gold_icon = Currency.Icon,
        icon = Art.EventPicture(_picture),
        loading_silhouette = Art.EventPicture($"{_picture}_silhouette"),
        theme = _theme,
        convert_percent = _convertPercent,
        convert_cap = _convertCap,
        send_start_notification = false,
        collectors_set = collectors is null ? null : new { id = collectors.Id },
    };
}
