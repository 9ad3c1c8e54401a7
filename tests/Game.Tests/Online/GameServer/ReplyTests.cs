using Game.Framework;
using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Tests.Online.GameServer;

public sealed class ReplyTests : LinkTest
{
    [Fact]
    public void Only_a_full_record_creates_an_object_and_nested_ones_are_shared()
    {
        Update("crate", """[{"id":1,"partial":true}, {"id":2,"label":"a","inner":[{"id":3}, {"id":4,"partial":true}]}]""");

        Assert.Equal([2, 3], Store.All<Crate>().Select(crate => crate.id));
        Assert.Same(Store.Get<Crate>(3), Assert.Single(Store.Get<Crate>(2)!.Inner));
    }

    [Theory]
    [InlineData(true, new long[] { 2, 3 })]
    [InlineData(false, new long[] { 3 })]
    public void A_partial_record_merges_lists_and_a_full_one_replaces_them(bool isPartial, long[] expected)
    {
        Update("crate", """{"id":1,"label":"kept","inner":[{"id":2}]}""");
        Update("crate", $$"""{"id":1,"partial":{{(isPartial ? "true" : "false")}},"inner":[{"id":3}]}""");

        Assert.Equal(expected, Store.Get<Crate>(1)!.Inner.Select(crate => crate.id));
        Assert.Equal("kept", Store.Get<Crate>(1)!.Label);
    }

    [Fact]
    public void A_deletion_takes_the_innermost_object_that_it_names()
    {
        Update("crate", """{"id":1,"inner":[{"id":2},{"id":3}]}""");
        var heard = new List<string>();
        foreach (var crate in Store.All<Crate>())
        {
            crate.OnUpdate += () => heard.Add($"update {crate.id}");
            crate.OnDelete += () => heard.Add($"delete {crate.id}");
        }

        Receive("""{"action":"delete","crate":[{"id":1,"inner":[{"id":2}]}, {"id":1}, {"id":9}]}""");

        Assert.Equal(["delete 2", "update 1", "delete 1"], heard);
        Assert.Equal([3], Store.All<Crate>().Select(crate => crate.id));
        Assert.Contains(Host.Logged, entry => entry.Message == "Unable to find crate with id 9");
    }

    [Fact]
    public void Ephemeral_records_are_kept_for_the_caller()
    {
        var payload = Receive("""
            [{"action":"ephemeral","a":{"label":"first"},"b":5}, 7, {"crate":{"id":1}}, {"action":"other","crate":{"id":1}},
             {"action":"ephemeral","a":{"id":6},"label":"whole"}]
            """).payload!;
        var (byKey, whole) = (new Crate(), new Crate());
        payload.DeserializeInto("a", byKey);
        payload.DeserializeInto(whole);

        Assert.Equal((6, "first", "whole"), (byKey.id, byKey.Label, whole.Label));
        Assert.Equal((5L, null), (payload.GetObjectByKey("b"), payload.GetObjectByKey("action")));
        Assert.Empty(payload.GetResponseData("b"));
        Assert.Empty(Store.All<Crate>());
    }

    [Fact]
    public void An_unknown_type_is_logged_and_skipped()
    {
        Receive("""{"action":"update","barrel":{"id":1},"crate":{"id":1}}""");

        Assert.Equal(["Invalid root object type: barrel"], TakeErrors());
        Assert.NotNull(Store.Get<Crate>(1));
    }

    [Fact]
    public void A_reply_that_cannot_be_applied_ends_in_the_error_callback()
    {
        var heard = Listen("a");
        Answer("x", """{"action":"update","crate":[{"id":1,"label":"a"}, {"label":"no id"}, {"id":2}]}""");

        var (response, succeeded) = Exchange(NetMsg.Post("x"));
        ErrorLogger.ExtractErrorFromResponse(response, out _, out var text);

        Assert.False(succeeded || Response.IsProcessingResponse);
        Assert.Equal([1], Store.All<Crate>().Select(crate => crate.id));
        Assert.Equal(["a"], heard);
        Assert.Equal(LanguageManager.Get("ErrorText"), text);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_view_that_fails_does_not_break_the_reply()
    {
        Store.GetOrCreate<Crate>(1).OnUpdate += () => throw new InvalidOperationException();

        Assert.Null(Update("crate", """[{"id":1},{"id":2}]""").Failure);
        Assert.NotNull(Store.Get<Crate>(2));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Notifications_wait_for_the_last_record_and_come_once_in_their_order()
    {
        var heard = Listen("a", "b", "c");
        Buffer.Subscribe("b", () => heard.Add(Store.All<Crate>().Count()));
        Buffer.Subscribe("b", () => Buffer.Notify("c"));

        Update("crate", """[{"id":1,"label":"b"}, {"id":2,"label":"a"}, {"id":3,"label":"b"}]""");
        Buffer.Notify("a");

        Assert.Equal(["b", 3, "a", "c", "a"], heard);
    }

    [Fact]
    public void A_failing_follow_up_does_not_silence_the_event_buffer()
    {
        var heard = Listen("a");
        Store.GetOrCreate<Crate>(1).OnUpdate += () => Response.AfterDeserialize(_ => throw new InvalidOperationException());

        Assert.NotNull(Update("crate", """[{"id":1}, {"id":2,"label":"a"}]""").Failure);
        Assert.Equal(["a"], heard);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Nothing_can_be_queued_outside_a_reply()
    {
        Assert.False(Response.AfterDeserialize(_ => Assert.Fail()));
        Assert.Equal(["Cannot enqueue action for after deserialize if not deserializing"], TakeErrors());
    }

    /// <summary>Notifies its label as it loads.</summary>
    [RootObjectStore.Register("crate")]
    private sealed class Crate : RootObject
    {
        public string Label = "";
        public List<Crate> Inner = [];

        protected override void SerializeFields(IStreamSerializer s)
        {
            if (s.Serialize("label", ref Label))
                EventBuffer.TryNotify(Label);
            s.SerializeList("inner", ref Inner);
        }
    }
}
