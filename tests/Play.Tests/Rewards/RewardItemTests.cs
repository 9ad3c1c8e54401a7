using Engine;
using Game.Online.Platform.Events;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Game.Ui.UISystem;

namespace Play.Tests.Rewards;

public sealed class RewardItemTests : RewardGame
{
    private readonly ReceivedRewardItem _card;

    public RewardItemTests()
    {
        RewardFlow.ShowBasic([SunstonesOf(1)], null);
        _card = Await<RewardPopupPanel>().rewardDisplay;
    }

    [Fact]
    public void Labels_are_made_singular_and_broken_near_their_middle()
    {
        (string Name, int Quantity, string Shown)[] cases =
        [
            ("Buttons", 1, "Button"),
            ("Buttons", 2, "Buttons"),
            ("Sixteen letters!", 2, "Sixteen letters!"),
            ("The Hourglass Works Ltd", 2, "The Hourglass\nWorks Ltd"),
            ("A an Unpronounceability", 2, "A\nan Unpronounceability"),
            ("Sanduhrenwerkstatt", 2, "Sanduhrenwerkstatt"),
        ];
        foreach (var (name, quantity, shown) in cases)
        {
            _card.SetSingular(new Reward { quantity = quantity, Resource = new Patches(name, default) });
            Assert.Equal(shown, _card.label!.Value);
        }
    }

    [Fact]
    public void Several_of_a_thing_are_named_in_the_plural_if_it_has_one()
    {
        (string Symbol, int Quantity, string Shown)[] cases =
        [
            ("currency.hard_currency", 1, "Sunstone"), ("currency.hard_currency", 2, "Sunstones"),
            ("material.feather", 2, "Feathers"), ("currency.soft_currency", 2, "Brass"), ("agent.wick", 2, "Wick"),
        ];
        foreach (var (symbol, quantity, shown) in cases)
        {
            _card.Set(Grant(symbol, quantity));
            Assert.Equal(shown, _card.label!.Value);
        }
    }

    [Fact]
    public void Shards_show_how_far_they_go()
    {
        (int Shards, int Needed, string Text, float Fill, bool Notifies)[] cases =
            [(5, 10, "5/10", 0.5f, false), (10, 10, "10/10", 1, false), (11, 10, "11/10", 1.1f, true), (3, 0, "Max", 1, false)];
        var bar = _card.shardDisplay;
        foreach (var (shards, needed, text, fill, notifies) in cases)
        {
            _card.Set(new Reward { quantity = 2, Resource = new Patches("Odo", new ShardState(shards, needed, 1)) });
            Assert.Equal((text, fill), (bar.fillText.Value, bar.fillBar.fillAmount));
            Assert.Equal(notifies, bar.upgradableNotification.IsRunning);
            Assert.Equal(("2", ""), (bar.quantityText.Value, _card.quantityText!.Value));
        }

        _card.Set(BrassOf(0));
        Assert.Equal((0, 1, ""), (bar.canvasGroup.Alpha, _card.quantityGroup.Alpha, _card.quantityText!.Value));
    }

    [Fact]
    public void A_symbol_shows_only_what_is_at_hand()
    {
        _card.Set(new EventReward { obtain = [new EventObtain("currency.soft_currency", 0)] });
        Assert.Equal(("Brass", "0"), (_card.label!.Value, _card.quantityText!.Value));

        _card.Set("currency.unheard_of", 7);
        Assert.Equal(("", "0", null), (_card.label.Value, _card.quantityText.Value, _card.icon!.ImageRef));
    }

    [Fact]
    public void A_member_of_the_climb_has_no_event_badge()
    {
        _card.eventPip!.Set(new Game.Idle.ContentArchetype.EventOverride());
        Assert.True(_card.eventPip.IsRunning);

        _card.Set(Grant("agent.wick", 1));
        Assert.False(_card.eventPip.IsRunning);
    }

    [Fact]
    public void Only_a_member_whom_the_player_lacks_has_a_banner()
    {
        var item = Runtime.Assets.Load<Engine.Authoring.Template>("rewards/promised").Instantiate(_card.Owner)
            .Get<BannerableRewardItem>()!;
        Give("agent.odo", 1);

        foreach (var (symbol, isNew) in new[] { ("agent.odo", false), ("currency.soft_currency", false), ("agent.wick", true) })
        {
            item.Set(new EventReward { obtain = [new EventObtain(symbol, 1)] }, "First prize");
            Host.Run(seconds: 0.5);
            Assert.Equal(isNew, item.Banner.BannerText.IsRunning);
        }

        Look("reward-promised");
    }

    private sealed record Patches(string Name, ShardState State) : IDisplayableResource, IShardedRewardArchetype
    {
        public ImageRef? Icon => null;

        public string ShortName => "";

        public ShardState GetShardState() => State;
    }
}
