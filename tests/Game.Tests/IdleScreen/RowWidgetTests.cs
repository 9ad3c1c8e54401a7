using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Platform;
using Game.IdleScreen;
using Tickwork;

namespace Game.Tests.IdleScreen;

/// <summary>The parts of a machine's controls, from the shipped template and with no machine behind them.</summary>
public sealed class RowWidgetTests : TestGame
{
    private readonly IdleGeneratorUI _row;

    public RowWidgetTests()
    {
        Runtime.Assets.MountUnpacked(ContentFolder.Authored!);
        _row = Runtime.Assets.Load<Template>("idle_rows/row").Instantiate(Spawn<Canvas>().Owner).Get<IdleGeneratorUI>()!;
        Host.Step();
    }

    [Fact]
    public void An_automated_gauge_is_never_full_again_and_bounces_without_allocating()
    {
        var gauge = _row.collectionWidget;
        gauge.CollectorFull(true);
        Assert.True(gauge.collectIcon!.IsActive);

        gauge.Automate();
        gauge.CollectorFull(true);
        Assert.False(gauge.collectIcon.IsActive);
        Host.Run(0.3);
        Assert.Equal(8, gauge.generatorIcon.Rotation);

        Host.Run(5);
        Assert.Equal(0, Allocations.Of(() =>
        {
            for (var frame = 0; frame < 200; frame++)
            {
                gauge.SetProgress(frame / 200f);
                Host.Step();
            }
        }));
    }

    [Fact]
    public void The_bar_runs_over_at_a_milestone_and_stays_full_after_the_last()
    {
        var bar = _row.unitTargetProgress;
        bar.Show(new GeneratorUnitTargetProgression(0, 10, 9));
        bar.Advance(new GeneratorUnitTargetProgression(10, 25, 10));
        Host.Run(1.2);
        Assert.Equal(1, bar.slider.Value);
        Assert.InRange(bar.fill.Alpha, 0.01, 0.99);
        Host.Run(0.6);
        Assert.Equal((0, 1), (bar.slider.Value, bar.fill.Alpha));

        bar.Advance(new GeneratorUnitTargetProgression(25, 25, 25));
        Host.Run(2);
        Assert.True(bar is { IsAtMax: true, slider.Value: 1, maxRewardsTextObject.IsActive: true });
    }

    [Fact]
    public void A_second_bonus_starts_the_sign_afresh()
    {
        var sign = _row.bonusWidget;
        sign.DoCoinBonus(2, isPermanent: false);
        Host.Run(1.5);
        sign.DoTimeBonus(2.5, isPermanent: true);
        Host.Run(1.5);
        Assert.Equal(("2.5", sign.timeSprite, Vector2.One), (sign.amountTxt.Value, sign.icon.Picture, sign.Transform.Scale));
        Host.Run(0.6);
        Assert.False(sign.IsRunning);
    }

    [Fact]
    public void The_banner_fades_in_on_its_way_goes_at_a_tap_and_starts_over_when_shown_again()
    {
        var banner = _row.floatingAdButton!;
        banner.Show(12);
        Assert.Equal(0, banner.image.Alpha);
        Host.Run(4);
        Assert.Equal(1, banner.image.Alpha);

        banner.OnClick();
        Assert.False(banner.IsRunning);

        banner.Show(12);
        Host.Run(11);
        Assert.True(banner is { IsRunning: true, image: { Alpha: 0, CatchesPointer: false } });
        Host.Run(1.1);
        Assert.False(banner.IsRunning);
    }
}
