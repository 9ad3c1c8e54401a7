/*
 * Builds one row per reward that the character lists and this popup offers, then sizes the
 * container to fit. Rows are made in OnCreated, which also counts the visible ones; OnOpen turns
 * that count into a height. Tapping a row is handled by SocialFollowComponent, not here.
 */
using Game.Account;
using Game.Ads;
using Game.Ui;

namespace Game.Social;

/// <summary>Gathers the free rewards: a row for each channel that pays for a visit, and the way to the offer wall.</summary>
public sealed class SocialEngagementPopupPanel : UIPanel
{
    /// <summary>Its height follows the number of rows.</summary>
    [Authored(Required = true)] public Transform mainContainer = null!;

    [Authored] public float minHeight = 400;
    [Authored] public float padding = 50;
    [Authored] public float itemHeight = 150;
    [Authored(Required = true)] public SocialFollowComponent socialMediaPrefab = null!;
    [Authored(Required = true)] public SceneObject spacingContainer = null!;
    [Authored(Required = true)] public TapjoyOfferwallButton tapJoyOfferwallButton = null!;
    [Authored] public Button? offerwallInfoBtn;

    /// <summary>The channels that this popup offers.</summary>
    [Authored] public SocialFollowComponent.SocialMediaType[] activeSocialMediaTypes = [];

    private int _followRows;

    public static void OpenWith() => UIMgr.Current.GotoPanel<SocialEngagementPopupPanel>();

    protected override void OnCreated()
    {
        base.OnCreated();
        // Wired before the character check, so the info button works even when there are no rows
        // to build.
        offerwallInfoBtn?.Clicked.Add(tapJoyOfferwallButton.ShowOfferwallInfo);
        if (Character.GetFirst() is not { } character)
            return;

        var offered = activeSocialMediaTypes.ToHashSet();
        foreach (var reward in character.socialMediaRewards)
        {
            // Matches the reward's symbol to an offered channel by exact name and yields its enum
            // value; other rewards get no row.
            if (!offered.Contains(reward.symbol, out var type))
                continue;

            var row = socialMediaPrefab.Instantiate(spacingContainer);
            row.Set(type, character.claimedSocialMediaRewards.Contains(reward.symbol), reward);
            // Counted after Set, because Set hides a row that lacks a picture or text. A claimed
            // row stays visible and counts.
            _followRows += row.Owner.ActiveSelf ? 1 : 0;
        }
    }

    protected override void OnOpen()
    {
        tapJoyOfferwallButton.SetLevelAllowedAndEnable(true);
        // One item height more than the rows, plus padding, but never below the minimum. With the
        // default numbers, one row gives 350 and is raised to 400, and three rows give 650.
        mainContainer.Resize(Axis.Vertical, Math.Max(minHeight, itemHeight * (_followRows + 1) + padding));
    }
}
