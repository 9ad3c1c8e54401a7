/*
 * Runs LanguageCheck over the game's real texts and then over small made-up ones, to see which
 * mistakes it reports and at which line. The made-up files live in a temporary folder that each
 * test case creates and deletes. Check writes the English table and one more file and returns the
 * single mistake as "line: message"; the test for unused texts writes its own table.
 */
using Engine.Platform;
using Game.Framework;

namespace Game.Tests.Framework;

public sealed class LanguageCheckTests : IDisposable
{
    private const string English = "Hello = Hello {0}, {1:N0} {{2}}\nBye = Bye\n";

    private readonly string _folder = Directory.CreateTempSubdirectory("texts-").FullName;

    [Fact]
    public void The_texts_of_the_game_are_complete()
    {
        var mistakes = LanguageCheck.Run(ContentFolder.Authored!, Path.Combine(ContentFolder.Authored!, "..", "src", "Game"));
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    /// <summary>
    /// Placeholders may change order and repeat, as "{1} {0} {0}" does, but none may be lost. A
    /// missing key has no line and is reported at 0.
    /// </summary>
    [Theory]
    [InlineData("Bye = Tschüs\nHello = {1} {0} {0}", null)]
    [InlineData("Hello = {0} {1}", "0: \"Bye\" is missing.")]
    [InlineData("Bye = a\nHello = {0}", "2: \"Hello\" has the placeholders [{0}], but in English [{0} {1}].")]
    [InlineData("Bye = {a\nHello = {0}{1}", "1: \"Bye\" has a brace that is neither part of a placeholder nor doubled.")]
    [InlineData(English + "Extra = a", "3: \"Extra\" is not an English key.")]
    [InlineData(English + "Bye = a", "3: \"Bye\" already has a text in line 2.")]
    [InlineData(English + "two words = a", "3: Expected \"Key = text\", found \"two words = a\".")]
    [InlineData("Hello = {0}{1}\nBye = a\\t", @"2: Expected \n, \s or \\, found \t.")]
    public void A_translation_is_held_against_English(string german, string? mistake) =>
        Assert.Equal(mistake, Check("languages/language_de.lang", german));

    /// <summary>
    /// "Gone" stands on the second line of each file, which tests the line count across breaks.
    /// What cannot be checked passes: a bound "${label}", a key put together from "Level" and a
    /// number, and the plain words given to Title.
    /// </summary>
    [Theory]
    [InlineData("ui/a.xml", "<Text key=\"Bye\"/><Text key=\"${label}\" monkey=\"x\"/>\n<Text key=\"Gone\"/>")]
    [InlineData("A.cs", "LanguageManager.Get(\"Bye\") + LanguageManager.Get(\"Level\" + n);\nLanguageManager.Get(\"Gone\", 1);")]
    [InlineData("A.cs", "LanguageManager.Get(isLate\n? \"Gone\" : \"Bye\", 1);")]
    [InlineData("A.cs", "LanguageManager.Get(n == 1 ? \"Bye\"\n: \"Gone\");")]
    [InlineData("A.cs", "builder.Title(\"Words\").TTitle(\"Bye\")\n.TMessage(\"Gone\", 1);")]
    public void A_key_that_English_lacks_is_found_where_it_is_named(string file, string text) =>
        Assert.Equal("2: \"Gone\" has no English text.", Check(file, text));

    /// <summary>
    /// In code a key counts only inside a string. "ByeShort" is used if both its halves occur as
    /// strings, and "Error{code}" covers Error404 but not ErrorBanned.
    /// </summary>
    [Theory]
    [InlineData("Bye", "a.xml", "<track keys=\"0: Hello; 1: Bye\"/>", true)]
    [InlineData("Bye", "a.xml", "<Text key=\"ByeNow\"/>", false)]
    [InlineData("Bye", "A.cs", "Show(\"Bye\");", true)]
    [InlineData("Bye", "A.cs", "class Bye;", false)]
    [InlineData("ByeShort", "A.cs", "key = \"Bye\"; Get(key + \"Short\");", true)]
    [InlineData("ByeShort", "A.cs", "key = \"Hello\"; Get(key + \"Short\");", false)]
    [InlineData("Error404", "A.cs", "Get($\"Error{code}\");", true)]
    [InlineData("Error.Mail", "A.cs", "Get($\"Error.{module}\");", true)]
    [InlineData("ErrorBanned", "A.cs", "Get($\"Error{code}\");", false)]
    public void A_text_is_unused_if_nothing_names_its_key_or_puts_it_together(string key, string file, string text, bool isUsed)
    {
        Write("languages/language_en.lang", $"{key} = a");
        Write(file, text);
        Assert.Equal(isUsed ? 0 : 1, LanguageCheck.FindUnused(_folder, _folder).Count);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private string? Check(string file, string text)
    {
        Write("languages/language_en.lang", English);
        Write(file, text);
        // SingleOrDefault throws on a second mistake, so a row may cause one at most; null means
        // none.
        return LanguageCheck.Run(_folder, _folder).Select(error => $"{error.Line}: {error.Message}").SingleOrDefault();
    }

    /// <summary>
    /// Nothing here creates subfolders such as languages, so the tests rely on AtomicFile.Write to
    /// do it.
    /// </summary>
    private void Write(string file, string text) =>
        AtomicFile.Write(Path.Combine(_folder, file), System.Text.Encoding.UTF8.GetBytes(text));
}
