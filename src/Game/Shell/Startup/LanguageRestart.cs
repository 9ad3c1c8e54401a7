using System.Collections;
using Game.Account;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Ui;
using static Game.Framework.LanguageManager;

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
        var (started, last) = (CurrentLanguage, CurrentLanguage);
        instance.OnLanguageChanged += () =>
        {
            // The texts of the bundles come after those that are built in, and raise the event once more.
            if (CurrentLanguage == last)
                return;

            last = CurrentLanguage;
            if (last != started)
                ServiceManager.Resolve<CoroutineService>().StartRoutine(StartOver(orReturnTo: started));
        };
    }

    private static IEnumerator StartOver(ISOLanguage orReturnTo)
    {
        using var uiLock = UIMgr.Current.MakeLockScope(new object());

        // The log-in would otherwise bring the old language back.
        var isAccepted = false;
        Response? refusal = null;
        User.SetLanguage(CurrentLanguage.ToIsoString())
            .OnSuccess(_ => isAccepted = true)
            .OnError(response => refusal = response)
            .Send();
        yield return Wait.Until(() => isAccepted || refusal is not null);
        if (refusal is not null)
        {
            SetLanguage(orReturnTo.ToIsoString());
            ErrorLogger.HandleError(refusal);
            yield break;
        }

        // A restart forgets what the server has not heard of.
        var queue = IdleControllerQueue.Current;
        queue.SendSoon();
        yield return Wait.Until(() => queue.IsIdle);

        ReentryPopupPanel.IgnoreShortAbsences();
        ServiceManager.OnTeardown();
    }
}
