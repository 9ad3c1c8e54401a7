using Engine;
using Engine.Hosting;
using Game.DevConsole;
using Game.Framework;
using Game.Online.Platform;
using Game.Ui;

namespace Play.Tests.DevConsole;

/// <summary>The console itself, and the commands that are not cheats.</summary>
public sealed class ConsoleTests : ConsoleGame
{
    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    public ConsoleTests() => Start();

    [Fact]
    public void It_keeps_the_keys_from_the_game_and_works_under_a_lock_with_time_standing_still()
    {
        Type("lockui 60");
        Type("ts 0");
        Assert.Equal("a <b>b", Type("echo a   <b>b"));
        Type("help");
        Look("console");

        Host.Tap(Key.Up);
        Host.Tap(Key.Up);
        Host.Tap(Key.Tab);
        Host.Step();
        Assert.Equal("echo a   <b>b", Console.inputField.Value);
        Host.Tap(Key.Down);
        Host.Tap(Key.Down);
        Type("lockui 0");
        Type("ts 1");

        Host.Tap(Key.Escape);
        Host.Run(seconds: 1);
        Assert.False(Console.IsOpen);
        Assert.Null(Usable<ConfirmationPopupPanel>());
    }

    [Fact]
    public void Three_fingers_open_it()
    {
        foreach (var y in (float[])[100, 125])
        {
            for (var finger = 0u; finger < 3; finger++)
                Host.Send(new HostEvent(HostEventKind.FingerMoved) { Finger = finger, Position = new Vector2(100 * finger, y) });
            Host.RunFrames(4);
        }
        Assert.True(Console.IsOpen);
    }

    [Fact]
    public void Without_the_entitlement_there_is_no_console()
    {
        VexorCommands.Current.OnGameAdmin([]);
        Host.Tap(Key.F1);
        Host.RunFrames(2);
        Assert.False(Console.IsOpen);
        Assert.Empty(VexorCommands.Current.Table.Commands);
    }

    [Fact]
    public void Help_lists_each_command_once_also_after_a_restart_and_a_second_entitlement()
    {
        var listing = Type("help");
        TypeAndRestart("fr");
        Platform.EntitlementSubscriber.Refresh();
        Host.Run(seconds: 0.2);
        Assert.Equal(listing, Type("help"));
        Assert.Equal(1 + 56 + 73, listing.Split('\n').Distinct().Count());
        Assert.Equal("once", Type("echo once"));
    }

    [Theory]
    [InlineData("")]
    [InlineData(" -1")]
    [InlineData(" NaN 1e999")]
    [InlineData(" 99999999999 x y z surplus")]
    public void No_words_break_the_console_the_game_or_the_save(string words)
    {
        string[] leaveTheGame = ["RESET", "FORCE-RESTART", "EXPIRE_TOKEN", "CORRUPT_TOKEN", "GOD", "DESYNC"];
        foreach (var name in VexorCommands.Current.Table.Commands.Select(command => command.Names[0]).ToList())
        {
            if (!leaveTheGame.Contains(name))
                Type(name + words, seconds: 0.05);
        }

        Sync();
        Assert.Equal("still here", Type("echo still here"));
        const string refusals = "^PLATFORM RESPONSE: 4|^Could not find|Test Error|a language code|begin purchase|is not a number";
        Assert.All(TakeErrors(), error => Assert.Matches(refusals, error));
        Quit();
        Start();
    }

    [Fact]
    public void An_exception_is_kept_for_last_error_and_play_goes_on()
    {
        Assert.Equal("no exceptions (yet)", Type("le"));
        Assert.Contains("Throwing Exception!", Type("crash error"));
        Assert.Contains("CRASHLYTICS TEST EXCEPTION", Assert.Single(TakeErrors()));
        TypeAndRestart("fr");
        Assert.Contains("CrashlyticsTest", Type("last-error"));
    }

    [Fact]
    public void Signing_in_switches_accounts_and_no_secret_reaches_log_output_or_history()
    {
        const string password = "moth-to-a-flame";
        var owner = PlayerId;
        Type($"register_account wick@example.org {password}");
        TypeAndRestart("reset");
        Assert.NotEqual(owner, PlayerId);
        TypeAndRestart($"login_account wick@example.org {password}");
        Assert.Equal(owner, PlayerId);
        TakeErrors();

        var (token, key) = (Type("token"), Type("subscriber_details").Split(' ')[0]);
        Assert.Equal(Platform.AccessToken!.Token, token);
        Assert.DoesNotMatch($"{password}|{token}|{key}", string.Concat(Host.Logged));
        Assert.DoesNotContain(password, Output);
        for (var step = 0; step < 3; step++)
            Host.Tap(Key.Up);
        Host.RunFrames(6);
        Assert.Equal("LOGIN_ACCOUNT ***", Console.inputField.Value);
    }

