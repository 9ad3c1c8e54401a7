using Game.Analytics;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Social;

/// <summary>Asks whether the player likes the game, and leads to the page where they can say so.</summary>
public sealed class ReviewPromptPanel : UIPanel
{
    [Authored(Required = true)] public WebSprite speakerImg = null!;
    [Authored(Required = true)] public Button rateButton = null!;

    private string? _reason;
    private Action? _next;

    public override bool LocksLowerLayers => true;

    protected override Selectable FirstFocus => rateButton;

    /// <param name="reason">The occasion, for analytics.</param>
    /// <param name="next">Called once, whatever the answer.</param>
    public static void OpenWith(string? reason, Action? next) => UIMgr.Current
        .EnsurePanel<ReviewPromptPanel>(panel =>
        {
            panel._reason = reason;
            panel._next = next;
            panel.Open();
        })
        .Else(next);

    public void ConcludeRating(bool accepted)
    {
        EventBuilder.ReviewPromptEnd(_reason, accepted).Track();
        Once.Take(ref _next)?.Invoke();
        Close();
        if (accepted)
            AppReviewManager.OpenStoreReview();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        rateButton.Clicked.Add(() => ConcludeRating(accepted: true));
    }

    protected override void OnOpen()
    {
        speakerImg.ImageRef = new ImageRef("collectionicons/review_speaker_icon");
        EventBuilder.ReviewPrompt(_reason).Track();
    }

    protected override void OnCloseClicked() => ConcludeRating(accepted: false);

    /// <summary>If another panel has pushed it aside, whoever waits for the answer still goes on.</summary>
    protected override void OnClose()
    {
        _reason = null;
        Once.Take(ref _next)?.Invoke();
    }
}
