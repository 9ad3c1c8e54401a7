using Game.Framework;
using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Shell;

/// <summary>
/// Stand-in: the words for a banned player. It knows a ban when it sees one, but tells neither reason nor end.
/// </summary>
public static class PlayerBan
{
    public static bool ExtractError(Response response, out string title, out string body)
    {
        var isBan = response.rawRequest.Status == 403
            && Json.Deserialize(response.rawRequest.Text) is ArrayDict reply && reply.ContainsKey("ban");
        (title, body) = isBan ? (LanguageManager.Get("ErrorBanned"), LanguageManager.Get("ErrorBannedText")) : ("", "");
        return isBan;
    }
}
