using System.Net.WebSockets;
using Backend.Storage;
using Microsoft.Data.Sqlite;

namespace Backend.Tests;

public sealed class ErasureTests : BackendTest
{
    [Fact]
    public void Every_table_goes_with_an_account_except_those_that_players_share()
    {
        var unbound = Column("""
            SELECT name FROM sqlite_schema AS each WHERE type = 'table' AND name NOT LIKE 'sqlite%' AND NOT EXISTS (
                SELECT 1 FROM pragma_foreign_key_list(each.name) WHERE "table" = 'accounts' AND on_delete = 'CASCADE')
            ORDER BY name
            """);

        Assert.Equal(["accounts", "chat_rooms", "clock", "player_groups"], unbound);
    }

    [Fact]
    public async Task A_deleted_account_leaves_no_room_and_no_group_behind_and_hears_nothing_more()
    {
        var client = await NewPlayer();
        var room = """{"roomName":"Odo at home","keepSubscribed":true,"players":[]}""";
        var group = """{"name":"Odo and friends","tag":"O","enrollmentType":"open","requirement":0,"maxSize":5}""";
        await client.Platform("POST", $"/object/chatV2/{client.Id}/rooms", room).Ok();
        await client.Platform("POST", $"/object/group-users/{client.Id}/group", group).Ok();
        using var listener = await Listener.Connect(Backend.Address, client);
        await listener.Ask("subscribe", "chat.1");

        await client.Delete("delete_account").Ok();

        Assert.Equal(["general"], Column("SELECT name FROM chat_rooms UNION SELECT name FROM player_groups"));
        await Assert.ThrowsAsync<WebSocketException>(listener.Next);
    }

    [Fact]
    public async Task Deleting_the_personal_information_takes_back_the_signature_on_the_noticeboard()
    {
        var client = await NewPlayer();
        var start = await client.Send("GET", $"/game/oauth/twitter/start?access_token={client.Token}", null, null).Ok();
        await client.PlatformForm("POST", "/town/sign", ((string)start.Single("url")!).Split('?')[1]).Ok();
        await client.Post("twitter/status", "status=Hello").Ok();

        await client.Delete("delete_kelvane_account").Ok();

        Assert.Empty(Column("SELECT text FROM noticeboard"));
        await client.Post("twitter/status", "status=Again").Refused(401, "NotLinkedError");
    }

    [Fact]
    public async Task Deleting_the_personal_information_forgets_the_replies_that_quote_the_name()
    {
        const string quoting = """
            SELECT request FROM (SELECT request, reply FROM receipts UNION ALL SELECT request, reply FROM last_batches)
            WHERE CAST(reply AS TEXT) LIKE '%Odette%'
            """;
        var client = await NewPlayer();
        await Rename().Ok();
        await client.Again(Rename).Ok();
        await client.Process("").Ok();
        Assert.Equal(2, Column(quoting).Count);

        await client.Delete("delete_kelvane_account").Ok();

        Assert.Empty(Column(quoting));

        Task<Reply> Rename() => client.Post("user/set_player_name", "new_name=Odette&");
    }

    [Theory]
    [InlineData("whole", "b@example.org")]
    [InlineData("halved", null)]
    [InlineData("of another beginning", "a@example.org b@example.org")]
    public async Task A_deletion_reaches_the_databases_that_were_set_aside(string state, string? left)
    {
        var (owner, other) = (await NewPlayer(), await NewPlayer());
        await Register(owner, "a@example.org");
        await Register(other, "b@example.org");
        await Restart();
        await owner.LogIn();
        await Backend.DisposeAsync();
        var (database, files) = (Path.Combine(DataFolder, "backend.db"), new DatabaseFiles(DataFolder));
        if (state == "halved")
            File.WriteAllBytes(database, File.ReadAllBytes(database)[..^(int)(new FileInfo(database).Length / 2)]);
        if (state == "of another beginning")
            files.StartAnew();
        else
            files.RestoreCopy();

        await Restart();
        var leaver = state == "of another beginning" ? await NewPlayer() : owner;
        Assert.Equal(owner.Id, leaver.Id);
        await leaver.Delete("delete_account").Ok();

        var aside = Path.Combine("set-aside", "1", "backend.db");
        Assert.Equal(left, File.Exists(Path.Combine(DataFolder, aside))
            ? string.Join(' ', Column("SELECT email FROM accounts ORDER BY email", aside))
            : null);

        static Task Register(Client client, string email) =>
            client.PlatformForm("POST", "/basic/accounts/register", $"email={email}&password=old-tides").Ok();
    }

    [Fact]
    public async Task A_damaged_database_that_cannot_be_searched_is_reported_and_the_account_still_goes()
    {
        var leaver = await NewPlayer();
        var aside = Directory.CreateDirectory(Path.Combine(DataFolder, "set-aside", "1")).FullName;
        await using var held =
            new FileStream(Path.Combine(aside, "backend.db"), FileMode.Create, FileAccess.Write, FileShare.None);

        await leaver.Delete("delete_account").Ok();

        Assert.Contains(aside, Assert.Single(TakeFaults()));
        Assert.Empty(Column("SELECT email FROM accounts"));
    }

    private List<string> Column(string sql, string database = "backend.db")
    {
        using var db = new SqliteConnection($"Data Source={Path.Combine(DataFolder, database)};Pooling=false");
        db.Open();
        using var query = new SqliteCommand(sql, db);
        using var rows = query.ExecuteReader();
        var column = new List<string>();
        while (rows.Read())
            column.Add(rows.GetString(0));
        return column;
    }
}
