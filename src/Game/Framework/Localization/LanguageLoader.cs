namespace Game.Framework;

/// <summary>Carries the routine in which <see cref="LanguageManager"/>, which is no component, waits for a bundle.</summary>
public sealed class LanguageLoader : Component;
