using System.Globalization;
using Engine;
using Game.Bundles;
using Game.DevConsole;
using Game.Framework;
using static Game.Framework.LanguageManager;

namespace Game.Tests.Framework;

public sealed class LanguageTests : TestGame
{
    [Fact]
    public void Texts_are_formatted_and_a_missing_key_shows_nothing()
    {
        Assert.Equal(("3 days", "{0} days"), (Get("TimeDays", 3), Get("TimeDays", Array.Empty<object>())));
        Assert.Equal("Spend 5 brass", Get("GoalSpendVirtualCurrency", 5, "Brass"));
        Assert.Equal(("", "", ""), (Get("Nope"), Get("Nope", 1), Get(null)));
    }

    [Fact]
    public void Switching_tells_labels_and_subscribers_once_and_is_remembered()
    {
        List<string> heard = [];
        Runtime.Texts.Changed += () => heard.Add(Runtime.Texts["Error401"]);
        instance.OnLanguageChanged += () => heard.Add(Get("TimeDays", 2));

        SetLanguage("de");
        SetLanguage("DE");
        Assert.Equal(["Wer da?", "2 Tage"], heard);

        Reset();
        Assert.Equal(ISOLanguage.DE, CurrentLanguage);
    }

    [Theory]
    [InlineData("fr", "Setting Override: EN", 0)]
    [InlineData("xx", "Invalid Language", 1)]
    [InlineData("10", "Invalid Language", 1)]
    public void A_language_without_texts_is_English_and_a_wrong_code_changes_nothing(string code, string answer, int errors)
    {
        CurrentLanguage = ISOLanguage.DE;
        Assert.Equal(answer, new LanguageConsoleCommands().Language([code]));
        Assert.Equal((errors == 0 ? ISOLanguage.EN : ISOLanguage.DE, errors), (CurrentLanguage, TakeErrors().Count));
    }

    [Theory]
    [InlineData("", ISOLanguage.DE)]
    [InlineData("77", ISOLanguage.DE)]
    [InlineData("EN", ISOLanguage.EN)]
    public void Without_a_sound_preference_the_system_chooses(string saved, ISOLanguage expected)
    {
        Reset();
        Runtime.Preferences.SetString("currentISOLanguage", saved);
        CultureInfo.CurrentUICulture = new CultureInfo("de-AT");
        Assert.Equal(expected, CurrentLanguage);
    }

    [Theory]
    [InlineData("zh-TW", 6)]
    [InlineData("he-IL", 17)]
    [InlineData("nb-NO", 26)]
    [InlineData("vi", 39)]
    [InlineData("cy-GB", 10)]
    [InlineData("", 10)]
    public void Cultures_map_to_the_numbered_languages(string culture, int number) =>
        Assert.Equal(number, (int)ISOCodeFromSystemLanguage(new CultureInfo(culture)));

    [Fact]
    public void The_bundle_wins_key_by_key_but_not_over_another_language()
    {
        Mount(TablesMount, ("language_en.lang", "Error401 = Stale\nOnlyBuiltIn = Here"), ("language_de.lang", "Error401 = Alt"));
        Reset();
        var changes = 0;
        instance.OnLanguageChanged += () => changes++;
        Assert.Equal("Stale", Get("Error401"));

        var bundles = ProvideComponent<AssetBundleManager>();
        bundles.Init(new AssetConfig());
        Host.RunUntil(() => changes == 1);
        Assert.Equal(("Who goes there?", "Here"), (Runtime.Texts["Error401"], Get("OnlyBuiltIn")));

        CurrentLanguage = ISOLanguage.DE;
        Assert.Equal((2, "Alt"), (changes, Get("Error401")));
        Host.Run(seconds: 1);
        Assert.Equal((3, "Wer da?"), (changes, Get("Error401")));
        Assert.DoesNotContain("language_en", bundles.GetActivelyLoadedBundlesDebug());
        Assert.Null(Runtime.Scenes.FindRoot("language_loader"));
    }

    [Fact]
    public void A_language_without_a_bundle_keeps_its_built_in_texts()
    {
        Mount(TablesMount, ("language_fr.lang", "Error = Zut"));
        CurrentLanguage = ISOLanguage.FR;
        ProvideComponent<AssetBundleManager>().Init(new AssetConfig());
        Host.Run(seconds: 1);

        Assert.Equal(("No language data found for language FR", "Zut"), (Assert.Single(TakeErrors()), Get("Error")));
    }

    [Theory]
    [InlineData("A=x", "x")]
    [InlineData("# A = no\r\n  A  =  1 + 1 = 2 # two  \r\nA = second", "1 + 1 = 2 # two")]
    [InlineData("a slip\n" + @"A = \sone\ntwo\\n", " one\ntwo\\n")]
    [InlineData("a = small", null)]
    public void A_table_is_read_line_by_line(string source, string? expected)
    {
        Mount("tables", ("t.lang", source));
        Assert.Equal(expected, Runtime.Assets.Load<LanguageTable>("tables/t").Get("A"));
    }

    /// <summary>Numbers must not mix with texts of another notation, nor use signs that no font of the game has.</summary>
    [Theory]
    [InlineData("de-AT", "DE", "de-AT", "1,5")]
    [InlineData("de-AT", "EN", "en-US", "1.5")]
    [InlineData("en-GB", "DE", "de-DE", "1,5")]
    [InlineData("fa-IR", "EN", "en-US", "1.5")]
    public void Numbers_follow_the_language_that_the_game_speaks(
        string system, string language, string expected, string number)
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(system);
        LanguageManager.SetLanguage(language == "EN" ? "DE" : "EN");
        LanguageManager.SetLanguage(language);

        Assert.Equal((expected, number), (CultureInfo.CurrentCulture.Name, $"{1.5}"));
    }

    [Fact]
    public void A_system_without_a_culture_gets_one()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Assert.Equal(("en-US", "en-US"), (DeviceCultureInfo.GetDeviceCultureInfo().Name, CultureInfo.CurrentCulture.Name));
        Assert.EndsWith("-JP", DeviceCultureInfo.CulturePayingIn("JPY")!.Name);
    }
}
