using Engine;
using Game.Account;
using Game.Collection;
using Game.Currency;
using Game.Framework;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Ui;

namespace Play.Tests.Hud;

public sealed class BadgeTests : HudGame
{
    private static NotificationStateTracker Tracker => ServiceManager.Resolve<NotificationStateTracker>();

    private static Agent Wick => Character.GetFirst()!.collection.Single(agent => agent.Archetype!.Name == "Wick");

    [Fact]
    public void A_composite_is_on_until_the_last_of_its_parts_is_off()
    {
        var (first, second) = (new NotificationAtom(), new NotificationAtom());
        first.Set(true);
        var icon = new SceneObject("Badge").Add<AtomNotificationIcon>();
        icon.Set(new CompositeNotificationAtom(first, second));

        second.Set(true);
        first.Set(false);
        first.Set(false);
        Assert.True(icon.Owner.ActiveSelf);

        second.Set(false);
        Assert.False(icon.Owner.ActiveSelf);
    }

    [Fact]
    public void A_member_is_marked_while_new_and_again_once_both_patches_and_brass_suffice()
    {
        var wick = Recruit();
        var icon = new SceneObject("Badge").Add<UpgradableNotificationIcon>();
        icon.newPip = new SceneObject("New");
        icon.Set(wick);
        Assert.Equal((true, false, true), Marks());

        wick.ClearNewish();
        icon.Set(wick);
        Assert.Equal((false, false, false), Marks());

        Give("agent.wick", wick.NextLevelCost!.quantity);
        Assert.Equal((false, false, false), Marks());

        Give(CurrencySymbols.Soft, wick.NextLevelCost.cost!.amount);
        Assert.Equal((false, true, true), Marks());

        (bool, bool, bool) Marks() =>
            (icon.newPip.ActiveSelf, icon.Owner.ActiveSelf, Display.collectionMembersNotification!.Owner.ActiveSelf);
    }

    [Fact]
    public void A_new_member_stays_marked_until_looked_at_also_after_a_restart()
    {
        Recruit();
        Restart();
        ReturnToTheBuilding();
        Assert.Equal((true, true), Marks());

        AgentDetailsPanel.OpenWith(Wick, backAction: null);
        Await<AgentDetailsPanel>();
        Restart();
        ReturnToTheBuilding();
        Assert.Equal((false, false), Marks());

        static (bool, bool) Marks() => (Wick.Newish, Display.collectionMembersNotification!.Owner.ActiveSelf);
    }

    [Fact]
    public void A_mark_that_all_accounts_shared_goes_to_the_first_who_has_the_member()
    {
        var wick = Recruit();
        wick.ClearNewish();
        Runtime.Preferences.SetInt($"{Agent.NewKey}.{wick.Id}", 1);
        Restart();
        ReturnToTheBuilding();
        Assert.True(Wick.Newish);

        ServiceManager.Resolve<PlatformService>().SetUser(new());
        Assert.False(Wick.Newish);
    }

    [Fact]
    public void A_second_change_within_one_frame_is_counted_in_the_next()
    {
        var wick = Recruit();
        var price = wick.NextLevelCost!;

        wick.quantity = price.quantity;
        EventBuffer.TryNotify(UpgradeEvents.ShardsUpgradableDirty);
        price.cost!.Currency!.quantity = price.cost.amount;
        EventBuffer.TryNotify(typeof(Currency));
        Assert.False(Tracker.IsUpgradable(wick.Id));

        Host.Step();
        Assert.True(Tracker.IsUpgradable(wick.Id));
    }

    private Agent Recruit()
    {
        Give("agent.wick", 1);
        ReturnToTheBuilding();
        return Wick;
    }
}
