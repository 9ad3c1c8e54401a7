using Game.Currency;
using Game.Idle;
using Game.Online.Platform.Events;
using Game.Online.Platform.Leaderboards;
using Game.Ui.UISystem;

namespace Game.Live;

/// <summary>What the panels of live events show when they are opened by a tool, with no event running.</summary>
internal static class SampleEvent
{
    private static readonly EventObtain[] Prizes =
    [
        new(CurrencySymbols.Soft, 50), new("material.button", 2), new(CurrencySymbols.Hard, 3), new("material.ribbon", 2),
        new(CurrencySymbols.Soft, 200), new("material.feather", 2), new(CurrencySymbols.Hard, 10), new("agent.quill", 8),
    ];

    public static ContentArchetype.EventOverride Override => new()
    {
        name = "Lantern Regatta",
        description = "Make the brightest boat in the harbour.",
        goldName = "Paper Lanterns",
        icon = new ImageRef("regatta", "event_pictures"),
        convertPercent = 50,
        convertCap = 300,
    };

    public static List<RankEntry> Rankings =>
        [.. Enumerable.Range(1, 12).Select(rank => new RankEntry { gt = rank, rank = rank, score = 4e12 / (rank * rank) })];

    /// <summary>Also begins to fetch the definitions of its prizes.</summary>
    public static EventView CreateView()
    {
        var view = new EventView
        {
            score = 4e6,
            endTime = Time.UtcNow.AddDays(2),
            scoreRewards =
                [.. Prizes.Select((prize, tier) => new EventReward { min = Math.Pow(10, tier + 4), obtain = [prize] })],
            rankRewards =
            [
                new EventReward { min = 1, max = 1, obtain = [.. Prizes[4..7]] },
                new EventReward { min = 2, max = 10, obtain = [.. Prizes[..2]] },
            ],
        };
        view.scoreRewards.PrimeRewards();
        return view;
    }
}
