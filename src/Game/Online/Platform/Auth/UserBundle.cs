namespace Game.Online.Platform.Auth;

/// <summary>An account with a token that opens it. Bundles of one account are equal, whatever their tokens.</summary>
public sealed record UserBundle(User User, TokenResponse Token)
{
    public bool Equals(UserBundle? other) => other?.User.id == User.id;

    public override int GetHashCode() => User.id.GetHashCode();
}
