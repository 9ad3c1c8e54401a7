using System.Collections;
using System.Globalization;
using Engine;
using Engine.Authoring;
using Engine.Widgets;
using Game.Account;
using Game.Framework;
using Game.Idle;
using Game.Services;
using Game.Ui;
using static Game.Framework.LanguageManager;

namespace Game.Shell;

/// <summary>
/// Lets the player choose among the languages that the game speaks. The server keeps the choice; and since the names of
/// machines, members and buildings come from there too, the game then loads anew.
/// </summary>
public sealed class LanguageChoice : Component
{
    [Authored(Required = true)] private Dropdown _dropdown = null!;

    private ISOLanguage[] _languages = [];

    protected override void OnCreated()
    {
        _languages = [.. Enum.GetValues<ISOLanguage>().Where(HasLanguage)];
        _dropdown.Options = [.. _languages.Select(language => CultureInfo.GetCultureInfo(language.ToIsoString()).NativeName)];
        _dropdown.ValueChanged.Add(
            index => ServiceManager.Resolve<CoroutineService>().StartRoutine(SwitchTo(_languages[index])));
    }

    protected override void OnEnabled() => ShowCurrent();

    private void ShowCurrent() => _dropdown.SetValueWithoutNotify(Array.IndexOf(_languages, CurrentLanguage));

    private IEnumerator SwitchTo(ISOLanguage language)
    {
        using var uiLock = ServiceManager.Resolve<UIMgr>().MakeLockScope(this);
        bool? isAccepted = null;
        User.SetLanguage(language.ToIsoString())
            .OnSuccess(_ => isAccepted = true)
            .OnError(_ => isAccepted = false)
            .Send();
        yield return Wait.Until(() => isAccepted.HasValue);
        if (isAccepted is false)
        {
            ShowCurrent();
            ServiceManager.Resolve<ErrorLogger>().OnError(Get("Error"), Get("ErrorText"), onConfirm: null, onCancel: null);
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
