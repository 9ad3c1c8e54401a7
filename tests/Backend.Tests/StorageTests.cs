using System.Text;
using Backend.Storage;

namespace Backend.Tests;

public sealed class StorageTests : BackendTest
{
    private string DatabaseFile => Path.Combine(DataFolder, "backend.db");

    [Theory]
    [InlineData("halved")]
    [InlineData("emptied")]
    [InlineData("garbage")]
    [InlineData("\"Operations\":", "\"Operations\"?")]
    [InlineData("\"Holdings\":", "\"Holdingz\":")]
    [InlineData("\"Units\":1", "\"Units\":0")]
    public async Task A_damaged_database_is_named_as_such_and_its_copy_opens(string damage, string change = "")
    {
        var (client, _) = await PlayerWithAGenerator();
        await Restart();
        await client.LogIn();
        await Backend.DisposeAsync();
        var bytes = File.ReadAllBytes(DatabaseFile);
        var damaged = damage switch
        {
            "halved" => bytes[..(bytes.Length / 2)],
            "emptied" => [],
            "garbage" => [.. bytes.Reverse()],
            _ => Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(bytes).Replace(damage, change)),
        };
        File.WriteAllBytes(DatabaseFile, damaged);

        var trouble = await Assert.ThrowsAsync<StorageException>(() => Restart());
        Assert.Equal((true, DataFolder), (trouble.IsDamage, trouble.Folder));

