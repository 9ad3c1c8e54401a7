using System.Collections;
using Engine.Platform;
using Game.DevConsole;
using Game.Online.Platform;
using Game.Serialization;
using WordFilter;

namespace Game.Account;

/// <summary>Asks the profanity service, at "profanity_api" or else the platform, about a word. The console uses it.</summary>
public static class RemoteWordCheck
{
    extension(SimpleBadWordFilter)
    {
        /// <summary>Begins the check, whose verdict goes to the console.</summary>
        public static bool RequestRemoteWordCheck(string word)
        {
            ServiceManager.Resolve<CoroutineService>().StartNew("profanity", Check(word));
            return true;
        }
    }

    private static IEnumerator Check(string word)
    {
        var service = ConfigDatabase.Find("profanity_api") is { Length: > 0 } own ? own : ConfigDatabase.GetString("platform");
        using var request = WebRequest.Get(service + Wire.Url($"/dev/checkTextForProfanity?text={word}"));
        yield return request;
        if (request.Error is not null)
        {
            Log.Error(request.Error);
            yield break;
        }

        Log.Info(request.Text);
        var isProfane = Json.Deserialize(request.Text).Member("hasProfanity") as bool?
            ?? SimpleBadWordFilter.CheckForAny(word, out _);
        VexorConsole.Current.Log("Word is " + (isProfane ? "profane" : "fine"));
    }
}
