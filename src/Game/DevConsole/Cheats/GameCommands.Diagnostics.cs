using System.Globalization;
using Engine.Platform;
using Game.Account;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Platform.Notifications;
using Game.Serialization;
using Game.Ui;
using WordFilter;

namespace Game.DevConsole;

// Commands that tell the state of the device and the account, and that try the ways in which errors are shown.
public sealed partial class GameCommands
{
    private static readonly string[] ShownPreferences =
    [
        "singular_total_ad_watch", "singular_level_complete", "forced_idle_last_played", "forced_idle_last_saved",
        "forced_idle_last_logs", "RatingAgreed",
        "twitter_share_NewAgent", "twitter_share_OpComplete", "twitter_share_Leaderboard",
    ];

    /// <summary>The size that RES scales: the window's when RES was first used.</summary>
    private Vector2? _originalResolution;

    private static string AreNotificationsEnabled(string[] args) =>
        $"Push Notifications Enabled: {NotificationStatusTracker.AreNotificationsEnabled()}";

    private static string GetDragThreshold(string[] args) =>
        FormattableString.Invariant($"drag threshold: {Runtime.Pointer.DragThreshold}, device dpi: {Device.DotsPerInch}");

    /// <summary>A window has no notch.</summary>
    private static string SafeArea(string[] args) => $"Safe area: {(int)Runtime.Host.ScreenSize.X} Notch area: 0";

    private static string ShowPlayerPrefs(string[] args) => string.Concat(
        ShownPreferences.Where(Runtime.Preferences.Has).Select(key => $"{key}:{Runtime.Preferences.GetString(key)}\n"));

    private static string ToggleVersion(string[] args) =>
        versionOverlay.IsAlive() && versionOverlay.Toggle() ? "Version Info is ON." : "Version Info is OFF.";

    private static string DisplayCurrencyError(string[] args)
    {
        // It listens to this run's simulation, and so must not outlive a restart as the other displays do.
        if (Overlay.Find<RelativeDifferenceDisplay>() is { } shown)
            shown.Owner.DestroyNow();
        else if (IsPlaying)
            Runtime.Assets.Load<Template>("console/currency-error").Instantiate();
        return "";
    }

    private static string GetFCMToken(string[] args)
    {
        if (ServiceManager.Find<PushNotificationService>()?.pushToken is not { Length: > 0 } token)
            return "No FCM token found";

        Runtime.Host.Clipboard = token;
        return $"Firebase Cloud Messaging Token: {VexorConsole.Current.Secret(token)}\nToken has been copied to clipboard";
    }

    private static string CheckBadWord(string[] args)
    {
        if (args is not [var word, .. var rest])
            return "must enter a word to check";
        if (word is "")
            return "word cannot be empty";
        if (rest is ["remote", ..] && SimpleBadWordFilter.RequestRemoteWordCheck(word))
            return "Bad Word Check remote request sent...";

        return SimpleBadWordFilter.CheckForAny(word, out var pattern)
            ? $"Bad Word Check Finished - Found Bad Words - Error #{pattern}"
            : "Bad Word Check Finished - Word passed filter";
    }

    private static string BelowMinVersion(string[] args)
    {
        ServiceManager.Resolve<ErrorLogger>().DoStandardError(
            LanguageManager.Get("ErrorBelowMinimum"),
            LanguageManager.Get("ErrorBelowMinimumText", "0.0", BuildVersion.ClientVersion),
            onConfirm: AppStoreUtility.OpenGamePage, onCancel: AppStoreUtility.OpenGamePage, unlockUI: false);
        if (!AppStoreUtility.HasGamePageId())
        {
            ErrorPanel.instance.HideButtons();
            return "Config values missing, showing window without buttons & functionality";
        }

        ErrorPanel.instance.ShowButtons(LanguageManager.Get("ErrorBelowMinimumPrompt"));
        return "Showing error panel that will take user to store";
    }

    private string CrashlyticsTest(string[] args)
    {
        Print("Crashlytics");
        switch (args.FirstOrDefault()?.ToUpperInvariant())
        {
            case "HARD":
                Print("Crashing App!");
                throw new InvalidOperationException("test exception please ignore");
            case "ERROR":
                Print("Throwing Exception!");
                throw new InvalidOperationException("CRASHLYTICS TEST EXCEPTION");
            default:
                return "specify 'hard' or 'error'";
        }
    }

    private string SetResolutionScale(string[] args)
    {
        var factor = (args.FirstOrDefault() ?? "").ToNumber();
        if (factor is < 0.1 or > 4)
            return Help("RES") + " <factor from 0.1 to 4>";

        _originalResolution ??= Runtime.Host.ScreenSize;
        var size = Vector2.Truncate(_originalResolution.Value * (float)factor);
        Runtime.Host.Resize(size);
        return $"resolution is now {(int)size.X}x{(int)size.Y}";
    }

    private string SetPlayerName(string[] args)
    {
        if (args is not [var name, ..])
            return "must input player name string";
        if (name.Trim() is "")
            return "player name string cannot be empty";

        Send(User.SetPlayerName(name.Trim()));
        return "Setting player name to " + name;
    }

    private string SetLanguage(string[] args)
    {
        if (args is not [var code, ..])
            return "must language code";

        Send(User.SetLanguage(code), _ => Restart());
        return "setting language to " + code;
    }

    private string RoundTrip(string[] args)
    {
        var sent = Enumerable.Range(0, 20).Select(_ => Dice.Source.NextDouble() * 2e40).ToArray();
        Send(NetMsg.Get("diagnostic/round_trip").ArrayParam("numbers", sent.Select(Exact)), Compare);
        return "checking some numbers";

        static string Exact(double number) => number.ToString("R", CultureInfo.InvariantCulture);

        void Compare(Response response)
        {
            var received = new RoundTripResponse();
            response.payload?.DeserializeInto(received);
            foreach (var (own, echo) in sent.Zip(received.numbers).Where(pair => pair.First != pair.Second))
                Print($"{Exact(own)} != {Exact(echo)} (reldiff={Exact(Math.Abs(own - echo) / Math.Max(own, echo))}");
            Print($"Round tripped: {sent.SequenceEqual(received.numbers)}");
        }
    }

    private sealed class RoundTripResponse : ISerializable
    {
        public double[] numbers = [];

        public void Serialize(IStreamSerializer s) => s.SerializeArray("numbers", ref numbers);
    }
}
