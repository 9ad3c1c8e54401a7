/*
 * Checks in which order events and actions reach their listeners, and what happens when one of
 * them throws. The abstract class holds the tests that both buses must pass, and its two nested
 * subclasses run them once on the queued and once on the immediate bus. Where the buses differ, a
 * shared test picks its expectation by Bus, or the test stands in the subclass. Listeners write to
 * _heard, whose order is what most tests compare.
 */
namespace Tickwork.Tests;

public abstract class BusTests(Bus bus) : WorldTest(bus)
{
    private readonly List<string> _heard = [];

    private IActionManager Events => World.Events;

    [Fact]
    public void An_event_reaches_global_listeners_type_by_type_and_then_those_of_its_instance()
    {
        // Subscribed in a mixed order on purpose, since the event's own type must come before its
        // base type whatever the order of subscription.
        object mine = new(), other = new();
        Events.SubscribeEventListener<ErrorEvent>(_ => _heard.Add("bound base"), mine);
        Events.SubscribeEventListener<ExceptionEvent>(_ => _heard.Add("bound own"), mine);
        Events.SubscribeEventListener<ExceptionEvent>(_ => _heard.Add("other"), other);
        Events.SubscribeEventListener<ErrorEvent>(_ => _heard.Add("base"));
        Events.SubscribeEventListener<ExceptionEvent>(_ => _heard.Add("own"));

        Events.QueueEvent(new ExceptionEvent(), mine);
        Events.QueueEvent(new ExceptionEvent());
        // Removes the global listeners and keeps the bound ones. The eight entries are four for
        // the first event, "own" and "base" for the second, which has no instance, and the two
        // bound ones for the third.
        Events.Cleanup();
        Events.QueueEvent(new ExceptionEvent(), mine);

        Assert.Equal(["own", "base", "bound own", "bound base", "own", "base", "bound own", "bound base"], _heard);
    }

    [Fact]
    public void A_listener_added_twice_is_removed_once()
    {
        // Removing a listener that was never added must do no harm.
        Events.UnsubscribeEventListener<Step>(Hear, this);
        Events.SubscribeEventListener<Step>(Hear);
        Events.SubscribeEventListener<Step>(Hear);
        Events.QueueAction(new Step("a"));
        Events.UnsubscribeEventListener<Step>(Hear);
        Events.QueueAction(new Step("b"));

        Assert.Equal(["a", "a", "b"], _heard);
    }

    [Fact]
    public void An_action_inside_an_action_waits_on_the_queued_bus_and_nests_on_the_immediate_one()
    {
        Events.SubscribeEventListener<Step>(Hear);

        Events.QueueAction(new Step("outer", () => Events.QueueAction(new Step("inner"))));

        // An action's work runs before its listeners hear of it. On the immediate bus the inner
        // action is therefore finished, and heard, while the outer one is still working.
        Assert.Equal(Bus == Bus.Queued ? ["outer", "inner"] : ["inner", "outer"], _heard);
    }

    [Fact]
    public void An_action_that_throws_is_reported_instead_of_delivered()
    {
        Events.SubscribeEventListener<Step>(Hear);

        // On the queued bus "behind" is already waiting when "bad" throws, and is dropped with it.
        // On the immediate bus each action runs by itself, so "behind" is heard.
        World.WhileBusy(() =>
        {
            Events.QueueAction(new Step("bad", () => throw new InvalidOperationException("broken")));
            Events.QueueAction(new Step("behind"));
        });
        Events.QueueAction(new Step("later"));

        AssertReported("broken");
        Assert.Equal(Bus == Bus.Queued ? ["later"] : ["behind", "later"], _heard);
    }

    [Fact]
    public void A_delivered_event_comes_back_cleared_but_a_subclass_does_not()
    {
        var sent = Events.RequireEvent<CurrencyChangedEvent>();
        sent.difference = 5;
        Events.QueueEvent(sent);
        // Getting the same object back proves that delivery returned it to the pool, and the zero
        // that it was reset there.
        Assert.Same(sent, Events.GetEvent<CurrencyChangedEvent>());
        Assert.Equal(0, sent.difference);

        // The pool accepts a factory that makes a subclass, but does not take such an object back.
        World.Pools.AddEventToPool<ModifierIndexChangedEvent>(() => new UpgradeFromHost());
        Assert.False(World.Pools.ReturnEventToPool(Events.RequireEvent<ModifierIndexChangedEvent>()));
        // Step has no factory in the pools, so asking for one gives null.
        Assert.Null(Events.GetAction<Step>());
    }

    private void Hear(Step step) => _heard.Add(step.Name);

    public sealed class Queued() : BusTests(Bus.Queued)
    {
        /// <summary>
        /// Unlike an action that throws, this leaves what was queued before it to be delivered.
        /// </summary>
        [Fact]
        public void A_listener_that_throws_does_not_block_the_queue()
        {
            Events.SubscribeEventListener<Step>(Hear);

            World.WhileBusy(() =>
            {
                Events.QueueAction(new Step("behind"));
                throw new InvalidOperationException("broken");
            });

            AssertReported("broken");
            Assert.Equal(["behind"], _heard);
        }

        [Fact]
        public void A_long_queue_drains_once_and_without_recursion()
        {
            // One nested call per action would overflow the stack at this length. The count shows
            // that the queue is reported empty once, not after each action.
            var drained = 0;
            Events.onActionQueueEmpty += () => drained++;

            World.WhileBusy(() =>
            {
                for (var i = 0; i < 100_000; i++)
                    Events.QueueAction(new Step(""));
            });

            Assert.Equal(1, drained);
        }
    }

    public sealed class Immediate() : BusTests(Bus.Immediate)
    {
        /// <summary>
        /// With no queue in between, the exception passes through to the caller and is not merely
        /// reported.
        /// </summary>
        [Fact]
        public void A_listener_throws_to_the_sender() =>
            Assert.Throws<InvalidOperationException>(() => World.WhileBusy(() => throw new InvalidOperationException()));
    }

    private sealed class UpgradeFromHost : ModifierIndexChangedEvent;

    private sealed record Step(string Name, Action? Work = null) : IAction
    {
        public Type[] dispatchAs => [typeof(Step)];

        public void Do() => Work?.Invoke();

        public void OnReturnToPool() { }
    }
}
