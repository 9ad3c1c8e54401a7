/*
 * Displays one errand and passes a click on its button back to the board, which does the request.
 */
using Game.Rewards;

namespace Game.Ads;

/// <summary>One errand: its pay, and either its progress, the button that hands it in, or the stamp of a paid one.</summary>
public sealed class ErrandRow : Component
{
    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public RewardItem rewardItem = null!;
    [Authored(Required = true)] public Slider progressBar = null!;
    [Authored(Required = true)] public Text progressText = null!;
    [Authored(Required = true)] public Button handInButton = null!;
    [Authored(Required = true)] public SceneObject paidStamp = null!;

    public void Set(Errand errand, Action<Errand> onHandIn)
    {
        titleText.Value = errand.title;
        rewardItem.Set(errand.reward);
        // The cast comes first, as whole-number division would turn 6 of 12 into 0 instead of 0.5.
        progressBar.Value = (float)errand.progress / errand.target;
        progressText.Value = $"{errand.progress} / {errand.target}";
        // Exactly one of bar, stamp and button is active after these three assignments.
        progressBar.Owner.ActiveSelf = !errand.paid && !errand.CanBeHandedIn;
        paidStamp.ActiveSelf = errand.paid;
        handInButton.Owner.ActiveSelf = errand.CanBeHandedIn;
        // The same row may be set repeatedly, and an earlier handler would hand in its old errand
        // too.
        handInButton.Clicked.Clear();
        handInButton.Clicked.Add(() => onHandIn(errand));
    }
}
