using System.Text.Json.Serialization;

namespace Game.Online.Platform.Auth;

/// <summary>An account of the platform.</summary>
public sealed class User
{
    /// <summary>The player's id everywhere, also called the gamer tag.</summary>
    [JsonRequired]
    public long id;

    public string? email;
    public string? language;
    public List<string>? scopes;
    public List<string>? thirdPartyAppAssociations;

    public bool HasQZCredentials() => !string.IsNullOrEmpty(email);

    public bool HasThirdPartyAssociation(AuthThirdParty thirdParty) =>
        thirdParty.GetString() is { } name && thirdPartyAppAssociations?.Contains(name) == true;

    public bool HasAnyCredentials() => HasQZCredentials() || thirdPartyAppAssociations is { Count: > 0 };

    public bool HasScope(string scope) => scopes is not null && (scopes.Contains(scope) || scopes.Contains("*"));
}
