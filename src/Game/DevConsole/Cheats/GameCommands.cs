using Game.Idle;
using Game.Shell;
using Game.Ui;

namespace Game.DevConsole;

/// <summary>
/// The game's cheats. This file is the table of them; their handlers are in the other files of this class, by subject. A handler
/// that gets words it cannot use answers with its help, and changes nothing.
/// </summary>
public sealed partial class GameCommands : VexorCommands
{
    private const int Any = int.MaxValue;

    /// <summary>Whether the stage may be left at any time. It outlives a restart, and an ascension uses it up.</summary>
    public static bool godMode { get; set; }

    /// <summary>Whether goals may be claimed before they are met.</summary>
    public static bool goalGodMode { get; set; }

    /// <summary>The overlay that VERSION shows and hides.</summary>
    public static VersionOverlay? versionOverlay { get; set; }

    private static TickworkService Simulation => TickworkService.Current;

    private static Content Operation => Simulation.ServerContent;

    private static bool IsPlaying => ServiceManager.Find<TickworkService>() is { HasContent: true };

    private static MainHUDPanel? Hud => UIMgr.Current.FindPanelIfExists<MainHUDPanel>();

    /// <summary>Makes a handler that puts <paramref name="prefixArgs"/> before the typed words.</summary>
    public static ConsoleCommandCallback MakeAlias(ConsoleCommandCallback command, params string[] prefixArgs) =>
        args => command([.. prefixArgs, .. args]);

    /// <summary>Restarts the game as closing and opening it would: what the server has not heard of is sent first.</summary>
    internal static void Restart()
    {
        ServiceManager.Find<TickworkService>()?.HandleQuit();
        ServiceManager.OnTeardown();
    }

