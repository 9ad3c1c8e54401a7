/*
 * Shows start-up progress through setters that other code calls, and keeps the legal line in step
 * with the current language. The player's id stays hidden until SetQzidText supplies it, after
 * which the button copies it to the clipboard.
 */
using System.Globalization;
using Engine;
using Engine.Authoring;
using Engine.Typography;
using Engine.Widgets;
using Game.Framework;

namespace Game.Shell;

/// <summary>The title screen, which tells what the start-up is doing and how far it has come.</summary>
public sealed class StartupLoadingScreen : Component
{
    [Authored(Required = true)] private Text _headerText = null!;
    [Authored(Required = true)] private LoadingLights _progressBar = null!;
    [Authored(Required = true)] private Text _legalText = null!;
    [Authored(Required = true)] private Text _qzidText = null!;
    [Authored(Required = true)] private Button _qzidButton = null!;

    /// <summary>
    /// Takes finished text, not a language key, so Key is cleared before Value is written.
    /// </summary>
    public void SetHeader(string header)
    {
        _headerText.Key = null;
        _headerText.Value = header;
    }

    public void SetProgress(float progress) => _progressBar.Progress = progress;

    public void SetQzidText(long qzid)
    {
        _qzidText.Owner.ActiveSelf = true;
        // Invariant formatting keeps the digits the same in every locale, and OnClickQzid copies
        // this very text.
        _qzidText.Value = qzid.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnCreated()
    {
        _qzidText.Owner.ActiveSelf = false;
        _qzidButton.Clicked.Add(OnClickQzid);
    }

    protected override void OnEnabled()
    {
        // Subscribed only while enabled; the direct call after it catches a language change that
        // came while the screen was disabled.
        Runtime.Texts.Changed += WriteLegalLine;
        WriteLegalLine();
    }

    protected override void OnDisabled() => Runtime.Texts.Changed -= WriteLegalLine;

    private void OnClickQzid() => Runtime.Host.Clipboard = _qzidText.Value;

    private void WriteLegalLine() => _legalText.Value = LanguageManager.Get("LegalLine", Time.Clock.GetLocalNow().Year);
}
