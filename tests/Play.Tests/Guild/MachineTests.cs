using Game.Collection;
using Game.IdleScreen;

namespace Play.Tests.Guild;

public sealed class MachineTests : GuildGame
{
    [Fact]
    public void Level_3_shortens_the_cycle_and_the_banner_leads_to_the_room()
    {
        StartIn("clock_row", "50 brass, pendulum level 2, 10 pendulum, 3 spring_winder");
        var cell = OpenMachines()[0];
        Look("machines");
        Assert.Equal("2s", cell.productionTime.Value);

        Click(cell.upgradeButton);
        var question = Settled<GeneratorUpgradeConfirmationPopup>();
        Look("machine-question");
        Assert.Equal((false, true), (question.payoutBonus.nextParent.ActiveSelf, question.speedBonus.nextParent.ActiveSelf));
        Click(question.upgradeButton);
        Host.RunUntil(() => cell.level.Value == "3");
        Host.Run(0.6);
        Look("machine-sparks");
        Host.Run(1.4);
        Look("machine-upgraded");

        Assert.Equal(("3", "0/15", 10), (cell.level.Value, cell.quantity.Value, Balance(Brass)));
        Assert.Equal("1.7s", cell.productionTime.Value);
        Assert.Equal(2 / 1.2, Simulation.CurrentStage!.generators[0].speed, 5);
        var screen = Panels.FindPanelIfExists<GeneratorUpgradesPanel>()!;
        Click(screen.levelUpBonus);
        Host.Run(0.5);
        Assert.True(screen.IsClosed && IdlePanel.IsTopmostAndInteractable);
        LetBatchesPass();
    }

    [Fact]
    public void The_filter_puts_ready_machines_first_and_finished_ones_last_and_can_be_switched_off()
    {
        StartIn("clock_row", "20 brass, pendulum level 10, 5 gear_garden");
        var cells = OpenMachines();
        var screen = Panels.FindPanelIfExists<GeneratorUpgradesPanel>()!;
        Assert.False(cells[0].upgradeButton.button.button.Interactable);
        Assert.Equal("Top level", cells[0].quantity.Value);

        Click(screen.filterToggle!);
        Assert.Equal(["Gear Garden", "Spring Winder"], cells.Take(2).Select(cell => cell.title.Value));

        Click(screen.filterToggle!);
        Assert.Equal("Pendulum", cells[0].title.Value);
        screen.upgradeList.scrollView.Content.Position = new(0, 2000);
        Host.Run(1);
        Look("machines-locked");
        Assert.Contains("Building 4", Read(screen));
    }

    [Fact]
    public void The_information_lists_who_helps_and_has_base_values_for_a_machine_elsewhere()
    {
        StartIn("clock_row", "pim level 2, paper_captain level 1");
        Click(OpenMachines()[0].infoButton);
        var info = Settled<UpgradeGeneratorInfoPopup>();
        Look("machine-info");
        Assert.Equal(["Pim", "x3", "Paper Captain", "x2"], Read(info.bonusRoot.Get<Engine.Component>()!));
        info.Close();

        UpgradeGeneratorInfoPopup.OpenWith(Held<GeneratorUpgrade>("idle_generator.moth_jar"));

        Assert.Equal(("10", false), (info.payoutText.Value, info.automationRoot.ActiveSelf));
    }

    [Fact]
    public void The_glow_oven_gets_a_new_room_at_level_4()
    {
        StartIn("bakehouse", "80 brass, glow_oven level 3, 15 glow_oven");
        Click(OpenMachines()[0].upgradeButton);
        Click(Settled<GeneratorUpgradeConfirmationPopup>().upgradeButton);
        Host.Run(1);

        Panels.ClosePanel<GeneratorUpgradesPanel>();
        Host.Run(4);

        Assert.Contains(Screen.antFarmRig.roomRigs[1].Owner.GetAllInChildren<GeneratorRoom>(), room =>
            room.Owner.Name.StartsWith("GlowOven2", StringComparison.Ordinal));
    }
}