    [Fact]
    public void A_secret_setting_is_shown_but_neither_logged_nor_remembered()
    {
        ConfigDatabase.SetConfigValues("""{"ad_sdk_key": "old-wax"}""");
        Assert.Contains("old-wax", Type("config get ad_sdk_key"));
        Type("config set ad_sdk_key new-tallow");
        Host.Tap(Key.Up);
        Host.RunFrames(2);

        Assert.Equal("config set ad_sdk_key ***", Console.inputField.Value);
        Assert.DoesNotMatch("old-wax|new-tallow", string.Concat(Host.Logged));
    }

    [Theory]
    [InlineData("mail_get guild", "(1 attachments)")]
    [InlineData("mail_get guild; mail_update 1 Read yes", "Updating...\n{}")]
    [InlineData("set_alias Wick; get_stats game public player 1", "alias = Wick\nDone")]
    [InlineData("set_stat private lamp lit; get_stats client private player 1", "lamp = lit")]
    [InlineData("heartbeat 1", "LastSeenMinutes = 0")]
    [InlineData("qa_test_publish", "Querying...\n{}")]
    [InlineData("group_user", "\"guild\":[]")]
    [InlineData("entitlements game_admin_permission claimed", "game_admin_permission  claimed")]
    [InlineData("badword sh1t remote", "Word is profane")]
    [InlineData("where fr", "Type=[PlatformConsoleCommands] method=[#ForceRestart]")]
    [InlineData("panel open game.account.creditpanel", "Game.Account.CreditPanel: (not loaded)")]
    [InlineData("script ../config-defaults", "Unable to open script file")]
    [InlineData("textures", "textures found")]
    [InlineData("warmshaders", "shaders are compiled")]
    [InlineData("active_cameras", "mask: ")]
    [InlineData("hammer", "starting asset hammer for creditpanel")]
    public void A_command_answers(string lines, string answer) =>
        Assert.Contains(answer, Array.ConvertAll(lines.Split("; "), line => Type(line))[^1]);

    [Fact]
    public void Another_time_shows_in_the_feeds_and_leaves_nothing_behind()
    {
        var days = new List<double>();
        Platform.Announcements.Subscribe(feed =>
            days.Add(Math.Round(feed.announcements.Max(each => each.secondsRemaining) / 86400d)));
        Type("set_time +2d 24h", seconds: 1);
        Type("set_time", seconds: 1);
        Assert.Equal([days[0], days[0] - 3, days[0]], days.TakeLast(3));
    }

    [Fact]
    public void The_displays_come_and_go_and_the_inspector_shows_what_is_clicked()
    {
        var roots = Runtime.Scenes.Roots.Count();
        foreach (var line in (string[])["reldif", "fps", "pink room", "pink *"])
            Type(line);
        Host.Tap(Key.F1);
        Host.RunFrames(2);
        Look("console-overlays");
        Assert.Contains("room_moth_jar", Runtime.Scenes.FindAll<PinkTrackerDisplay>().Single().label.Value);
        foreach (var line in (string[])["fps", "reldif", "pink"])
            Type(line);

        Type("inspector");
        Host.Tap(Key.F1);
        Host.RunFrames(2);
        var inspector = Runtime.Scenes.FindAll<HierarchyDebugger>().Single();
        ClickLink(inspector.hierarchy, line: Array.FindIndex(Lines(inspector.hierarchy), line => line.EndsWith(" Console")));
        Look("console-inspector");
        Assert.Contains(Lines(inspector.properties), line => line.EndsWith(nameof(GameCommands)));
        Type("inspector");
        Assert.Equal(roots, Runtime.Scenes.Roots.Count());

        static string[] Lines(LinkList list) => list.label.PlainText.Split('\n');

        void ClickLink(LinkList list, int line)
        {
            var area = list.Transform.WorldRect;
            Host.Click(new Vector2(area.X + 50, area.Max.Y - area.Height * (line + 0.5f) / list.label.LineCount));
            Host.RunFrames(2);
        }
    }
}
