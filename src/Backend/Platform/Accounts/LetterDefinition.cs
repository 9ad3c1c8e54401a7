using Backend.Definitions;
using Backend.Definitions.Reading;

namespace Backend.Platform.Accounts;

/// <summary>The words of a letter that brings a player a code.</summary>
internal sealed class LetterDefinition(Source source)
{
    public const string NewAddress = "new_address";
    public const string NewPassword = "new_password";

    /// <summary>What stands before the code.</summary>
    public Localized Text { get; } = source.Localized("text");
}
