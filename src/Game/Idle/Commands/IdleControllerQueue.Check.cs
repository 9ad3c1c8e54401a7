using Game.Analytics;
using Game.Online.GameServer;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

// Client and server both count the money. Before a request the client moves its own count to what the server must arrive
// at, adding the same numbers in the same order; the answer has to agree with that.
public sealed partial class IdleControllerQueue
{
    /// <summary>How far, relatively, an answer may lie from the prediction.</summary>
    private const double Tolerance = 1e-12;

    /// <summary>How much, relatively, may be taken from the player as a matter of rounding.</summary>
    private const double LargestDeduction = 1e-10;

    /// <summary>Raised with the relative difference between each answer and its prediction.</summary>
    public event Action<double>? OnCurrencyDiff;

    public static double RelativeDifference(double x, double y) =>
        Math.Max(Math.Abs(x), Math.Abs(y)) is var larger and not 0 ? Math.Abs(x - y) / larger : 0;

    public static bool AboutEqual(double x, double y) => RelativeDifference(x, y) <= Tolerance;

    /// <summary>Shows why an idle request failed. Confirming restarts the game from the server's state.</summary>
    public static void HandleErrorAndRestart(Response response, bool unlockUI)
    {
        if (response.IsSessionOver)
        {
            ServiceManager.Resolve<ErrorLogger>().DoStandardError(response, unlockUI);
            return;
        }

        if (!PlayerBan.ExtractError(response, out var title, out var text))
        {
            ErrorLogger.ExtractErrorFromResponse(response, out title, out text);
            if (text.Contains("clock-out-of-sync"))
            {
                (title, text) = (LanguageManager.Get("ClockOutOfSyncTitle"), LanguageManager.Get("ClockOutOfSyncBody"));
                unlockUI = true;
            }
            else if (response.rawRequest.Status != ErrorLogger.CannotSaveStatus)
            {
                // The dialog may have words of its own in place of the server's, which tell where the fault lies.
                Log.Warning($"An idle request has failed: {response.rawRequest.Text}");
                text = $"{LanguageManager.Get("ErrorDesyncText")}\n\n{ErrorLogger.GetOwnWords(response) ?? text}";
            }
        }

        OfferRestart(title, text, unlockUI);
    }

    /// <summary>The server's balance once it has everything that waits here.</summary>
    public double PredictServerValue() =>
        Unsent().Aggregate(new CompensatedSum(content.ServerCurrencyAmount), (sum, each) => sum.Plus(each.CurrencyDelta)).Value;

    private static void OfferRestart(string title, string text, bool unlockUI) =>
        ServiceManager.Resolve<ErrorLogger>().DoStandardError(title, text, ServiceManager.OnTeardown, onCancel: null, unlockUI);

    private IEnumerable<ICommand> Unsent() => _queue.Concat(_pendingCollects.Values);

    private void PreCompensateCurrency()
    {
        var (predicted, local) = (PredictServerValue(), content.amount);
        var difference = predicted - local;
        var relative = RelativeDifference(predicted, local);

        // When nearly everything was spent, the rounding of the large amounts looks huge beside what is left.
        var turnover = Math.Abs(content.ServerCurrencyAmount) + Unsent().Sum(command => Math.Abs(command.CurrencyDelta));
        if (relative > LargestDeduction && -difference > turnover * Tolerance)
            Log.Warning(FormattableString.Invariant($"Large-ish negative compensation: {difference} reldiff: {relative}"));
        else if (difference != 0)
            currencyManager.SetCurrencyAmount(Content.CurrencyId, predicted);
    }

    private void OnQueueResponse(Response response, double currencyCheck, bool ignoreCurrencyCheck)
    {
        var check = new IdleCheckEphemeral();
        response.payload?.DeserializeInto("idle_check", check);
        var expected = currencyCheck + check.extraCurrency;
        var relative = RelativeDifference(expected, check.currency);
        Guard.Raise(OnCurrencyDiff, relative);

        if (!AboutEqual(check.currency, expected))
        {
            CancelDelayedSend();
            OnCurrencyCheckError(expected, check.currency, relative, ignoreCurrencyCheck);
            return;
        }

        // Added, not set: the player has played on since the request left.
        if (check.currency != expected)
            currencyManager.AddCurrencyAmount(Content.CurrencyId, check.currency - expected);
        if (check.extraCurrency + check.lateExtraCurrency is > 0 and var granted)
            currencyManager.AddCurrencyAmount(Content.CurrencyId, granted);
    }

    private void OnCurrencyCheckError(double expected, double actual, double relativeDifference, bool ignore)
    {
        Log.Error(
            $"Currency Check: actual: {TextOf(actual)} expected: {TextOf(expected)} reldiff: {TextOf(relativeDifference)}");
        EventBuilder.DesyncCurrency(content, expected, actual, relativeDifference, ignore).Track();
        if (ignore)
            return;

        IsOutOfStep = true;
        OfferRestart(LanguageManager.Get("ErrorDesyncTitle"), LanguageManager.Get("ErrorDesyncText"), unlockUI: false);
    }

    /// <summary>Frees the slot after a failed request. Telling the player is up to whoever sent it.</summary>
    private void OnQueueError(Response response) => _messageInFlight = false;

    private void OnNormalError(Response response)
    {
        CancelDelayedSend();
        HandleErrorAndRestart(response, unlockUI: false);
    }

    private sealed class IdleCheckEphemeral : ISerializable
    {
        public double currency;

        /// <summary>The amount that this request has granted as a part of <see cref="currency"/>.</summary>
        public double extraCurrency;

        /// <summary>The amount that this request has granted on top of <see cref="currency"/>.</summary>
        public double lateExtraCurrency;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("currency", ref currency);
            s.Serialize("extra_currency", ref extraCurrency);
            s.Serialize("late_extra_currency", ref lateExtraCurrency);
        }
    }
}
