/*
 * Checks the typed lookups on a JsonNode tree and the minimal diff of two JSON texts. Both tests
 * write their JSON in single quotes and swap them for double ones before use.
 */
using System.Text.Json.Nodes;
using Game.Serialization;

namespace Game.Tests.Serialization;

public sealed class JsonDocumentTests : TestGame
{
    [Theory]
    [InlineData("'7'", "string")]
    [InlineData("true", "bool")]
    [InlineData("7", "natural")]
    [InlineData("7.0", "real")]
    [InlineData("[7]", "array")]
    [InlineData("{}", "object")]
    [InlineData("null", null)]
    public void A_member_is_of_one_kind_only(string json, string? kind)
    {
        var node = JsonNode.Parse($"{{'outer':{{'k':{json}}}}}".Replace('\'', '"')).GetNestedObject("outer");
        (string Kind, bool Read)[] reads =
        [
            ("string", node.TryGetString(out _, "k")),
            ("bool", node.TryGetBool(out _, "k")),
            ("natural", node.TryGetNatural(out _, "k")),
            ("real", node.TryGetReal(out _, "k")),
            ("array", node.TryGetArray(out _, "k")),
            ("object", node.TryGetObject(out _, "k")),
        ];

        // SingleOrDefault throws if two lookups accept the same value, and gives a null Kind if
        // none does, which is what the null case expects.
        Assert.Equal(kind, reads.SingleOrDefault(read => read.Read).Kind);
        // The path runs on past k even where k is a plain value or null, and must end
        // uninitialized instead of throwing.
        Assert.False(node.GetNestedObject("k", "no", "further").IsInitialized());
    }

    /// <summary>
    /// Nested objects are reduced to their changed members, while a changed array is repeated
    /// whole. A removed member leaves no trace: going from a=1 to an empty object gives an empty
    /// diff.
    /// </summary>
    [Theory]
    [InlineData("{'a':1,'b':'x'}", "{'a':2,'b':'x','c':true}", "{'a':2,'c':true}")]
    [InlineData("{'a':1}", "{}", "{}")]
    [InlineData("{'o':{'p':1,'q':2}}", "{'o':{'p':1,'q':3}}", "{'o':{'q':3}}")]
    [InlineData("{'o':1,'l':[1]}", "{'o':{'p':1},'l':[1,2],'n':null}", "{'o':{'p':1},'l':[1,2],'n':null}")]
    public void A_diff_holds_what_is_new_or_changed(string before, string after, string expected) => Assert.Equal(
        expected, JsonDiffUtilities.JsonDiffMinimal(before.Replace('\'', '"'), after.Replace('\'', '"')).Replace('"', '\''));
}
