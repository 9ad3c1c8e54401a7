namespace Game.Framework;

/// <summary>Registered as a service so that a teardown resets <see cref="LanguageManager"/>, which is not one.</summary>
public sealed class LanguageManagerService : IDisposable
{
    public void Dispose() => LanguageManager.Reset();
}
