/*
 * Pins down what the Json reader accepts, what the writer produces and how ArrayDict treats equal
 * keys and removal. ReadBothWays passes each text to the string overload and, as UTF-8, to the
 * byte overload, and the reader tests hold both results to the same expectation, so the two cannot
 * drift apart unnoticed.
 */
using System.Collections;
using System.Text;
using Game.Serialization;

namespace Game.Tests.Serialization;

public sealed class JsonTests
{
    private static object?[] ReadBothWays(string text) =>
        [Json.Deserialize(text), Json.Deserialize(Encoding.UTF8.GetBytes(text))];

    /// <summary>
    /// Whole numbers become long and those with a fraction or exponent double; one above
    /// long.MaxValue also falls back to double. Text after the first value is ignored. An unknown
    /// escape vanishes with its letter, and bad hex digits count as zero, so zz41 reads as 0041,
    /// the letter A.
    /// </summary>
    [Theory]
    [InlineData("12", 12L)]
    [InlineData("-0", 0L)]
    [InlineData("12.0", 12.0)]
    [InlineData("1e3", 1000.0)]
    [InlineData("-1.5E-1", -0.15)]
    [InlineData("1.2.3", 0.0)]
    [InlineData("9223372036854775807", long.MaxValue)]
    [InlineData("-9223372036854775808", long.MinValue)]
    [InlineData("9223372036854775808", 9223372036854775808.0)]
    [InlineData(" \t\r\ntrue and the rest", true)]
    [InlineData("false", false)]
    [InlineData("\"\"", "")]
    [InlineData("\"Grüße 😀\"", "Grüße 😀")]
    [InlineData(@"""ü\u00E9\ud83d\ude00ü""", "üé😀ü")]
    [InlineData(@"""\""\\\/\b\f\n\r\t""", "\"\\/\b\f\n\r\t")]
    [InlineData(@"""a\qb\üc""", "abc")]
    [InlineData(@"""\uzz41""", "A")]
    [InlineData(@"""ab\u12", "ab")]
    public void Both_readers_read_a_value(string text, object expected) =>
        Assert.All(ReadBothWays(text), node => Assert.Equal(expected, node));

    /// <summary>
    /// A null expectation means that the text must come back unchanged, equal keys and the empty
    /// key included. The other cases show that commas may be missing, doubled or trailing.
    /// </summary>
    [Theory]
    [InlineData("""{"b":1,"a":[true,"x\ny",null,2.5,{}],"":[]}""", null)]
    [InlineData("""{"a":1,"a":2}""", null)]
    [InlineData("[1 2,,3,]", "[1,2,3]")]
    [InlineData("""{ ,"a" : 1 "\u0062":2, }""", """{"a":1,"b":2}""")]
    public void A_tree_is_written_back_in_its_order(string text, string? compact) =>
        Assert.All(ReadBothWays(text), node => Assert.Equal(compact ?? text, Json.Serialize(node)));

    [Theory]
    [InlineData("")]
    [InlineData("  ")]
    [InlineData("[1,2")]
    [InlineData("[1,:]")]
    [InlineData("[-]")]
    [InlineData("[NaN]")]
    [InlineData("[tru]")]
    [InlineData("[[1}]")]
    [InlineData("{a:1}")]
    [InlineData("{'a':1}")]
    [InlineData("""{"a" 1}""")]
    [InlineData("""{"a":}""")]
    [InlineData("""{"a":[1,/*two*/2]}""")]
    [InlineData("\"open")]
    [InlineData("\"open\\")]
    public void Malformed_text_reads_as_null(string text) => Assert.All(ReadBothWays(text), Assert.Null);

    [Fact]
    public void A_reply_cut_off_anywhere_reads_as_null()
    {
        const string Reply = """{"list":[1,-2.5e3,true,null,{"k\n":"é\u00e9\\"}],"end":false}""";
        // The loop stops before the full length, which would be readable. The cuts fall inside
        // numbers, literals, escapes and keys.
        for (var length = 0; length < Reply.Length; length++)
            Assert.All(ReadBothWays(Reply[..length]), Assert.Null);
    }

    /// <summary>
    /// The last case shows that a million open brackets end in null and not in a stack overflow,
    /// which would kill the test process.
    /// </summary>
    [Theory]
    [InlineData(Json.MaxDepth, true)]
    [InlineData(Json.MaxDepth + 1, false)]
    [InlineData(1_000_000, false)]
    public void Nesting_has_a_limit(int depth, bool readable) =>
        Assert.All(ReadBothWays(new string('[', depth) + new string(']', depth)), node => Assert.Equal(readable, node is IList));

    [Fact]
    public void Records_share_their_keys_also_when_others_push_through_the_cache()
    {
        // All 50 records have the key id, and each adds a key of its own. The first and last
        // record must still hold the same string instance for id, although 49 other keys were read
        // in between.
        var text = $"[{string.Join(',', Enumerable.Range(0, 50).Select(i => $$"""{"id":0,"key{{i}}":0}"""))}]";
        foreach (var records in ReadBothWays(text).Select(list => ((IList)list!).Cast<ArrayDict>().ToList()))
        {
            Assert.Same(records[0].Keys.First(), records[^1].Keys.First());
            Assert.Equal(Enumerable.Range(0, 50).Select(i => $"key{i}"), records.Select(record => record.Keys.Last()));
        }
    }

    /// <summary>
    /// The builder passed in already holds text, which must not show up in the result. NaN and
    /// infinity become null, since JSON has no form for them, and 5.0 is written as 5, which the
    /// reader would return as a long.
    /// </summary>
    [Theory]
    [InlineData(0.1, "0.1")]
    [InlineData(0.1f, "0.1")]
    [InlineData(5.0, "5")]
    [InlineData(1e300, "1E+300")]
    [InlineData(double.NaN, "null")]
    [InlineData(float.PositiveInfinity, "null")]
    [InlineData(ulong.MaxValue, "18446744073709551615")]
    [InlineData('c', "\"c\"")]
    [InlineData(ListMode.kMerge, "\"kMerge\"")]
    [InlineData("\té/\u007f", @"""\t\u00e9/\u007f""")]
    [InlineData(new[] { 1, -2 }, "[1,-2]")]
    public void The_writer_writes_a_value(object node, string expected) =>
        Assert.Equal(expected, Json.Serialize(node, new StringBuilder("left over")));

    [Fact]
    public void The_writer_refuses_a_tree_that_contains_itself()
    {
        var list = new List<object>();
        list.Add(list);
        Assert.Throws<ArgumentException>(() => Json.Serialize(list));
    }

    [Fact]
    public void An_ArrayDict_finds_the_first_of_equal_keys_and_fills_a_gap_with_its_last_entry()
    {
        var dict = (ArrayDict)Json.Deserialize("""{"a":1,"b":2,"b":3,"d":4,"e":5}""")!;
        Assert.Equal(2L, dict["b"]);
        Assert.Null(dict["missing"]);

        // Setting d keeps its slot. Removing a then moves the last entry, e, into the first slot,
        // so the order of entries does not survive a removal.
        dict["d"] = "new";
        Assert.True(dict.Remove("a"));
        Assert.False(dict.Remove("a"));
        Assert.Equal("""{"e":5,"b":2,"b":3,"d":"new"}""", Json.Serialize(dict));
    }
}
