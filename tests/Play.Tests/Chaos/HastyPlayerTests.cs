/*
 * Opens random panels and double-clicks random reachable buttons, checking after each double-click
 * that at most one paying request was added. The seed drives the choices of panel, button and
 * click gap, and the distinct paying paths gathered on the way must show that enough was bought.
 */
using System.Text.RegularExpressions;
using Engine;
using Engine.Interaction;
using Engine.Widgets;
using Game.Collection;
using Game.Store;
using Play.Tests.Guild;

namespace Play.Tests.Chaos;

/// <summary>Somebody rich who double-clicks on whatever there is, at the pace of a nervous hand.</summary>
public sealed partial class HastyPlayerTests : GuildGame
{
    private const int Clicks = 60;

    private readonly HashSet<string> _sold = [];

    /// <summary>
    /// The lookahead leaves out "purchase/complete", so that a purchase followed by its completion
    /// counts as one payment, not two.
    /// </summary>
    [GeneratedRegex("purchase(?!/complete)|trade/execute|till/ring|errands/claim|collect_")]
    private static partial Regex Paying { get; }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_double_click_never_pays_for_two_things(int seed)
    {
        var dice = new Random(seed);
        StartIn("glasshouse_again", "9000 brass, 200 sunstone, maple level 1, pim level 1, odo level 1, 40 maple, 40 pim, " +
            "40 odo, 20 button, 20 ribbon, 20 feather, 40 pendulum, 40 dew_catcher");

        for (var click = 0; click < Clicks; click++)
        {
            // The dice are thrown only if there is no cover or it has arrived, so a panel still on
            // its way is left alone. Then one turn in five moves elsewhere.
            if (Cover is null or { HasArrived: true } && dice.Next(5) == 0)
                GoSomewhere(dice);

            // A turn without buttons still uses up one of the sixty, and no time passes in it.
            if (Buttons() is not [_, ..] buttons)
                continue;

            var button = buttons[dice.Next(buttons.Length)];
            var before = Requests.Count;
            Host.DoubleClick(button.Owner, seconds: 0.02 + 0.2 * dice.NextDouble());
            // Gives both presses time to send their requests before those beyond the earlier count
            // are examined.
            Host.Run(0.8, step: 0.05);
            var paid = Requests.Skip(before).Where(path => Paying.IsMatch(path)).ToArray();
            _sold.UnionWith(paid);
            Assert.True(paid.Length <= 1, $"{button} at click {click}: {string.Join(", ", paid)}");
        }

        TestContext.Current.TestOutputHelper!.WriteLine(string.Join('\n', _sold));
        Assert.True(_sold.Count >= 3, $"Too little was bought: {string.Join(", ", _sold)}");
    }

    private void GoSomewhere(Random dice)
    {
        // Closing one cover can reveal another, so this repeats until none is left.
        while (Cover is { } cover)
        {
            cover.Close();
            Host.Run(0.4, step: 0.1);
        }

        switch (dice.Next(4))
        {
            case 0:
                ShopPanel.OpenWith(null, null, null);
                break;
            case 1:
                GeneratorUpgradesPanel.OpenWith(backAction: null);
                break;
            case 2:
                TradePanel.OpenWith(Simulation.ServerContent.trade!);
                break;
            default:
                AgentDetailsPanel.OpenWith(Held<Agent>($"agent.{new[] { "maple", "pim", "odo" }[dice.Next(3)]}"), backAction: null);
                break;
        }
        // Lets the new panel come in before its buttons are looked for.
        Host.Run(1.5, step: 0.1);
    }

    /// <summary>The buttons that the pointer can reach on the topmost screen or popup, except the one that closes it.</summary>
    private Button[] Buttons()
    {
        var screen = new Engine.Rect(Vector2.Zero, Host.ScreenSize);
        // A button counts only if a pick at its centre finds it as the nearest press target, which
        // leaves out those hidden behind something else or scrolled off the screen.
        return Cover is not { } cover ? [] :
        [
            .. cover.Owner.GetAllInChildren<Button>().Where(button =>
                button.IsInteractable && button != cover.closeButton && screen.Contains(button.Transform.WorldRect.Center)
                && Runtime.Renderer.Pick(button.Transform.WorldRect.Center)?.Owner.NearestWith<IPressTarget>() == button.Owner),
        ];
    }
}
