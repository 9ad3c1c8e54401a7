using System.Text.RegularExpressions;
using Game.Analytics;
using Game.Online.GameServer;

namespace Game.Social;

// Composing a post, sending it, and what comes back.
public sealed partial class TwitterService
{
    /// <summary>One of the moment's two texts, with its detail put in.</summary>
    public static string GetComposeTweet(ShareableMomentType shareableMomentType, string? dynamicText)
    {
        var variant = Dice.Range(1, 3);
        var key = shareableMomentType switch
        {
            ShareableMomentType.NewAgent => $"TwitterShareNewAgent{variant}",
            ShareableMomentType.OpComplete => $"TwitterShareOpComplete{variant}",
            _ => $"TwitterShareLeaderboard{variant}",
        };
        var text = LanguageManager.Get(key, dynamicText);
        return text.Length > 0 ? text : LanguageManager.Get("TwitterShareDefaultTweet");
    }

    /// <summary>Prepares a post, for the caller to send.</summary>
    /// <returns>Null if the account is not linked, or the picture <paramref name="filename"/> cannot be read.</returns>
    public static NetMsg.Builder? TwitterPostStatus(
        string status, string? filename, string? cardURI, CallbackDelegate? successCallback, CallbackDelegate? failureCallback)
    {
        if (!Authorized)
        {
            Log.Warning("TwitterPostStatus tokens not set, run twitter init/authorization");
            return null;
        }

        var hasImage = !string.IsNullOrEmpty(filename);
        var image = hasImage ? ReadImage(filename!) : "";
        if (image is null)
            return null;

        EventBuilder.TwitterPostStatus(AnalyticsEvent_PostStatus, hasImage, cardURI).Track();
        var post = NetMsg.Post("twitter/status").Param("status", status);
        if (!string.IsNullOrEmpty(cardURI))
        {
            Log.Info("TwitterPostStatus including card uri");
            post.Param("card_uri", cardURI);
        }

        if (hasImage)
        {
            Log.Info("TwitterPostStatus including image");
            post.Param("image", image);
        }

        return post.OnSuccess(successCallback ?? TwitterPostSuccess).OnError(failureCallback ?? TwitterPostFailure);
    }

    public static void TwitterPostSuccess(Response response) => Log.Info($"TwitterSuccess {response.rawRequest.Status}");

    public static void TwitterPostFailure(Response response)
    {
        Log.Info($"TwitterFailure {response.rawRequest.Status}");
        ParseAndShowTwitterError(response);
    }

    /// <summary>Shows the reward, if the reply to a post has one.</summary>
    public static void ProcessReward(Response response) =>
        Current._claimManager.TryHandleDispatch(ContextRewards.In(response.payload));

    /// <summary>Explains a failed request. The first run of digits in the reply is the network's code for the reason.</summary>
    public static void ParseAndShowTwitterError(Response response)
    {
        var request = response.rawRequest;
        var message = Digits().Match(request.Text).Value switch
        {
            "" => LanguageManager.Get("TwitterErrorConnection"),
            ("429" or "401" or "400" or "403" or "186" or "187") and var code => LanguageManager.Get($"TwitterError{code}"),
            _ => LanguageManager.Get("TwitterErrorOther", request.Status),
        };
        ErrorLogger.Tell(response, LanguageManager.Get("TwitterErrorTitle"), message);
    }

    internal static void ShowError(string message) => ErrorLogger.Tell(LanguageManager.Get("TwitterErrorTitle"), message);

    private static string? ReadImage(string filename)
    {
        try
        {
            return Convert.ToBase64String(File.ReadAllBytes(filename));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Warning($"TwitterPostStatus unable to find {filename} file, skipping tweet {problem.Message}");
            return null;
        }
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();
}
