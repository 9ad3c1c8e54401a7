using Engine.Drawing;
using Game.Idle;
using Game.Online.Platform.Leaderboards;

namespace Game.Live;

/// <summary>One row of a leaderboard.</summary>
public sealed class LeaderboardListItem : Component
{
    /// <summary>Shows what another player has typed, and so must not be rich text.</summary>
    [Authored(Required = true)] public Text playerName = null!;

    [Authored(Required = true)] public Text playerRank = null!;
    [Authored(Required = true)] public Text playerValue = null!;
    [Authored] public Image? rankIcon;

    /// <summary>The medals of the first ranks, in order.</summary>
    [Authored] public Picture[] rankIconChoices = [];

    [Authored] public ThemeableComponent? themable;
    [Authored] public Graphic? background;
    [Authored] public Material? normalMaterial;
    [Authored] public Material? playerMaterial;

    public void Set(RankEntry entry, bool isPlayer, Theme? theme)
    {
        playerName.Value = entry.GetStat("alias") ?? $"{entry.gt}";
        playerRank.Value = $"{entry.rank}";
        playerValue.Value = Util.ToIdleCurrencyString(entry.score);
        background?.Material = isPlayer ? playerMaterial : normalMaterial;
        if (theme is not null)
            themable?.Apply(theme);

        var medal = rankIconChoices.ElementAtOrDefault(int.CreateSaturating(entry.rank - 1));
        rankIcon?.Picture = medal;
        rankIcon?.Alpha = medal is null ? 0 : 1;
    }
}
