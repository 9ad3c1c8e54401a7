using System.Collections;
using Engine;
using Engine.Hosting;
using Game.Analytics.Core;
using Task = Game.Analytics.Core.Task;

namespace Game.Tests.Analytics;

public sealed class QorWebRequestTests() : TestGame(new HeadlessOptions { WaitsForWork = false })
{
    private readonly Gateway _site = new(backend: "");

    [Theory]
    [InlineData(0, 1, 503)]
    [InlineData(1, 2, 503)]
    [InlineData(5, 3, 200)]
    public void Errors_are_retried_while_attempts_remain(int retries, int attempts, int status)
    {
        _site.Plan("/", 503, times: 2);
        _site.Plan("/", 200, "Open");
        using var request = Request(retries, timeout: 1000);
        request.SetRequestHeader("X-Shop", "Odo");
        Finish(request.Send());

        Assert.Equal(status, request.responseCode);
        Assert.Equal(Enumerable.Repeat("Odo", attempts), _site.Calls("/").Select(call => call.Headers["X-Shop"]));
    }

    [Fact]
    public void A_pending_answer_is_asked_for_again()
    {
        _site.Plan("/", 202, times: 2);
        _site.Plan("/", 200, "Done");
        using var request = Request(retries: 4, timeout: 1000);
        Finish(request.Send(isPreviousPending: reply => reply.Status == 202, createDownloadHandler: () => new()));

        Assert.Equal("Done"u8.ToArray(), request.downloadHandler!.Bytes);
    }

    [Fact]
    public void A_silent_host_times_out_after_three_attempts_and_a_running_request_cannot_be_sent_again()
    {
        _site.Plan("/", Gateway.Silence, times: 4);
        using var request = Request(retries: 2, timeout: 3.7f);
        var (start, completions) = (Time.SinceStart, 0);
        request.Send(_ => completions++);
        Assert.Throws<InvalidOperationException>(() => request.Send());
        Host.RunUntil(() => request.isDone);

        Assert.Equal(10, Time.SinceStart - start, tolerance: 0.2);
        Assert.StartsWith("QorWebRequest timed out", new QorWebRequestException(request).Message);

        request.Send(_ => completions++);
        Assert.Equal((true, false, 2), (request.Abort(), request.Abort(), completions));
    }

    [Fact]
    public void A_late_answer_to_an_attempt_that_has_timed_out_wins_over_the_next_attempt()
    {
        using var site = new SlowSite();
        using var request = new QorWebRequest(site.Address, "POST", maxRetries: 1, secondsBetweenRetries: 0, timeoutSeconds: 1);
        var attempts = 0;
        var sending = request.Send(createUploadHandler: () => new UploadHandler([(byte)++attempts], "text/plain"));
        Host.RunUntil(() => attempts == 2);
        site.AnswerFirst.SetResult();
        Host.RunInRealTimeUntil(() => sending.IsDone, step: 0.0001);

        Assert.Equal((200, false), (request.responseCode, request.didTimeOut));
        Assert.Equal([1], request.uploadHandler!.Bytes);
    }

    [Fact]
    public void A_failed_connection_test_moves_on_to_the_next_site_and_answers_everybody_who_asked()
    {
        Configure($$"""{"connection_test_site_1": "{{_site.Address}}"}""");
        _site.Plan("/", 200);
        Runtime.Preferences.SetInt(ConnectionTester.ENDPOINT_INDEX_PREF, 7);
        var answers = new List<bool>();
        ConnectionTester.ForceConnectionTest(answers.Add);
        ConnectionTester.ForceConnectionTest(answers.Add);
        ConnectionTester.ForceConnectionTest(answers.Add);
        Host.RunInRealTimeUntil(() => answers.Count == 3, step: 0.0001);

        Assert.Equal([false, true, true], answers);
    }

    [Fact]
    public void A_task_rests_while_paused_and_finishes_when_its_routine_throws()
    {
        var (steps, finishes) = (0, 0);
        var task = new Task(Count());
        task.Finished += _ => finishes++;
        task.Pause();
        Host.RunFrames(5);
        Assert.Equal(1, steps);

        task.Unpause();
        Host.RunFrames(5);
        Assert.Equal((false, 1), (task.Running, finishes));
        Assert.Single(TakeErrors());

        IEnumerator Count()
        {
            while (++steps < 3)
                yield return null;
            throw new InvalidOperationException("Three");
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        _site.Dispose();
    }

    private QorWebRequest Request(int retries, float timeout) => new(_site.Address, "GET", retries, 0.1f, timeout);

    private void Finish(Routine sending) => Host.RunInRealTimeUntil(() => sending.IsDone);

    /// <summary>Answers the first attempt when it is told to, and no other.</summary>
    private sealed class SlowSite() : Gateway(backend: "")
    {
        public System.Threading.Tasks.TaskCompletionSource AnswerFirst { get; } = new();

        protected override async System.Threading.Tasks.Task<(int Status, string Body)> AnswerAsync(Call call)
        {
            if (call.Body != "\u0001")
                return (Silence, "");

            await AnswerFirst.Task;
            return (200, "");
        }
    }
}
