namespace Engine.Typography;

/// <summary>
/// Where labels with a key get their words. The game says where to look, and says so again when the language changes.
/// </summary>
public sealed class Translations
{
    private Func<string, string?> _lookUp = _ => null;

    public event Action? Changed;

    /// <summary>Empty for a key that the language does not have.</summary>
    public string this[string key] => _lookUp(key) ?? "";

    public void Use(Func<string, string?> lookUp)
    {
        _lookUp = lookUp;
        Guard.Raise(Changed);
    }
}
