/*
 * Checks how configuration values are layered, converted and reported, together with deep links,
 * the console's config command, build versions and the store page. ConfigDatabase, DeepLink and
 * BuildVersion are called statically, so a test first arranges files and values through TestGame's
 * helpers, such as Mount and Configure, and only then calls them. The tests count on a starting
 * configuration with env at production and cid at varrow.
 */
using System.Globalization;
using Engine;
using Engine.Assets;
using Game.DevConsole;
using Game.Framework;

namespace Game.Tests.Framework;

public sealed class ConfigurationTests : TestGame
{
    [Fact]
    public void The_session_wins_over_the_preferences_which_win_over_the_file()
    {
        // Names match regardless of case and surrounding spaces, so " ENV " finds env.
        Assert.Equal("production", ConfigDatabase.GetString(" ENV "));
        ConfigDatabase.SetString("env", " saved ", persist: true);
        Assert.Equal("saved", ConfigDatabase.GetString("env"));
        ConfigDatabase.SetString("env", " session ", persist: false);
        Assert.Equal(" session ", ConfigDatabase.GetString("env"));
        // Persisting has to displace the session value too, or " session " would still win here.
        ConfigDatabase.SetString("env", "saved again", persist: true);
        Assert.Equal("saved again", ConfigDatabase.GetString("env"));
        ConfigDatabase.Reset("env");
        Assert.Equal("production", ConfigDatabase.GetString("env"));
    }

    [Fact]
    public void Values_read_the_same_in_every_culture()
    {
        // German uses the comma for decimals and the dot for grouping, so parsing "0.5" by the
        // current culture would give 5.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        Configure("""{"volume": 0.5, "on": true, "word": "many"}""");
        Assert.Equal(0.5f, ConfigDatabase.GetFloat("volume"));
        Assert.Equal(("True", true), (ConfigDatabase.GetString("on"), ConfigDatabase.GetBool("on")));

        ConfigDatabase.SetFloat("volume", 0.25f, persist: true);
        Assert.Equal("0.25", ConfigDatabase.GetString("volume"));
        // Unreadable text gives 0 from GetInt but an exception from GetFloat and GetBool.
        // GetBool's fallback covers a missing name, not a value that is no boolean.
        Assert.Equal((0, true), (ConfigDatabase.GetInt("word"), ConfigDatabase.GetBool("absent", true)));
        Assert.Throws<FormatException>(() => ConfigDatabase.GetFloat("word"));
        Assert.Throws<FormatException>(() => ConfigDatabase.GetBool("word", false));
    }

    [Fact]
    public void An_unknown_name_is_logged_and_thrown()
    {
        Assert.Throws<KeyNotFoundException>(() => ConfigDatabase.GetString("nope"));
        Assert.Throws<KeyNotFoundException>(() => ConfigDatabase.SetInt("nope", 1, persist: false));
        Assert.Throws<KeyNotFoundException>(() => ConfigDatabase.Reset("nope"));
        Assert.Equal(3, TakeErrors().Count(error => error.StartsWith("Could not find 'nope' in Config")));
    }

    [Theory]
    [InlineData("absent", "Cannot find config file in Resource directory")]
    [InlineData("nested/file", "Cannot find config file in Resource directory")]
    [InlineData("list", "Config is invalid json")]
    [InlineData("cut", "Config is invalid json")]
    public void A_file_that_cannot_be_used_changes_nothing(string name, string error)
    {
        // "list" is valid JSON but no object. "cut" breaks off after a complete env pair, so
        // applying pairs while reading would leave env at x. The nested file exists, yet its name
        // is answered like an absent one.
        Mount(AssetLibrary.Resources,
            ("list.json", "[1]"), ("cut.json", """{"env": "x", "a"""), ("nested/file.json", """{"env": "x"}"""));
        ConfigDatabase.SetConfigValuesFromFile(name);
        Assert.Equal((error, "production"), (Assert.Single(TakeErrors()), ConfigDatabase.GetString("env")));
    }

    /// <summary>
    /// The first parameter with a value counts, whatever its case: SERVER=qa beats server=later,
    /// and a bare "server" is passed over. The value ends at the next equals sign and stays
    /// escaped, so "a%20b=c" gives "a%20b".
    /// </summary>
    [Theory]
    [InlineData("varrow://play?x=1&SERVER=qa&server=later", "qa")]
    [InlineData("varrow://play?server&server=a%20b=c", "a%20b")]
    [InlineData("varrow://play?server=qa?", "default")]
    [InlineData("varrow://play", "default")]
    [InlineData(null, "default")]
    public void A_link_gives_the_first_value_of_a_parameter(string? url, string expected)
    {
        DeepLink.SetInitialUrl(url);
        Assert.Equal(expected, DeepLink.GetParameter("server", "default"));
    }

