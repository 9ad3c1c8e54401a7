/*
 * Connects the names typed in the console with their handlers and holds what the handlers share.
 * RegisterAllCommands fills the table once through Add, AddInGame and AddGrant. AddInGame wraps a
 * handler so that it runs only while content is loaded, and AddGrant puts a fixed type and symbol
 * in front of the typed words on top of that. The static accessors below look their service up at
 * each use and keep no reference, so they still hold after a restart has replaced the services.
 */
using Game.Idle;
using Game.Shell;
using Game.Ui;

namespace Game.DevConsole;

/// <summary>
/// The game's cheats. This file is the table of them; their handlers are in the other files of this class, by subject. A handler
/// that lacks a word answers with its help, surplus words are ignored, and a wrong number is an error that the console shows.
/// Descriptions and usages stay as they are, their misprints included.
/// </summary>
public sealed partial class GameCommands : VexorCommands
{
    /// <summary>Whether the stage may be left at any time. It outlives a restart, and an ascension uses it up.</summary>
    public static bool godMode { get; set; }

    /// <summary>Whether goals may be claimed before they are met.</summary>
    public static bool goalGodMode { get; set; }

    /// <summary>The overlay that VERSION shows and hides.</summary>
    public static VersionOverlay? versionOverlay { get; set; }

    /// <summary>
    /// For handlers that run in a game. Code that may run earlier should ask IsPlaying first or use
    /// LoadedOperation.
    /// </summary>
    private static TickworkService Simulation => TickworkService.Current;

    /// <summary>
    /// The content as the simulation has it now. A callback that must stay with one operation has
    /// to keep it in a local, since this may give another one later.
    /// </summary>
    private static Content Operation => Simulation.ServerContent;

    /// <summary>
    /// Uses Find and not Current, so that it can be asked before the service exists. A service that
    /// has no content yet also counts as not playing.
    /// </summary>
    private static bool IsPlaying => ServiceManager.Find<TickworkService>() is { HasContent: true };

    /// <summary>The operation, or null while none is loaded, for the commands that then have an answer of their own.</summary>
    private static Content? LoadedOperation => IsPlaying ? Operation : null;

    /// <summary>
    /// Null while the panel does not exist, which callers must allow for.
    /// </summary>
    private static MainHUDPanel? Hud => UIMgr.Current.FindPanelIfExists<MainHUDPanel>();

    /// <summary>Makes a handler that puts <paramref name="prefixArgs"/> before the typed words.</summary>
    public static ConsoleCommandCallback MakeAlias(ConsoleCommandCallback command, params string[] prefixArgs) =>
        args => command([.. prefixArgs, .. args]);

    /// <summary>Restarts the game as closing and opening it would: what the server has not heard of is sent first.</summary>
    internal static void Restart()
    {
        // Comes before the teardown, while the service is still there to send. Without a service
        // there is nothing to send, and the restart goes on.
        ServiceManager.Find<TickworkService>()?.HandleQuit();
        ServiceManager.OnTeardown();
    }

