using Game.Serialization;

namespace Game.Analytics;

/// <summary>An analytics event with a category, a name, and parameters that are texts, numbers, truth values or null.</summary>
public class CoreEvent(string category, string eventName, IDictionary<string, object?> eventParams) : IAnalyticsEvent
{
    private string _category = category;
    private string _eventName = eventName;
    private IDictionary<string, object?> _eventParams = eventParams;

    public string OpCode => "g.core";

    public string category => _category;

    public string eventName => _eventName;

    public IDictionary<string, object?> eventParams => _eventParams;

    public void Serialize(IStreamSerializer s)
    {
        var opCode = OpCode;
        s.Serialize("op", ref opCode);
        s.Serialize("e", ref _eventName);
        s.Serialize("c", ref _category);
        s.Serialize("p", ref _eventParams);
    }
}