    protected override void RegisterAllCommands()
    {
        base.RegisterAllCommands();
        Add("AD", Ad, 1, "Show or get info on ads", "AD [info|on|off|debugger|show]");
        AddInGame("ADTIME", AdTime, 1, "Set the respawn time for the next direct reward ad", "ADTIME <seconds>");
        AddInGame("AHIGH", Autohighlight, 0, "Autohighlight some stuff");
        AddInGame("APPREVIEW", InAppReview, 1, "Trigger the in-app review flow", "APPREVIEW [show]");
        Add("ARE_NOTIFS_ENABLED", AreNotificationsEnabled, 0, "Returns whether push notifications are enabled");
        AddInGame("AUTO", CorrugatedCardboard, 0, "Plays (a bit)");
        AddInGame("AUTOCLAIM", AutoClaim, 0, "Autoclaims goals");
        Add("BADWORD", CheckBadWord, 2, "check if word fails bad word filter", "BADWORD <word>");
        Add("BELOW_MIN_VERSION", BelowMinVersion, 0, "Simulates error window when current app version is lower than minimum");
        AddInGame("BOOST", BoostCommand, 1, "change boost time in seconds", "BOOST [seconds]");
        AddInGame("BOSSFIGHT", Bossfight, 2, "Start a bossfight", "BOSSFIGHT <bundle> <shootoutConfig>");
        AddInGame("BUYCURRENCY", BuyCurrency, 1, "Purchase some currency", "BUYCURRENCY <symbol>");
        AddInGame("COLLECTOR", CollectorAction, 2, "Actions for Collectors", "COLLECTOR <claim|upgrade>");
        AddInGame("CONTENT", SwitchContent, Any, "Switch content", "CONTENT content-symbol");
        Add("CRASH", CrashlyticsTest, 1, "Simulate a crash or an exception", "CRASH HARD | ERROR");
        AddInGame("DESYNC", DesyncCommand, 1, "Induces desync in a variety of ways", "DESYNC [coins|collect|goal|collecta]");
        Add("DRAG", GetDragThreshold, 0, "How far must the pointer move before a press is a drag?");
        AddInGame("EVENT E", EventCommand, 2, "Event related commands");
        Add("FCMTOKEN", GetFCMToken, 0, "Get the registered FCM Token");
        AddInGame("FLOATING", RevealFloating, 2,
            "Reveal the floating agent in a specific generator by number", "FLOATING (collect | [1-6])");
        Add("FLOATINGDEBUG", ToggleFloatingDebug, 0, "Detail debug info for floating ads");
        Add("FREEOFFER", ShowFreeOfferButton, 1, "Shows free offer button", "FREEOFFER [show|hide]");
        AddInGame("GENERATOR", GeneratorOp, 2, "Operate on an idle game generator",
            "generator <list|purchase|collect|automate>");
        AddInGame("GIG GIVE-GENERATOR", GrantIdleGenerator, 2,
            "Grants an idle generator", "GIG <generator-number-or-symbol> [count]");
        AddInGame("GOALGOD GGOD", GoalGod, 0, "Toggle goal god mode.");
        Add("GOD", GodMode, 0, "Toggle god mode.");
        AddInGame("GRANT GIVE", Grant, 3, "Grant a grantable to the current user", "GRANT <type> <symbol> <quantity> ");
        AddInGame("IC", GiveIdleCurrency, 1, "Give specific amount of idle currency", "IC <amount>");
        AddInGame("MOVIE", PlayMovie, 1, "Play a movie.", "MOVIE <name>");
        AddInGame("OFFER", OfferCommand, 2,
            "Operation on special and automation offers.", "OFFER [automation|special] [reset|soon|symbols|buttons]");
        AddInGame("OFFERWALL", ShowOfferwall, 0, "Opens offerwall");
        AddInGame("OP", SetOperation, 1, "Set current operation.", "OP <number>");
        AddInGame("PIG", DirectAd, 1, "Show or collect direct ad", "PIG [show|collect]");
        AddInGame("PLOTPOINT", PlayPlotPoint, 2, "Play a plot point.", "PLOTPOINT <bundle> <script>");
        Add("PP", MakeAlias(ShowPlayerPrefs, "show_player_prefs"), Any, "Show PlayerPrefs");
        Add("RELDIF RD", DisplayCurrencyError, 0, "display value of last idle queue relative difference");
        AddInGame("RAMPAGE", GrantAllAgentsCostumesAndGenerators, 1,
            "Get all generators, agents, and costumes with the option to filter out disabled archetypes", "RAMPAGE [enabled]");
        AddInGame("REENTER", OpenReentryPanel, 0, "Open the reentrypopup panel");
        AddInGame("RERUN", SetRerun, 2, "Set current operation as a rerun", "RERUN <number> [<from-op>]");
        Add("RES", SetResolutionScale, 1, "set resolution scale");
        AddInGame("REVEAL", Reveal, 0, "Reveal an agent in a room");
        AddInGame("REWARD REWARDS", Rewards, 3,
            "Grant a grantable to the current user (and show it)", "REWARD <type> <symbol> <quantity> ");
        Add("ROUNDTRIP", RoundTrip, 0, "Sends some numbers to the server and back");
        Add("SAFEAREA", SafeArea, 0, "Print the safearea of this device to the screen. ex. iphoneX notch");
        AddInGame("SCROLL", ScrollToRoom, 1, "scroll to room at index (0 is office)", "SCROLL <room-index>");
        AddInGame("SET", CollectionCommand, 2, "collection set commands", "SET l[ist] | d[etails] <index>");
        AddInGame("SETNAME SNAME", SetPlayerName, 1,
            "Assigns a new name to the player for leaderboards", "SETNAME <new-player-name>");
        Add("SKIPBOSSFIGHT SBF", SkipBossfight, 0, "Skip the currently running bossfight");
        AddInGame("SLANG SERVER-LANG", SetLanguage, 1,
            "Set the language on the game server and then restart", "SLANG <lang-code>");
        AddInGame("SNR", StoreNotificationsReset, 0, "Resets store notifications.");
        AddInGame("SOCIALREWARD SOCIALREWARDS SR", OpenSocialRewardPanel, 2,
            "Open the social reward panel", "SOCIALREWARD cheat{0|1} [Facebook|Reddit|...]");
        AddInGame("STARTER PEVENT PE", PseudoEventCommand, 2, "Pseudo Event related commands");
        AddInGame("TAPJOY", OpenTapJoyPanel, 1, "Open the tapjoy reward panel", "TAPJOY [panel]");
        AddInGame("TRADE", Trade, 2, "Test stuff with trades", "TRADE [soon [n]|now|execute|dismiss|populate]");
        AddInGame("TUTORIALDEBUG TD", TutorialDebug, 0, "Toggle display of debug tutorial info.");
        Add("TUTORIALMASK MASK", TutorialMask, 0, "Toggle visibility of the tutorial mask.");
        AddInGame("TUTORIALSKIP", TutorialSkip, 1, "Skip the current executing tutorial.", "TUTORIALSKIP [symbol|*]");
        AddInGame("TUTORIALSTART", TutorialStart, 1, "Start the specified tutorial", "TUTORIALSTART symbol");
        AddInGame("UI", ShowUIPanel, 1, "Display a specific UI panel", "UI [collectorsinfopopup|floatingadpopup]");
        AddInGame("UPGRADE", Upgrade, 3,
            "Grant an upgradable to the current user at the given level", "UPGRADE <type> <symbol> <level>");
        AddInGame("UTR", UnitTargetRewards, 2, "(TEMP) see or claim unit target rewards", "UTR [info | claim | force]");
        Add("VERSION V", ToggleVersion, 0, "Toggle version info visibility.");
        AddInGame("TWITTER", GetTwitterRedirect, 1,
            "Twitter [ OAuth | Status | Status with Picture | Open Popup | ShareableMoment flow | Open timeout Popup]",
            "TWITTER [init | post | picture | popup | share | timeout]");
        AddInGame("CE", MakeAlias(SwitchContent, "test_event"), Any, "Switch to test_event content");
        AddInGame("CD", MakeAlias(SwitchContent, "default_content"), Any, "Switch to default_content");

        AddGrant("EGOLD", "Gives event gold", "currency", "event_soft_currency");
        AddGrant("SGOLD", "Gives starter event gold", "currency", "starter_event_soft_currency");
        AddGrant("EICG", "Gives event idle currency grant", "idle_currency_grant", "event_rare");
        AddGrant("GEMS", "Gives gems", "currency", "hard_currency");
        AddGrant("GOLD", "Gives gold", "currency", "soft_currency");
        AddGrant("INSIGHT", "Gives insight", "currency", "insight");
        AddGrant("ICG", "Gives idle currency grant", "idle_currency_grant", "default");
        AddInGame("TIMESKIP", MakeAlias(Grant, "time_skip"), 2, "Gives time skip", "TIMESKIP <symbol> [quantity]");
    }

    /// <summary>Reads an optional number of seconds, which is 10 when it is left out; null if the word is not one.</summary>
    private static int? SecondsIn(string[] words) => words switch
    {
        [] => 10,
        [{ AsInt: >= 0 and var seconds }] => seconds,
        _ => null,
    };

    /// <summary>Registers a command under its names, separated by spaces. The default usage is the first name.</summary>
    private void Add(string names, ConsoleCommandCallback handler, int maxWords, string description, string? usage = null) =>
        Table.Register(new ConsoleCommand(names.Split(' '), description, usage ?? names.Split(' ')[0], handler, maxWords));

    /// <summary>Registers a command that needs a running operation: the console opens earlier than that.</summary>
    private void AddInGame(
        string names, ConsoleCommandCallback handler, int maxWords, string description, string? usage = null) =>
        Add(names, args => IsPlaying ? handler(args) : "No active content", maxWords, description, usage);

    private void AddGrant(string name, string description, string type, string symbol) =>
        AddInGame(name, MakeAlias(Grant, type, symbol), 1, description, $"{name} [quantity]");
}
