using Engine.Animation;
using Engine.Tweening;
using Game.Audio;
using Game.Ui;

namespace Game.Shell;

/// <summary>The title screen, which tells what the start-up is doing and how far it has come.</summary>
public sealed class StartupLoadingScreen : Component
{
    // Time for the last lamps to come on, and for the panels behind to finish opening. The blind's slow beginning adds to it.
    private const float SecondsBeforeLeaving = 0.15f;
    private const float SecondsToLeave = 0.45f;

    // Takes along what hangs from the blind's lower edge.
    private const float Overshoot = 1.1f;

    [Authored(Required = true)] private Text _headerText = null!;
    [Authored(Required = true)] private UIMaterialFill _progressBar = null!;
    [Authored(Required = true)] private Text _legalText = null!;
    [Authored(Required = true)] private Text _qzidText = null!;
    [Authored(Required = true)] private Button _qzidButton = null!;
    [Authored(Required = true)] private SoundFX _bgMusic = null!;
    [Authored] private SoundFX? _outroSound = null;

    /// <summary>All that is seen of it. It is pulled up like a shop's blind, with the game standing ready behind.</summary>
    [Authored(Required = true)] private Transform _blind = null!;

    private string _qzid = "";

    public void SetHeader(string header)
    {
        _headerText.Key = null;
        _headerText.Value = header;
    }

    public void SetProgress(float progress) => _progressBar.SetFill(progress);

    public void SetQzidText(long qzid)
    {
        _qzid = $"{qzid}";
        _qzidText.Owner.ActiveSelf = true;
        WriteSmallPrint();
    }

    public void PlayMusic() => _bgMusic.PlayOnce();

    public void StopMusic()
    {
        _bgMusic.Stop();
        _outroSound?.PlayOnce();
    }

    /// <summary>Gives way to the game, and is gone in under a second.</summary>
    public new void Destroy()
    {
        SetProgress(1);
        _blind.MoveYTo(_blind.Rect.Height * Overshoot, SecondsToLeave)
            .Eased(Ease.InCubic).After(SecondsBeforeLeaving).WhenDone(Owner.Destroy);
    }

    protected override void OnCreated()
    {
        _qzidText.Owner.ActiveSelf = false;
        _qzidButton.Clicked.Add(OnClickQzid);
    }

    protected override void OnEnabled()
    {
        Runtime.Texts.Changed += WriteSmallPrint;
        WhileEnabled.Add(() => Runtime.Texts.Changed -= WriteSmallPrint);
        WriteSmallPrint();
    }

    private void OnClickQzid() => Runtime.Host.Clipboard = _qzid;

    private void WriteSmallPrint()
    {
        _legalText.Value = LanguageManager.Get("LegalLine", Time.Clock.GetLocalNow().Year);
        _qzidText.Value = LanguageManager.Get("PlayerId", _qzid);
    }
}
