using System.Globalization;
using static Game.Framework.LanguageManager;

namespace Game.Shell;

/// <summary>Offers the languages that the game speaks. <see cref="LanguageRestart"/> does the rest.</summary>
public sealed class LanguageChoice : Component
{
    [Authored(Required = true)] private Dropdown _dropdown = null!;

    private ISOLanguage[] _languages = [];

    protected override void OnCreated()
    {
        _languages = [.. Enum.GetValues<ISOLanguage>().Where(HasLanguage)];
        _dropdown.Options = [.. _languages.Select(language => CultureInfo.GetCultureInfo(language.ToIsoString()).NativeName)];
        _dropdown.ValueChanged.Add(index => SetLanguage(_languages[index].ToIsoString()));
    }

    protected override void OnEnabled()
    {
        Runtime.Texts.Changed += ShowCurrent;
        WhileEnabled.Add(() => Runtime.Texts.Changed -= ShowCurrent);
        ShowCurrent();
    }

    private void ShowCurrent() => _dropdown.SetValueWithoutNotify(Array.IndexOf(_languages, CurrentLanguage));
}
