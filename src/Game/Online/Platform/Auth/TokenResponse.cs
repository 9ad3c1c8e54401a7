using System.Text.Json;
using System.Text.Json.Serialization;

namespace Game.Online.Platform.Auth;

/// <summary>A pair of tokens as the platform hands it out. Not a record, whose text form would show them.</summary>
public sealed class TokenResponse : IJsonOnDeserialized
{
    public string access_token = "";
    public string? token_type;

    /// <summary>The lifetime of the access token, in milliseconds.</summary>
    public long expires_in;

    public string refresh_token = "";

    // An empty pair would replace the stored one, and the player would come back as somebody new.
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (access_token is "" || refresh_token is "")
            throw new JsonException("Expected an access token and a refresh token.");
    }
}
