using Game.Account;
using Game.Framework;
using Game.Idle;

namespace Game.Shell;

/// <summary>
/// Completes a change of language in the running game. Labels with a key follow by themselves, but the names of things came
/// from the server in the old language, and stand in sentences all over the screens. So the game starts over.
/// </summary>
internal static class LanguageRestart
{
    /// <summary>Watches the language from now until the next restart.</summary>
    public static void Arm()
    {
        var shown = LanguageManager.CurrentLanguage;
        var app = ServiceManager.Resolve<QZApp>();
        LanguageManager.instance.OnLanguageChanged += TellServer;

        // The log-in would otherwise bring the old language back.
        void TellServer()
        {
            if (LanguageManager.CurrentLanguage == shown)
                return;

            shown = LanguageManager.CurrentLanguage;
            User.SetLanguage(shown.ToIsoString()).OnSuccess(_ => Restart()).OnError(ErrorLogger.HandleError).Send();
        }

        void Restart()
        {
            if (ServiceManager.Find<QZApp>() != app)
                return;

            ServiceManager.Resolve<TickworkService>().HandleQuit();
            ServiceManager.OnTeardown();
        }
    }
}