    /// <summary>
    /// Choose AddInGame for a handler that reads Operation or Simulation unchecked, and Add for one
    /// that works without them or checks for itself. The check is made each time the command is
    /// typed, not at registration.
    /// </summary>
    protected override void RegisterAllCommands()
    {
        base.RegisterAllCommands();
        Add("AD", Ad, "Show or get info on ads", "AD [info|on|off|debugger|show]");
        AddInGame("ADTIME", AdTime, "Set the respawn time for the next direct reward ad", "ADTIME <seconds>");
        AddInGame("AHIGH", Autohighlight, "Autohighlight some stuff");
        AddInGame("APPREVIEW", InAppReview, "Trigger the in-app review flow", "APPREVIEW [show]");
        Add("ARE_NOTIFS_ENABLED", AreNotificationsEnabled, "Returns whether push notifications are enabled");
        AddInGame("AUTO", CorrugatedCardboard, "Plays (a bit)");
        AddInGame("AUTOCLAIM", AutoClaim, "Autoclaims goals");
        Add("BADWORD", CheckBadWord, "check if word fails bad word filter", "BADWORD <word>");
        Add("BELOW_MIN_VERSION", BelowMinVersion, "Simulates error window when current app version is lower than minimum");
        // Registered with Add because the handler goes through LoadedOperation, which is null when
        // nothing runs.
        Add("BOOST", BoostCommand, "change boost time in seconds", "BOOST [seconds]");
        AddInGame("BOSSFIGHT", Bossfight, "Start a bossfight", "BOSSFIGHT <bundle> <shootoutConfig>");
        AddInGame("BUYCURRENCY", BuyCurrency, "Purchase some currency", "BUYCURRENCY <symbol>");
        AddInGame("COLLECTOR", CollectorAction, "Actions for Collectors", "COLLECTOR <claim|upgrade>");
        AddInGame("CONTENT", SwitchContent, "Switch content", "CONTENT content-symbol");
        Add("CRASH", CrashlyticsTest, "Simulate a crash or an exception", "CRASH HARD | ERROR");
        AddInGame("DESYNC", DesyncCommand, "Induces desync in a variety of ways", "DESYNC [coins|collect|goal|collecta]");
        Add("DRAG", GetDragThreshold, "How far must the pointer move before a press is a drag?");
        // Two names for one command. As no usage is given, the first name serves as usage.
        AddInGame("EVENT E", EventCommand, "Event related commands");
        Add("FCMTOKEN", GetFCMToken, "Get the registered FCM Token");
        Add("FLOATING", RevealFloating,
            "Reveal the floating agent in a specific generator by number", "FLOATING (collect | [1-6])");
        Add("FLOATINGDEBUG", ToggleFloatingDebug, "Detail debug info for floating ads");
        Add("FREEOFFER", ShowFreeOfferButton, "Shows free offer button", "FREEOFFER [show|hide]");
        AddInGame("GENERATOR", GeneratorOp, "Operate on an idle game generator",
            "generator <list|purchase|collect|automate>");
        // A number gets the prefix "generator_" before it goes the way of GRANT, so GIG 3 and GIG
        // generator_3 ask for the same thing.
        AddInGame("GIG GIVE-GENERATOR", GrantIdleGenerator,
            "Grants an idle generator", "GIG <generator-number-or-symbol> [count]");
        AddInGame("GOALGOD GGOD", GoalGod, "Toggle goal god mode.");
        // Works without a running operation too, as Restart copes with a missing service.
        Add("GOD", GodMode, "Toggle god mode.");
        AddInGame("GRANT GIVE", Grant, "Grant a grantable to the current user", "GRANT <type> <symbol> <quantity> ");
        AddInGame("IC", GiveIdleCurrency, "Give specific amount of idle currency", "IC <amount>");
        AddInGame("MOVIE", PlayMovie, "Play a movie.", "MOVIE <name>");
        AddInGame("OFFER", OfferCommand,
            "Operation on special and automation offers.", "OFFER [automation|special] [reset|soon|symbols|buttons]");
        AddInGame("OFFERWALL", ShowOfferwall, "Opens offerwall");
        AddInGame("OP", SetOperation, "Set current operation.", "OP <number>");
        Add("PIG", DirectAd, "Show or collect direct ad", "PIG [show|collect]");
        AddInGame("PLOTPOINT", PlayPlotPoint, "Play a plot point.", "PLOTPOINT <bundle> <script>");
        // The handler receives "show_player_prefs" as its first word, ahead of anything typed.
        Add("PP", MakeAlias(ShowPlayerPrefs, "show_player_prefs"), "Show PlayerPrefs");
        Add("RELDIF RD", DisplayCurrencyError, "display value of last idle queue relative difference");
        AddInGame("RAMPAGE", GrantAllAgentsCostumesAndGenerators,
            "Get all generators, agents, and costumes with the option to filter out disabled archetypes", "RAMPAGE [enabled]");
        AddInGame("REENTER", OpenReentryPanel, "Open the reentrypopup panel");
        AddInGame("RERUN", SetRerun, "Set current operation as a rerun", "RERUN <number> [<from-op>]");
        Add("RES", SetResolutionScale, "set resolution scale");
        AddInGame("REVEAL", Reveal, "Reveal an agent in a room");
        // Sends the same request as GRANT. The difference lies in the success callback, which
        // shows the rewards instead of printing a line.
        AddInGame("REWARD REWARDS", Rewards,
            "Grant a grantable to the current user (and show it)", "REWARD <type> <symbol> <quantity> ");
        Add("ROUNDTRIP", RoundTrip, "Sends some numbers to the server and back");
        Add("SAFEAREA", SafeArea, "Print the safearea of this device to the screen. ex. iphoneX notch");
        AddInGame("SCROLL", ScrollToRoom, "scroll to room at index (0 is office)", "SCROLL <room-index>");
        AddInGame("SET", CollectionCommand, "collection set commands", "SET l[ist] | d[etails] <index>");
        AddInGame("SETNAME SNAME", SetPlayerName,
            "Assigns a new name to the player for leaderboards", "SETNAME <new-player-name>");
        // Needs no running operation, because the handler looks for an active fight itself.
        Add("SKIPBOSSFIGHT SBF", SkipBossfight, "Skip the currently running bossfight", "SKIPBOSSFIGHT ndle>");
        AddInGame("SLANG SERVER-LANG", SetLanguage,
            "Set the language on the game server and then restart", "SLANG <lang-code>");
        AddInGame("SNR", StoreNotificationsReset, "Resets store notifications.");
        AddInGame("SOCIALREWARD SOCIALREWARDS SR", OpenSocialRewardPanel,
            "Open the social reward panel", "SOCIALREWARD cheat{0|1} [Facebook|Reddit|...]");
        AddInGame("STARTER PEVENT PE", PseudoEventCommand, "Psuedo Event related commands");
        AddInGame("TAPJOY", OpenTapJoyPanel, "Open the tapjoy reward panel", "TAPJOY [panel]");
        // Outside a game the handler finds no loaded operation and answers that there is no trade.
        Add("TRADE", Trade, "Test stuff with trades", "TRADE [soon [n]|now|execute|dismiss|populate]");
        AddInGame("TUTORIALDEBUG TD", TutorialDebug, "Toggle display of debug tutorial info.");
        // Unlike TUTORIALDEBUG it can be used at any time, since the handler reports a mask that
        // is not loaded.
        Add("TUTORIALMASK MASK", TutorialMask, "Toggle visibility of the tutorial mask.");
        AddInGame("TUTORIALSKIP", TutorialSkip, "Skip the current executing tutorial.", "TUTORIALSKIP [symbol|*]");
        AddInGame("TUTORIALSTART", TutorialStart, "Start the specified tutorial", "TUTORIALSTART symbol");
        Add("UI", ShowUIPanel, "Display a specific UI panel", "UI [collectorsinfopopup|floatingadpopup]");
        // Needs all three words, whereas GRANT can do without its last.
        AddInGame("UPGRADE", Upgrade,
            "Grant an upgradable to the current user at the given level", "GRANT <tyoe> <symbol> <level>");
        AddInGame("UTR", UnitTargetRewards, "(TEMP) see or claim unit target rewards", "UTR [info | claim | force]");
        Add("VERSION V", ToggleVersion, "Toggle version info visibility.");
        AddInGame("TWITTER", GetTwitterRedirect,
            "Twitter [ OAuth | Status | Status with Picture | Open Popup | ShareableMoment flow | Open timeout Popup]",
            "TWITTER [init | post | picture | popup | share | timeout]");
        // CE and CD are CONTENT with the symbol filled in: CE alone calls SwitchContent with
        // "test_event", and words typed after it follow that symbol.
        AddInGame("CE", MakeAlias(SwitchContent, "test_event"), "Switch to test_event content");
        AddInGame("CD", MakeAlias(SwitchContent, "default_content"), "Switch to default_content");

        // These shortcuts leave only the quantity to type. GEMS 50 reaches Grant as "currency
        // hard_currency 50", and GEMS alone grants 1.
        AddGrant("EGOLD", "Gives event gold", "currency", "event_soft_currency");
        AddGrant("SGOLD", "Gives starter event gold", "currency", "starter_event_soft_currency");
        AddGrant("EICG", "Gives event idle currency grant", "idle_currency_grant", "event_rare");
        AddGrant("GEMS", "Gives gems", "currency", "hard_currency");
        AddGrant("GOLD", "Gives gold", "currency", "soft_currency");
        AddGrant("INSIGHT", "Gives insight", "currency", "insight");
        AddGrant("ICG", "Gives idle currency grant", "idle_currency_grant", "default");
        // Not an AddGrant, because only the type is fixed here. The symbol has to be typed, and
        // without it RequestGrant asks for type and symbol.
        AddInGame("TIMESKIP", MakeAlias(Grant, "time_skip"), "Gives time skip", "TIMESKIP <symbol> [quantity]");
    }

    /// <summary>Reads an optional number of seconds: 10 if it is left out, and 0 if the word is no number.</summary>
    private static int SecondsIn(string[] words) => words is [var word, ..] ? word.AsInt ?? 0 : 10;

    /// <summary>Registers a command under its names, separated by spaces. The default usage is the first name.</summary>
    private void Add(string names, ConsoleCommandCallback handler, string description, string? usage = null) =>
        Table.Register(new ConsoleCommand(names.Split(' '), description, usage ?? names.Split(' ')[0], handler));

    /// <summary>Registers a command that needs a running operation: the console opens earlier than that.</summary>
    private void AddInGame(
        string names, ConsoleCommandCallback handler, string description, string? usage = null) =>
        Add(names, args => IsPlaying ? handler(args) : "No active content", description, usage);

    /// <summary>
    /// Type and symbol must stay in this order, as RequestGrant reads them by position. The first
    /// word typed then lands in third place, where the quantity is expected.
    /// </summary>
    private void AddGrant(string name, string description, string type, string symbol) =>
        AddInGame(name, MakeAlias(Grant, type, symbol), description, $"{name} [quantity]");
}
