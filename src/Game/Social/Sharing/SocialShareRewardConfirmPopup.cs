/*
 * Runs one post from proposal to outcome. OpenWith fills the panel through Set, and OnConfirm
 * sends the edited text and starts a timeout routine. The reply and the timeout then race: a reply
 * in time closes the popup and shows the reward or the error, while the timeout closes it and
 * opens the pending notice. The routine in _rewardTimeoutCoroutine also identifies the post, so a
 * late reply still reports its result but cannot close a popup that has moved on.
 */
using System.Collections;
using Game.Account;
using Game.Analytics;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards;
using Game.Ui;

namespace Game.Social;

/// <summary>Lets the player edit a proposed post and send it, and waits a while for the reward.</summary>
public sealed class SocialShareRewardConfirmPopup : UIPanel
{
    /// <summary>
    /// Counted in real seconds from the moment the post is sent.
    /// </summary>
    [Authored] public float TIMEOUT_SECONDS = 10;
    [Authored(Required = true)] public InputField message = null!;
    [Authored(Required = true)] public SceneObject rewardContainer = null!;
    [Authored(Required = true)] public RewardItem rewardPrefab = null!;
    [Authored(Required = true)] public LoadingSpinnerView spinner = null!;
    [Authored(Required = true)] public Button confirmButton = null!;
    [Authored(Required = true)] public Button cancelButton = null!;

    private Action? _onConfirm;
    /// <summary>
    /// Set only while a post awaits its reply; OnClose empties it.
    /// </summary>
    private Routine? _rewardTimeoutCoroutine;

    protected override Selectable FirstFocus => confirmButton;

    private ViewPool<RewardItem> Cells => field ??= new(rewardPrefab, rewardContainer);

    /// <param name="tweetText">The proposal.</param>
    /// <param name="filename">A screenshot that belongs to the moment. This popup never sends it.</param>
    /// <param name="rewards">Null for those that the character's record names.</param>
    /// <param name="onConfirm">Called when the post has been accepted.</param>
    public static void OpenWith(string tweetText, string? filename, List<SocialMediaRewards>? rewards, Action? onConfirm) =>
        UIMgr.Current.GotoPanel<SocialShareRewardConfirmPopup>(popup => popup.Set(tweetText, rewards, onConfirm));

    public void Set(string tweetText, List<SocialMediaRewards>? rewards, Action? onConfirm)
    {
        _onConfirm = onConfirm;
        message.Value = tweetText;
        // OnConfirm disables the button and OnClose leaves it so, hence each filling must enable
        // it again.
        confirmButton.Interactable = true;
        spinner.Owner.ActiveSelf = false;
        // An empty list stays empty; only null falls back to the character, and without a
        // character or its list no cells are shown.
        Cells.Show(rewards ?? Character.GetFirst()?.sharingSocialMediaRewards ?? [], (cell, reward) => cell.Set(reward));
    }

    public override void OnStandaloneRun() =>
        Set(TwitterService.GetComposeTweet(ShareableMomentType.NewAgent, "Odo"), null, null);

    protected override void OnCreated()
    {
        base.OnCreated();
        confirmButton.Clicked.Add(OnConfirm);
        cancelButton.Clicked.Add(Close);
        // Editing during the wait must not enable a second send. Text of blanks only, such as "
        // ", trims to length 0 and disables the button.
        message.Changed.Add(text => confirmButton.Interactable = _rewardTimeoutCoroutine is null && text.Trim().Length > 0);
    }

    protected override void OnClose()
    {
        Once.Take(ref _rewardTimeoutCoroutine)?.Stop();
        spinner.Stop();
        spinner.Owner.ActiveSelf = false;
    }

    private void OnConfirm()
    {
        // The reply may come after the timeout, when the popup has been filled for another moment.
        var onConfirm = _onConfirm;
        // Declared before the callbacks so that they capture the variable itself and read the
        // routine assigned to it after sending.
        Routine? wait = null;
        var post = TwitterService.TwitterPostStatus(
            message.Value, null, Character.GetTwitterSharingCardUri(),
            reply => OnPostSuccess(reply, onConfirm, wait), reply => OnPostFailed(reply, wait));
        // With no filename passed, null can only mean that the account is not linked.
        if (post is null)
        {
            Close();
            TwitterService.ShowError(LanguageManager.Get("TwitterError401"));
            return;
        }

        post.Send();
        confirmButton.Interactable = false;
        wait = _rewardTimeoutCoroutine = StartRoutine(WaitForRewards());
        spinner.Owner.ActiveSelf = true;
        spinner.Play(showText: false, showImg: true, null);
    }

    private IEnumerator WaitForRewards()
    {
        yield return Wait.RealSeconds(TIMEOUT_SECONDS);
        Close();
        SocialShareRewardPendingPopup.OpenWith(
            LanguageManager.Get("TwitterRewardsPendingTitle"), LanguageManager.Get("TwitterRewardsPendingBody"), null, null);
    }

    private void CloseIfStillWaiting(Routine? wait)
    {
        // After a timeout or cancel the field is null, and after a newer post it holds another
        // routine; neither equals the old one, so the popup stays as it is.
        if (_rewardTimeoutCoroutine == wait)
            Close();
    }

    private void OnPostSuccess(Response response, Action? onConfirm, Routine? wait)
    {
        // Runs even when the reply comes after the timeout, since the post was accepted all the
        // same.
        onConfirm?.Invoke();
        EventBuilder.TwitterStatusEvent(TwitterService.AnalyticsEvent_PostStatusFinished, true, "").Track();
        Log.Info($"OnPostSuccess {response.rawRequest.Status}");
        // Closes before the reward is shown, so that this popup is not left open with it.
        CloseIfStillWaiting(wait);
        TwitterService.ProcessReward(response);
    }

    private void OnPostFailed(Response response, Routine? wait)
    {
        CloseIfStillWaiting(wait);
        var code = $"{response.rawRequest.Status}";
        EventBuilder.TwitterStatusEvent(TwitterService.AnalyticsEvent_PostStatusFinished, false, code).Track();
        Log.Info($"OnPostFailed {code}");
        TwitterService.ParseAndShowTwitterError(response);
    }
}
