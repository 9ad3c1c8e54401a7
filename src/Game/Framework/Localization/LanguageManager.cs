using System.Globalization;
using Engine.Assets;

namespace Game.Framework;

/// <summary>
/// The current language and its texts. Each language has a table that is built in and one in a content bundle, which wins
/// key by key once it has loaded. A key that neither has gives the empty text.
/// </summary>
public sealed partial class LanguageManager
{
    internal const string TablesMount = "Localization";
    private const string PreferenceKey = "currentISOLanguage";

    private static LanguageManager? _instance;

    private ISOLanguage _currentLanguage = ISOLanguage.EN;
    private LanguageTable? _localTable;
    private LanguageTable? _table;

    private LanguageManager()
    {
    }

    public delegate void LanguageChangedHandler();

    /// <summary>
    /// The texts may have changed. Labels with a key follow by themselves; this is for texts that code has set.
    /// </summary>
    public event LanguageChangedHandler? OnLanguageChanged;

    /// <summary>Made on first use, in the language chosen last time or else in that of the system.</summary>
    public static LanguageManager instance => _instance ?? Create();

    /// <summary>The choice is saved. A language that the game does not speak becomes English.</summary>
    public static ISOLanguage CurrentLanguage
    {
        get => instance._currentLanguage;
        set
        {
            if (!HasLanguage(value))
            {
                Log.Warning("Unknown language, falling back to english");
                value = ISOLanguage.EN;
            }
            instance.LoadLanguage(value);
        }
    }

    /// <summary>Takes the built-in tables from a content folder, and starts afresh with them.</summary>
    public static void MountTables(string contentFolder)
    {
        Reset();
        Runtime.Assets.Mount(TablesMount, new FolderSource(Path.Combine(contentFolder, "languages")));
        Create();
    }

    public static string Get(string? key) => instance.GetValue(key);

    /// <summary>The text with its placeholders filled; with no arguments at all they are left standing.</summary>
    public static string Get(string? key, params ReadOnlySpan<object?> args) => instance.GetValue(key, args);

    public static bool HasLanguage(ISOLanguage language) => Runtime.Assets.Exists<LanguageTable>(BuiltInName(language));

    /// <summary>Switches by code, in any letter case. What is not a code is logged, changes nothing and gives false.</summary>
    public static bool SetLanguage(string isoLanguage)
    {
        if (Parse(isoLanguage) is not { } language)
        {
            Log.Exception(new ArgumentException($"Expected a language code such as \"en\", found \"{isoLanguage}\"."));
            return false;
        }

        CurrentLanguage = language;
        return true;
    }

    /// <summary>The language with this code, in any letter case; null for what is not a code.</summary>
    public static ISOLanguage? Parse(string code) =>
        // Enum.TryParse alone would also take "77" and "EN,FR".
        code.ToUpperInvariant() is var name && Enum.IsDefined(typeof(ISOLanguage), name) ? Enum.Parse<ISOLanguage>(name) : null;

    /// <summary>The language that a culture speaks; English for one that is not on the list.</summary>
    public static ISOLanguage ISOCodeFromSystemLanguage(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "be" => ISOLanguage.BY,
        "he" => ISOLanguage.IW,
        "id" => ISOLanguage.IN,
        "nb" or "nn" => ISOLanguage.NO,
        "bs" or "hr" or "sr" => ISOLanguage.SH,
        var code => Parse(code) ?? ISOLanguage.EN,
    };

    /// <summary>Stops the download and drops the instance with its subscribers.</summary>
    public static void Reset()
    {
        _instance?.Cleanup();
        _instance = null;
    }

    public string? GetValueRaw(string? key) => key is null ? null : _table?.Get(key) ?? _localTable?.Get(key);

    public string GetValue(string? key) => GetValueRaw(key) ?? "";

    public string GetValue(string? key, params ReadOnlySpan<object?> args) =>
        args.IsEmpty ? GetValue(key) : string.Format(TextFormat.Instance, GetValue(key), args);

    public bool TryGetValue(string? key, out string value)
    {
        var text = GetValueRaw(key);
        value = text ?? "";
        return text is not null;
    }

    public bool KeyExists(string? key) => GetValueRaw(key) is not null;

    /// <summary>The keys of the bundle's table, or of the built-in one until that has loaded.</summary>
    public IReadOnlyList<string> SortedKeyList() => (_table ?? _localTable)?.GetKeys() ?? [];

    public void LoadLanguage(ISOLanguage language)
    {
        if (language == _currentLanguage && _localTable is not null)
            return;

        _currentLanguage = language;
        Runtime.Preferences.SetString(PreferenceKey, language.ToString());
        CultureInfo.CurrentCulture = DeviceCultureInfo.CultureSpeaking(language);
        _localTable = Runtime.Assets.Find<LanguageTable>(BuiltInName(language));
        _table = null;
        StartDownload();
    }

    /// <summary>Has every label and every subscriber fetch its texts again.</summary>
    public void DoLanguageChange()
    {
        Runtime.Texts.Use(GetValueRaw);
        foreach (var handler in Delegate.EnumerateInvocationList(OnLanguageChanged))
            Guard.Raise(handler.Invoke);
    }

    private static LanguageManager Create()
    {
        var created = _instance = new LanguageManager();
        if (Parse(Runtime.Preferences.GetString(PreferenceKey)) is { } saved)
        {
            CurrentLanguage = saved;
            return created;
        }

        CurrentLanguage = ISOCodeFromSystemLanguage(CultureInfo.CurrentUICulture);
        Log.Info($"Setting language from system language: {CultureInfo.CurrentUICulture.EnglishName} {CurrentLanguage}");
        return created;
    }

    private static string TableName(ISOLanguage language) => "language_" + language.ToAssetBundleString();

    private static string BuiltInName(ISOLanguage language) => $"{TablesMount}/{TableName(language)}";
}
