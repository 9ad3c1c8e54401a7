using System.Net.WebSockets;
using System.Text;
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

        Assert.Equal(["accounts", "chat_rooms", "player_groups"], unbound);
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

        await Delete(client, "delete_account").Ok();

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

        await Delete(client, "delete_kelvane_account").Ok();

        Assert.Empty(Column("SELECT text FROM noticeboard"));
        await client.Post("twitter/status", "status=Again").Refused(401, "NotLinkedError");
    }

    private static Task<Reply> Delete(Client client, string action) =>
        client.Send("DELETE", $"/game/user/{action}", Convert.ToBase64String(Encoding.UTF8.GetBytes(client.Token!)), null);

    private List<string> Column(string sql)
    {
        using var db = new SqliteConnection($"Data Source={Path.Combine(DataFolder, "backend.db")};Pooling=false");
        db.Open();
        using var query = new SqliteCommand(sql, db);
        using var rows = query.ExecuteReader();
        var column = new List<string>();
        while (rows.Read())
            column.Add(rows.GetString(0));
        return column;
    }
}
