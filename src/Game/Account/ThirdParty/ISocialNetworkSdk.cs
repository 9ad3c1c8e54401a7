namespace Game.Account;

/// <summary>The client library of the social network whose accounts a player can sign in with.</summary>
public interface ISocialNetworkSdk
{
    /// <summary>Null while nobody is signed in.</summary>
    string? AccessToken { get; }

    /// <summary>Called once at each start, before anything else is asked of it.</summary>
    void Init(Action onComplete);

    /// <summary>Asks the player to sign in. <see cref="AccessToken"/> then tells whether they have.</summary>
    void LogIn(string[] readPermissions, Action onAnswer);

    void LogOut();
}
