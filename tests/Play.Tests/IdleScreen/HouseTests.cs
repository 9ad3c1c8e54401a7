using Engine;
using Engine.Drawing;
using Game.IdleScreen;
using Game.Ui;
using Play.Tests.Hud;

namespace Play.Tests.IdleScreen;

public sealed class HouseTests
{
    [Theory]
    [InlineData("clock_row", "building/clock_row", "night")]
    [InlineData("glasshouse_again", "building/glasshouse_again", "evening")]
    public void Every_piece_of_the_building_is_that_of_its_stage(string stage, string house, string sky)
    {
        using var game = new HudGame(new(stage));

        var shown = Runtime.Scenes.FindAll<HousePiece>(includeInactive: true)
            .Where(piece => piece.Owner.GetInParents<IdlePanel>() is not null)
            .Select(piece => piece.Owner.Get<Image>()?.Picture!.Name)
            .OfType<string>();

        Assert.Equal(
            new[] { sky, $"window-{sky}", "office", "roof", "left-wall", "right-wall", "plinth", "street" }
                .Select(name => $"{house}#{name}").Order(),
            shown.Distinct().Order());
    }

    [Theory]
    [InlineData("clock_row", "picture")]
    [InlineData("clock_row_again", "evening")]
    public void A_room_has_the_sky_of_its_stage_in_its_window(string stage, string picture)
    {
        using var game = new HudGame(new(stage) { IsAutomated = true });

        var rooms = Runtime.Scenes.FindAll<HousePiece>().Select(piece => piece.Owner.Get<LayeredImage>()?.Picture?.Name)
            .OfType<string>().ToList();
        Assert.Contains($"room_pendulum/{picture}", rooms);
        Assert.All(rooms, room => Assert.EndsWith($"/{picture}", room));
    }

    [Theory]
    [InlineData("clock_row", "picture", "night_shift")]
    [InlineData("clock_row_again", "clock_row_again", "clock_row_again")]
    public void What_several_houses_share_has_the_hour_of_this_one(string stage, string coveredRoom, string wall)
    {
        using var game = new HudGame(new(stage));
        var page = HudGame.Screen.antFarmRig.displayCaseRig!.GetMainPage()!;
        game.Host.RunUntil(() => page.backgroundWebSprite!.ImageCom?.Picture?.Name.StartsWith("wall_") is true);

        var rooms = Runtime.Scenes.FindAll<HousePiece>().Select(piece => piece.Owner.Get<LayeredImage>()?.Picture?.Name)
            .OfType<string>();
        Assert.Equal([$"room_unbuilt/{coveredRoom}"], rooms.Distinct());
        Assert.Equal($"wall_night_shift/{wall}", page.backgroundWebSprite!.ImageCom!.Picture!.Name);
    }

    /// <summary>
    /// From the office down, where Dravella and the heron are at home. Whoever helps several machines stands at the first.
    /// </summary>
    [Theory]
    [InlineData("bakehouse", "dravella varrow, maple, grum, tansy, , sable")]
    [InlineData("glasshouse", "dravella varrow, tansy, wick, odo, juniper, sable, ")]
    [InlineData("great_lamp", "dravella, grum, wick, marzipan, bellweather, varrow, juniper, hoot")]
    public void Nobody_is_seen_twice_in_one_building(string stage, string people)
    {
        using var game = new HudGame(new(stage) { IsAutomated = true });

        var storeys = HudGame.Screen.antFarmRig.roomRigs.Where(rig => rig.HasBuiltRoom).Select(rig => string.Join(' ',
            (rig.Owner.GetInChildren<DravellaOfficeRig>()?.agentRigs ?? [rig.leftAgent, rig.rightAgent])
                .Where(agent => agent.Stand.IsActive).Select(agent => agent.skeletonView.Skeleton!.Name.Split('/')[0])));
        Assert.Equal(people, string.Join(", ", storeys));
    }

    [Theory]
    [InlineData("harbour_kiosk", 4, 6)]
    [InlineData("observatory", 7, 8)]
    public void Every_machine_has_a_window_to_the_street(string stage, int machines, int windows)
    {
        using var game = new HudGame(new(stage));
        OperationIntroPanel.OpenWith(PlayedGame.Simulation.ServerContent, null);
        var front = game.Await<OperationIntroPanel>().house.Owner;

        var seen = front.GetAllInChildren<WebSprite>().Where(sprite => sprite.Owner.Name == "Machine").ToList();
        Assert.Equal(machines, seen.Select(machine => machine.ImageRef).Distinct().Count());
        Assert.Equal(windows, front.GetAllInChildren<Image>().Count(image => image.Owner.Name == "Pane"));
    }
}
