using System.Globalization;
using System.Text;
using Game.Framework;
using Game.Online.GameServer;

namespace Game.Tests.Online.GameServer;

public sealed class RequestTests : LinkTest
{
    [Theory]
    [InlineData("http://host/game", "user", "http://host/game/user")]
    [InlineData("http://host/game/", "user", "http://host/game/user")]
    [InlineData("http://host/game/", "/user", "http://host/game//user")]
    public void The_path_follows_the_server_after_a_slash(string server, string path, string expected)
    {
        ConfigDatabase.SetSessionOverride("server", server);
        Assert.Equal(expected, NetMsg.Post(path).BaseUrl);
    }

    [Fact]
    public void A_form_keeps_the_order_of_its_fields_and_ignores_the_culture()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("sv-SE");
        var request = NetMsg.Delete("x").Param("n", -5).Param("b", true).Params("a", "ä&=").ArrayParam("ids", [3L, 7L])
            .DictionaryParam("d", new Dictionary<long, double> { [4] = 0.5 }).MakeSendExperimental();

        Assert.Equal(
            "n=-5&b=true&a=%C3%A4%26%3D&ids%5B%5D=3&ids%5B%5D=7&d%5B4%5D=0.5&client_api=11",
            Encoding.UTF8.GetString(request.Body!));
        Assert.Equal((HttpMethod.Delete, "application/x-www-form-urlencoded"), (request.Method, request.ContentType));
    }

    [Fact]
    public void A_binary_part_makes_the_form_multipart()
    {
        var request = NetMsg.Post("x").AddJsonData("doc", "{}").MakeSendExperimental();

        Assert.StartsWith("multipart/form-data; boundary=", request.ContentType);
        Assert.Matches(@"(?s)application/json.*name=doc\s+\{\}.*name=client_api\s+11", Encoding.UTF8.GetString(request.Body!));
    }

    [Fact]
    public void Without_authorization_no_token_is_sent()
    {
        var get = NetMsg.Get("user").Param("q", "a b").UseAuth(false).MakeSendExperimental();

        Assert.EndsWith("/user?q=a%20b&client_api=11", get.Address);
        Assert.DoesNotContain("Authorization", NetMsg.Post("user").UseAuth(false).MakeSendExperimental().Headers.Keys);
    }

    [Fact]
    public void A_failure_reaches_only_the_error_callback_and_passes_in_silence_without_one()
    {
        NetMsg.Post("missing").OnSuccess(_ => Assert.Fail()).Send();
        Host.RunFrames(3);
        Assert.DoesNotContain(Host.Logged, entry => entry.Message.StartsWith("Request Error"));

        var (response, succeeded) = Exchange(NetMsg.Post("missing"));

        Assert.Equal((false, 404, null), (succeeded, response.rawRequest.Status, response.payload));
        Assert.Single(Host.Logged, entry => entry.Message.StartsWith("Request Error"));
    }

    [Fact]
    public void A_reply_that_was_overtaken_is_dropped()
    {
        Answer("race", "{}");
        var accepted = new List<int>();
        NetMsg.Builder Numbered(int serial) => NetMsg.Post("race").SerialCounter(serial).OnSuccess(_ => accepted.Add(serial));

        Numbered(8).SendSerialized();
        Host.RunFrames(3);
        Numbered(7).Send();
        Numbered(9).SerialKey("race").Send();
        Host.RunFrames(3);
        Numbered(2).SendSerialized();
        Host.RunFrames(3);

        Assert.Equal([8, 9, 2], accepted);
        Assert.Contains(Host.Logged, entry => entry.Message == "Response 7 out of serial synch for race");
    }

    [Fact]
    public void A_play_log_that_cannot_be_written_does_not_stop_the_request()
    {
        ConfigDatabase.SetSessionOverride("LogPlay", "true");
        ConfigDatabase.SetSessionOverride("LogPlayFile", Host.Folders.Data);
        Answer("x", "{}");

        Assert.True(Exchange(NetMsg.Post("x")).Succeeded);
    }
}
