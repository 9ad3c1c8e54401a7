namespace Game.Analytics;

/// <summary>The party that keeps usage statistics and crash reports.</summary>
public interface IMobileAnalyticsSdk
{
    /// <param name="answer">Called once, on any thread.</param>
    void CheckDependencies(Action<DependencyStatus> answer);

    void SetUserId(string id);

    /// <summary>May be called on any thread.</summary>
    void SetCrashReporterUserId(string id);

    void SetUserProperty(string name, string value);

    void LogEvent(string name, params (string Name, object Value)[] parameters);
}

public enum DependencyStatus { Available, Unavailable }