    [Theory]
    [InlineData("", "help on Config")]
    [InlineData("set env", "help on Config")]
    [InlineData("get env", "env = production")]
    [InlineData("set env qa", "env = qa")]
    [InlineData("list", "Config Variables:\n   env = production\n   cid = ")]
    [InlineData("reset", "Resetting all config variables...")]
    [InlineData("reset nope", "Invalid config variable: nope System.Collections.Generic.KeyNotFoundException")]
    [InlineData("usefile", "File Name Needed")]
    [InlineData("usefile qa", "Cannot find config file qa.txt in Resource directory")]
    [InlineData("LIST", "Unrecognized Config Command: LIST\n\nhelp on Config")]
    public void The_console_answers(string words, string beginning)
    {
        // Incomplete commands are answered with the console's help, which this handler builds from
        // the command's name and first argument.
        Provide(new VexorConsole()).OnExecute += (command, args) => $"{command} on {args[0]}";
        var answer = new ConfigConsoleCommands().Config(words.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        Assert.StartsWith(beginning, answer);
        // Only the unknown variable is logged; a missing file is reported in the answer alone.
        Assert.Equal(words.Contains("nope"), TakeErrors().Count > 0);
    }

    [Fact]
    public void Switching_to_another_file_merges_it_prefers_it_and_forgets_the_token()
    {
        Mount(AssetLibrary.Resources, ("config-ci.json", """{"env": "ci"}"""));
        Runtime.Preferences.SetString("varrow.desktop.access_token", "secret");

        // "ci" is completed to config-ci and merged over the loaded values: env becomes ci, while
        // cid, which the file lacks, stays varrow.
        Assert.StartsWith("Config Set to: config-ci", new ConfigConsoleCommands().Config(["usefile", "ci"]));
        Assert.Equal(("ci", "varrow"), (ConfigDatabase.GetString("env"), ConfigDatabase.GetString("cid")));
        Assert.Equal("config-ci", ConfigDatabase.GetConfigFileName());
        Assert.False(Runtime.Preferences.Has("varrow.desktop.access_token"));
    }

    [Fact]
    public void A_preferred_file_that_is_gone_gives_way_to_the_defaults()
    {
        Mount(AssetLibrary.Resources, ("config-defaults.json", """{"env": "default"}"""));
        ConfigDatabase.SetPreferredConfigFile("config-gone");

        // The preferred file is not mounted, so Init loads config-defaults and reports that name
        // instead of the preferred one.
        ConfigDatabase.Init();

        Assert.Equal("default", ConfigDatabase.GetString("env"));
        Assert.Equal("config-defaults", ConfigDatabase.GetConfigFileName());
    }

    /// <summary>
    /// A label may stand in mid-line, and its value ends at white space: "abc def" gives abc, and
    /// 0042 gives 42. A build number that cannot be read logs one error and stays at 1.
    /// </summary>
    [Theory]
    [InlineData("", "(Local Build)", "0.0.0", 1, 0)]
    [InlineData("x P4_REVISION:abc def\r\nCLIENT_VERSION:  2.31.0\nBUILD_NUMBER: 0042", "abc", "2.31.0", 42, 0)]
    [InlineData("BUILD_NUMBER: soon", "(Local Build)", "0.0.0", 1, 1)]
    public void The_revision_is_read_once(string text, string revision, string version, int build, int errors)
    {
        Mount(AssetLibrary.Resources, ("REVISION.txt", text));
        Assert.Equal((revision, version, build), (BuildVersion.Revision, BuildVersion.ClientVersion, BuildVersion.BuildNumber));
        Assert.Equal(errors, TakeErrors().Count);
    }

    /// <summary>
    /// ToString(3) drops the fourth part of the assembly's version, which the client version does
    /// not carry.
    /// </summary>
    [Fact]
    public void The_build_stamps_its_version() =>
        Assert.Equal(typeof(BuildVersion).Assembly.GetName().Version!.ToString(3), BuildVersion.ClientVersion);

    [Fact]
    public void The_store_page_opens_only_where_there_is_one()
    {
        // No address is configured yet, so this call must open nothing; Assert.Single below would
        // otherwise find two links.
        AppStoreUtility.OpenGamePage();
        Configure("""{"store_page_url": "https://store.example/varrow"}""");
        AppStoreUtility.OpenGamePage();
        Assert.Equal("https://store.example/varrow", Assert.Single(Host.OpenedLinks).OriginalString);
    }
}
