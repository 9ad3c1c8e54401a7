/*
 * Wraps the status and text of an answer and gives tests short ways to read it. Ok and Refused
 * await a pending reply, check its status and hand it on, so they can stand in the middle of an
 * expression. The extensions on nodes read one field as a given type.
 */
namespace Backend.Tests.Support;

public sealed record Reply(int Status, string Text)
{
    /// <summary>
    /// Parsed anew at each use, so nodes from two calls are never the same instance.
    /// </summary>
    public JsonNode Json => JsonNode.Parse(Text)!;

    public double CheckedCurrency => Single("idle_check").Number("currency");

    /// <summary>What the game server's records hold under a key.</summary>
    public IEnumerable<JsonNode> All(string key, string? action = null) => Json.AsArray()
        .Where(record => action is null || record!.Text("action") == action)
        .Select(record => record![key])
        .OfType<JsonNode>();

    /// <summary>
    /// Fails the test unless exactly one record has the key.
    /// </summary>
    public JsonNode Single(string key, string? action = null) => Assert.Single(All(key, action));
}

public static class ReplyExtensions
{
    extension(Task<Reply> pending)
    {
        public async Task<Reply> Ok()
        {
            var reply = await pending;
            Assert.True(reply.Status == 200, reply.Text);
            return reply;
        }

        // Each refusal must carry a message, but the error code is compared only if one is given.
        public async Task<Reply> Refused(int status, string? error = null)
        {
            var reply = await pending;
            Assert.True(reply.Status == status, $"Expected {status}, got {reply.Status}: {reply.Text}");
            Assert.NotEmpty(reply.Json.Text("message"));
            if (error is not null)
                Assert.Equal(error, reply.Json.Text("error"));
            return reply;
        }
    }

    extension(JsonNode node)
    {
        public long Id => node.Long("id");

        public long Long(string key) => (long)node[key]!;

        public int Int(string key) => (int)node[key]!;

        public double Number(string key) => (double)node[key]!;

        // A missing key gives null here, while the numeric readers throw.
        public string Text(string key) => (string)node[key]!;

        public List<JsonNode> List(string key) => [.. node[key]!.AsArray().OfType<JsonNode>()];
    }
}
