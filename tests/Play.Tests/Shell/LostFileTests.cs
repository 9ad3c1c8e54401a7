using Backend.Storage;
using Engine.Hosting;
using Game.Currency;
using Game.Framework;
using Game.Online.Platform;
using Game.Ui;
using Varrow;

namespace Play.Tests.Shell;

/// <summary>The files that hold the way into the account are lost or damaged between two starts.</summary>
public sealed class LostFileTests : PlayedGame
{
    public static MatrixTheoryData<string, string> Losses { get; } =
        new(["preferences.json*", "tokens.key"], ["emptied", "cut", "garbled", "missing"]);

    [Theory]
    [MemberData(nameof(Losses))]
    public void The_owner_of_the_backend_gets_back_in(string files, string damage)
    {
        var player = PlayAndLose(files, damage);
        PlatformService.RecoverToken = Server.KeyToLastAccount;

        Start();

        Assert.Equal(player, PlayerId);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    public void A_game_that_is_brought_from_another_computer_is_opened_although_this_one_has_played_its_own(int daysLater)
    {
        Start(new(Owning: "77 brass"));
        ExchangeDatabase(() => new DatabaseFiles(ServerFolder).StartAnew());
        Server.BeginNewPlayers(new());
        Session.Boot();
        Await<ErrorPanel>();
        Click("Start anew");
        AwaitStart();
        Assert.NotEqual(77, Balance(CurrencySymbols.Soft));
        TakeErrors();

        var brought = Path.Combine(ServerFolder, "set-aside", "1", "backend.db");
        ExchangeDatabase(() => File.Copy(brought, Path.Combine(ServerFolder, "backend.db"), overwrite: true), daysLater);
        PlatformService.RecoverToken = Server.KeyToLastAccount;
        Start();

        Assert.Equal(77, Balance(CurrencySymbols.Soft));
        Assert.All(TakeErrors(), error => Assert.StartsWith("PLATFORM RESPONSE: 401", error));

        void ExchangeDatabase(Action exchange, int daysAway = 0) => Quit(TimeSpan.FromDays(daysAway), meanwhile: () =>
        {
            StopBackend();
            exchange();
            StartBackend();
        });
    }

    [Theory]
    [MemberData(nameof(Losses))]
    public void With_a_server_elsewhere_the_player_is_asked_until_a_copy_is_put_back(string files, string damage)
    {
        Dictionary<string, byte[]> copy = [];
        var player = PlayAndLose(files, damage, copy);
        for (var start = 0; start < 2; start++)
        {
            Session.Boot();
            Assert.Contains("key to your account", Read(Await<ErrorPanel>())[1]);
            Look("lost-key");
            TakeErrors();
            Quit();
        }

        Quit(meanwhile: () => copy.ToList().ForEach(file => File.WriteAllBytes(file.Key, file.Value)));
        Start();

        Assert.Equal(player, PlayerId);
    }

    [Fact]
    public void The_preferences_before_the_last_stand_in_for_damaged_ones()
    {
        var player = PlayAndLose("preferences.json", "emptied");

        Start();

        Assert.Equal(player, PlayerId);
    }

    [Fact]
    public void Starting_anew_keeps_the_tokens_that_could_not_be_read()
    {
        var player = PlayAndLose("tokens.key", "missing");
        Session.Boot();
        Await<ErrorPanel>();
        TakeErrors();

        Click("Start anew");
        AwaitStart();

        Assert.NotEqual(player, PlayerId);
        Assert.Contains("refresh_token", File.ReadAllText(Path.Combine(Host.Folders.Data, "preferences.json.damaged")));
    }

    [Fact]
    public void A_token_that_runs_out_while_the_game_is_open_is_renewed()
    {
        Start(new(Owning: "1 wick") { IsAutomated = true });
        var before = Simulation.ServerContent.ServerCurrencyAmount;

        Host.Clock.Advance(TimeSpan.FromDays(31));
        Host.Run(1);
        Simulation.ControllerQueue.FlushCollects();
        Host.RunUntil(() => Simulation.ServerContent.ServerCurrencyAmount > before);

        Assert.False(Panels.IsPanelOpen<ErrorPanel>());
    }

    [Fact]
    public void A_token_that_runs_out_while_a_request_is_under_way_is_renewed()
    {
        using var line = new SleepyLine(Server.PlatformAddress, Host.Clock);
        Session.UseBackend(Server.PlatformAddress, $"{line.Address}/game/", Server.ContentAddress);
        Start(new(Owning: "1 wick") { IsAutomated = true });
        var before = Simulation.ServerContent.ServerCurrencyAmount;

        Host.Run(1);
        line.FallsAsleep = true;
        Simulation.ControllerQueue.FlushCollects();
        Host.RunUntil(() => Simulation.ServerContent.ServerCurrencyAmount > before);

        Assert.All(TakeErrors(), error => Assert.StartsWith("PLATFORM RESPONSE: 401", error));
        Assert.False(Panels.IsPanelOpen<ErrorPanel>());
    }

    [Theory]
    [InlineData("Use the copy", true)]
    [InlineData("Start anew", false)]
    public void A_damaged_database_is_told_with_its_folder_and_the_ways_on(string answer, bool keepsThePlayer)
    {
        Start();

        // The dialog speaks the system's language all the same, dates included.
        LanguageManager.SetLanguage("DE");
        Quit();
        StopBackend();
        File.WriteAllText(Path.Combine(ServerFolder, "backend.db"), "This was a database once, and is long enough to say so.");

        using (var backend = new OwnBackend(Host.Folders, Host.Clock, seed: 1))
        {
            Assert.True(backend.AwaitStart(new StartTrouble((_, text, buttons) =>
            {
                Assert.Contains(ServerFolder, text);
                Assert.Matches(@"good copy, made on \d+/\d+/\d{4}", text);
                Assert.Equal(["Use the copy", "Start anew", "Quit"], buttons);
                return Array.IndexOf(buttons, answer);
            })));
            Assert.Equal(keepsThePlayer, backend.Server.KeyToLastAccount() is not null);
        }

        StartBackend();
    }

    [Fact]
    public void A_copy_that_is_damaged_too_is_not_offered_again()
    {
        Start();
        Quit();
        StopBackend();
        foreach (var file in (string[])["backend.db", "backend.copy.db"])
            File.WriteAllText(Path.Combine(ServerFolder, file), "This was a database once, and is long enough to say so.");

        using (var backend = new OwnBackend(Host.Folders, Host.Clock, seed: 1))
        {
            List<string> offered = [];
            Assert.False(backend.AwaitStart(new StartTrouble((_, _, buttons) =>
            {
                offered.Add(buttons[0]);
                return buttons[0] == "Use the copy" ? 0 : buttons.Length - 1;
            })));
            Assert.Equal(["Use the copy", "Try again"], offered);
        }

        new DatabaseFiles(ServerFolder).StartAnew();
        StartBackend();
    }

    [Fact]
    public void A_folder_that_cannot_be_written_is_not_taken_for_another_running_game()
    {
        var trouble = new StartTrouble((_, _, _) => 0);
        using (PlayCommand.Claim(Host.Folders, trouble))
            Assert.Equal("Varrow is running already.", Refusal());

        // On Windows, not every user may make the link that comes next.
        if (OperatingSystem.IsWindows())
            return;

        // No system lets a program be written that is being executed.
        var file = Path.Combine(Host.Folders.Data, "running");
        File.Delete(file);
        File.CreateSymbolicLink(file, Environment.ProcessPath!);
        Assert.Contains(Host.Folders.Data, Refusal());

        string Refusal() => Assert.Throws<CannotStartException>(() => PlayCommand.Claim(Host.Folders, trouble)).Message;
    }

    [Fact]
    public void A_server_elsewhere_has_a_folder_of_its_own_under_a_chosen_one_too() => Assert.StartsWith(
        Path.Combine(Host.Folders.Data, "elsewhere"),
        PlayCommand.FoldersFor(new Uri("http://127.0.0.1:5870"), Host.Folders.Data).Data);

    private long PlayAndLose(string files, string damage, Dictionary<string, byte[]>? copy = null)
    {
        Start();
        var player = PlayerId;
        var folder = Host.Folders.Data;
        Quit(meanwhile: () =>
        {
            foreach (var path in Directory.GetFiles(folder, files))
            {
                var bytes = File.ReadAllBytes(path);
                copy?.Add(path, bytes);
                if (damage == "missing")
                    File.Delete(path);
                else
                    File.WriteAllBytes(path, damage == "garbled" ? [.. bytes.Reverse()] : bytes[..(damage == "cut" ? 20 : 0)]);
            }
        });
        return player;
    }

    /// <summary>The computer sleeps for a month while the next request is on its way.</summary>
    private sealed class SleepyLine(string backend, ManualClock clock) : Gateway(backend)
    {
        public bool FallsAsleep { get; set; }

        protected override Task<(int Status, string Body)> AnswerAsync(Call call)
        {
            if (FallsAsleep)
                clock.Sleep(TimeSpan.FromDays(31));
            FallsAsleep = false;
            return PassOnAsync(call);
        }
    }
}
