namespace Game.Analytics;

/// <summary>An event without meaning, with which the console tries out the reports.</summary>
public sealed class SampleCustomEvent(string foo, string bar) : CoreEvent("sample", "sample_custom_event",
    new Dictionary<string, object?> { ["foo"] = foo, ["bar"] = bar, ["hello_world"] = "Hello World." });
