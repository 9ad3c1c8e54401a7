namespace Game.Online.Platform.Auth;

public sealed record AvailabilityRequest(string email);

public sealed record AvailabilityResponse(bool available);

public sealed class CustomerRegistrationRequest
{
    public required string email;
    public required string password;
    public required string projectName;
}

public sealed record CustomerRegistrationResponse(string cid, string pid, TokenResponse token);
