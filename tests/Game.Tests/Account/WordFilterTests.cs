/*
 * Checks a word filter from both sides: disguised words must be caught, harmless names must pass.
 * The filter reports a number along with its verdict, which lets a test see that a disguise was
 * traced back to the right word.
 */
using System.Globalization;
using WordFilter;

namespace Game.Tests.Account;

public sealed class WordFilterTests
{
    /// <summary>
    /// The disguises are spaces between letters, digits in place of letters, repeated letters,
    /// capitals, and other text around the word.
    /// </summary>
    [Theory]
    [InlineData("s h i t", "shit")]
    [InlineData("SH1T", "shit")]
    [InlineData("bassstarrd", "bastard")]
    [InlineData("8 4 5 7 4 2 d", "bastard")]
    [InlineData("hit99ler", "hitler")]
    [InlineData("Der W1chs3r", "wichser")]
    [InlineData("Son of a b1tch", "bitch")]
    [InlineData("a s s h 0 l e", "asshole")]
    [InlineData("You 455wipe", "asswipe")]
    [InlineData("C U N T", "cunt")]
    [InlineData("c0ckhead", "cockhead")]
    [InlineData("m a 5 t u r b 4 t e", "masturbate")]
    [InlineData("5chl4mp3", "schlampe")]
    public void A_disguised_word_is_refused_with_the_number_of_the_plain_one(string disguised, string plain)
    {
        Assert.True(SimpleBadWordFilter.CheckForAny(plain, out var expected));
        Assert.True(SimpleBadWordFilter.CheckForAny(disguised, out var actual));
        Assert.Equal(expected, actual);
    }

    [Fact]
    public void A_culture_with_a_dotless_i_changes_nothing()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("tr-TR");
        Assert.True(SimpleBadWordFilter.CheckForAny("S H I T", out _));
    }

    /// <summary>
    /// Many of these hold a listed word inside a longer one or across a space, as "Fish It Out"
    /// does, although spaced-out letters must be caught.
    /// </summary>
    [Fact]
    public void Harmless_names_pass()
    {
        string[] names =
        [
            "Varrow", "Scunthorpe", "Class Act", "Cassandra", "Nigeria", "Hancock", "Dickens", "Therapist", "Grape", "Essex",
            "Shiitake", "Fish It Out", "Marsch", "Barsch", "Analyst", "Nazim", "Spice", "Fickle Wick", "Who Reads", "Thure",
            "Hobbit Chef", "Orbit Chaser", "Rabbit Chapel", "A Bit Cheeky", "Snigger",
            "Brass Hat", "Glass Hatter", "Compass Hat", "Peacock Head", "Thomas Turbo", "Epic Untamed",
            "Tischlampe", "Frosch Lampe", "Honiggarten", "Diva Gina", "Daffodil Dot", "Symbol Lock", "Tausch Witz",
        ];
        Assert.All(names, name => Assert.False(SimpleBadWordFilter.CheckForAny(name, out _), name));
    }

    [Fact]
    public void Runs_collapse_only_within_one_case() => Assert.Equal("aA", SimpleBadWordFilter.removeDuplicateLetters("aaAA"));
}
