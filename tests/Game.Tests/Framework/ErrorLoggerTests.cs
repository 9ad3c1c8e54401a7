/*
 * Checks which title and text ErrorLogger gives for a status, a server's reply or a platform
 * error, and what it logs and unlocks. Expected words are mostly looked up in LanguageManager, so
 * the tests hold whatever the texts say. Replies go through TextFor, which fixes the status at
 * 404.
 */
using Engine.Typography;
using Game.Framework;
using Game.Online.Platform;
using Game.Ui;

namespace Game.Tests.Framework;

public sealed class ErrorLoggerTests : TestGame
{
    /// <summary>
    /// The number among the traces is no object and is skipped, leaving "t" and "u".
    /// </summary>
    private const string Crash =
        """{"error": "e", "exception": "x", "traces": {"Application Trace": [{"trace": "t"}, 1, {"trace": "u"}]}}""";

    /// <summary>
    /// Statuses with a key of their own come first; the rest of 400 to 499 share ErrorClient, 500
    /// to 599 ErrorServer, and anything outside falls to Error.
    /// </summary>
    [Theory]
    [InlineData("Error400", 400)]
    [InlineData("Error401", 401)]
    [InlineData("Error403", 403)]
    [InlineData("Error404", 404)]
    [InlineData("Error408", 408)]
    [InlineData("Error503", 503)]
    [InlineData("ErrorClient", 402, 405, 409, 499)]
    [InlineData("ErrorServer", 500, 599)]
    [InlineData("Error", 0, 399, 600)]
    public void Every_status_has_words(string key, params int[] statuses) => Assert.All(statuses, status =>
    {
        ErrorLogger.ExtractErrorFromNumericCode(status, out var title, out var text);
        Assert.Equal((LanguageManager.Get(key), LanguageManager.Get(key + "Text")), (title, text));
        // Two empty texts would pass the comparison above.
        Assert.DoesNotContain("", new[] { title, text });
    });

    /// <summary>
    /// The inner system message beats the outer one. If system is no object, message is used, even
    /// a number, and error is ignored beside it. A body that is not JSON is quoted as it stands.
    /// </summary>
    [Theory]
    [InlineData("", "*")]
    [InlineData("""{"message": "outer", "system": {"message": "inner"}}""", "*\n- inner")]
    [InlineData("""{"message": 7, "system": "words", "error": "e"}""", "*\n- 7")]
    [InlineData("""{"error": ""}""", "*")]
    [InlineData("Bad gateway", "*\n- Bad gateway")]
    [InlineData(Crash, "e\n\nx\n\nt\nu\n")]
    public void The_server_adds_to_the_words_of_the_status(string body, string expected)
    {
        // Outside production the exception and traces of Crash are shown as well; with env at
        // production only "e" remains.
        Configure("""{"env": "dev"}""");
        Assert.Equal(expected, TextFor(body).Replace(LanguageManager.Get("Error404Text"), "*"));
    }

    /// <summary>
    /// The "- " before the letters makes the match exact: with 1001 of them the text would not end
    /// this way.
    /// </summary>
    [Fact]
    public void A_body_is_cut_short() => Assert.EndsWith("- " + new string('a', 1000), TextFor(new string('a', 1001)));

    [Fact]
    public void What_a_server_says_is_not_markup() => Assert.EndsWith(Text.Escape("<b>loud"), TextFor("<b>loud"));

    [Fact]
    public void Players_see_no_stack_traces()
    {
        Configure("""{"env": "production"}""");
        Assert.Equal("e", TextFor(Crash));
    }

    /// <summary>
    /// Title and text are looked up separately. "Text" has no title of its own and takes that of
    /// status 401; "None" has neither, so the code itself becomes the text.
    /// </summary>
    [Theory]
    [InlineData("Both", "Own title: Own text")]
    [InlineData("Text", "Status: Own text")]
    [InlineData("None", "Status: 401:3:auth:0:None")]
    public void A_platform_error_has_its_own_words_where_the_language_has_some(string error, string expected)
    {
        Mount(LanguageManager.TablesMount, ("language_en.lang", """
            Error401 = Status
            Error.auth.Both.Title = Own title
            Error.auth.Both = Own text
            Error.auth.Text = Own text
            """));
        // The reset follows the mount so that lookups use the table just mounted.
        LanguageManager.Reset();
        Provide(new ErrorLogger());

        ErrorLogger.HandlePlatformError(new ErrorCode(new PlatformError(401, "auth", error)));
        Assert.Equal(expected, Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_platform_that_does_not_answer_is_explained_and_not_given_as_a_code()
    {
        ErrorLogger.ExtractErrorFromErrorCode(new ErrorCode(0, GameSystem.PLATFORM), out var title, out var text);
        Assert.Equal((LanguageManager.Get("Error"), LanguageManager.Get("Error.-1.")), (title, text));
    }

    [Fact]
    public void No_answer_reads_as_an_unreachable_server_and_the_lock_is_lifted_only_on_request()
    {
        Provide(new ErrorLogger());
        var ui = Provide(new UIMgr(autoEnterSinglePanel: false) { IsUILocked = true });

        ErrorLogger.HandleError(null);
        // The lock is checked between the two calls because the second one lifts it.
        Assert.True(ui.IsUILocked);
        ErrorLogger.HandleErrorUnlockUI(null);
        Assert.False(ui.IsUILocked);
        Assert.Equal(2, TakeErrors().Count(error => error.StartsWith(LanguageManager.Get("Error503"))));
    }

    private static string TextFor(string body)
    {
        ErrorLogger.ExtractErrorFromReply(404, body, out _, out var text);
        return text;
    }
}
