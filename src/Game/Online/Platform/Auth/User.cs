namespace Game.Online.Platform.Auth;

/// <summary>Stand-in: a platform account, of which only the id is known.</summary>
public sealed class User
{
    public long id { get; set; }
}
