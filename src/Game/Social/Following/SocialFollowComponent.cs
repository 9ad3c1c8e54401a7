using Engine.Drawing;
using Game.Analytics;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards;

namespace Game.Social;

/// <summary>A row that opens one of the game's channels, and claims the reward for that with the same tap.</summary>
public sealed class SocialFollowComponent : Component
{
    [Authored(Required = true)] public RewardItem rewardItem = null!;
    [Authored(Required = true)] public Image socialIcon = null!;
    [Authored] public Image? socialIconBackground;
    [Authored(Required = true)] public Graphic middleBackground = null!;
    [Authored(Required = true)] public Text messageTxt = null!;
    [Authored(Required = true)] public Button button = null!;

    /// <summary>The colour of a row whose reward has been claimed.</summary>
    [Authored] public Color disabledColour;

    [Authored] public SocialMediaTypeItem[] socialMediaIconList = [];

    private SocialMediaTypeItem _typeItem = null!;

    /// <summary>The networks, in lower case because the names are sent to the server and compared with its symbols.</summary>
    public enum SocialMediaType { facebook, instagram, reddit, twitter, newsletter, website, none }

    public static void RequestReward(SocialMediaType rewardType) => NetMsg.Post("idle/collect_social")
        .Param("reward_type", $"{rewardType}")
        .OnSuccess(response => SocialRewardPanel.OnRewardSuccess(response, $"{rewardType}"))
        .OnError(response => SocialRewardPanel.OnRewardFailed(response, $"{rewardType}"))
        .Send();

    public SocialMediaTypeItem? GetSocialMediaTypeItem(SocialMediaType type) =>
        Array.Find(socialMediaIconList, item => item.type == type);

    /// <summary>A channel for which the row has no picture or text hides the row.</summary>
    public void Set(SocialMediaType type, bool claimed, SocialMediaRewards reward)
    {
        var item = GetSocialMediaTypeItem(type);
        if (item is not { sprite: not null, requestMessageKey.Length: > 0 })
        {
            Log.Error(item is null ? "SocialFollowComponent type is null" : "SocialFollowComponent key or sprite is null", this);
            Owner.ActiveSelf = false;
            return;
        }

        _typeItem = item;
        socialIcon.Picture = item.sprite;
        socialIconBackground?.Picture = item.background;
        socialIconBackground?.Material = item.defaultMaterial;
        messageTxt.Value = LanguageManager.Get(item.requestMessageKey);
        rewardItem.Set(reward);
        rewardItem.SetLabel($"+{reward.Quantity}", singular: false);
        if (claimed)
            DisableButton();
    }

    public void DisableButton()
    {
        button.Interactable = false;
        middleBackground.Color = disabledColour;
    }

    protected override void OnCreated() => button.Clicked.Add(OnClick);

    private void OnClick()
    {
        EventBuilder.SocialMediaClicked($"{_typeItem.type}").Track();
        DisableButton();
        TownPages.Open(_typeItem.url);
        RequestReward(_typeItem.type);
    }

    /// <summary>How one channel looks, and where it is.</summary>
    [Authored]
    public sealed class SocialMediaTypeItem
    {
        public SocialMediaType type;
        public Picture? sprite;
        public Picture? background;
        public string requestMessageKey = "";
        public string url = "";
        public Material? defaultMaterial;
    }
}
