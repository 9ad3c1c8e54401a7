using Engine.Interaction;
using Game.Online.Platform.Payments;
using Game.Ui;

namespace Game.Store;

/// <summary>
/// The dialog of the <see cref="PracticeTill"/>. It stands in for a store's own screens, which lie outside the game: so it is
/// above the spinner, and can be answered under the lock that the purchase holds.
/// </summary>
public sealed class TillPanel : UIPanel
{
    [Authored(Required = true)] public Text productName = null!;
    [Authored(Required = true)] public Text price = null!;
    [Authored(Required = true)] public Button ringButton = null!;
    [Authored(Required = true)] public Button leaveButton = null!;

    private Action<bool>? _answer;

    public override bool LocksLowerLayers => true;

    protected override Selectable FirstFocus => leaveButton;

    /// <param name="answer">Gets true for "Ring it", and false however else the dialog ends.</param>
    public static void Ask(StoreProduct product, Action<bool> answer) => UIMgr.Current
        .EnsurePanel<TillPanel>(panel =>
        {
            panel.Show(product);
            panel._answer = answer;
            panel.Open();
        })
        .Else(() => answer(false));

    public override void OnStandaloneRun() =>
        Show(new StoreProduct("", "A handful of sunstones", 0, LanguageManager.Get("TillPrice"), ""));

    public override bool OnEscapePressed()
    {
        Close();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        leaveButton.Clicked.Add(Close);
        ringButton.Clicked.Add(() =>
        {
            var answer = Once.Take(ref _answer);
            CloseWith(() => answer?.Invoke(true));
        });
    }

    protected override void OnOpen() => Runtime.Pointer.NoteQuestion();

    protected override void OnFrame()
    {
        // The panel manager passes no key on while the interface is locked.
        if (IsOpen && uiMgr.IsAnyUILocked && Input.WasBackReleased)
            Close();
    }

    protected override void OnClose() => Once.Take(ref _answer)?.Invoke(false);

    protected override void OnInteractableChanged() => canvasGroup.Interactable = IsReady;

    private void Show(StoreProduct product) => (productName.Value, price.Value) = (product.Description, product.PriceText);
}
