namespace Game.Analytics;

/// <summary>A step of the start-up went wrong. Making the event also logs it.</summary>
public sealed class LoginPanicEvent : CoreEvent
{
    public LoginPanicEvent(string step, string error, bool retry)
        : base("loading", "login_panic",
            new Dictionary<string, object?> { ["step"] = step, ["error"] = error, ["retry"] = retry })
    {
        Log.Error($"LOGIN PANIC ({(retry ? "retry" : "terminal")}): {step} {error}");
    }
}
