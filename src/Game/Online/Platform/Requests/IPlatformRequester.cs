using Engine.Platform;
using Game.Online.Platform.Auth;
using Game.Serialization;

namespace Game.Online.Platform;

/// <summary>Calls the platform's REST interface. A call never throws: whatever goes wrong fails its promise.</summary>
public interface IPlatformRequester
{
    /// <summary>Asked for a new token when the platform rejects the current one.</summary>
    AuthService AuthService { set; }

    AccessToken? Token { get; set; }

    /// <summary>Sends a request with a body that writes itself.</summary>
    Promise<T> RequestJson<T>(Method method, string uri, ISerializable body, bool includeAuthHeader = true);

    /// <summary>Body and reply are plain records, whose public members have the names of the JSON keys.</summary>
    Promise<T> Request<T>(
        Method method, string uri, object? body = null, bool includeAuthHeader = true, Func<string, T>? parser = null);

    Promise<T> RequestForm<T>(string uri, WebForm form, bool includeAuthHeader = true);

    Promise<T> RequestForm<T>(string uri, WebForm form, Method method, bool includeAuthHeader = true);

    /// <summary>A second requester that speaks for another account. Who is signed in does not change.</summary>
    IPlatformRequester WithAccessToken(TokenResponse token);
}
