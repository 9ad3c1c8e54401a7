/*
 * Pins down the rules of the promises that online calls return: they complete once, call back
 * synchronously, and pass failures along until something recovers them. No test steps a frame,
 * since completing a promise runs its callbacks before the completing call returns. The two error
 * codes are compared by reference, which proves that a failure is handed on and not rebuilt.
 */
using Game.Online.Platform;

namespace Game.Tests.Online.Platform;

public sealed class PromiseTests : TestGame
{
    private readonly ErrorCode _first = new(1);
    private readonly ErrorCode _second = new(2);

    [Fact]
    public void A_promise_completes_once_and_tells_early_and_late_callers_in_order()
    {
        var (promise, heard) = (new Promise<int>(), new List<string>());
        promise.Then(value => heard.Add($"a{value}")).Error(_ => heard.Add("error")).Then(value => heard.Add($"b{value}"));
        promise.CompleteSuccess(1);
        promise.CompleteSuccess(2);
        promise.CompleteError(_first);
        // This callback is added after completion and runs at once with the first value. The 2 and
        // the error that came later have left no trace.
        promise.Then(value => heard.Add($"c{value}")).Error(_ => heard.Add("error"));

        Assert.Equal(["a1", "b1", "c1"], heard);
    }

    [Fact]
    public void A_callback_that_throws_is_logged_and_ends_its_chain()
    {
        var promise = new Promise<int>();
        // The second callback would log an error of its own if it were reached, so the single
        // error shows that the chain ended at the first. The promise itself keeps its value.
        promise.Then(_ => throw new InvalidOperationException()).Then(_ => throw new InvalidOperationException());
        promise.CompleteSuccess(1);

        Assert.Single(TakeErrors());
        Assert.Equal(1, promise.Value());
    }

    [Fact]
    public void A_function_that_throws_fails_the_result_instead_of_leaving_it_pending()
    {
        PromiseBase[] results =
        [
            Promise.Done.Map<int>(_ => throw new FormatException()),
            Promise.Done.FlatMap<int>(_ => throw new FormatException()),
            Promise<int>.Failed(_first).Recover(_ => throw new FormatException()),
        ];

        // A thrown exception becomes a failure with code 0 that carries the exception's type name
        // at the end.
        Assert.All(results, result => Assert.Equal("0:1:-1:0:FormatException", result.Failure?.ToString()));
        Assert.Equal(3, TakeErrors().Count);
    }

    [Fact]
    public void A_failure_travels_until_it_is_recovered()
    {
        // FlatMap skips its function on a failed promise. Had it run, its exception would have
        // replaced the failure.
        var failed = Promise<int>.Failed(_first).FlatMap<int>(_ => throw new InvalidOperationException("Never called."));

        Assert.Same(_first, failed.Failure);
        Assert.Equal(7, failed.Recover(_ => 7).Value());
        Assert.Same(_second, failed.RecoverWith(_ => Promise<int>.Failed(_second)).Failure);
    }

    [Fact]
    public void A_sequence_has_its_values_in_the_order_of_arrival_or_the_first_failure()
    {
        Promise<int>[] promises = [new(), new(), new()];
        var all = Promise.Sequence(promises);
        // Each promise yields its own index, so completing them as 2, 0, 1 gives [2, 0, 1] and not
        // [0, 1, 2]. Callers must not match values to promises by position.
        foreach (var index in (int[])[2, 0, 1])
            promises[index].CompleteSuccess(index);

        Assert.Equal([2, 0, 1], all.Value());
        Assert.Empty(Promise.Sequence<int>([]).Value());
        // The first promise never completes, yet the sequence fails at once, with the earlier of
        // the two failures.
        Assert.Same(_first, Promise.Sequence([new(), Promise<int>.Failed(_first), Promise<int>.Failed(_second)]).Failure);
    }

    [Fact]
    public void Awaiting_resumes_inside_the_completing_call_and_throws_the_failure()
    {
        var promise = new Promise<int>();
        ErrorCode? caught = null;
        // Wait runs up to its await before it returns, so it is already listening when the promise
        // fails.
        _ = Wait();
        Assert.Null(caught);

        promise.CompleteError(_first);
        Assert.Same(_first, caught);

        async Task Wait()
        {
            try
            {
                await promise;
            }
            catch (ErrorCode error)
            {
                caught = error;
            }
        }
    }
}