        new DatabaseFiles(DataFolder).RestoreCopy();
        await Restart();
        await client.LogIn();
        Assert.Equal(1, client.Generators[0].Int("unit"));
        Assert.Equal(damaged.Length, new FileInfo(Path.Combine(DataFolder, "set-aside", "1", "backend.db")).Length);
    }

    [Fact]
    public async Task A_game_that_stays_open_for_weeks_has_a_copy_that_is_a_day_old_at_most()
    {
        var (client, _) = await PlayerWithAGenerator();
        Clock.Pass(TimeSpan.FromDays(1));
        await client.Platform("POST", "/basic/session/heartbeat").Ok();
        await Backend.DisposeAsync();

        new DatabaseFiles(DataFolder).RestoreCopy();
        await Restart();
        await client.LogIn();
        Assert.Equal(1, client.Generators[0].Int("unit"));
    }

    [Fact]
    public async Task Among_several_players_a_damaged_save_keeps_only_its_own_player_out_and_stays_whole_in_the_copy()
    {
        var ((owner, _), other) = (await PlayerWithAGenerator(), await NewPlayer());
        await Restart();
        await other.LogIn();
        await Backend.DisposeAsync();
        var file = Encoding.Latin1.GetString(File.ReadAllBytes(DatabaseFile));
        File.WriteAllBytes(DatabaseFile, Encoding.Latin1.GetBytes(file.Replace("\"Units\":1", "\"Units\":7")));

        await Restart(options => options with { IsShared = true });
        Assert.EndsWith($"damaged: {owner.Id}.", Assert.Single(TakeFaults()));
        await other.LogIn();
        await owner.Send("GET", $"/game/user?access_token={owner.Token}", null, null).Refused(409, "UnusableSaveError");
        await Backend.DisposeAsync();

        new DatabaseFiles(DataFolder).RestoreCopy();
        await Restart();
        await owner.LogIn();
        Assert.Equal(1, owner.Generators[0].Int("unit"));
    }

    [Fact]
    public void A_copy_that_was_not_finished_does_not_fill_the_disk()
    {
        var (folder, draft) = (Path.Combine(Folder, "killed"), Path.Combine(Folder, "killed", "backend.copy.db.draft"));
        Directory.CreateDirectory(folder);
        File.WriteAllText(draft, "The program was killed here.");
        using var database = new Database(folder);
        Assert.False(File.Exists(draft));

        // A folder of that name keeps the draft from taking the copy's place.
        Directory.CreateDirectory(Path.Combine(folder, "backend.copy.db"));
        database.RenewCopy(_ => []);
        Assert.False(File.Exists(draft));
    }

    [Fact]
    public void What_was_deleted_right_before_the_program_died_is_gone_from_the_disk_after_the_next_start()
    {
        var (alive, killed) = (Path.Combine(Folder, "alive"), Path.Combine(Folder, "killed"));
        using (var database = new Database(alive))
        {
            database.Transact(db => db.Execute($"INSERT INTO accounts (language, email) VALUES ('EN', 'odo@example.org')"));
            database.Transact(db => db.Execute($"DELETE FROM accounts"));
            CopyFiles(alive, killed);
        }

        Assert.True(HasTrace());
        using (new Database(killed))
            Assert.False(HasTrace());

        bool HasTrace() => Directory.GetFiles(killed).Any(path =>
        {
            // An open database can be read on Windows only by whoever lets others go on writing it.
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            return new StreamReader(file, Encoding.Latin1).ReadToEnd().Contains("odo@example.org", StringComparison.Ordinal);
        });
    }

    [Fact]
    public void A_game_that_is_copied_over_a_killed_one_is_opened_as_it_was()
    {
        var (brought, killed) = (Path.Combine(Folder, "brought"), Path.Combine(Folder, "killed"));
        using (var database = new Database(Path.Combine(Folder, "alive")))
        {
            database.Transact(db => db.Execute($"INSERT INTO accounts (language) VALUES ('EN')"));
            CopyFiles(Path.Combine(Folder, "alive"), killed);
        }
        using (var database = new Database(brought))
            database.Transact(db => db.Execute($"INSERT INTO accounts (language) VALUES ('DE')"));

        CopyFiles(brought, killed);

        using var opened = new Database(killed);
        Assert.Equal("DE", opened.Transact(db => db.Value<string>($"SELECT language FROM accounts")));
    }

    [Fact]
    public void A_full_disk_is_told_as_such_and_changes_nothing()
    {
        var folder = Path.Combine(Folder, "small");
        using var database = new Database(folder);
        database.Transact(db => db.Execute($"PRAGMA max_page_count = 1"));

        var trouble = Assert.Throws<StorageException>(() => database.Transact(db =>
            db.Execute($"INSERT INTO accounts (language) VALUES ({new string('x', 1 << 20)})")));

        Assert.Equal($"The disk is full. ({folder})", trouble.Message);
        Assert.Equal(0, database.Transact(db => db.Value<long>($"SELECT count(*) FROM accounts")));
    }

    [Theory]
    [InlineData("UPDATE clock SET now = 1e300")]
    [InlineData("UPDATE clock SET date = -9e999")]
    [InlineData("UPDATE clock SET boot = 'a boot', uptime = 1e15")]
    [InlineData("UPDATE clock SET boot = 'a boot', uptime = NULL")]
    [InlineData("DROP TABLE players")]
    [InlineData("DROP TABLE mail")]
    public async Task An_impossible_time_or_a_missing_table_is_damage_like_any_other(string damage)
    {
        await NewPlayer();
        await Backend.DisposeAsync();
        await using (var connection = Database.Connect(DatabaseFile))
        {
            await connection.OpenAsync(Cancellation);
            await using var command = connection.CreateCommand();
            command.CommandText = damage;
            await command.ExecuteNonQueryAsync(Cancellation);
        }

        Assert.True((await Assert.ThrowsAsync<StorageException>(() => Restart())).IsDamage);
        new DatabaseFiles(DataFolder).RestoreCopy();
        await Restart();
    }

    [Theory]
    [InlineData("Host", "evil.example", 403)]
    [InlineData("Origin", "http://evil.example", 403)]
    [InlineData("Origin", "http://127.0.0.1:1", 403)]
    [InlineData("Origin", "null", 403)]
    [InlineData("Origin", null, 200)]
    public async Task Only_the_backends_own_pages_reach_it_through_a_browser(string header, string? value, int status)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        http.DefaultRequestHeaders.Add(header, value ?? Backend.PlatformAddress);

        using var form = new FormUrlEncodedContent([new("grant_type", "guest")]);
        using var reply = await http.PostAsync(Backend.PlatformAddress + "/basic/auth/token", form, Cancellation);

        Assert.Equal(status, (int)reply.StatusCode);
    }

    private static void CopyFiles(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true);
    }
}
