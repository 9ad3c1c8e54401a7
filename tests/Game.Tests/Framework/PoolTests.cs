using Engine;
using Game.Framework;
using static Game.Framework.StringBuilderPool;

namespace Game.Tests.Framework;

public sealed class PoolTests : TestGame
{
    private readonly SceneObject _template = SceneObject.Detached("Spark");

    [Fact]
    public void Plain_objects_come_back_last_in_first_out_and_only_once()
    {
        var (a, b) = (Note.Spawn(), Note.Spawn());
        a.Text = "used";
        Note.ClearList(new LinkedList<Note>([a, b]));
        Note.Preallocate(5);

        Assert.Throws<InvalidOperationException>(a.Dispose);
        Assert.Equal((b, a, null), (Note.Spawn(), Note.Spawn(), a.Text));
        Assert.NotSame(a, Note.Spawn());
    }

    [Fact]
    public void The_static_pool_keeps_an_object_under_its_own_type()
    {
        IStaticClassPoolObject token = StaticClassPool.Spawn<Token>();
        StaticClassPool.Recycle(token);
        StaticClassPool.Preallocate<Token>(1);
        Assert.Same(token, StaticClassPool.Spawn<Token>());
        Assert.NotSame(token, StaticClassPool.Spawn<Token>());
    }

    [Theory]
    [InlineData(EmptyPoolBehavior.AllocateToHeap, 1)]
    [InlineData(EmptyPoolBehavior.AllocateToPool, 2)]
    public void An_extra_builder_joins_the_pool_only_if_it_may_grow(EmptyPoolBehavior behavior, int kept)
    {
        var pool = new StringBuilderPool(1, 8, behavior);
        PooledStringBuilder[] first = [pool.Spawn(), pool.Spawn()];
        foreach (var builder in first)
        {
            builder.Builder.Append("used");
            builder.Dispose();
            builder.Dispose();
        }

        PooledStringBuilder[] second = [pool.Spawn(), pool.Spawn(), pool.Spawn()];
        Assert.Equal(kept, second.Count(first.Contains));
        Assert.All(second, builder => Assert.Equal(0, builder.Builder.Length));
    }

    [Fact]
    public void A_hidden_instance_stays_active_and_moves_between_its_owner_and_the_pool()
    {
        var (pool, stage, mine) = (Spawn<HidePool>(), new SceneObject("Stage"), new LinkedList<HidePoolObject>());
        stage.Transform.Position = new Vector2(100, 0);
        var spark = pool.SpawnAttached(_template, new Vector2(30, 40), stage.Transform, mine);
        Assert.Equal((stage, new Vector2(30, 40), spark), (spark.Parent, spark.Transform.WorldPosition, mine.Single().Owner));

        pool.Recycle(spark, mine);
        Assert.Equal(("/HidePool/Spark/Spark", HidePool.offscreenPosition), (spark.Path, spark.Transform.WorldPosition));
        Assert.True(spark.IsActive && mine.Count == 0);
        Assert.Same(spark, pool.Spawn(_template));
    }

    [Fact]
    public void Hide_pools_are_kept_by_name_and_end_with_their_scene()
    {
        Mount("fx", ("Fight.xml", "<scene/>"));
        Runtime.Scenes.LoadAdditive("fx/Fight");
        Host.Step();
        var service = new HidePoolService();
        var first = service.GetHidePool("FX", "Fight");
        Assert.Same(first, service.GetHidePool("FX"));

        Runtime.Scenes.Unload(Runtime.Scenes.Find("Fight")!);
        var second = service.GetHidePool("FX");
        var third = service.GetHidePool("FX", forceRecreate: true);
        Host.Step();
        Assert.Equal((false, false, true), (first.IsAlive(), second.IsAlive(), third.IsAlive()));
    }

    [Fact]
    public void The_oldest_disabled_instance_is_reused()
    {
        var (pool, list) = (Spawn<DisablePool>(), new SceneObject("List"));
        var (a, b) = (pool.SpawnOnParent(_template, list.Transform), pool.SpawnOnParent(_template, list.Transform));
        var stranger = new SceneObject("Stranger", list);
        pool.RecycleAllChildren(list.Transform);

        Assert.Same(a, pool.Spawn(_template));
        Assert.Equal((true, false, false), (a.IsActive, b.IsActive, stranger.IsActive));
    }

    [Fact]
    public void No_pool_hands_out_an_instance_that_somebody_destroyed()
    {
        var (hiding, disabling) = (Spawn<HidePool>(), Spawn<DisablePool>());
        var (hidden, disabled) = (hiding.Spawn(_template), disabling.Spawn(_template));
        hiding.Recycle(hidden);
        disabling.Recycle(disabled);
        hidden.DestroyNow();
        disabled.DestroyNow();

        Assert.True(hiding.Spawn(_template).IsAlive() && disabling.Spawn(_template).IsAlive());
    }

    private sealed class Note : ClassPool<Note>
    {
        public string? Text { get; set; }

        public override void OnRecycle() => Text = null;
    }

    private sealed class Token : IStaticClassPoolObject
    {
        public void OnRecycle()
        {
        }
    }
}
