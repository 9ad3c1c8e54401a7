using System.Globalization;
using Game.Idle;

namespace Game.IdleScreen;

/// <summary>Shows developers how far the client's money was from the server's at the last check.</summary>
public sealed class RelativeDifferenceDisplay : SceneLoadedServiceResolver<RelativeDifferenceDisplay>
{
    [Authored(Required = true)] public Text displayText = null!;

    private Subscriptions WhileInOperation => field ??= WhileAlive.Nested();

    public void ReportOnCurrencyDifference(double relDiff) =>
        Show(relDiff.ToString("g2", CultureInfo.InvariantCulture), ColorOf(relDiff));

    protected override void OnFirstFrame()
    {
        WhileAlive.OnContentChanged(ResetDisplay);
        ResetDisplay();
    }

    /// <summary>Green for none; then from yellow at 1e-16 to red at 1e-12.</summary>
    private static Color ColorOf(double difference) => difference == 0
        ? new Color(0, 1, 0)
        : new Color(1, (float)Math.Clamp((-Math.Log10(difference) - 12) / 4, 0, 1), 0);

    /// <summary>Every operation has a queue of its own.</summary>
    private void ResetDisplay()
    {
        WhileInOperation.Clear();
        var queue = ServiceManager.Find<TickworkService>()?.ControllerQueue;
        queue?.OnCurrencyDiff += ReportOnCurrencyDifference;
        WhileInOperation.Add(() => queue?.OnCurrencyDiff -= ReportOnCurrencyDifference);
        Show("None", Color.White);
    }

    private void Show(string difference, Color color) =>
        (displayText.Value, displayText.Color) = ($"Currency Error: {difference}", color);
}
