using Engine.Drawing;
using Game.Audio;
using Game.Collection;
using Game.Ui;

namespace Game.Ads;

/// <summary>
/// Shows one playbill while a wick burns down. It can be closed at any time, but counts as read only after that.
/// </summary>
public sealed class PlaybillPanel : UIPanel
{
    [Authored] public float readingSeconds = 8;
    [Authored(Required = true)] public Text shopText = null!;
    [Authored(Required = true)] public Text headlineText = null!;
    [Authored(Required = true)] public Text smallPrintText = null!;
    [Authored(Required = true)] public WebSpine keeper = null!;
    [Authored(Required = true)] public Button keeperButton = null!;
    [Authored(Required = true)] public Graphic keeperField = null!;

    /// <summary>What is printed in the bill's ink.</summary>
    [Authored] public Graphic[] inked = [];

    /// <summary>Its width is the time that is left, and it carries the flame.</summary>
    [Authored(Required = true)] public Transform wick = null!;

    /// <summary>The wick with its holder. The done button takes its place.</summary>
    [Authored(Required = true)] public SceneObject burning = null!;

    [Authored(Required = true)] public Button doneButton = null!;
    [Authored] public SoundFX? chime;

    private Playbill _bill = null!;
    private Action? _onKeeperClicked;
    private Action<bool>? _onLeft;
    private bool _isMuted;
    private float _secondsLeft;

    private bool IsRead => _secondsLeft <= 0;

    /// <param name="bill">The one to show.</param>
    /// <param name="isMuted">The chime at the end stays silent.</param>
    /// <param name="onKeeperClicked">Called at each tap on the shopkeeper.</param>
    /// <param name="onLeft">Called once, however the panel closes, with whether the bill was read.</param>
    public void Show(Playbill bill, bool isMuted = false, Action? onKeeperClicked = null, Action<bool>? onLeft = null)
    {
        Close();
        _bill = bill;
        _isMuted = isMuted;
        _onKeeperClicked = onKeeperClicked;
        _onLeft = onLeft;
        Open();
    }

    public override void OnStandaloneRun() => _bill = Playbills.Hanging[0];

    protected override void OnCreated()
    {
        base.OnCreated();
        doneButton.Clicked.Add(Close);
        keeperButton.Clicked.Add(() =>
        {
            keeper.PlayAnimationOnce("Cheer");
            _onKeeperClicked?.Invoke();
        });
    }

    protected override void OnOpen()
    {
        shopText.Value = _bill.Shop;
        headlineText.Value = _bill.Headline;
        smallPrintText.Value = _bill.SmallPrint;
        keeper.Set(_bill.keeper);
        keeperField.Color = _bill.field;
        foreach (var graphic in inked)
            graphic.Color = _bill.ink;

        _secondsLeft = readingSeconds;
        ShowWick();
    }

    protected override void OnFrame()
    {
        if (IsClosed || IsRead)
            return;

        _secondsLeft -= Time.UnscaledDelta;
        ShowWick();
        if (!IsRead)
            return;

        doneButton.Select();
        keeper.PlayAnimationOnce("Cheer");
        if (!_isMuted)
            chime?.PlayOnce();
    }

    protected override void OnClose() => Once.Take(ref _onLeft)?.Invoke(IsRead);

    private void ShowWick()
    {
        burning.ActiveSelf = !IsRead;
        doneButton.Owner.ActiveSelf = IsRead;
        wick.Resize(Axis.Horizontal, wick.Parent!.Size.X * Math.Max(0, _secondsLeft) / readingSeconds);
    }
}
