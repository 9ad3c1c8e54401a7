using Game.Ads;
using Game.Live;
using Game.Online.GameServer;
using Game.Ui;

namespace Game.Rewards;

/// <summary>Announces a grant that the server has credited already, under a title and a message of the caller's.</summary>
public sealed class GenericRewardPanel : UIPanel
{
    [Authored(Required = true)] public Button continueButton = null!;
    [Authored(Required = true)] public Text descTitle = null!;
    [Authored(Required = true)] public Text descText = null!;
    [Authored(Required = true)] public SceneObject rewardContainer = null!;
    [Authored(Required = true)] public RewardItem rewardPrefab = null!;

    protected override Selectable FirstFocus => continueButton;

    private ViewPool<RewardItem> Cells => field ??= new(rewardPrefab, rewardContainer);

    public static void OpenWith(string title, string inputMessage, ContextRewards? rewards) =>
        Interlude.RunOutside(() => UIMgr.Current.EnsurePanel<GenericRewardPanel>(panel =>
        {
            panel.Set(title, inputMessage, rewards);
            panel.Open();
        }));

    /// <summary>Sets what is shown; without rewards, the panel keeps what it showed last.</summary>
    public void Set(string title, string inputMessage, ContextRewards? rewards)
    {
        if (rewards is null)
        {
            Log.Warning("GenericRewardPanel Set Missing rewards", this);
            return;
        }

        descTitle.Value = title;
        descText.Value = inputMessage;
        Cells.Show(rewards.contents.Where(reward => reward is not null), (cell, reward) => cell.Set(reward));
    }

    public override void OnStandaloneRun() => Set(
        LanguageManager.Get("TwitterRewardsTitle"),
        LanguageManager.Get("TwitterRewardsBody"),
        new ContextRewards { contents = [SampleAdRewards.Sunstones(1)] });

    protected override void OnCreated()
    {
        base.OnCreated();
        continueButton.Clicked.Add(Close);
    }
}
